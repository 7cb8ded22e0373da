namespace Ashmere.States;

using Ashmere.Model.Analytics;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Core;
using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Logging;

/// <summary>
/// Hosts the state machine for the whole life of the game. Screens never switch each other: they name a transition here.
/// </summary>
public sealed class StateManager : SingletonComponent<StateManager>
{
    private static readonly ILog s_log = LogManager.GetLogger<StateManager>();

    private HFSM? _stateMachine;

    /// <summary>Fails while the error or a restart is on screen, because then there is no session.</summary>
    public GlobalState? GlobalState => _stateMachine?.GetParent<GlobalState>();

    /// <summary>Why there can't be a session. The game then begins and ends with its error screen.</summary>
    public ClientStatus Obstacle { get; set; }

    public ApplicationStateEvents ApplicationStateEvents { get; private set; } = null!;

    /// <summary>The state that the player is in.</summary>
    public StateBase? CurrentState => _stateMachine?.Current;

    /// <summary>Requests a transition by its name. Never fails and never acts at once.</summary>
    public void ApplyStateTransition(string transition)
    {
        ReportTransition(transition);
        _stateMachine!.ApplyTransition(transition);
    }

    protected override void OnCreate()
    {
        if (Instance != this)
        {
            s_log.Debug(() => $"Destroying duplicate singleton for {Owner.Name}");
            Owner.Destroy();
            return;
        }

        World.Keep(Owner);
        ApplicationStateEvents = Owner.Add<ApplicationStateEvents>();
        LogManager.SetLogLevel(BuildConfiguration.Active.DefaultLogLevel);
        LogManager.SetUdpEndpoint(BuildConfiguration.Active.LogUdpEndpoint);
        _stateMachine = new HFSM(this);
        _stateMachine.TransitionFailed += () => StartRoutine(RecoverFromSoftLock());
        RegisterStates(_stateMachine);
        RegisterTransitions(_stateMachine);
    }

    protected override void OnStart()
    {
        if (BuildConfiguration.Active.IsDebugMenuEnabled)
            World.ActiveScene.Add("DebugMenu").Add<DebugMenuLoader>();
        if (Obstacle == ClientStatus.OK)
        {
            _stateMachine?.Start<LoadingState>();
            return;
        }

        ErrorState.ClientStatus = Obstacle;
        ErrorState.SetAutoReloadLimit(0);
        _stateMachine?.Start<ErrorState>();
    }

    // "error" and "restartGame" leave the root and thus end the session; "reload" begins a new one.
    private static void RegisterStates(HFSM machine)
    {
        machine.RegisterParent<LoadingState, GlobalState>();
        machine.RegisterParent<MapState, GlobalState>();
        machine.RegisterParent<CombatState, GlobalState>();
        machine.RegisterParent<RetryCombatState, GlobalState>();
        machine.RegisterParent<DialogueState, GlobalState>();
        machine.RegisterParent<PhotoboothState, GlobalState>();
        machine.RegisterParent<PreCombatState, CombatState>();
        machine.RegisterParent<ShootingState, CombatState>();
        machine.RegisterParent<EndCombatState, CombatState>();
        machine.RegisterParent<MapViewState, MapState>();
        machine.RegisterParent<PlayerLevelUpState, MapState>();
        machine.RegisterParent<InventoryViewState, MapState>();
        machine.RegisterParent<ShopState, MapState>();
        machine.RegisterParent<QuestViewState, MapState>();
        machine.RegisterParent<SocialViewState, MapState>();
        machine.RegisterParent<QuestsAndBattlePassViewState, MapState>();
        machine.RegisterParent<StorylineState, MapState>();
        machine.RegisterParent<TournamentState, MapState>();
    }

    private static void RegisterTransitions(HFSM machine)
    {
        Add<LoadingState, MapViewState>("map");
        Add<LoadingState, PreCombatState>("firstcombat");
        Add<LoadingState, QuestViewState>("quests");
        Add<LoadingState, DialogueState>("dialogue");
        Add<MapViewState, PreCombatState>("combat");
        Add<MapViewState, DialogueState>("dialogue");
        Add<DialogueState, PreCombatState>("combat");
        Add<DialogueState, MapViewState>("map");
        Add<PreCombatState, ShootingState>("startCombat");
        Add<ShootingState, EndCombatState>("endCombat");
        Add<EndCombatState, MapViewState>("map");
        Add<EndCombatState, DialogueState>("dialogue");
        Add<EndCombatState, QuestViewState>("quests");
        Add<EndCombatState, TournamentState>("tournament");
        Add<EndCombatState, RetryCombatState>("retryCombat");
        Add<RetryCombatState, PreCombatState>("relaunchCombat");
        Add<MapViewState, PlayerLevelUpState>("levelup");
        Add<PlayerLevelUpState, MapViewState>("map");
        AddPage<InventoryViewState>("inventory");
        Add<InventoryViewState, PhotoboothState>("photobooth");
        Add<PhotoboothState, InventoryViewState>("close");
        AddPage<ShopState>("shop");
        AddPage<QuestViewState>("quests");
        AddPage<SocialViewState>("social");
        AddScreen<QuestsAndBattlePassViewState>("questsandbattlepass", "close");
        AddScreen<StorylineState>("storyline", "map");
        AddScreen<TournamentState>("tournament", "close");
        Add<TournamentState, PreCombatState>("combat");
        Add<TournamentState, ShopState>("shop");
        Add<GlobalState, ErrorState>("error");
        Add<ErrorState, LoadingState>("reload");
        Add<GlobalState, RestartState>("restartGame");
        Add<ErrorState, RestartState>("restartGame");
        Add<RestartState, LoadingState>("reload");

        // The bar at the map's foot leads from each page to all others.
        void AddPage<T>(string name) where T : StateBase, new()
        {
            AddScreen<T>(name, "close");
            Add<InventoryViewState, T>(name);
            Add<ShopState, T>(name);
            Add<QuestViewState, T>(name);
            Add<SocialViewState, T>(name);
        }

        void AddScreen<T>(string name, string back) where T : StateBase, new()
        {
            Add<MapViewState, T>(name);
            Add<T, MapViewState>(back);
        }

        void Add<TSource, TTarget>(string name) where TSource : StateBase, new() where TTarget : StateBase, new()
        {
            if (typeof(TSource) != typeof(TTarget))
                machine.RegisterTransition<TSource, TTarget>(name);
        }
    }

    private void ReportTransition(string transition)
    {
        try
        {
            if (GlobalState is not { IsLoaded: true } session)
                return;

            var description = transition == "error" && ErrorState.ClientStatus != ClientStatus.OK ? $"error_{ErrorState.ClientStatus}" : transition;
            session.Pipeline.ExecuteCommand(new UniversalAnalyticsCommand("state_transition", new()
            {
                ["transition_description"] = description,
                [StartupTime.StartupTimeMode.ToString()] = StartupTime.WholeSeconds,
            }));
        }
        catch (Exception error)
        {
            // Without a session there is nobody to tell, and a transition must never fail over its report.
            s_log.Trace(() => $"Transition {transition} not reported: {error.Message}");
        }
    }

    /// <summary>An error inside a state's entry or exit would leave the player in front of a dead screen.</summary>
    private IEnumerator RecoverFromSoftLock()
    {
        yield return null;
        if (!_stateMachine!.IsTransitionRoutineRunning)
            yield break;

        GlobalState.SendClientAnalytics(ClientAnalyticsEventType.SoftLockDetected, new() { [ClientAnalyticsProperty.Status] = "Start" });
        _stateMachine.ResetTransitionRoutine();
        ErrorState.ClientStatus = ClientStatus.SoftLockDetected;
        // When the session itself failed to end, nothing is left that knows the way to the error.
        if (_stateMachine.Current == null)
            _stateMachine.Start<ErrorState>();
        else
            ApplyStateTransition("error");
    }
}
