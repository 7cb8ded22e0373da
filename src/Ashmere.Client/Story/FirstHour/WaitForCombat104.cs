using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.StoryEngine;

/// <summary>The way to the second stage of the first nest.</summary>
public sealed class WaitForCombat104 : MapChapter
{
    private int _currentInfestationStage;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitGacha or GameFeature.Shoot or GameFeature.AllowMissionSelect or GameFeature.EncounterMissionPlayable or GameFeature.EncounterMissionVisible => true,
        GameFeature.NavigateToChat or GameFeature.NavigateToShop or GameFeature.NavigateToConsumablesInventory or GameFeature.AllowSafehouseSelect
            or GameFeature.MapLookAround or GameFeature.AllowMapOrientationModes or GameFeature.FarhavenButtonActive or GameFeature.RallyFlagButtonActive
            or GameFeature.AllowInspectorEnter or GameFeature.MapBackgroundClick or GameFeature.ShelfViewIsCloseable or GameFeature.MissionLevelVisible => false,
        _ => IsUnlocked(feature),
    };

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        switch (e)
        {
            case GameEvent.EnterCombat when parameters is MissionModel { Type: MissionType.InfestedSite } mission:
                _currentInfestationStage = mission.Tier;
                if (mission.Tier is >= 1 and <= 3)
                    Record(mission.Tier switch
                    {
                        1 => FTUEAnalyticsSteps.Infestation10101Intro,
                        2 => FTUEAnalyticsSteps.Infestation10102Intro,
                        _ => FTUEAnalyticsSteps.Infestation10103Intro,
                    });
                break;
            case GameEvent.CombatOver when parameters is true && _currentInfestationStage == 1:
                Record(FTUEAnalyticsSteps.Infestation10101ClearedStats);
                break;
            case GameEvent.RewardPopupOpened when _currentInfestationStage == 1:
                Record(FTUEAnalyticsSteps.Infestation10101Reward);
                break;
            case GameEvent.AllRotlingsKilled when _currentInfestationStage == 1:
                Record(FTUEAnalyticsSteps.Infestation10101Cleared);
                break;
            case GameEvent.PopUpClosed when parameters is MapEncounterPopup:
                StopPointing();
                StopTalking();
                break;
        }
    }

    protected override IEnumerator Script()
    {
        WaitStoryEvent fight = Until((e, parameters) => e == GameEvent.EnterCombat && parameters is MissionModel { Type: MissionType.InfestedSite, Tier: 2 });
        // Whoever closes the sheet and comes back is told again.
        Story.GameEventListeners += ShowStage;
        yield return fight;
        Story.GameEventListeners -= ShowStage;
        Story.BeginChapter<Combat104>();
    }

    private static void ShowStage(GameEvent e, object? parameters)
    {
        if (e == GameEvent.PopupOpened && parameters is MapEncounterPopup { MissionTier: 2 })
        {
            PointAt(HighlightTarget.InfestationTier, TutorialHighlightType.Rectangle);
            Say("FTUE.Infestation101_2_description", proceedArrow: true);
        }
        else if (e == GameEvent.AdvanceSequence && PopupManager.Instance.IsOpen<MapEncounterPopup>())
        {
            PointAt(HighlightTarget.FightButton);
        }
    }
}
