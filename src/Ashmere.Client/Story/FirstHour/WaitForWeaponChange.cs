namespace Ashmere.StoryEngine;

using Ashmere.Model.Map;

/// <summary>Leads through the harbour: a rescue, a street fight, and the nest for which a better weapon is needed.</summary>
public sealed class WaitForWeaponChange : HarbourChapter
{
    private const string Rescue = "Rescue", Encounter = "Gacha";

    private bool _canExitMapEncounterPopup, _rewardPopUpReported, _canLookAtSuggestedMission, _playerWillLevelUp, _isFirstShotDue;

    /// <summary>Whoever clears the whole nest first would have to clear it again: the rest of it teaches what comes after the street fight.</summary>
    private static bool IsTooEarly => PopupManager.Instance.GetFromCache<MapEncounterPopup>() is { State: PopupBase.PopupState.Open, MissionTier: >= 2 }
        && !Story.IsCheckpointPassed(Checkpoint.Encounter101Cleared);

    /// <summary>Whoever has fought before this lesson led him there can't win the same again.</summary>
    public static void MarkWon()
    {
        foreach (var mission in Player.VisitedMissions.Values.Where(mission => mission.IsCompleted()))
        {
            if (GetCheckpoint(mission.MissionSubtypeId) is { } checkpoint && !Story.IsCheckpointPassed(checkpoint))
                Story.MarkCheckpoint(checkpoint);
        }
    }

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterTopHudUI => !_playerWillLevelUp,
        GameFeature.MasterNavigationUI => !IsInspectorOpen && !_playerWillLevelUp,
        GameFeature.ReportLocation or GameFeature.AllowInspectorEnter => false,
        GameFeature.SuggestMission => _canLookAtSuggestedMission,
        GameFeature.AllowSafehouseSelect or GameFeature.MapBackgroundClick or GameFeature.ShelfViewIsCloseable => _canExitMapEncounterPopup,
        _ => base.IsEnabled(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.AnimateCameraHeadingWithEasing => true,
        RiggedFeature.DisableCombatEntry when IsTooEarly => true,
        RiggedFeature.AnimateCameraHeadingOnSuggestion when _canLookAtSuggestedMission => true,
        _ => base.GetRigParameter(feature),
    };

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        var subtype = parameters is MissionModel { Type: MissionType.Encounter } mission ? mission.MissionSubtypeId : null;
        switch (e)
        {
            case GameEvent.EnterCombat:
                Report(subtype, FTUEAnalyticsSteps.Rescue101Intro, FTUEAnalyticsSteps.Encounter101Intro);
                _canLookAtSuggestedMission = false;
                StopPointing();
                StopTalking();
                // Nothing moves in a fight until somebody makes a noise.
                _isFirstShotDue = subtype == Rescue;
                if (_isFirstShotDue)
                    SayOnScene("FTUE.Rescue_101.Intro", FightChapter.CompanionPlace());
                break;
            case GameEvent.Shoot or GameEvent.CombatOver or GameEvent.ExitCombat when _isFirstShotDue:
                _isFirstShotDue = false;
                StopTalking();
                break;
            case GameEvent.CombatVictory:
                Report(subtype, FTUEAnalyticsSteps.Rescue101ClearedClearedStats, FTUEAnalyticsSteps.Encounter101CompletedCompletedStats);
                break;
            case GameEvent.AllRotlingsKilled:
                Report(subtype, FTUEAnalyticsSteps.Rescue101Cleared, FTUEAnalyticsSteps.Encounter101Cleared);
                if (GetCheckpoint(subtype) is { } checkpoint)
                    Story.MarkCheckpoint(checkpoint);
                break;
            case GameEvent.FenceBroke:
                Record(FTUEAnalyticsSteps.Encounter101FenceFenceBreak);
                break;
            case GameEvent.MapEncounterPopupOpened:
                _canExitMapEncounterPopup = parameters is not MissionPoint point || ReportOpened(point);
                StopTalking();
                if (IsTooEarly)
                    RefuseNest();
                else
                    PointAt(HighlightTarget.FightButton);
                break;
            case GameEvent.LevelUpPopupOpened or GameEvent.LevelUpPopupClosed when parameters is ushort level:
                _playerWillLevelUp = e == GameEvent.LevelUpPopupOpened;
                if (level == 2)
                    Record(_playerWillLevelUp ? FTUEAnalyticsSteps.LevelUpLevel2 : FTUEAnalyticsSteps.Level2Reward);
                break;
            case GameEvent.EnterMap or GameEvent.MapInteractive:
                _canLookAtSuggestedMission = e == GameEvent.MapInteractive;
                break;
            case GameEvent.PopupOpened when parameters is RewardPopup && !_rewardPopUpReported:
                _rewardPopUpReported = true;
                Record(FTUEAnalyticsSteps.Encounter101Reward);
                break;
            case GameEvent.OnFightButtonClick when IsTooEarly:
                RefuseNest();
                break;
            case GameEvent.PopUpClosed when parameters is MapEncounterPopup:
                PointAtNext();
                break;
        }
    }

    protected override void Prepare() =>
        Expect(!Story.IsCheckpointPassed(Checkpoint.Rescue101Cleared) ? "First" : Story.IsCheckpointPassed(Checkpoint.Encounter101Cleared) ? "Third" : "Second");

    protected override IEnumerator Script()
    {
        (_playerWillLevelUp, _rewardPopUpReported, _canLookAtSuggestedMission) = (false, false, true);
        var sheet = PopupManager.Instance.IsOpen<MapEncounterPopup>() ? PopupManager.Instance.GetFromCache<MapEncounterPopup>() : null;
        _canExitMapEncounterPopup = sheet != null;
        if (sheet?.MissionType == MissionType.Encounter)
            PointAt(HighlightTarget.FightButton);

        yield return LeadTo("First", null, (e, parameters) => IsVictory(Rescue, e, parameters), Checkpoint.Rescue101Cleared);
        yield return LeadTo(
            "Second", Player.GetItemAmount("Rescuee") > 0 ? "FTUE.Encounter_101.Intro" : "FTUE.Encounter_101.TooLate",
            (e, parameters) => IsVictory(Encounter, e, parameters), Checkpoint.Encounter101Cleared);
        yield return LeadTo("Third", "FTUE.Infestation_101.Intro", (e, _) => e == GameEvent.MapEncounterPopupOpened && Story.IsWeaponChangeTutorialAvailable()
            && PopupManager.Instance.GetFromCache<MapEncounterPopup>()?.MissionType == MissionType.InfestedSite);
        StopTalking();
        Story.BeginChapter<WeaponChangeContextualTutorial>();
    }

    private static string? GetCheckpoint(string? subtype) => subtype switch
    {
        Rescue => Checkpoint.Rescue101Cleared,
        Encounter => Checkpoint.Encounter101Cleared,
        _ => null,
    };

    private void RefuseNest()
    {
        GoesToFight = false;
        StopPointing();
        Say("FTUE.Map_101.Infestation_Requirements");
    }

    private static bool IsVictory(string subtype, GameEvent e, object? parameters) =>
        e == GameEvent.CombatVictory && parameters is MissionModel mission && mission.MissionSubtypeId == subtype;

    private static void Report(string? subtype, FTUEAnalyticsSteps rescue, FTUEAnalyticsSteps encounter)
    {
        if (subtype is Rescue or Encounter)
            Record(subtype == Rescue ? rescue : encounter);
    }
}
