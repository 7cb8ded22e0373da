using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.StoryEngine;

/// <summary>Leads through the harbour: a rescue, a street fight, and the nest for which a better weapon is needed.</summary>
public sealed class WaitForWeaponChange : HarbourChapter
{
    private const string Rescue = "Rescue", Encounter = "Gacha";

    private bool _canExitMapEncounterPopup, _rewardPopUpReported, _canLookAtSuggestedMission, _playerWillLevelUp;
    private string? _expectedMissionSubtypeId;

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
        RiggedFeature.FTUESuggestSpecificTypeOfMission => _expectedMissionSubtypeId,
        RiggedFeature.AnimateCameraHeadingWithEasing => true,
        RiggedFeature.AnimateCameraHeadingOnSuggestion when _canLookAtSuggestedMission => true,
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        string? subtype = parameters is MissionModel { Type: MissionType.Encounter } mission ? mission.MissionSubtypeId : null;
        switch (e)
        {
            case GameEvent.EnterCombat:
                Report(subtype, FTUEAnalyticsSteps.Rescue101Intro, FTUEAnalyticsSteps.Encounter101Intro);
                _canLookAtSuggestedMission = false;
                StopPointing();
                StopTalking();
                break;
            case GameEvent.CombatVictory:
                Report(subtype, FTUEAnalyticsSteps.Rescue101ClearedClearedStats, FTUEAnalyticsSteps.Encounter101CompletedCompletedStats);
                break;
            case GameEvent.AllRotlingsKilled:
                Report(subtype, FTUEAnalyticsSteps.Rescue101Cleared, FTUEAnalyticsSteps.Encounter101Cleared);
                if (subtype is Rescue or Encounter)
                    Story.MarkCheckpoint(subtype == Rescue ? Checkpoint.Rescue101Cleared : Checkpoint.Encounter101Cleared);
                break;
            case GameEvent.FenceBroke:
                Record(FTUEAnalyticsSteps.Encounter101FenceFenceBreak);
                break;
            case GameEvent.MapEncounterPopupOpened:
                _canExitMapEncounterPopup = parameters is not MissionPoint point || ReportOpened(point);
                PointAt(HighlightTarget.FightButton);
                break;
            case GameEvent.LevelUpPopupOpened or GameEvent.LevelUpPopupClosed when parameters is ushort level:
                _playerWillLevelUp = e == GameEvent.LevelUpPopupOpened;
                if (level == 2)
                    Record(_playerWillLevelUp ? FTUEAnalyticsSteps.LevelUpLevel2 : FTUEAnalyticsSteps.Level2Reward);
                break;
            case GameEvent.EnterMap:
                _canLookAtSuggestedMission = false;
                break;
            case GameEvent.PopupOpened when parameters is RewardPopup && !_rewardPopUpReported:
                _rewardPopUpReported = true;
                Record(FTUEAnalyticsSteps.Encounter101Reward);
                break;
            case GameEvent.PopUpClosed when parameters is MapEncounterPopup:
                StopPointing();
                break;
        }
    }

    /// <summary>Whether the player has won such a fight.</summary>
    public static bool PlayerFinishedEncounterWithSubType(string missionSubtype) =>
        Player.VisitedMissions.Values.FirstOrDefault(mission => mission.Type == MissionType.Encounter && mission.MissionSubtypeId == missionSubtype)?.IsCompleted() == true;

    protected override IEnumerator Script()
    {
        (_playerWillLevelUp, _rewardPopUpReported, _canLookAtSuggestedMission) = (false, false, true);
        MapEncounterPopup? sheet = PopupManager.Instance.IsOpen<MapEncounterPopup>() ? PopupManager.Instance.GetFromCache<MapEncounterPopup>() : null;
        _canExitMapEncounterPopup = sheet != null;
        if (sheet?.MissionType == MissionType.Encounter)
            PointAt(HighlightTarget.FightButton);

        yield return LeadTo("First", null);
        yield return LeadTo("Second", "FTUE.Encounter_101.Intro");
        _expectedMissionSubtypeId = Tunable("Third");
        yield return UntilMapIsInteractive();
        Say("FTUE.Infestation_101.Intro", proceedArrow: true);
        yield return Suggest();
        yield return Until(
            (e, _) => e == GameEvent.MapEncounterPopupOpened && Story.IsWeaponChangeTutorialAvailable()
                && PopupManager.Instance.GetFromCache<MapEncounterPopup>()?.MissionType == MissionType.InfestedSite,
            StopTalking);
        Story.BeginChapter<WeaponChangeContextualTutorial>();
    }

    private static string Tunable(string which) => Ged.Instance.GetFTUEConfig<string>($"FTUE.Map101.{which}MissionToHintSubtypeId");

    private static void Report(string? subtype, FTUEAnalyticsSteps rescue, FTUEAnalyticsSteps encounter)
    {
        if (subtype is Rescue or Encounter)
            Record(subtype == Rescue ? rescue : encounter);
    }

    /// <summary>Until the player has won it. Who has done so before a restart goes on at once.</summary>
    private IEnumerator LeadTo(string which, string? words)
    {
        _expectedMissionSubtypeId = Tunable(which);
        if (PlayerFinishedEncounterWithSubType(_expectedMissionSubtypeId))
            yield break;
        if (!PopupManager.Instance.IsOpen<MapEncounterPopup>())
            yield return UntilMapIsInteractive();
        // Whoever was on his way into the fight has won it by now.
        if (PlayerFinishedEncounterWithSubType(_expectedMissionSubtypeId))
            yield break;
        if (words != null)
            Say(words, proceedArrow: true);

        yield return Suggest();
        yield return Until((e, parameters) => e == GameEvent.CombatVictory && parameters is MissionModel mission && mission.MissionSubtypeId == _expectedMissionSubtypeId);
    }

    /// <summary>Turns the map to the mission.</summary>
    private IEnumerator Suggest()
    {
        _canLookAtSuggestedMission = true;
        if (IsMapInteractive() && !PopupManager.Instance.IsOpen<MapEncounterPopup>())
            yield return PointAtMission(_expectedMissionSubtypeId!);
    }
}
