using System.Collections;
using Ashmere.Model.Analytics;
using Korvane.Engine;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

namespace Ashmere.States;

/// <summary>
/// Hosts the state machine for the whole life of the game. Screens never switch each other: they name a transition here.
/// </summary>
public sealed class StateManager : SingletonComponent<StateManager>
{
    private static readonly ILog s_log = LogManager.GetLogger<StateManager>();

    private HFSM? _stateMachine;

    /// <summary>Fails while the error or a restart is on screen, because then there is no session.</summary>
    public GlobalState? GlobalState => _stateMachine?.GetParent<GlobalState>();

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

    protected override void OnStart() => _stateMachine?.Start<LoadingState>();

    // "error" and "restartGame" leave the root and thus end the session; "reload" begins a new one.
    private static void RegisterStates(HFSM machine)
    {
        machine.RegisterParent<LoadingState, GlobalState>();
        machine.RegisterParent<MapState, GlobalState>();
        machine.RegisterParent<MapViewState, MapState>();
        machine.RegisterParent<CombatState, GlobalState>();
        machine.RegisterParent<PreCombatState, CombatState>();
        machine.RegisterParent<ShootingState, CombatState>();
        machine.RegisterParent<EndCombatState, CombatState>();
        machine.RegisterParent<RetryCombatState, GlobalState>();
        // Dialogue and photobooth belong below the root, the map's full screens below the map.
        machine.RegisterParent<PlayerLevelUpState, MapState>();
        machine.RegisterParent<InventoryViewState, MapState>();
    }

    private static void RegisterTransitions(HFSM machine)
    {
        machine.RegisterTransition<LoadingState, MapViewState>("map");
        machine.RegisterTransition<LoadingState, PreCombatState>("firstcombat");
        machine.RegisterTransition<MapViewState, PreCombatState>("combat");
        machine.RegisterTransition<PreCombatState, ShootingState>("startCombat");
        machine.RegisterTransition<ShootingState, EndCombatState>("endCombat");
        machine.RegisterTransition<EndCombatState, MapViewState>("map");
        machine.RegisterTransition<EndCombatState, RetryCombatState>("retryCombat");
        machine.RegisterTransition<RetryCombatState, PreCombatState>("relaunchCombat");
        machine.RegisterTransition<MapViewState, PlayerLevelUpState>("levelup");
        machine.RegisterTransition<PlayerLevelUpState, MapViewState>("map");
        machine.RegisterTransition<MapViewState, InventoryViewState>("inventory");
        machine.RegisterTransition<InventoryViewState, MapViewState>("close");
        machine.RegisterTransition<GlobalState, ErrorState>("error");
        machine.RegisterTransition<ErrorState, LoadingState>("reload");
        machine.RegisterTransition<GlobalState, RestartState>("restartGame");
        machine.RegisterTransition<ErrorState, RestartState>("restartGame");
        machine.RegisterTransition<RestartState, LoadingState>("reload");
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
