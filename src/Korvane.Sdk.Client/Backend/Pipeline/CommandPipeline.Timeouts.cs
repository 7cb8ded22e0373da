/*
 * Watches the connection by comparing the steady clock with the stamps of the last sent and
 * received messages. There is no timer here: Update has to be called regularly, and CheckTimeouts
 * then takes at most one step, such as a logout, a reconnect or a heartbeat. A reconnect changes
 * the state and the start time, which later calls judge.
 */
namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Callback;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Keeps the connection alive and notices when it is gone. All times are those of the steady clock, in milliseconds.</summary>
public sealed partial class CommandPipeline
{
    private const uint Timeout = 30000;
    private const uint HeartbeatThreshold = 5000;
    private const uint ReconnectThreshold = 2 * HeartbeatThreshold;
    /// <summary>
    /// Gives 30000 / 10000 - 1 = 2. After 10 s of silence the first try starts, 10 s later the
    /// second, and another 10 s later the count has reached 2 and the session ends, about 30 s
    /// after the last sign of life.
    /// </summary>
    private const uint MaxReconnectAttempts = Timeout / ReconnectThreshold - 1;
    private const uint SessionIdleTimeout = 300000;

    private static readonly byte[] s_heartbeat = VexoMessageBuilder.Command().Write(PlatformCommand.Heartbeat).BuildCopy();

    /// <summary>Called once a second, and at once when the game comes back from a pause.</summary>
    public void Update()
    {
        _ = Time; // The session's clock has to be looked at, also while nobody asks for it.
        if (State == ConnectionState.Disconnected)
            return;

        CheckTimeouts();
        if (_context.AnalyticsValueManager?.ShouldQuery() == true)
            ExecuteCommand(new UpdateAnalyticsValueCommand(AnalyticsValueType.Pltv));
    }

    private void CheckTimeouts()
    {
        var now = DeviceClock.SteadyMs;
        var sinceSent = now - _lastSentMessageTime;
        // Checked before the states, so a session that sent nothing for over five minutes is
        // closed rather than reconnected. Without a backend this limit doesn't apply.
        if (_transport.HasBackend && sinceSent > SessionIdleTimeout)
        {
            _log.Trace(() => $"No message sent for {sinceSent}ms, close session");
            Logout();
            OnError?.Invoke(SdkTransportError.ForcedDisconnect, "Idle Timeout");
            return;
        }

        // Bytes on the socket are a sign of life, even before they make a message.
        var sinceReceived = now - _lastReceivedMessageTime;
        // If the last message is 12000 ms old but bytes came 3000 ms ago, the silence is 3000 and
        // no reconnect follows.
        var silence = long.Min(NetworkTransportStatistics.DataReceivedSinceMs, sinceReceived);
        // The first case that fits wins, so the order matters: a connection silent for too long is
        // reopened before a heartbeat is considered.
        switch (State)
        {
            case ConnectionState.Reconnecting when now > _reconnectStartTime + ReconnectThreshold:
                if (_reconnectAttempt >= MaxReconnectAttempts)
                {
                    ReportAndLogout(SdkTransportError.Connection, $"Connection timeout, no message received for {sinceReceived}ms");
                    break;
                }

                _log.Trace(() => $"Not reconnected in {now - _reconnectStartTime}ms, retrying");
                ForceReconnect();
                break;
            case ConnectionState.Connecting when silence > ReconnectThreshold:
                _log.Trace(() => $"Not connected in {sinceReceived}ms, reconnecting");
                ForceReconnect();
                break;
            case ConnectionState.Connected when silence > ReconnectThreshold:
                _log.Trace(() => $"No message received for {sinceReceived}ms, reconnecting");
                ForceReconnect();
                break;
            case ConnectionState.Connected when long.Min(NetworkTransportStatistics.DataSentSinceMs, sinceSent) > HeartbeatThreshold:
                _log.Trace(() => $"No message sent for {sinceSent}ms, sending heartbeat");
                Dispatch(s_heartbeat);
                break;
            // While no message is missing, _missedMessageTime is null, and a comparison with null
            // is false, so this case is passed over.
            case ConnectionState.Connected when now > _missedMessageTime + HeartbeatThreshold:
                _log.Info(() => $"No missed message received for {now - _missedMessageTime}ms, reconnecting");
                ForceReconnect();
                break;
            // Reached only when nothing above was due. New bytes restart both stamps, and with
            // them the idle limit.
            case ConnectionState.Connected when _transport.BytesReceived > _lastBytesReceived:
                _log.Trace(() => $"Reset timeouts, received {_transport.BytesReceived - _lastBytesReceived} bytes");
                _lastBytesReceived = _transport.BytesReceived;
                _lastReceivedMessageTime = _lastSentMessageTime = now;
                break;
        }
    }
}
