/*
 * Receives the backend's messages and has each numbered one handled once and in sequence.
 * Transport data goes through Guard to Receive, which unwraps it and compares its number with
 * _lastHandledMessageSequence: the next one is handled, a later one waits in
 * _incomingMessageQueue, an earlier one is dropped. Handle then moves the counter on, confirms at
 * intervals and passes the rest of the message to the method for its kind. The counter, the
 * waiting messages and the noted gap belong together and are reset together for a new session.
 */
namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>What the backend sends: unwrapped, put in order, confirmed and handed to whom it concerns.</summary>
public sealed partial class CommandPipeline
{
    /// <summary>
    /// With 10, the messages numbered 10, 20, 30 and so on are confirmed.
    /// </summary>
    private const uint AckIncomingPeriodDefault = 10;

    /// <summary>Messages that arrived before their turn.</summary>
    private readonly Dictionary<long, ArraySegment<byte>> _incomingMessageQueue = [];
    /// <summary>
    /// The sum of the sizes in _incomingMessageQueue. It must change with every message put in or
    /// taken out, because HoldBack checks its limit against it.
    /// </summary>
    private long _waitingBytes;

    /// <summary>
    /// Zero turns the confirmations off.
    /// </summary>
    private uint _ackIncomingCommandsPeriod = AckIncomingPeriodDefault;
    private long _lastReceivedMessageTime;
    private long _lastHandledMessageSequence;
    private long _lastBytesReceived;

    /// <summary>When the gap in the backend's sequence was seen, and its first missing number; null and 0 without a gap.</summary>
    private long? _missedMessageTime;
    private long _missedMessageSequence;

    private void OnTransportError(string error) => _log.Warn(() => $"OnTransportError {error}");

    private void OnTransportData(byte[] data) => Guard(data, Receive);

    /// <summary>
    /// A guard of its own for each message, inside the one around Receive: when one message fails,
    /// the loop there still goes on to those waiting behind it.
    /// </summary>
    private void HandleIncomingMessage(ArraySegment<byte> message) => Guard(message, Handle);

    /// <summary>Whatever a message holds and whoever listens to it: a failure ends here, and the next message is received.</summary>
    private void Guard<T>(T message, Action<T> action)
    {
        try
        {
            action(message);
        }
        catch (Exception error)
        {
            _log.Error(() => $"Failed to handle incoming message. {error}");
            OnError?.Invoke(SdkTransportError.Unknown, $"Failed to handle incoming message. {error.Message}");
        }
    }

    private void Receive(byte[] data)
    {
        // Noted before unwrapping, so data that proves unreadable counts as received too.
        _lastReceivedMessageTime = DeviceClock.SteadyMs;
        _lastBytesReceived = _transport.BytesReceived;
        var message = MessageFrame.Unwrap(data, _options.GetGZipDecompressStream, MaxMessageSize);
        var reader = new VexoMessageReader(message);
        // Only a look at the number. Handle gets the whole message and reads it again from the
        // start.
        var sequence = reader.ReadInt64();
        // Number 0 marks a message outside the sequence, which is handled whenever it comes. With
        // 4 handled last, 5 is handled now, 7 waits for 5 and 6, and 3 is ignored.
        if (sequence == 0 || sequence == _lastHandledMessageSequence + 1)
        {
            _log.Trace(() => $"Received message with sequence {sequence}");
            HandleIncomingMessage(message);
            // Each handled message moves the counter, so this takes up the waiting ones until the
            // next number is missing. With 6 and 7 waiting, the arrival of 5 handles all three.
            while (_incomingMessageQueue.Remove(_lastHandledMessageSequence + 1, out var next))
            {
                _waitingBytes -= next.Count;
                HandleIncomingMessage(next);
            }
        }
        else if (sequence > _lastHandledMessageSequence)
        {
            HoldBack(sequence, (PlatformCommand)reader.ReadByte(), message);
        }
        else
        {
            _log.Trace(() => "Received command with sequence which is already executed. Ignoring it. "
                + $"Sequence: {sequence} LastHandledMessageSequence: {_lastHandledMessageSequence}");
        }
    }

    private void HoldBack(long sequence, PlatformCommand kind, ArraySegment<byte> message)
    {
        _log.Trace(() => "Received out of order message. Queueing it up. "
            + $"currentSequence: {_lastHandledMessageSequence} sequence: {sequence} type: {kind}");
        // A second copy replaces the first. Otherwise its bytes would be counted twice and Add
        // below would throw on the number.
        if (_incomingMessageQueue.Remove(sequence, out var earlierCopy))
            _waitingBytes -= earlierCopy.Count;

        // What doesn't fit comes again: the gap ends in a reconnect, and that repeats all that was not handled.
        if (_waitingBytes + message.Count > MaxMessageSize)
            throw new FormatException($"More than {MaxMessageSize} bytes are waiting for message {_lastHandledMessageSequence + 1}");

        _incomingMessageQueue.Add(sequence, message);
        _waitingBytes += message.Count;
        // One gap is noted at a time, with its first number. With 4 handled last, 7 notes 5 as
        // missing, and a following 9 changes nothing.
        if (_missedMessageTime != null)
            return;

        _missedMessageTime = DeviceClock.SteadyMs;
        _missedMessageSequence = _lastHandledMessageSequence + 1;
        _log.Info(() => $"Missed message sequence {_missedMessageSequence}");
        Raise(ClientAnalyticsEventType.MissedMessage, modelRefId: _missedMessageSequence);
    }

    /// <summary>A new session counts its messages anew.</summary>
    private void ForgetIncomingMessages()
    {
        // A leftover message 3 of the old session would otherwise be taken for number 3 of the new
        // one.
        _incomingMessageQueue.Clear();
        _waitingBytes = 0;
        _lastHandledMessageSequence = 0;
        _missedMessageTime = null;
        _missedMessageSequence = 0;
    }

    private void Handle(ArraySegment<byte> message)
    {
        var reader = new VexoMessageReader(message);
        var sequence = reader.ReadInt64();
        if (sequence > 0)
        {
            // Moved on before the message is acted on, so one that fails still counts as handled
            // and doesn't block its successors.
            _lastHandledMessageSequence = sequence;
            // The test for zero comes first because the remainder would otherwise divide by it.
            // The confirmation itself has no number and isn't repeated; the next one carries a
            // higher sequence.
            if (_ackIncomingCommandsPeriod > 0 && sequence % _ackIncomingCommandsPeriod == 0)
                Dispatch(VexoMessageBuilder.Command().Write(PlatformCommand.LastReceivedMessageSequence)
                    .Write(sequence).Write(Time).BuildCopy());
        }

        var kind = (PlatformCommand)reader.ReadByte();
        // Without a gap the missing number is 0, so the first test keeps messages outside the
        // sequence from passing for it.
        if (sequence > 0 && sequence == _missedMessageSequence)
        {
            _log.Info(() => $"Received missed message sequence {sequence}");
            _missedMessageTime = null;
            _missedMessageSequence = 0;
            Raise(ClientAnalyticsEventType.MissedMessageReceived, kind.ToString(), message.Count, modelRefId: sequence);
        }

        Handle(kind, reader);
    }

    private void Handle(PlatformCommand kind, VexoMessageReader reader)
    {
        switch (kind)
        {
            case PlatformCommand.CreateSession:
                OnCreateSession(reader);
                break;
            case PlatformCommand.ResumeSession:
                OnResumeSession(reader);
                break;
            // Both begin with the number of the request they answer, which
            // OnCommandAcknowledgement uses to find the waiting callback.
            case PlatformCommand.CommandAcknowledgement or PlatformCommand.ClientAnalytics:
                OnCommandAcknowledgement(reader);
                break;
            case PlatformCommand.CommandFailed:
                OnCommandFailed(reader);
                break;
            case PlatformCommand.Disconnect:
                ReportAndLogout(SdkTransportError.Connection, "Server has closed the session");
                break;
            case PlatformCommand.SharedCommand:
                OnSharedCommand(reader);
                break;
            case PlatformCommand.SharedMessage:
                OnSharedMessageReceived(reader);
                break;
            case PlatformCommand.LoadSharedModel:
                OnLoadSharedModel(reader);
                break;
            case PlatformCommand.SubscribeBroker:
                // Arguments are evaluated from left to right, which is the order of the fields in
                // the message.
                OnSubscribeBroker?.Invoke(reader.ReadGuid(), reader.ReadInt64(), reader.ReadInt64());
                break;
            case PlatformCommand.UnsubscribeBroker:
                OnUnsubscribe(reader.ReadGuid());
                break;
            case PlatformCommand.ServerStatus:
                OnServerStatusReceived(reader);
                break;
            case PlatformCommand.InboxMessage:
                // The command is created without the payload, so that has to be in the inbox
                // service before the command runs.
                _inboxService.StorePayload(reader.ReadBytesCopy());
                ExecuteCommand(new ExecuteInboxCommand());
                break;
            case PlatformCommand.GetLeaderboard:
                OnLeaderboardPage(reader);
                break;
            case PlatformCommand.ModerationResponse:
                OnModerationVerdict(reader);
                break;
            case PlatformCommand.AccountEnableV3:
                OnAccountEnabled(reader);
                break;
            case PlatformCommand.Callback:
                OnPlatformCallback(reader);
                break;
            // Nothing is left to do: Receive has noted the time of arrival and Handle the number.
            case PlatformCommand.Heartbeat or PlatformCommand.AccountRestore or PlatformCommand.AccountOverwrite:
                break;
            // The number of an unknown kind has been counted already, so later messages aren't
            // held up by it.
            default:
                _log.Warn(() => $"Unknown message type received {kind}");
                break;
        }
    }

    private void OnServerStatusReceived(VexoMessageReader reader)
    {
        // The initializer reads the fields in the order written here, which has to stay that of
        // the message.
        var status = new ServerStatus
        {
            Severity = (ServerStatusSeverity)reader.ReadByte(),
            Type = (ServerStatusKind)reader.ReadByte(),
            RelativeTime = reader.ReadInt64(),
            Message = reader.ReadString(),
        };
        _log.Info(() => $"Server status {status.Severity} {status.Type} {status.Message}");
        // The session is ended before listeners hear of the status. Other severities leave it
        // running.
        if (status.Severity == ServerStatusSeverity.Error)
            Logout();

        OnServerStatus?.Invoke(status);
    }
}
