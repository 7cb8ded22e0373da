/*
 * Builds the requests that create or resume a session and handles the backend's answers.
 * CreateSession and ForceReconnect leave their request in _authToken, and OpenTransport hands it
 * over when the connection opens. The answer arrives in OnCreateSession or OnResumeSession, which
 * on success set the state to Connected and send waiting commands again. SessionToken decides
 * between the two ways: CreateSession clears it, BeginSession sets it, and while it is null a
 * reconnect repeats the create request. Setup has to supply the options before CreateSession runs.
 */
namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Opening, resuming and losing the session.</summary>
public sealed partial class CommandPipeline
{
    /// <summary>
    /// The create answer gives no length for the id, so this is both how much is read there and how
    /// much is written raw when resuming.
    /// </summary>
    private const int SessionIdLength = 18;

    /// <summary>
    /// The constructor adds the family of the operating system, and Setup adds the rest. It is sent
    /// only for a device without a token.
    /// </summary>
    private readonly Dictionary<string, string> _sessionCreationData = [];

    /// <summary>A credential: it is never logged, and neither is the session request that contains it.</summary>
    private byte[]? _deviceToken;

    /// <summary>The last session request in Base64.</summary>
    private string _authToken = "";
    private string _cdnUrlBaseAddress = "";
    private long _reconnectStartTime;
    /// <summary>
    /// Counts the tries since the connection last stood. CheckTimeouts gives up by it, so a
    /// successful create or resume sets it back to 0.
    /// </summary>
    private int _reconnectAttempt;

    /// <summary>Opens a new session. A device that has no token yet gets one from the backend.</summary>
    public void CreateSession(byte[]? deviceToken)
    {
        // Each filter gets the token that the one before it returned, so the last one decides
        // whether the request goes out with a token.
        foreach (var filter in _filters)
            deviceToken = filter.CreateSession(deviceToken);

        // Without fresh stamps, the silence since an earlier session would count against this one,
        // and the next check could reconnect or log out at once.
        _lastReceivedMessageTime = _lastSentMessageTime = DeviceClock.SteadyMs;
        _reconnectAttempt = 0;
        // Has to be cleared before the connection opens: with an old token left, OnCreateSession
        // would take the answer for a repeated one and ignore it.
        SessionToken = null;
        ForgetIncomingMessages();
        State = ConnectionState.Connecting;
        Raise(ClientAnalyticsEventType.ConnectStart);
        _log.Trace(() => $"Creating session with options: {_options}");
        try
        {
            var message = VexoMessageBuilder.Command().Write(PlatformCommand.CreateSession)
                .Write(_options.GameCode).Write(_options.GameVersion).Write(deviceToken ?? []).Write(Guid.NewGuid());
            // The token decides the message's shape. Without one, its place holds an empty array
            // and the creation data follows; the service names come last in both cases.
            if (deviceToken != null)
                _deviceToken = deviceToken;
            else
                message.Write(_sessionCreationData);

            _authToken = Convert.ToBase64String(message.Write(_options.ExternalServiceNames).Build());
            OpenTransport();
        }
        catch (Exception error)
        {
            ReportAndLogout(SdkTransportError.CreateSession, $"CreateSession {error.Message}");
        }
    }

    /// <summary>Opens the connection anew and goes on with the session, or asks for it again if it never stood.</summary>
    public void ForceReconnect()
    {
        // A gap noted on the old connection would otherwise still be overdue once connected, and
        // CheckTimeouts would reconnect again.
        _missedMessageTime = null;
        _reconnectStartTime = DeviceClock.SteadyMs;
        State = ConnectionState.Reconnecting;
        _reconnectAttempt++;
        _log.Debug(() => $"Reconnect {_reconnectAttempt}");
        Raise(ClientAnalyticsEventType.ReconnectStart);
        try
        {
            // Built anew for each try, because the number of the last handled message may have
            // grown. Without a session, _authToken still holds the create request, which goes out
            // unchanged.
            if (SessionToken != null)
                _authToken = Convert.ToBase64String(VexoMessageBuilder.Command().Write(PlatformCommand.ResumeSession)
                    .WriteRaw(SessionToken, 0, SessionIdLength).Write(_lastHandledMessageSequence)
                    .Write(_options.GameCode).Write(_deviceToken ?? []).Build());

            OpenTransport();
        }
        catch (Exception error)
        {
            ReportAndLogout(SdkTransportError.Connection, $"Reconnect {error.Message}");
        }
    }

    /// <summary>
    /// Missing values become empty strings, except the advertising identifier, whose key is added
    /// only when there is a value. Writing through the indexer lets Setup run again without failing
    /// on keys that exist.
    /// </summary>
    private void FillSessionCreationData(IPipelineOptions options)
    {
        _sessionCreationData["Device"] = options.DeviceModel ?? "";
        _sessionCreationData["DeviceOS"] = options.DeviceOperatingSystem ?? "";
        _sessionCreationData["ConnectionType"] = options.ConnectionType ?? "";
        _sessionCreationData["DeviceCountryCode"] = options.DeviceCountryCode ?? "";
        _sessionCreationData["DeviceLanguage"] = options.DeviceLanguage ?? "";
        _sessionCreationData["DeviceModel"] = options.DeviceModel ?? "";
        _sessionCreationData["GraphicsDeviceName"] = options.GraphicsDeviceName ?? "";
        _sessionCreationData["GraphicsMemory"] = options.GraphicsMemory ?? "";
        _sessionCreationData["ScreenHeight"] = options.ScreenHeight ?? "";
        _sessionCreationData["ScreenWidth"] = options.ScreenWidth ?? "";
        _sessionCreationData["SystemMemory"] = options.SystemMemory ?? "";
        _sessionCreationData["ClientVersion"] = options.ClientVersion ?? "";
        _sessionCreationData["GraphicsShaderLevel"] = options.GraphicsShaderLevel ?? "";
        if (!string.IsNullOrEmpty(options.AdvertisingIdentifier))
            _sessionCreationData["AdvertisingIdentifier"] = options.AdvertisingIdentifier;
    }

    private void OpenTransport() =>
        _transport.Open(_options.ServerEndpoint, _options.ServerPort, _options.ServerLocalPath, _authToken);

    private void OnCreateSession(VexoMessageReader reader)
    {
        _log.Trace(() => "OnCreateSession");
        var status = (CreateSessionStatus)reader.ReadByte();
        // This status and the internal error carry other fields in place of the session's id, so
        // both are handled before the id is read.
        if (status == CreateSessionStatus.PlayerBanned)
        {
            OnServerStatus?.Invoke(new ServerStatus
            {
                Severity = ServerStatusSeverity.Error,
                Type = ServerStatusKind.PlayerBlocked,
                RelativeTime = reader.ReadInt64(),
                Message = reader.ReadString(),
            });
            return;
        }

        if (status == CreateSessionStatus.InternalServerError)
        {
            ReportAndLogout(SdkTransportError.CreateSession, $"CreateSession internal server error: {reader.ReadString()}");
            return;
        }

        var sessionId = reader.ReadBytesCopy(SessionIdLength);
        // An answer that comes when the session already stands changes nothing. The same id is
        // ignored in silence, a different one is reported, and the first session is kept.
        if (SessionToken != null)
        {
            if (!SessionToken.AsSpan().SequenceEqual(sessionId))
                Report(SdkTransportError.CreateSession, "CreateSession session already created");

            return;
        }

        switch (status)
        {
            case CreateSessionStatus.OK or CreateSessionStatus.DeviceTokenCreated:
                BeginSession(status, sessionId, reader);
                break;
            case CreateSessionStatus.ReconnectRequired:
                _log.Info(() => "Server requested reconnect");
                // Starts over with the known token, so the filters run again and the request gets
                // a new Guid.
                CreateSession(_deviceToken);
                break;
            default:
                ReportAndLogout(SdkTransportError.CreateSession,
                    $"CreateSession unable to create session. Status={status}. {reader.ReadString()}");
                break;
        }
    }

    /// <summary>
    /// Goes on reading where OnCreateSession stopped, directly after the id. State and token are
    /// set before the first event, so listeners already find a standing session.
    /// </summary>
    private void BeginSession(CreateSessionStatus status, byte[] sessionId, VexoMessageReader reader)
    {
        _reconnectAttempt = 0;
        State = ConnectionState.Connected;
        SessionToken = sessionId;
        _clock.Set(reader.ReadInt64());
        PublicId = reader.ReadGuid();
        // Only this status puts a token into the message. Reading one for plain OK would consume
        // the version that follows.
        if (status == CreateSessionStatus.DeviceTokenCreated)
        {
            _deviceToken = reader.ReadBytesCopy();
            OnDeviceTokenCreated?.Invoke(_deviceToken);
        }

        var applicationVersion = reader.ReadString();
        _cdnUrlBaseAddress = reader.ReadString();
        var serviceTokens = reader.ReadDictionary();

        SendAgain(after: 0);
        Raise(ClientAnalyticsEventType.ConnectComplete);
        OnServiceTokensCreated?.Invoke(serviceTokens);
        // OnSessionCreated comes last, from the callback, because it hands out the primary model.
        LoadDynamicModel(null, () => OnSessionCreated?.Invoke(_gameManager!.Primary, applicationVersion), null);
    }

    private void OnResumeSession(VexoMessageReader reader)
    {
        _log.Trace(() => "OnResumeSession");
        if (SessionToken == null)
        {
            ReportAndLogout(SdkTransportError.Connection, "ResumeSession session not created");
            return;
        }

        var status = (ResumeSessionStatus)reader.ReadByte();
        if (status != ResumeSessionStatus.OK)
        {
            // Composed once, outside the log's lambda: reading moves the reader on, and both the
            // log and the error need the text.
            var text = $"ResumeSession unable to resume session: {status} {reader.ReadString()}";
            _log.Trace(() => text);
            // Comes before the event, so a listener finds the state Disconnected and may call
            // Setup or CreateSession.
            Logout();
            OnError?.Invoke(SdkTransportError.ForcedDisconnect, text);
            return;
        }

        _reconnectAttempt = 0;
        State = ConnectionState.Connected;
        // Here the backend names the number to go on from, where a new session starts from 0.
        SendAgain(after: reader.ReadInt64());
        Raise(ClientAnalyticsEventType.ReconnectComplete);
    }
}
