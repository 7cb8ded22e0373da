namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;

/// <summary>
/// The client's one session with the backend. Commands run here at once, so the screen never waits, and reach the
/// backend exactly once and in order, however bad the line is. Failures are told through <see cref="OnError"/>.
/// Everything runs on the main thread.
/// </summary>
public sealed partial class CommandPipeline : ICommandPipeline, IDisposable
{
    private readonly IGameEntryPoint2 _game;
    private readonly IClientCommandExecutionContext _context;
    private readonly ISaveContext _saveContext;
    private readonly ICommandPipelineTransport _transport;
    private readonly ILoggingService _log;
    private readonly IStorageService _storageService;
    private readonly IClientContentService _contentService;
    private readonly IClientInboxService _inboxService;
    private readonly List<ICommandPipelineFilter> _filters = [];
    private readonly SessionClock _clock;

    private IPipelineOptions _options = null!;
    private GameManager? _gameManager;
    private IClientSharedModelManager? _sharedModelManager;

    public CommandPipeline(IGameEntryPoint2 game, string deviceOSFamily, IClientCommandExecutionContext context, ISaveContext saveContext,
        ICommandPipelineTransport transport, ILoggingService log)
    {
        _game = game;
        _context = context;
        _saveContext = saveContext;
        _transport = transport;
        _clock = new SessionClock(goesOnAsleep: transport.HasBackend);
        _log = log;
        _storageService = context.StorageService;
        _contentService = (IClientContentService)context.ContentService;
        _inboxService = (IClientInboxService)context.InboxService;
        _sessionCreationData["DeviceOSFamily"] = deviceOSFamily;
        _transport.Setup(OnTransportData, OnTransportError);
    }

    /// <summary>The primary model stands; the text is the backend's version of the game.</summary>
    public event SessionCreatedDelegate? OnSessionCreated;

    /// <summary>The backend gave this device a credential to keep for its next session.</summary>
    public event DeviceTokenCreatedDelegate? OnDeviceTokenCreated;

    public event ServiceTokensCreatedDelegate? OnServiceTokensCreated;

    public event ErrorDelegate? OnError;

    public event ServerStatusDelegate? OnServerStatus;

    public event DeviceTimeEarlierThanPreviousCommandDelegate? OnDeviceTimeEarlierThanPreviousCommand;

    public event SharedModelDelegate? OnSharedModel;

    public event SharedMessageDelegate? OnSharedMessage;

    public event SubscribeBrokerDelegate? OnSubscribeBroker;

    public event UnsubscribeBrokerDelegate? OnUnsubscribeBroker;

    /// <summary>After each local command, for every command that the models executed because of it.</summary>
    public event CommandExecutedDelegate? OnCommandExecuted;

    /// <summary>
    /// After each shared command from the backend, with the shared model's id and no command. Who needs the sender and
    /// the command listens to the model itself: <see cref="RegisterOnSharedCommandExecuted"/>.
    /// </summary>
    public event SharedCommandExecutedDelegate? OnSharedCommandExecuted;

    public event GetLeaderboardDelegate? OnGetLeaderboard;

    public event ModerationResponseDelegate? OnModerationResponse;

    /// <summary>The session's milestones, for telemetry.</summary>
    public event CommandPipelineEventDelegate? OnClientEvent;

    public event SharedModelChanged? OnSharedModelChanged;

    /// <summary>
    /// A model that is stored apart is lost, or belongs to another player. Who keeps the only copy listens, and the model
    /// begins anew; with a backend this is an error.
    /// </summary>
    public event Action<string>? OnModelLost;

    /// <summary>The models are about to be saved: the last moment to change them.</summary>
    public event Action? OnSaving;

    public event LeaderboardGetEntryIndexDelegate? OnLeaderboardGetEntryIndex;

    /// <summary>Every telemetry event that goes to the backend.</summary>
    public event SendAnalyticsDelegate? OnSendAnalytics;

    public event AnalyticsValueDelegate? OnAnalyticsValueResponse;

    /// <summary>
    /// The session's clock in Unix milliseconds: the backend's, once a session stands. It never goes back, even when the
    /// device's does.
    /// </summary>
    public long Time => _clock.Now;

    /// <summary>How far the device's clock was set back in this session. A new one begins with the right time.</summary>
    public long ClockLead => _clock.Lead;

    /// <summary>
    /// Set while something goes on that counts every second, such as a fight. The time then runs evenly when somebody sets the
    /// device's clock, and without a backend it stands still while the device sleeps.
    /// </summary>
    public bool IgnoresDeviceClock
    {
        get => _clock.IsDetached;
        set => _clock.IsDetached = value;
    }

    public Guid PublicId { get; private set; }

    /// <summary>The session's 18 bytes; null while there is none.</summary>
    public byte[]? SessionToken { get; private set; }

    public ConnectionState State { get; private set; }

    public ContentManager? ContentManager => _gameManager?.ContentManager;

    public long TimeSinceLastMessage => DeviceClock.SteadyMs - _lastReceivedMessageTime;

    /// <summary>
    /// The most bytes that one message may have, unpacked, and that all messages waiting for an earlier one may have
    /// together. The largest content reply is far below it.
    /// </summary>
    public int MaxMessageSize { get; set; } = MessageFrame.DefaultMaxSize;

    /// <summary>Takes the options of the sessions to come. Only while there is no session.</summary>
    public CommandPipeline Setup(IPipelineOptions options)
    {
        if (State != ConnectionState.Disconnected)
            throw new InvalidOperationException("Cannot perform Setup when pipeline is initialized.\nPlease call Logout first!");

        _options = options;
        _ackIncomingCommandsPeriod = options.AckIncomingCommandPeriod ?? AckIncomingPeriodDefault;
        FillSessionCreationData(options);
        _log.Trace(() => $"Connection info: ServerEndpoint: {options.ServerEndpoint}, ServerPort: {options.ServerPort}, "
            + $"GameCode: {options.GameCode}, GameVersion: {options.GameVersion}");
        _log.Trace(() => $"Timeout: {Timeout}ms, Heartbeat threshold: {HeartbeatThreshold}ms, Reconnect threshold: {ReconnectThreshold}ms , "
            + $"Reconnect attempts: {MaxReconnectAttempts}");
        for (var i = 0; i < _filters.Count; i++)
        {
            var (index, filter) = (i, _filters[i]);
            _log.Trace(() => $"Registered command pipeline filter at index {index} is {filter.GetType().FullName}");
            filter.Setup(options);
        }

        _log.Trace(() => $"Session creation data: {string.Join(", ", _sessionCreationData.Select(entry => $"{entry.Key}: {entry.Value}"))}");
        return this;
    }

    /// <summary>Filters are called in the order in which they were added.</summary>
    public void AddFilter(ICommandPipelineFilter filter) => _filters.Add(filter);

    /// <summary>Saves the models and ends the session. What the backend didn't acknowledge waits for the next one.</summary>
    public void Logout()
    {
        _log.Debug(() => "Logout");
        SaveModels();
        _transport.Close();
        _contentService.AbortRequests();
        State = ConnectionState.Disconnected;
    }

    /// <summary>Stores the models if they changed, and returns when they are safe.</summary>
    public void SaveModels() => SaveModels(wait: true);

    /// <summary>After a failure the models still count as changed, so the next save tries again.</summary>
    /// <param name="wait">False while somebody plays: then the disk works beside the game.</param>
    public void SaveModels(bool wait)
    {
        try
        {
            if (_gameManager?.Primary == null)
                return;

            OnSaving?.Invoke();
            _gameManager.Save(_saveContext);
            if (wait)
                _saveContext.Finish();
        }
        catch (Exception error)
        {
            _log.Error(() => $"SaveModels {error}");
        }
    }

    /// <summary>Does not log out.</summary>
    public void Dispose()
    {
        foreach (var filter in _filters)
            (filter as IDisposable)?.Dispose();
    }

    public void NotifyNetworkActivity(object? sender, EventArgs eventArgs) => _lastReceivedMessageTime = DeviceClock.SteadyMs;

    public ICommandPipelineServiceContainer GetServices() => new CommandPipelineServiceContainer
    {
        ModelManager = _gameManager?.ModelManager,
        ContentManager = _gameManager?.ContentManager,
    };

    /// <summary>The listener hears every command applied to the shared model, until the model is unloaded.</summary>
    public void RegisterOnSharedCommandExecuted(SharedModel sharedModel, SharedCommandExecutedDelegate onExecuted) =>
        _sharedModelManager!.RegisterOnSharedCommandExecuted(sharedModel, onExecuted);

    public void UnregisterOnSharedCommandExecuted(SharedModel sharedModel, SharedCommandExecutedDelegate onExecuted) =>
        _sharedModelManager!.UnregisterOnSharedCommandExecuted(sharedModel, onExecuted);

    private void Raise(ClientAnalyticsEventType type, string? dataType = null, int size = -1, string? modelName = null, long modelRefId = -1) =>
        OnClientEvent?.Invoke(new CommandPipelineEventArgs(type, dataType, size, modelName, modelRefId));

    private void Report(SdkTransportError kind, string text)
    {
        _log.Error(() => text);
        OnError?.Invoke(kind, text);
    }

    private void ReportAndLogout(SdkTransportError kind, string text)
    {
        _log.Error(() => text);
        Logout();
        OnError?.Invoke(kind, text);
    }
}
