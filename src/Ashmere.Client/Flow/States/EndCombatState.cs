using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Globalization;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.States;

/// <summary>
/// Decides how the fight ended, tells the player's mission of it while the fight still exists, and shows what it brought.
/// The scene stays behind that until the player goes elsewhere.
/// </summary>
public sealed class EndCombatState : StateBase
{
    private GlobalState _globalState = null!;
    private bool _isVictory;

    public MissionModel Mission { get; private set; } = null!;

    private PlayerModel Player => _globalState.Player!;

    private CommandPipeline Pipeline => _globalState.Pipeline;

    protected internal override IEnumerator OnEnter()
    {
        _globalState = GetParent<GlobalState>();
        Mission = Player.Mission!.Ref;
        var combat = Player.Combat!;
        var type = Mission.GetUnwrappedBaseMissionType(Ged.Instance);
        var isAlive = type is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase
            ? combat.HumanEnemies.Count == 0
            : combat.PlayerActor.IsAlive;
        _isVictory = isAlive && !combat.Flee;
        StoryManager.Instance.Event(GameEvent.CombatOver, _isVictory);
        // Who lures rotlings wins whatever he got, even if they get him in the end.
        _isVictory |= type == MissionType.Bait;
        Pipeline.ExecuteCommand(CreateEndCommand(type));
        if (_isVictory && combat.GetAliveRescuees().Count > 0)
            Pipeline.ExecuteCommand(new AddRescueesCommand(combat, Player));
        if (_isVictory && Player.UnclaimedInfestedSite is { IsStoryline: true })
            Pipeline.ExecuteCommand(new ClaimCompletionRewardCommand(Player));
        StoryManager.Instance.Event(_isVictory ? GameEvent.CombatVictory : GameEvent.CombatLost, _isVictory ? Mission : null);
        PopupManager.Instance.Open<MessagePopup>(ShowResult);
        var averageFps = (int)MathF.Round(GetParent<CombatState>().FpsStatistics.Fps);
        Pipeline.ExecuteCommand(new EndCombatCommand(Player, averageFps));
        _globalState.MapSessionState.ShowReturnFromCombatActivitiesOnMap = true;
        yield return null;
    }

    protected internal override IEnumerator OnExit()
    {
        PopupManager.Instance.CloseAll();
        yield return null;
    }

    private static void OpenCurtain() => PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(0, 0, 4, 2.5f));

    private ModelCommand CreateEndCommand(MissionType type) => type switch
    {
        MissionType.InfestedSite => new EndInfestedMissionCommand(Player, _isVictory, arEnabled: false),
        MissionType.RaiderBase => new EndRaiderBaseMissionCommand(Player, _isVictory, arEnabled: false),
        MissionType.Bait when Mission.IsTournamentMission => new EndTournamentMissionCommand(Player, isVictory: true),
        MissionType.Bait => new EndBaitMissionCommand(Player, isVictory: true, arEnabled: false, Player.BaitSharedRegionId),
        _ => new EndEncounterMissionCommand(Player, _isVictory, arEnabled: false),
    };

    private void ShowResult(MessagePopup popup)
    {
        var texts = Localization.Instance;
        var title = _isVictory ? texts.GetText("MissionEnd.Title.Tiered") : texts.GetText("MissionEnd.Title.Defeat");
        popup.Initialize(title, "", texts.GetText("MissionEnd.Accept"), Exit, null, null, true, null);
    }

    private void Exit()
    {
        var story = StoryManager.Instance;
        var hasClearedSite = Player.UnclaimedInfestedSite != null;
        if (Player.UnclaimedInfestedSite is { IsStoryline: false })
            Pipeline.ExecuteCommand(new ClaimCompletionRewardCommand(Player));
        OpenCurtain();
        var goesOn = hasClearedSite || story.IsCheckpointPassed(Checkpoint.TutorialIntroCompleted);
        StateManager.Instance.ApplyStateTransition(
            goesOn ? "map"
            : !story.IsCheckpointPassed(Checkpoint.Combat103Introduced) ? "retryCombat"
            : !story.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted) ? "quests"
            : "map");
    }
}
