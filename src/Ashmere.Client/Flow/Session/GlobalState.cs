namespace Ashmere.States;

using Ashmere.Audio;
using Ashmere.GuildQuest;
using Ashmere.Map;
using Ashmere.Model.Analytics;
using Ashmere.Model.Content.Data;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Serializers;
using ObjectPool;

/// <summary>
/// One session of the game, from its start to the next error or restart. It owns what outlives a screen: the command
/// pipeline, the player, and the controllers of all features. Every screen but the error's is a state below it.
/// </summary>
public sealed partial class GlobalState : StateBase
{
    public const string DeviceTokenKey = "DeviceToken";
    public const string DebugTimeKey = "DebugTime";

    private const int TallestPicture = 1920;
    private const double FlushSeconds = 5;

    private static readonly ILog s_log = LogManager.GetLogger<GlobalState>();
    private static ClientAnalyticsManager? s_clientAnalyticsManager;

    private Status _status;
    private ClientStorageService _storage = null!;
    private FrameRoutine? _loadGameRoutine;
    private DeviceInfo _deviceInfo = null!;
    private string _language = "";

    /// <summary>For developers only.</summary>
    private CapturingAnalyticsService? _capturedAnalytics;

    public GlobalState() => LocationService = new LocationService(ILocationProviderBuilder.Build());

    public enum Status
    {
        Unloaded = 0,
        Loading = 1,
        Loaded = 2,
        Error = 3,
    }

    /// <summary>What the backend called its version when it last opened a session.</summary>
    public static string ServerApplicationVersion { get; private set; } = "";

    public LocationService LocationService { get; }

    /// <summary>Null until the session stands.</summary>
    public PlayerModel? Player { get; private set; }

    /// <summary>What "dialogue" plays next. Whoever goes there puts it here first.</summary>
    public DialogueData DialogueData { get; set; }

    public MapSessionState MapSessionState { get; } = new();

    public PlayerSpeedController SpeedController { get; } = new();

    public FeatureAccessibilityController FeatureAccessibilityController { get; } = new();

    public CommandPipeline Pipeline { get; set; } = null!;

    public ClientPipelineOptions CommandPipelineOptions { get; set; } = null!;

    /// <summary>Null until the game data is there.</summary>
    public PlayerInfoController? PlayerInfoController { get; private set; }

    /// <summary>Null until the game data is there.</summary>
    public InboxController InboxController { get; private set; } = null!;

    public GuildController GuildController { get; private set; } = null!;

    public GuildQuestController GuildQuestController { get; private set; } = null!;

    public DeepLinkController? DeepLinkController { get; private set; }

    public PlayerController PlayerController { get; private set; } = null!;

    public QuestsAndBattlePassController QuestsAndBattlePassController { get; } = new();

    public NewsItemController NewsItemController { get; } = new();

    public PromoItemController PromoItemController { get; } = new();

    public bool IsLoaded => _status == Status.Loaded;

    public static void SendClientAnalytics(ClientAnalyticsEventType eventType, Dictionary<ClientAnalyticsProperty, object> properties) =>
        s_clientAnalyticsManager.Alive()?.SendClientAnalytics(eventType, properties);

    public static void SendBootSequenceAnalyticEvent(string name, Dictionary<ClientAnalyticsProperty, object>? extraProperties = null) =>
        s_clientAnalyticsManager.Alive()?.SendBootSequenceAnalyticEvent(name, extraProperties);

    public static void SendIdfaAnalyticEvent(int location, string popupType, string action) =>
        s_clientAnalyticsManager.Alive()?.SendIdfaAnalyticEvent(location, popupType, action);

    /// <summary>Begins to look for the player where he is: at a place of the game that he visits, or where his device is.</summary>
    public void StartLocationServices()
    {
        PermissionPopupHelper.Init(Player);
        try
        {
            // Also after a fight, whoever visits a flare is still there.
            var isAtFlare = Player?.IsVisitingRallyFlag() == true && !GuildController.ShouldGetBanishedFromRallyFlag();
            if (isAtFlare || Player?.IsVisitingFakeLocation() == true)
            {
                LocationService.Start(LocationSource.Custom, StateManager.Instance, false);
                if (isAtFlare)
                    LocationService.MoveToRallyFlagLocation(Player!, GuildController.GetRallyFlagWithId(Player!.CurrentlyVisitedRallyFlagId));
                else
                    LocationService.MoveToFakeLocation(Player!.CurrentlyVisitedFakeLocationId!);
                return;
            }

            LocationService.Start(
                StoryManager.Instance.ShouldHaveAccessToDeviceLocation() ? LocationSource.Device : LocationSource.Custom, StateManager.Instance, false);
        }
        catch (NoLocationPermissionException)
        {
            Fail(ClientStatus.NoLocationPermission);
        }
        catch (GooglePlayServicesUnavailableException error)
        {
            Pipeline.ExecuteCommand(new UniversalAnalyticsCommand("playservices_status", new() { ["status"] = error.Status.ToString() }));
            Fail(ClientStatus.GooglePlayServicesUnavailable);
        }
    }

    protected internal override IEnumerator OnEnter()
    {
        var world = World.Current;
        var build = BuildConfiguration.Active;
        LoadAudioSettings();
        MusicHelpers.StartTrack(MusicType.Theme);
        PopupManager.Instance.PopupCreated += OnPopupCreated;
        StateManager.Instance.ApplicationStateEvents.ApplicationPaused += OnApplicationPaused;
        _status = Status.Loading;
        s_log.Info(() => "Loading.. ");
        world.Use<Screen>().NeverSleeps = true;
        _deviceInfo = DeviceHelpers.GetDeviceInfo();
        LimitResolution(world.Use<Screen>());
        // A start that fails is tried once more before the player hears of it.
        ErrorState.SetAutoReloadLimit(1);

        _debugStartupScreen = DebugStartupScreen.Create(this);
        if (_debugStartupScreen != null)
        {
            while (!_debugStartupScreen.ReadyToConnectToServer)
                yield return null;

            _debugStartupScreen.Hide();
        }

        CreatePipeline(world, build);
        SendBootSequenceAnalyticEvent("SessionStart", new()
        {
            [ClientAnalyticsProperty.Status] = DeviceHelpers.GetInternetReachability(),
            [ClientAnalyticsProperty.Wifi] = _deviceInfo.Wifi,
        });
        _language = LoadAppPackageLocalizationData(Pipeline);
        FlatBuffersDeserializer.WarningsAsErrors = build.GedWarningsAsErrors;
        SetUpPipeline(build);
        if (!build.OfflineMode && !world.Use<Device>().HasNetwork)
        {
            Fail(ClientStatus.NoInternet);
            yield break;
        }

        _loadGameRoutine = StateManager.Instance.StartRoutine(coLoadGame());
        StateManager.Instance.StartRoutine(WatchLoad(_loadGameRoutine));
        PoolManager.Instance.SetAllocationPolicy("HeroGroupPolicy", 4);
        AnalyticsEvents.Init(Pipeline, LocationService);
        RegisterMviFilteredCommands();
        if (world.Use<AndroidBridge>().Activity is not (null or DesktopActivity))
            StateManager.Instance.StartRoutine(RegisterForPushMessages());
    }

    protected internal override IEnumerator OnExit()
    {
        s_log.Info(() => "Shutting down..");
        CloseMainHUD();
        _status = Status.Unloaded;
        PopupManager.Instance.PopupCreated -= OnPopupCreated;
        PopupManager.Instance.PopupOpened -= OnPopupOpened;
        PopupManager.Instance.PopupClosed -= OnPopupClosed;
        StateManager.Instance.ApplicationStateEvents.ApplicationPaused -= OnApplicationPaused;
        GeneralExpirationController.Instance.Uninitialize();
        TournamentController.Uninitialize();
        QuestsAndBattlePassController.Uninitialize();
        ShopProductController?.Uninitialize();
        PlayerInfoController?.UnInit();
        SpeedController.Uninitialize();
        DeepLinkController?.Uninit();
        DebugMenuHelper.Withdraw(GuildController);
        DebugMenuHelper.Withdraw(VideoAdsController);
        _loadGameRoutine?.Stop();
        _preHeating?.Stop();
        _debugStartupScreen?.Close();
        PopupManager.Instance.DestroyPopups();
        GameFeatureManager.Instance.UnInit();
        ExternalAnalytics.Current.Leave();
        SocialController?.Uninitialize();
        StoryManager.Instance.Uninit();
        CommandLocationInfo.ProvideLocation = () => null;
        yield return EndAssetBundles();
        yield return EndPipeline();
        MviController.CommandExecuteFilter = null;
        s_log.Info(() => "Shutdown completed.");
    }

    private static void LimitResolution(Screen screen)
    {
        if (!PlatformInfo.GetLimitedScreenSize(out var width, out var height) && screen.Size.Y > TallestPicture
            && World.Current.Use<AndroidBridge>().Activity is not DesktopActivity)
            (width, height) = ((int)screen.Size.X / 2, (int)screen.Size.Y / 2);

        if (width <= 0 || height <= 0 || (width == (int)screen.Size.X && height == (int)screen.Size.Y))
            return;

        s_log.Info(() => $"Limiting Rendering Resolution: {width}x{height}");
        screen.Limit = new(width, height);
    }

    private void CreatePipeline(World world, BuildConfiguration build)
    {
        var owner = new SceneObject("Execution Context");
        world.Keep(owner);
        var context = ClientCommandExecutionContext.CreateDefault(owner, build.OfflineMode, false);
        s_clientAnalyticsManager = (ClientAnalyticsManager?)context.ClientAnalyticsManager;
        world.Use<ServiceTelemetry>().Sender = SendClientAnalytics;
        _storage = (ClientStorageService)context.StorageService;
        _storage.OnSaveFailed += OnSaveFailed;
        _storage.OnLocked += () => ErrorState.Reason = _storage.Obstacle;
        _storage.OnFound += OnSaveFound;
        if (build.IsDebugMenuEnabled)
            context.AnalyticService = _capturedAnalytics = owner.Add<CapturingAnalyticsService>();
        Pipeline = ClientCommandPipeline.Create(new Game(disableAnalytics: build.Branch == "release"), context);
        _capturedAnalytics?.RegisterClientEvents(Pipeline);
    }

    private void SetUpPipeline(BuildConfiguration build)
    {
        s_log.Info(() => $"{(build.OfflineMode ? "Offline" : "Online")} {build.GameCode} {build.RuntimeServerVersion} {build.ServerEndpoint} {build.ServerPort}");
        CommandPipelineOptions = new ClientPipelineOptions(
                build.GameCode, build.RuntimeServerVersion, build.ServerEndpoint, build.ServerPort, build.ServerLocalPath, new JsonSerializer())
            .WithCountryCode(_deviceInfo.CountryCode ?? "")
            .WithAdvertisingIdentifier(_deviceInfo.AdvertisingIdentifier ?? "")
            .WithConnectionType(_deviceInfo.Wifi ? "Wifi" : "Cellular")
            .WithExternalService("Helpshift")
            .WithExternalService("Leanplum")
            .WithExternalService("Adjust")
            .WithExternalService("Appsflyer");
        Pipeline.Setup(CommandPipelineOptions);
        Pipeline.OnError += OnPipelineError;
        Pipeline.OnServerStatus += OnServerStatus;
        Pipeline.OnDeviceTimeEarlierThanPreviousCommand += OnDeviceTimeEarlierThanPreviousCommand;
        Pipeline.OnDeviceTokenCreated += OnTokenCreated;
        Pipeline.OnServiceTokensCreated += OnServiceTokensCreated;
        Pipeline.OnSessionCreated += OnLogin;
        Pipeline.OnCommandExecuted += OnSupportCommandExecuted;
        Pipeline.OnCommandExecuted += CheckDesync;
        Pipeline.OnCommandExecuted += KeepWhatIsDone;
    }

    /// <summary>Content that can't be read ends the start in the middle of its work.</summary>
    private IEnumerator WatchLoad(FrameRoutine load)
    {
        yield return load;
        if (_status != Status.Loading || load != _loadGameRoutine)
            yield break;

        ErrorState.PushDebugMessageFormat("The start broke off");
        Fail(ClientStatus.UnknownError);
    }

    /// <summary>Lets the telemetry go out, then ends the session.</summary>
    private IEnumerator EndPipeline()
    {
        if (Pipeline == null)
            yield break;

        if (s_clientAnalyticsManager.Alive() is { } telemetry)
        {
            telemetry.SetCommandPipeline(Pipeline, -1, 0);
            var flushed = false;
            telemetry.FlushCache(() => flushed = true);
            // A backend that has fallen silent must not keep the player from the next screen.
            for (var end = Now + FlushSeconds; !flushed && Now < end;)
                yield return null;

            telemetry.Owner.Destroy();
            s_clientAnalyticsManager = null;
            yield return null;
        }

        ClientCommandPipeline.Destroy(Pipeline);
        DebugReset.CheckClearPlayerData();
        Ged.Instance = null!;
    }

    private void Fail(ClientStatus status)
    {
        _status = Status.Error;
        ErrorState.ClientStatus = status;
        StateManager.Instance.ApplyStateTransition("error");
    }
}
