namespace Korvane.Sdk.ModelFramework;

using System.Globalization;
using Korvane.Engine;
using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;

/// <summary>
/// Creates the game's one command pipeline, keeps it across scenes and ticks it once a second. Without a backend the
/// player's progress is only on this device, so it is saved whenever the game might end.
/// </summary>
public sealed class ClientCommandPipeline : SceneComponent
{
    private const int TicksBetweenSaves = 10;

    private CommandPipeline? _pipeline;
    private ClientStorageService? _storage;
    private bool _saveOnPause;
    private double _nextTick;
    private int _ticks;

    /// <summary>Models are on their way to the disk.</summary>
    public bool IsSaving => _storage?.IsSaving == true;

    /// <summary>Makes the pipeline of a game session, with a backend or, if the context says so, without one.</summary>
    public static CommandPipeline Create(IGameEntryPoint2 game, IClientCommandExecutionContext executionContext)
    {
        var world = World.Current;
        var owner = new SceneObject("CommandPipeline");
        world.Keep(owner);
        return owner.Add<ClientCommandPipeline>().Start(game, executionContext);
    }

    /// <summary>Ends the session and the pipeline's host.</summary>
    public static void Destroy(CommandPipeline pipeline) => FindHost(pipeline)?.End();

    /// <summary>Runs routines that are to end with the session.</summary>
    public static ClientCommandPipeline? FindHost(CommandPipeline pipeline) =>
        World.Current.Survivors.Roots.Select(root => root.Get<ClientCommandPipeline>()).FirstOrDefault(host => host?._pipeline == pipeline);

    /// <summary>What was done in this frame doesn't wait for the next regular save.</summary>
    public void SaveSoon() => (_ticks, _nextTick) = (TicksBetweenSaves, 0);

    public static string GetDeviceOSFamily() => OperatingSystem.IsAndroid() ? "Android" : OperatingSystem.IsIOS() ? "iOS" : "Unknown";

    protected override void OnFrame()
    {
        if (World.Clock.RealTime < _nextTick)
            return;

        _nextTick = World.Clock.RealTime + 1;
        _storage?.Update();
        _ticks++;
        if (_saveOnPause && _ticks >= TicksBetweenSaves && _storage?.IsSaving == false)
        {
            _ticks = 0;
            _pipeline?.SaveModels(wait: false);
        }

        _pipeline?.Update();
    }

    protected override void OnPause(bool paused)
    {
        if (!paused)
            _pipeline?.Update();
        else
            SaveOffline();
    }

    protected override void OnFocus(bool focused)
    {
        if (!focused)
            SaveOffline();
    }

    protected override void OnQuit() => End();

    private CommandPipeline Start(IGameEntryPoint2 game, IClientCommandExecutionContext context)
    {
        _nextTick = World.Clock.RealTime + 1;
        _saveOnPause = context.Offline;
        var storage = _storage = (ClientStorageService)context.StorageService;
        var device = context.Offline ? new ClientOfflineTransport((ClientCommandExecutionContext)context, this) : null;
        ICommandPipelineTransport transport = device != null ? device : new ClientWebSocketTransport(World.Use<MainThread>());
        var pipeline = new CommandPipeline(game, GetDeviceOSFamily(), context, storage, transport, new ClientLoggingService("CommandPipeline"));
        (context.ClientAnalyticsManager as ClientAnalyticsManager)?.SetCommandPipeline(pipeline, -1, 0);
        Record(game, pipeline, context.Offline);
        if (device != null)
        {
            // Without a backend, guilds and regions have no other home.
            pipeline.OnSharedModelChanged += storage.SaveWithNext;
            pipeline.OnSaving += device.DeliverAll;
            pipeline.OnModelLost += storage.SetModelAside;
        }

        return _pipeline = pipeline;
    }

    private void End()
    {
        // The save at the end then brings the copies up to date.
        SaveOffline();
        _pipeline?.Logout();
        _pipeline?.Dispose();
        Owner.Destroy();
    }

    private void SaveOffline()
    {
        if (_saveOnPause)
            _pipeline?.SaveModels();
    }

    private void Record(IGameEntryPoint2 game, CommandPipeline pipeline, bool offline)
    {
        var preferences = World.Use<Preferences>();
        if (preferences.GetInt(CommandPipelineRecorder.EnabledPreference) != 1)
            return;

        if (offline)
        {
            World.Log.Warning("Recording command pipeline is enabled, but was suppressed due to offline mode");
            return;
        }

        var folder = Directory.CreateDirectory(preferences.GetText(CommandPipelineRecorder.PathPreference));
        var path = Path.Combine(folder.FullName, DateTime.UtcNow.ToString("yyyyMMdd-hhmmss", CultureInfo.InvariantCulture) + ".xml");
        var output = new FileStream(path, FileMode.CreateNew);
        World.Log.Warning($"Recording command pipeline to {path}");
        pipeline.AddFilter(new CommandPipelineRecorder(game, output, pipeline.Time));
    }
}
