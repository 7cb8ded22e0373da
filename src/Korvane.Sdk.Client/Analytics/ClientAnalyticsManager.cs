namespace Korvane.Sdk.Analytics.Client;

using System.Collections.Concurrent;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>
/// The client's telemetry. Events are written to files by a worker thread and sent from there over the session, so
/// nothing is lost while there is no connection. Errors in the engine's log become events too.
/// </summary>
public sealed class ClientAnalyticsManager : SceneComponent, IClientAnalyticsManager
{
    private const int MaxDuplicateLogMessageLimit = 10;
    private const int WorkerPauseMs = 500;

    private readonly List<ClientAnalyticsEvent> _cachedEvents = [];
    private readonly List<SendEventBlock> _waitingForSentResponse = [];
    private readonly Queue<Action> _flushRequestQueue = [];
    private readonly ConcurrentDictionary<string, int> _logMessages = [];
    private readonly ManualResetEventSlim _workerSleepEvent = new();

    private TelemetryFiles _files = null!;
    private CommandPipeline? _commandPipeline;
    private ILoggingService _log = null!;
    private Thread? _worker;
    private volatile bool _killThread;
    private volatile FlushStatus _flushStatus;

    private enum FlushStatus
    {
        None = 0,
        FlushRequested = 1,
        FlushPerformedOnWorker = 2,
    }

    public bool EnableAnalyticsEvents { get; set; }

    public string? BlackListString
    {
        set => _files.BlackList = value ?? "";
    }

    /// <summary>Whether the lines between an awaited call and its caller are left out of stack traces.</summary>
    public bool CleanAsyncStackTraces { get; set; } = true;

    public int MaxStackTraceSize { get; set; } = 8000;

    public void Initialize(ILoggingService log)
    {
        EnableAnalyticsEvents = true;
        _log = log;
        _worker = new Thread(ProcessAnalyticsFiles) { Name = "Telemetry", IsBackground = true };
        _worker.Start();
    }

    public IClientAnalyticsEvent CreateEvent(ClientAnalyticsEventType eventType)
    {
        ClientAnalyticsEvent? analyticsEvent = null;
        lock (_cachedEvents)
        {
            if (_cachedEvents.Count > 0)
            {
                analyticsEvent = _cachedEvents[^1];
                _cachedEvents.RemoveAt(_cachedEvents.Count - 1);
            }
        }

        analyticsEvent ??= new ClientAnalyticsEvent();
        analyticsEvent.Init(eventType, DateTime.UtcNow, _worker == null ? null : _files.EventsToWrite,
            (float)World.Clock.RealTime, _commandPipeline?.SessionToken);
        return analyticsEvent;
    }

    public void SendClientAnalytics(
        ClientAnalyticsEventType eventType, string? dataType, int size, string? modelName, long modelRefId, string? status)
    {
        if (!IsWanted(eventType))
            return;

        var analyticsEvent = CreateEvent(eventType);
        if (dataType != null)
            analyticsEvent.AddProperty(ClientAnalyticsProperty.DataType, dataType);
        if (size != -1)
            analyticsEvent.AddProperty(ClientAnalyticsProperty.Size, size);
        if (modelName != null)
            analyticsEvent.AddProperty(ClientAnalyticsProperty.ModelName, modelName);
        if (modelRefId != -1)
            analyticsEvent.AddProperty(ClientAnalyticsProperty.RefId, modelRefId);
        if (status != null)
            analyticsEvent.AddProperty(ClientAnalyticsProperty.Status, status);

        analyticsEvent.Send();
    }

    public void SendClientAnalytics(ClientAnalyticsEventType eventType, string? message)
    {
        if (!IsWanted(eventType))
            return;

        var analyticsEvent = CreateEvent(eventType);
        if (message != null)
            analyticsEvent.AddProperty(ClientAnalyticsProperty.Message, message);

        analyticsEvent.Send();
    }

    /// <summary>
    /// Sends over this pipeline from now on, and again what the former one didn't deliver. A negative interval keeps the
    /// interval and the byte limit as they are.
    /// </summary>
    public void SetCommandPipeline(CommandPipeline pipeline, int sendIntervalMs, int maxBytesToSendInTimeWindow)
    {
        if (_commandPipeline != null)
            _commandPipeline.OnClientEvent -= OnClientEvent;

        ReturnWaitingFiles();
        _commandPipeline = pipeline;
        if (sendIntervalMs >= 0)
        {
            _files.MaxBytesToSend = maxBytesToSendInTimeWindow;
            _files.SendThresholdMs = sendIntervalMs;
        }

        _commandPipeline.OnClientEvent += OnClientEvent;
    }

    public void FlushCache(Action onReady)
    {
        _flushRequestQueue.Enqueue(onReady);
        if (_flushStatus != FlushStatus.None)
            return;

        _flushStatus = FlushStatus.FlushRequested;
        _workerSleepEvent.Set();
    }

    protected override void OnCreate()
    {
        var rootPath = Path.Combine(World.Use<Folders>().Persistent, "Analytics");
        _files = new TelemetryFiles(rootPath, Recycle);
        World.Log.Written += OnLogMessageReceived;
    }

    protected override void OnFrame()
    {
        if (_commandPipeline == null)
            ReturnWaitingFiles();
        else
            SendFiles(_commandPipeline);

        while (_files.Errors.TryDequeue(out var error))
            LogError(error);

        if (_flushStatus != FlushStatus.FlushPerformedOnWorker)
            return;

        _flushStatus = FlushStatus.None;
        for (var count = _flushRequestQueue.Count; count > 0; count--)
            _flushRequestQueue.Dequeue()();
    }

    protected override void OnDestroy()
    {
        World.Log.Written -= OnLogMessageReceived;
        if (_commandPipeline != null)
            _commandPipeline.OnClientEvent -= OnClientEvent;

        EndWorker();
    }

    protected override void OnQuit() => EndWorker();

    private bool IsWanted(ClientAnalyticsEventType eventType) => EnableAnalyticsEvents || eventType.SendAlways();

    private void OnClientEvent(CommandPipelineEventArgs clientEvent) => SendClientAnalytics(clientEvent.ClientEventType,
        clientEvent.DataType, clientEvent.Size, clientEvent.ModelName, clientEvent.ModelRefId, clientEvent.Status);

    private void OnLogMessageReceived(string message, string stackTrace, LogKind kind)
    {
        if (kind is not (LogKind.Error or LogKind.Exception)
            || _logMessages.AddOrUpdate(message, 1, (_, count) => count + 1) > MaxDuplicateLogMessageLimit)
            return;

        // The runtime indents each call and ends without a line break.
        var trace = stackTrace.Length == 0 ? "" : stackTrace.Replace("   at ", "") + "\n";
        if (CleanAsyncStackTraces)
            trace = StackTraceCleaner.RemoveAsyncLines(trace);

        CreateEvent(ClientAnalyticsEventType.LogEntry)
            .AddProperty(ClientAnalyticsProperty.LogType, kind)
            .AddProperty(ClientAnalyticsProperty.Message, message)
            .AddProperty(ClientAnalyticsProperty.StackTrace, StackTraceCleaner.CutToSize(trace, MaxStackTraceSize))
            .Send();
    }

    private void SendFiles(CommandPipeline pipeline)
    {
        while (_files.BlocksToSend.TryDequeue(out var block))
            Send(pipeline, block);
    }

    private void Send(CommandPipeline pipeline, SendEventBlock block)
    {
        _waitingForSentResponse.Add(block);
        pipeline.SendClientAnalytics(block.ContentsToSend, _ =>
        {
            // A file that was given back meanwhile is sent again; it may go only with that second answer.
            if (_waitingForSentResponse.Remove(block))
                _files.SentFiles.Enqueue(block.FileName);
        });
    }

    private void ReturnWaitingFiles()
    {
        foreach (var block in _waitingForSentResponse)
            _files.ReturnedFiles.Enqueue(block.FileName);

        _waitingForSentResponse.Clear();
    }

    // As a lambda in the loop, this would allocate every frame, error or not. So would the callback of Send.
    private void LogError(string error) => _log.Error(() => error);

    private void Recycle(ClientAnalyticsEvent analyticsEvent)
    {
        lock (_cachedEvents)
            _cachedEvents.Add(analyticsEvent);
    }

    /// <summary>Returns when it writes no more: the folder may belong to the next session now, or be taken away.</summary>
    private void EndWorker()
    {
        _killThread = true;
        _workerSleepEvent.Set();
        _worker?.Join();
    }

    private void ProcessAnalyticsFiles()
    {
        _files.Start(DeviceClock.SteadyMs);
        while (!_killThread)
        {
            _workerSleepEvent.Wait(WorkerPauseMs);
            _workerSleepEvent.Reset();
            var flush = _flushStatus == FlushStatus.FlushRequested;
            _files.Pass(DeviceClock.SteadyMs, flush);
            if (flush)
                _flushStatus = FlushStatus.FlushPerformedOnWorker;
        }
    }
}
