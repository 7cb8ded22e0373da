namespace Ashmere.States;

using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Ashmere.GuildQuest;
using Ashmere.Map;
using Ashmere.Model.Analytics;
using Ashmere.Model.Map;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Globalization;

/// <summary>The road from a fresh command pipeline to a session in which the player can play.</summary>
public sealed partial class GlobalState
{
    private const double TimeoutSeconds = 45;
    private const int WaitEventSeconds = 5;
    private const string MainData = "BinaryMultipartGameDataMain";
    private const string ShopData = "BinaryMultipartGameDataShop";
    private const string QuestsData = "BinaryMultipartGameDataQuests";
    private const string SendAnalyticsKey = "SendOptionalClientAnalytics";

    private static readonly string[] s_firstContents = [ShopData, QuestsData, "ShopSection", "BinaryMultipartGameDataTutorial"];

    /// <summary>Only those that can be read: without their letters, some would be rows of empty boxes.</summary>
    private static readonly List<string> s_supportedLanguages =
        [.. new[] { "en-US", "zh-CN", "zh-TW", "de-DE", "es-ES", "es-XL", "fr-FR", "it-IT", "ja-JP", "pt-BR", "ru-RU", "ko-KR" }
            .Where(code => Fonts.HasEastAsia || code[..2] is not ("zh" or "ja" or "ko"))];

    /// <summary>The one request for the emergency page that is under way.</summary>
    private static Download? s_emergencyRequest;

    /// <summary>When the waits of the start run out of time, in real seconds.</summary>
    private double _deadline;
    private byte[]? _deviceToken;
    private (LocationInfo Fix, long Time)? _lastFix;

    private static double Now => World.Current.Clock.RealTime;

    private IEnumerator coLoadGame()
    {
        yield return AskWhichToken();
        OpenSession();
        yield return WaitFor(() => Player != null, ClientStatus.LoadTimeoutModel, () => "Timeout while loading model");
        GameFeatureManager.Instance.Init(Player!);
        var featuresLoaded = false;
        Pipeline.LoadContent<FeatureAccessibilityConfig[]>(nameof(FeatureAccessibilityConfig), _ => featuresLoaded = true);
        while (!featuresLoaded)
            yield return null;

        yield return LoadGameData();
        yield return WaitFor(() => Player!.Info != null, ClientStatus.LoadTimeoutPlayerInfo, () => "Timeout while while waiting for player info");
        yield return WaitFor(
            () => !_usesAssetBundles || _assetBundlesInitialized, ClientStatus.LoadTimeoutAssetBundle, () => "Timeout while initializing assetbundles");
        _deadline = Now + TimeoutSeconds;
        Localization.Instance.ChangeLanguage(_language);
        yield return WaitFor(() => Localization.Instance.Ready, ClientStatus.LoadTimeoutLocalization, () => "Timeout while loading Localization");
        CreateFirstControllers();
        yield return null;
        yield return AskToAcceptTerms();
        yield return AskToBeTracked();
        ExternalAnalytics.Current.Follow(Pipeline, Player!, PurchaseManager);
        yield return LoadStartUpDownloads();
        if (_debugStartupScreen != null)
        {
            _debugStartupScreen.ApplyAllPendingCheats();
            while (!_debugStartupScreen.ReadyToContinueGame)
                yield return null;

            _debugStartupScreen.Close();
            _debugStartupScreen = null;
        }

        yield return WaitFor(() => Player!.ShopModelRef!.Ref != null, ClientStatus.LoadTimeoutShopSections, () => "Timeout while loading the player's shop");
        yield return new UnclaimedRewards(Pipeline, Player!).OpenBeforeLessons();
        yield return null;
        CreateSecondControllers();
        OnLoadGameCompleted();
    }

    /// <summary>Has the texts that came with the program in the player's language, and answers which that is.</summary>
    /// <param name="pipeline">Brings all others later; null when no session begins.</param>
    public static string LoadAppPackageLocalizationData(CommandPipeline? pipeline)
    {
        var provider = (ContentLocalizationProvider)Localization.Instance;
        provider.SetSupportedLanguages(s_supportedLanguages);
        var language = DeviceHelpers.GetSelectedLanguage();
        if (!s_supportedLanguages.Contains(language))
        {
            language = Localization.DefaultLanguage;
            s_log.Info(() => $"Selected language not found, defaulting to {language}");
        }

        provider.Initialize(pipeline, language);
        return language;
    }

    /// <summary>
    /// Waits until the condition holds. When the time is up, or the session has failed meanwhile, it never comes back.
    /// </summary>
    private IEnumerator WaitFor(Func<bool> condition, ClientStatus ifLate, Func<string> describe, Action? onPoll = null)
    {
        while (_status == Status.Loading && !condition())
        {
            if (Now > _deadline)
            {
                ErrorState.PushDebugMessageFormat("{0}", describe());
                Fail(ifLate);
                break;
            }

            onPoll?.Invoke();
            yield return null;
        }

        // The start is over; leaving this state ends its routine.
        while (_status != Status.Loading)
            yield return null;
    }

    private void OpenSession()
    {
        var preferences = World.Current.Use<Preferences>();
        var secrets = World.Current.Use<SecureStore>();
        if (secrets.Get(DeviceTokenKey).Length == 0 && preferences.Has(DeviceTokenKey))
        {
            // Earlier versions kept it where anybody could read it.
            secrets.Set(DeviceTokenKey, preferences.GetText(DeviceTokenKey));
            preferences.Delete(DeviceTokenKey);
        }

        var token = secrets.Get(DeviceTokenKey);
        _deviceToken = token.Length == 0 ? null : Convert.FromBase64String(token);
        if (s_clientAnalyticsManager != null)
            s_clientAnalyticsManager.EnableAnalyticsEvents = preferences.GetInt(SendAnalyticsKey, 1) == 1;

        _deadline = Now + TimeoutSeconds;
        Pipeline.CreateSession(_deviceToken);
        var build = BuildConfiguration.Active;
        if (!build.IsDebugMenuEnabled && !build.OfflineMode)
            CheckEmergencyPage(build.EmergencyHost);
    }

    /// <summary>A page outside the backend tells when the backend itself can't.</summary>
    private void CheckEmergencyPage(string host)
    {
        s_emergencyRequest?.Abort();
        if (!Uri.TryCreate($"https://{host}/g03/status.txt?r={Guid.NewGuid()}", UriKind.Absolute, out var address))
            return;

        var request = s_emergencyRequest = World.Current.Use<Downloads>().Fetch(address);
        request.Completed += _ =>
        {
            s_emergencyRequest = null;
            var answer = request.Data == null ? "" : Encoding.UTF8.GetString(request.Data);
            if (!answer.StartsWith("http", StringComparison.Ordinal))
                return;

            ErrorState.PushDebugMessageFormat("CheckEmergencyPage {0}", answer);
            Fail(ClientStatus.ConnectionError);
            World.Current.Use<Device>().Open(answer.Trim());
        };
    }

    private IEnumerator LoadGameData()
    {
        Pipeline.LoadContent<MapDatasetManifest[]>(nameof(MapDatasetManifest), OnMapDatasetManifests);
        Pipeline.LoadContent<MissionPointBlacklist[]>(nameof(MissionPointBlacklist), OnMissionPointBlacklists);
        // Opaque to all but the backend, which tells installations of one player apart by it.
        _deviceInfo.InstallationId = BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(_deviceInfo.DeviceId ?? "")));
        Pipeline.ExecuteCommand(new DeviceInfoAnalyticsCommand(_deviceInfo, World.Current.Use<Device>().AppVersion));
        SendLoadEvent("start");

        var start = Now;
        var nextEvent = WaitEventSeconds;
        var outstanding = s_firstContents.Length;
        foreach (var content in s_firstContents)
            Pipeline.LoadContent(content, content, _ => outstanding--);

        yield return WaitFor(() => outstanding == 0, ClientStatus.LoadTimeoutGameDataParts, () => "Timeout while loading game data parts",
            () => ReportWait("GameDataShop, GameDataQuests, ShopSections"));
        // It is merged with the parts, so it comes after them.
        Pipeline.LoadContent(MainData, MainData, content => OnGameDataLoaded((Ged)content!));
        StartAssetBundles(BuildConfiguration.Active);
        // After a restart Ged.Instance still holds the data of the session before.
        yield return WaitFor(() => PlayerInfoController != null, ClientStatus.LoadTimeoutGed, () => $"Timeout while loading GED, Ged loaded: {Ged.Instance != null}",
            () => ReportWait("GameDataMain"));

        void ReportWait(string what)
        {
            if (Now - start <= nextEvent)
                return;

            Report("game_data_load_wait", new()
            {
                ["seconds"] = ToText(nextEvent),
                ["ged_name"] = what,
                ["new_player"] = (Player!.Level == 0).ToString(),
            });
            nextEvent += WaitEventSeconds;
        }
    }

    private void OnMapDatasetManifests(MapDatasetManifest[] manifests)
    {
        var newest = manifests.Where(manifest => manifest.Status == "Completed").MaxBy(manifest => manifest.CompletedTimestamp)
            ?? throw new InvalidOperationException("Unable to find map dataset manifest. Check that there is one published with status 'Completed'.");
        s_log.Info(() => $"Map dataset: {newest}");
        MapSessionState.DatasetManifest = newest;
    }

    private void OnMissionPointBlacklists(MissionPointBlacklist[] blacklists)
    {
        var merged = MissionPointBlacklist.Merge(blacklists);
        s_log.Info(() => merged == null ? "No mission point blacklist" : $"Mission point blacklist: {merged}");
        MapSessionState.MissionPointBlacklist = merged;
    }

    private void OnGameDataLoaded(Ged ged)
    {
        var player = Player!;
        ged.ApplySeason(Pipeline.Time);
        Ged.Instance = ged;
        HelpshiftErrorFaqAssetHolder.Instance.Init(ged);
        s_log.Info(() => GedExtensions.WriteInfo(ged, MainData));
        InboxController = new InboxController(Pipeline, player);
        PlayerInfoController = new PlayerInfoController(player, Pipeline);
        if (player.Level > 0)
            Pipeline.ExecuteCommand(new RefreshPlayerCommand(player, _deviceInfo.InstallationId));
        else
            SetUpNewPlayer(player);

        if (player.Info != null)
            PlayerInfoController.CacheOwnInfo(player.Info);
        else
            PlayerInfoController.UpdatePlayerInfo(null, null, null, null);

        s_clientAnalyticsManager?.BlackListString = ged.Find<Configuration>("ClientAnalyticsManagerConfig")?.StringValue;
        ChooseWhetherToSendAnalytics(ged);
        LoadShop(player);
        Report("ged_hashes", new()
        {
            ["GedType"] = "Main;Shop;Quest",
            ["GedHash"] = string.Join(';', new[] { MainData, ShopData, QuestsData }.Select(GetHash)),
            ["GedTimestamp"] = ged.DeserializationInfos.ByType(MainData)?.Timestamp.ToString(CultureInfo.InvariantCulture) ?? "",
        });
    }

    private void SetUpNewPlayer(PlayerModel player)
    {
        s_log.Info(() => "New player, setting up defaults");
        var info = PlayerInfoController!.CreateDefaultPlayerInfoDiscovery();
        info.PlayerId = Pipeline.PublicId;
        info.InboxId = player.InboxId;
        info.PlayerName = NameGenerationHelpers.GenerateDefaultPlayerName(Pipeline.PublicId);
        Pipeline.ExecuteCommand(new SetupNewPlayerCommand(player, info, DeviceHelpers.GetCountryCode(), _deviceInfo.InstallationId));
    }

    /// <summary>A share of all devices, always the same ones, sends more telemetry than what is needed.</summary>
    private void ChooseWhetherToSendAnalytics(Ged ged)
    {
        if (_deviceToken == null)
            return;

        var bucket = _deviceToken.Length < sizeof(int) ? 0 : int.Abs(BinaryPrimitives.ReadInt32LittleEndian(_deviceToken) % 100);
        var sends = bucket < ged.GetConfig<int>("SendOptionalClientAnalyticsPercentage");
        World.Current.Use<Preferences>().Set(SendAnalyticsKey, sends ? 1 : 0);
        SendClientAnalytics(ClientAnalyticsEventType.DeviceFullData, new() { [ClientAnalyticsProperty.Status] = sends });
    }

    /// <summary>The order matters: later ones use the earlier ones.</summary>
    private void CreateFirstControllers()
    {
        Pipeline.ExecuteCommand(new SubscribeInboxCommand());
        MapSessionState.SharedRegionController = new SharedRegionController(Pipeline);
        PlayerController = new PlayerController(Player!);
        GeneralExpirationController.Instance.Initialize(Pipeline, Player!);
        CreateGuildController();
        GuildQuestController = new GuildQuestController(Player!, Pipeline, GuildController);
        DeepLinkController = new DeepLinkController(GuildController, PlayerInfoController!);
        CreatePurchaseManager();
        LoadPopupBorderSettings();
        SendLoadEvent("end");
    }

    /// <summary>Like <see cref="CreateFirstControllers"/>, for what needs a player who has accepted the terms.</summary>
    private void CreateSecondControllers()
    {
        PreHeatPopups();
        StoryManager.Instance.Init(this, Pipeline, PlayerController);
        LocationService.OnLocationEventChanged += StoryManager.Instance.OnLocationEvent;
        CreateSocialController();
        CreateVideoAds();
        MissionSubtypeIconHelper.LoadIcons(Pipeline);
        DownloadableImageHelper.LoadIcons(Pipeline, () => ChooseLoadingScreen(Player!));
        CreateShop();
        StoryManager.Instance.ResumeFTUEFromCheckpoint();
        FeatureAccessibilityController.Initialize(Player!, Pipeline);
        QuestsAndBattlePassController.Initialize(Player!, Pipeline, PurchaseManager);
        TournamentController.Initialize(Pipeline, PlayerController, PlayerInfoController!, GuildController);
    }

    private void OnLoadGameCompleted()
    {
        // From now on the player is told of a failure before anything starts anew.
        ErrorState.SetAutoReloadLimit(0);
        ErrorState.ResetAutoReloads();
        LocationService.OnLocationChanged += (_, fix) => _lastFix = (fix, DeviceClock.NowMs);
        PopupManager.Instance.PopupOpened += OnPopupOpened;
        PopupManager.Instance.PopupClosed += OnPopupClosed;
        SpeedController.Initialize(LocationService);
        PlayerInfoController!.UpdatePlayerLevelXpCountryAndTopCards();
        PlayerInfoController.FullStats.SaveDiscoverable();
        PromoItemController.Initialize(this, Pipeline, Player!);
        _ = new ShopProductImageOverrideItemController(Pipeline);
        NewsItemController.Initialize(Pipeline, Player!);
        CommandLocationInfo.ProvideLocation = () => _lastFix is not var (fix, time) ? null : new CommandLocationInfo
        {
            Altitude = (FixedPoint)fix.altitude,
            Longitude = (FixedPoint)fix.longitude,
            Latitude = (FixedPoint)fix.latitude,
            HorizontalAccuracy = (FixedPoint)fix.horizontalAccuracy,
            VerticalAccuracy = (FixedPoint)fix.verticalAccuracy,
            TimestampUtc = time,
        };
        World.Current.Use<Screen>().NeverSleeps = false;
        s_log.Info(() => "Load completed. ");
        _status = Status.Loaded;
        _preHeating = StateManager.Instance.StartRoutine(PreHeatPages());
        DebugMenuHelper.UpdateHeaderInfo();
    }

    private static string GetHash(string content) =>
        TextHelpers.ByteArrayToHexString(ClientContentService.Instance.GetLoadedChecksums(content, content).FirstOrDefault());

    private static string ToText(int value) => value.ToString(CultureInfo.InvariantCulture);

    private void SendLoadEvent(string stage) => Report("load_event", new()
    {
        ["stage"] = stage,
        [StartupTime.StartupTimeMode.ToString()] = StartupTime.WholeSeconds,
    });

    private void Report(string eventName, Dictionary<string, string> content) =>
        Pipeline.ExecuteCommand(new UniversalAnalyticsCommand(eventName, content));
}
