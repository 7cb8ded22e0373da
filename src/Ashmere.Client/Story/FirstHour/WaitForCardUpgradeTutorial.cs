namespace Ashmere.StoryEngine;

/// <summary>The last stage of the first nest, and its reward: the first card that can be raised is one to be raised.</summary>
public sealed class WaitForCardUpgradeTutorial : HarbourChapter
{
    private int _currentInfestationStage;
    private bool _readyToUpgrade, _infestationCompletePresented;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterNavigationUI => !IsInspectorOpen,
        GameFeature.ShelfViewIsCloseable => IsInspectorOpen,
        GameFeature.ReportLocation or GameFeature.AllowInspectorEnter or GameFeature.MapBackgroundClick => false,
        _ => base.IsEnabled(feature),
    };

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        ExplainStage(3, e, parameters);
        switch (e)
        {
            case GameEvent.EnterCombat when parameters is MissionModel mission:
                _currentInfestationStage = mission.Tier;
                StopPointing();
                StopTalking();
                if (mission.Tier == 3)
                    Record(FTUEAnalyticsSteps.Infestation10103Intro);
                break;
            case GameEvent.CombatOver when parameters is true && _currentInfestationStage == 3:
                Record(FTUEAnalyticsSteps.Infestation10103ClearedStats);
                break;
            case GameEvent.AllRotlingsKilled when _currentInfestationStage == 3:
                Record(FTUEAnalyticsSteps.Infestation10103Cleared);
                break;
            case GameEvent.GachaCardOpened when _infestationCompletePresented:
                // The lesson has to begin before there is a way out of the reward.
                PopupManager.Instance.Get<RewardPopup>(popup => _readyToUpgrade |= popup.IsEveryCardRevealed && popup.GetFirstUpgradeableItemId().Length > 0);
                break;
            case GameEvent.PopupOpened when parameters is InfestedSiteCompletePopup:
                _infestationCompletePresented = true;
                Story.MarkCheckpoint(Checkpoint.CardUpgradeTutorialInfestationCompleted);
                Record(FTUEAnalyticsSteps.Infestation101Completed);
                break;
            case GameEvent.PopupOpened when parameters is RewardPopup:
                if (Story.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialInfestationCompleted))
                    Story.MarkCheckpoint(Checkpoint.CardUpgradeTutorialInfestationRewardClaimed);
                Record(_infestationCompletePresented ? FTUEAnalyticsSteps.Infestation101Reward : FTUEAnalyticsSteps.Infestation10102Reward);
                break;
        }
    }

    protected override IEnumerator Script()
    {
        (_infestationCompletePresented, _readyToUpgrade) = (false, false);
        // The game may have ended between the victory and the page that tells of it, and has given the reward by now.
        var isNestWon = Player.UnclaimedInfestedSite != null || Player.VisitedMissions.Values.Any(mission => mission.Type == MissionType.InfestedSite && mission.IsCompleted());
        if (isNestWon && !Story.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialInfestationCompleted))
            Story.MarkCheckpoint(Checkpoint.CardUpgradeTutorialInfestationCompleted);
        // After a restart the chest may have been opened, or waits on the map.
        if (Story.IsCheckpointPassed(Checkpoint.CardUpgradeTutorialInfestationCompleted))
        {
            Story.BeginChapter<CardUpgradeFromCollectionTutorial>();
            yield break;
        }

        yield return LeadTo("Third", null, (e, parameters) => e == GameEvent.PopupOpened && parameters is InfestedSiteCompletePopup);
        // Whoever was quicker than the lesson has the card in his collection.
        while (!_readyToUpgrade && !(_infestationCompletePresented && IsMapInteractive()))
            yield return null;
        if (_readyToUpgrade)
        {
            Story.BeginChapter<CardUpgradeContextTutorial>();
        }
        else if (Player.Inventory.Exists(item => item.Level > 1))
        {
            // He has found out by himself.
            Story.MarkCheckpoint(Checkpoint.CardUpgradeTutorialCompleted);
            Story.BeginChapter<GuildBoard103>();
        }
        else
        {
            Story.BeginChapter<CardUpgradeFromCollectionTutorial>();
        }
    }
}
