namespace Ashmere.StoryEngine;

/// <summary>The way to the second stage of the first nest.</summary>
public sealed class WaitForCombat104 : HarbourChapter
{
    private int _currentInfestationStage;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.AllowSafehouseSelect or GameFeature.AllowInspectorEnter or GameFeature.MapBackgroundClick or GameFeature.ShelfViewIsCloseable => false,
        _ => base.IsEnabled(feature),
    };

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        ExplainStage(2, e, parameters);
        switch (e)
        {
            case GameEvent.EnterCombat when parameters is MissionModel { Type: MissionType.InfestedSite } mission:
                // The sheet closed on the way into the fight, and the nest behind it was pointed at again.
                StopPointing();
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
        }
    }

    protected override IEnumerator Script()
    {
        yield return LeadTo("Third", null, (e, parameters) => e == GameEvent.EnterCombat && parameters is MissionModel { Type: MissionType.InfestedSite, Tier: >= 2 });
        Story.BeginChapter<Combat104>();
    }
}
