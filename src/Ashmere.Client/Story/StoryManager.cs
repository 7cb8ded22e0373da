namespace Ashmere.StoryEngine;

using System.Globalization;
using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>
/// Runs at most one story chapter at a time. Everything that happens in the game comes here as an event, and the rest of
/// the game asks here what the running chapter allows. Checkpoints are all that is saved.
/// </summary>
public sealed partial class StoryManager : SingletonComponent<StoryManager>
{
    /// <summary>The places for those who keep their own to themselves.</summary>
    public const string FTUEPermissionDeniedFakeLocationCategory = "FTUE_Loop";

    private static readonly ILog s_log = LogManager.GetLogger<StoryManager>();

    private static readonly string[] s_introCheckpoints =
    [
        Checkpoint.Combat101Introduced, Checkpoint.Combat103Introduced, Checkpoint.Encounter101Cleared, Checkpoint.Map101Introduced,
        Checkpoint.Rescue101Cleared, Checkpoint.FirstTimeAvatar, Checkpoint.GrenadeTutorialCompleted, Checkpoint.InfestationCombatCompleted,
        Checkpoint.CardUpgradeTutorialCompleted, Checkpoint.WeaponChangeTutorialCompleted, Checkpoint.CardUpgradeTutorialInfestationCompleted,
        Checkpoint.GuildBoardTasksContextTutorialIntroCompleted, Checkpoint.GuildBoardTasksContextTutorialCompleted,
        Checkpoint.GuildBoardTutorialCompleted,
    ];

    private static readonly string[] s_freeRoamCheckpoints =
    [
        Checkpoint.NewFreeRoamModeAddedCompleted, Checkpoint.FreeRoamFirstActivationDone, Checkpoint.FreeRoamFirstUseCompleted,
        Checkpoint.FreeRoamFirstGraceTimeCompleted,
    ];

    private readonly List<StoryChapter> _availableChapters = [];
    private readonly List<FrameRoutine> _scripts = [];
    private StoryChapter? _activeChapter;
    private bool _running;
    private bool _initialized;

    public StoryManager() => Guide = new LessonGuide(this);

    /// <summary>Told of every event, before all others.</summary>
    public event GameEventDelegate? AlwaysSendGameEventListeners;

    /// <summary>The waits of chapter scripts.</summary>
    public event GameEventDelegate? GameEventHandler;

    /// <summary>Told of every event and of each change of chapter.</summary>
    public event GameEventDelegate? GameEventListeners;

    public event EndOfStoryDelegate? EndOfStoryListeners;

    public PlayerController? PlayerController { get; private set; }

    public GlobalState? GlobalState { get; private set; }

    public CommandPipeline? Pipeline { get; private set; }

    /// <summary>That of the map that was entered last.</summary>
    public MapController? MapController { get; set; }

    public PlayerModel? Player => PlayerController?.Player;

    public void Init(GlobalState globalState, CommandPipeline pipeline, PlayerController playerController)
    {
        GlobalState = globalState;
        Pipeline = pipeline;
        PlayerController = playerController;
        _availableChapters.AddRange(
        [
            new TutorialEndLoop(), new FirstTimeMapMarkerRevealContextTutorial(), new Combat101(), new FirstTimeAvatar(), new FirstTimeLocation(), new Map101(), new Combat102(),
            new Combat103(), new Combat104(), new WaitForCombat104(), new WaitForWeaponChange(), new WaitForCardUpgradeTutorial(),
            new CardUpgradeFromCollectionTutorial(), new ShopContextTutorial(), new CardUpgradeContextTutorial(), new GuildBoard101(), new GuildBoard102(),
            new GuildBoard103(), new WeaponChangeContextualTutorial(),
            new PanContextTutorial(), new ZoomContextTutorial(), new WalkingReminderContextTutorial(), new FarhavenMapContextTutorial(), new BaitContextTutorial(),
            new FlareContextTutorial(), new BowContextTutorial(), new ARContextTutorial(), new TalentContextTutorial(), new HeroChangeContextTutorial(),
            new SafehouseContextTutorial(),
            new SafehouseReachableContextTutorial(), new NewFreeRoamModeAddedContextTutorial(), new FreeRoamReminderContextTutorial(),
            new FreeRoamFirstUseContextTutorial(), new FreeRoamFirstGraceTimeContextTutorial(), new GuildJoinContextTutorial(),
            new GuildReminderContextTutorial(), new GuildBoardTasksContextTutorial(), new GuildBoardProgressContextTutorial(),
        ]);
        CreateHighlight();
        PopupManager.Instance.PopupOpened += Guide.OnPopupOpened;
        _initialized = true;
    }

    public void Uninit()
    {
        _running = false;
        _initialized = false;
        _scripts.ForEach(script => script.Stop());
        _scripts.Clear();
        PopupManager.Instance?.PopupOpened -= Guide.OnPopupOpened;
        Guide.Leave();
        DestroyHighlight();
        PlayerController = null;
        GlobalState = null;
        Pipeline = null;
    }

    public void BeginChapter<T>() where T : StoryChapter
    {
        var id = typeof(T).Name;
        s_log.Debug(() => $"BeginChapter {id}.StorySequence");
        var current = Player!.StoryProgress.ChapterId;
        if (!_running || id != current)
        {
            if (!string.IsNullOrEmpty(current) && current != StoryModel.EndOfStoryChapterId)
                EndOfStory(false);

            Pipeline!.ExecuteCommand(new BeginStoryChapterCommand(Player, id));
        }

        Guide.Leave();
        _running = true;
        _activeChapter = Get<T>() ?? throw new InvalidOperationException($"No StoryChapter available for {id}");
        Event(GameEvent.TutorialChapterStarted, null);
        NotifyListeners();
        _scripts.RemoveAll(script => script.Done);
        _scripts.Add(StartRoutine(_activeChapter.StorySequence()));
    }

    public void EndOfStory(bool setEndOfStoryAsCurrentChapter)
    {
        s_log.Debug(() => "EndOfStory");
        if (setEndOfStoryAsCurrentChapter)
            Pipeline!.ExecuteCommand(new BeginStoryChapterCommand(Player!, StoryModel.EndOfStoryChapterId));

        _running = false;
        Guide.Leave();
        GameFeatureManager.Instance.NotifyFeatureChangeListeners();
        NotifyListeners();
        EndOfStoryListeners?.Invoke();
    }

    /// <summary>The newest one, since a reload makes new ones.</summary>
    public new T? Get<T>() where T : StoryChapter => _availableChapters.OfType<T>().LastOrDefault();

    public bool IsRunningChapter<T>() where T : StoryChapter => Player?.StoryProgress.ChapterId == typeof(T).Name;

    public bool HasOngoingTutorial() => _running;

    public bool HasOngoingFTUE() => !IsCheckpointPassed(Checkpoint.TutorialIntroCompleted);

    /// <summary>Chooses, at each start, the chapter of the first-time experience that the player has got to.</summary>
    public void ResumeFTUEFromCheckpoint()
    {
        EndOfStory(true);
        var build = BuildConfiguration.Active;
        if ((build.DisableTutorialIntro || build.DisableTutorialUntilLocation) && !IsCheckpointPassed(Checkpoint.Map101Introduced))
            TakeBackLentHero();
        if (build.DisableTutorialIntro)
        {
            MarkCheckpoints(s_introCheckpoints);
            if (build.DisableContextualTutorial)
                MarkCheckpoints(Checkpoint.TalentTutorialStarted, Checkpoint.TalentTutorialCompleted);

            MarkCheckpoints(Checkpoint.TutorialIntroCompleted);
        }

        if (build.DisableTutorialUntilLocation && !IsCheckpointPassed(Checkpoint.Map101Introduced))
        {
            MarkCheckpoints(s_introCheckpoints);
            // Whoever hasn't shown his place yet stands here.
            Pipeline!.ExecuteCommand(new MoveToFakeLocationCommand(Player!, Ged.Instance.GetFTUEConfig<string>("FTUE.Map101_LocationId")));
        }

        if (build.DisableFreeRoamTutorials)
            MarkCheckpoints(s_freeRoamCheckpoints);

        if (IsCheckpointPassed(Checkpoint.TutorialIntroCompleted) || IsCheckpointPassed(Checkpoint.ShopTutorialCompleted))
            return;
        BeginFirstHour();
    }

    /// <summary>The companion of the very first fight goes her own way again.</summary>
    public void TakeBackLentHero()
    {
        var lent = Ged.Instance.GetFTUEConfig<string>("FTUE.Combat101_Hero");
        if (Player!.GetItem(lent) != null)
            Pipeline!.ExecuteCommand(new RemoveItemCommand(Player!, lent, 1));
    }

    /// <summary>The one entry for all that happens in the game.</summary>
    public void Event(GameEvent e, object? parameters)
    {
        if (!_initialized)
            return;

        Guide.Hear(e);
        AlwaysSendGameEventListeners?.Invoke(e, parameters);
        GameEventHandler?.Invoke(e, parameters);
        GameEventListeners?.Invoke(e, parameters);
        s_log.Debug(() => $"[EVENT] {e} active tutorial: {Player?.StoryProgress.ChapterId}");
        if (_running)
            _activeChapter!.Event(e, parameters);
        if (!_running)
            ResumeDynamicStory(e, parameters);
    }

    public void NotifyListeners() => GameEventListeners?.Invoke(GameEvent.StoryChapterChanged, Player?.StoryProgress.ChapterId);

    /// <summary>Asked only while a chapter runs.</summary>
    public bool IsEnabledDuringTutorial(GameFeature feature) => _activeChapter!.IsEnabled(feature);

    public bool IsRigged(RiggedFeature feature) => GetRigParameter(feature) != null;

    public object? GetRigParameter(RiggedFeature feature) => _running ? _activeChapter!.GetRigParameter(feature) : null;

    public void MarkCheckpoint(string checkpoint) => Pipeline!.ExecuteCommand(new CompleteStoryCheckpointCommand(Player!, checkpoint));

    public bool IsCheckpointPassed(string checkpoint) => Player?.Checkpoints.IsPassed(checkpoint) ?? false;

    public bool IsCheckpointPassed(string checkpoint, int count) => Player!.Checkpoints.GetAmountPassed(checkpoint) >= count;

    public bool IsAnyCheckpointPassed(string[] checkpoints) => Array.Exists(checkpoints, IsCheckpointPassed);

    public bool ShouldHaveAccessToDeviceLocation() =>
        IsCheckpointPassed(Checkpoint.TutorialIntroCompleted) || IsCheckpointPassed(Checkpoint.RealWorldAccessed);

    /// <summary>
    /// Whether a tutorial that comes back now and then may do so: each time has a pause of its own, and after the last one it
    /// counts as done.
    /// </summary>
    /// <param name="startPoint">Passed each time that the tutorial begins.</param>
    /// <param name="endPoint">Passed for good.</param>
    /// <param name="intervalName">That of the tunables, without the number at their end.</param>
    public bool CheckWaitInterval(string startPoint, string endPoint, string intervalName)
    {
        var passed = Player!.Checkpoints.GetAmountPassed(startPoint);
        if (passed == 0)
            return true;
        var interval = intervalName + passed.ToString(CultureInfo.InvariantCulture);
        if (Ged.Instance.Find<Configuration>(interval) != null)
            return Ged.Instance.GetConfig<long>(interval) < Pipeline!.Time - Player.Checkpoints.CheckpointTimeStamps[startPoint];

        s_log.Warn(() => $"Tutorial has been shown max times, config not found for: {interval}");
        MarkCheckpoint(endPoint);
        return false;
    }

    public void SetTutorialAsCompleted()
    {
        MarkCheckpoint(Checkpoint.TutorialIntroCompleted);
        Pipeline!.ExecuteCommand(new MarkFTUEStepCommand(FTUEAnalyticsSteps.EndOfFtue));
    }

    public void SendTutorialWaitAnalytic(int number) =>
        Pipeline?.ExecuteCommand(new ReportTutorialWaitCommand(Player?.StoryProgress.ChapterId, number));

    protected override void OnLateFrame()
    {
        if (_initialized)
            Guide.Update();
    }

    protected override void OnFocus(bool focused)
    {
        if (focused)
            Event(GameEvent.OnAppFocusedBack, null);
    }

    /// <summary>The first that holds tells how far the player has got.</summary>
    private void BeginFirstHour()
    {
        WaitForWeaponChange.MarkWon();
        if (IsCheckpointPassed(Checkpoint.MapMarkersFirstTimeReveal) && CouldPlayShopTutorial())
            BeginChapter<ShopContextTutorial>();
        else if (IsCheckpointPassed(Checkpoint.RealWorldAccessed))
            BeginChapter<FirstTimeMapMarkerRevealContextTutorial>();
        else if (IsCheckpointPassed(Checkpoint.GuildBoardTutorialCompleted))
            BeginChapter<TutorialEndLoop>();
        else if (IsAnyCheckpointPassed([Checkpoint.GuildBoardProgressContextTutorialStarted, Checkpoint.CardUpgradeTutorialCompleted]))
            BeginChapter<GuildBoard103>();
        else if (IsCheckpointPassed(Checkpoint.GrenadeTutorialCompleted))
            BeginChapter<WaitForCardUpgradeTutorial>();
        else if (IsCheckpointPassed(Checkpoint.WeaponChangeTutorialCompleted))
            BeginChapter<WaitForCombat104>();
        else if (IsAnyCheckpointPassed([Checkpoint.Map101Introduced, Checkpoint.Rescue101Cleared]))
            BeginChapter<WaitForWeaponChange>();
        else if (IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialCompleted))
            BeginChapter<Map101>();
        else if (IsCheckpointPassed(Checkpoint.FirstTimeAvatar))
            BeginChapter<GuildBoard102>();
        else if (IsAnyCheckpointPassed([Checkpoint.GuildBoardTasksContextTutorialIntroCompleted, Checkpoint.Combat103Introduced]))
            BeginChapter<GuildBoard101>();
        else if (IsCheckpointPassed(Checkpoint.Combat101Introduced))
            BeginChapter<Combat103>();
        else
            BeginOpening();
    }

    private void BeginOpening()
    {
        MarkCheckpoint(Checkpoint.TutorialIntroStarted);
        BeginChapter<Combat101>();
    }

    /// <summary>What the device answers is news for the lessons that ask for the player's place.</summary>
    public void OnLocationEvent(LocationEvent locationEvent)
    {
        GameEvent? news = locationEvent switch
        {
            LocationEvent.LOCATION_PERMISSION_PERMANENTLY_DECLINED or LocationEvent.USER_DENIED_LOCATION_PERMISSIONS
                or LocationEvent.USER_DENIED_LOCATION_SETTINGS_CHANGE => GameEvent.OnLocationPermissionDenied,
            LocationEvent.USER_ALLOWED_LOCATION_PERMISSIONS or LocationEvent.USER_LOCATION_PERMISSIONS_VALID
                or LocationEvent.USER_ALLOWED_LOCATION_SETTINGS_CHANGE => GameEvent.OnLocationPermissionApproved,
            LocationEvent.LOCATION_UPDATED => GameEvent.OnLocationUpdated,
            _ => null,
        };
        if (news is { } e && HasOngoingFTUE())
            Event(e, null);
    }

    /// <summary>Those that the player hasn't passed yet: each start comes here.</summary>
    private void MarkCheckpoints(params string[] checkpoints)
    {
        foreach (var checkpoint in checkpoints)
        {
            if (!IsCheckpointPassed(checkpoint))
                MarkCheckpoint(checkpoint);
        }
    }
}
