namespace Ashmere.StoryEngine;

/// <summary>More of them break through the fence. Whoever loses begins at the beginning.</summary>
public sealed class Combat102 : FightChapter
{
    private const float SecondsToRead = 2.5f;

    private bool _shot;

    public override bool IsEnabled(GameFeature feature) => feature is GameFeature.ExitGacha or GameFeature.Shoot or GameFeature.CanShowAmmoView or GameFeature.AllowPausePopUp;

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.StartupStateCombat or RiggedFeature.ForceCombatRetry or RiggedFeature.PreventItemDetailsExit or RiggedFeature.DisableItemDetailsForRewards
            or RiggedFeature.DisableAutomaticFenceBreaking or RiggedFeature.CollectRewardsWithoutRewardPopupWhenResuming ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        switch (e)
        {
            case GameEvent.Shoot:
                _shot = true;
                break;
            // She could do it alone, but the last one is the player's.
            case GameEvent.RotlingKilled when Fight.Rotlings.Count == 1:
                Companion?.SetAttackPrevention(true);
                break;
            case GameEvent.AllRotlingsKilled:
                Record(FTUEAnalyticsSteps.Combat102Cleared);
                break;
            case GameEvent.PopupOpened when parameters is MissionEndPopup:
                Record(FTUEAnalyticsSteps.Combat102ClearedStats);
                break;
            case GameEvent.RewardPopupOpened:
                Record(FTUEAnalyticsSteps.Gacha101Intro);
                break;
        }
    }

    protected override IEnumerator FightScript()
    {
        _shot = false;
        Fight.SpawnExtraTutorialRotlings(Story.Pipeline!);
        Fight.BreakFence(0);
        Record(FTUEAnalyticsSteps.Combat102Intro);
        Pause(true);
        StopTalking();
        yield return Wait.Seconds(1.5f);
        yield return Introduce(RotlingType.Regular, FTUEAnalyticsSteps.RegularRotlingIntro);

        SayOnScene("FTUE.Combat_102.Intro", CompanionPlace());
        // Those who shoot at once want to read it, too.
        yield return AtMost(SecondsToRead, (e, _) => e == GameEvent.CombatOver);
        if (!_shot && Won == null)
            yield return Until((e, _) => e is GameEvent.RotlingKilled or GameEvent.Shoot or GameEvent.CombatOver);
        StopTalking();
        yield return UntilFightIsOver();
        if (Won == false)
        {
            yield return Until(GameEvent.ExitCombat);
            Story.BeginChapter<Combat101>();
            yield break;
        }

        Story.MarkCheckpoint(Checkpoint.Combat101Introduced);
        yield return Until(GameEvent.ExitCombat);
        Story.BeginChapter<Combat103>();
    }
}
