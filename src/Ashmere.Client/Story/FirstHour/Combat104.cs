namespace Ashmere.StoryEngine;

using Ashmere.Combat;
using Ashmere.Model.Combat;

/// <summary>A crowd in a narrow place, and something to throw into it.</summary>
public sealed class Combat104 : FightChapter
{
    private const string Texts = "FTUE.Infestation_101_b.";

    /// <summary>A barrel beside the throw goes off after it, and may find nobody left.</summary>
    private const float SecondsToBlast = 0.5f, SecondsOfSuccess = 1;

    private GrenadeThrowTutorialView? _view;
    private double _lastSuccess;
    private int _praisedHits, _singleKills, _severalKills;
    private bool _canShoot, _canThrowGrenades;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitGacha or GameFeature.MasterTopHudUI or GameFeature.ExitPopup => true,
        GameFeature.Shoot => _canShoot,
        GameFeature.CombatPause or GameFeature.UseThrowables => _canThrowGrenades,
        GameFeature.NavigateToPlayerProfile or GameFeature.ReportLocation or GameFeature.AllowMissionSelect or GameFeature.AllowStashSelect
            or GameFeature.AllowSafehouseSelect or GameFeature.MapMovement or GameFeature.MapLookAround or GameFeature.AllowMapOrientationModes
            or GameFeature.AllowPinch or GameFeature.AllowPan or GameFeature.AndroidBackButton or GameFeature.FarhavenButtonActive
            or GameFeature.RallyFlagButtonActive or GameFeature.Flare or GameFeature.ARCombatAvailable or GameFeature.AllowInspectorEnter
            or GameFeature.MapBackgroundClick or GameFeature.ShelfViewIsCloseable or GameFeature.MissionLevelVisible => false,
        _ => IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.StartupStateCombat or RiggedFeature.ForceCombatRetry or RiggedFeature.DisableItemDetailsForRewards ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        switch (e)
        {
            case GameEvent.CombatOver:
                _view?.StopGrenadeAnimation();
                if (parameters is true)
                    Record(FTUEAnalyticsSteps.Infestation10102ClearedStats);
                break;
            case GameEvent.RewardPopupOpened when _canThrowGrenades:
                Record(FTUEAnalyticsSteps.Infestation10102Reward);
                break;
            case GameEvent.AllRotlingsKilled:
                Record(FTUEAnalyticsSteps.Infestation10102Cleared);
                break;
        }
    }

    protected override IEnumerator FightScript()
    {
        Story.MarkCheckpoint(Checkpoint.InfestationTutorialStarted);
        if (Story.IsCheckpointPassed(Checkpoint.GrenadeTutorialCompleted))
        {
            _canShoot = true;
            yield return UntilFightIsOver();
            yield break;
        }

        var grenade = Tunable("Combat104_Throwable_Id");
        yield return Load(grenade);
        var fight = Fight;
        var companion = fight.CompanionView!;
        _view = World.Current.Find<GrenadeThrowTutorialView>(includeInactive: true)!;
        (_praisedHits, _singleKills, _severalKills) = (0, 0, 0);
        fight.PlayerView.ToggleFPSAvatar(false);
        companion.PreventMoving();
        companion.SetAttackPrevention(true);
        var isClaimed = RewardTutorialGachaCommand.IsClaimed(Player, nameof(Combat104));
        if (!isClaimed || Player.GetItemAmount(grenade) > 0)
            yield return While(() => Won == null, LetThrow(grenade, isClaimed, fight));

        _canThrowGrenades = true;
        if (Won == null)
        {
            companion.AllowMoving();
            companion.SetAttackPrevention(false);
            fight.InitWeapons(showFPSAvatar: true);
            _canShoot = true;
            _view.KeepBright(true);
            yield return Until((e, parameters) =>
            {
                Comment(e, parameters, fight);
                return e == GameEvent.CombatOver;
            });
            _view.KeepBright(false);
        }

        _view.HideFeedMessage();
        (_canShoot, _view) = (false, null);
        if (Won == true)
        {
            Story.MarkCheckpoint(Checkpoint.GrenadeTutorialCompleted);
            Story.BeginChapter<WaitForCardUpgradeTutorial>();
        }
        else
        {
            Story.BeginChapter<WaitForCombat104>();
        }
    }

    /// <summary>Hands out the apples, and waits for the first throw. Whoever knows them may also run away.</summary>
    private IEnumerator LetThrow(string grenade, bool isClaimed, CombatController fight)
    {
        _view!.ShowPortraitFeedMessage(Text(Texts + "Intro"), Companion!.Model?.Id ?? TalkingHead);
        yield return Wait.Seconds(_view.IntroductionDelay);
        if (!isClaimed)
        {
            Record(FTUEAnalyticsSteps.GrenadesRewarded);
            yield return Give(allowOverflow: true, StopTalking);
        }

        // Also for whoever closed the game over the apples, and has them in his bag.
        Story.MarkCheckpoint(Checkpoint.GrenadeTutorialGachaClaimed);
        Execute(new EquipThrowableCommand(Player, grenade));
        Execute(new CreateCombatWeaponsCommand(Player));
        _canThrowGrenades = true;
        Story.Event(GameEvent.Ping, null);
        _view.ShowFeedMessage($"{Text(Texts + "Grenade_Animation")}\n{Text(Texts + "Prompt_Action")}", CompanionPlace());
        _view.StartGrenadeRoutine();
        yield return Until(GameEvent.ThrowableThrown);
        _view.StopGrenadeAnimation();
        Say(_view, "Throw_Reaction", 4);
        Record(FTUEAnalyticsSteps.GrenadeThrowed);
        Execute(new AggroAllRotlingsCommand(fight.Model));
    }

    /// <summary>Only the first hit is praised, and two single ones in a row count as several. These are words for apples, not for barrels.</summary>
    private void Comment(GameEvent e, object? exploded, CombatController fight)
    {
        if (e is GameEvent.RotlingKilled or GameEvent.ExplosionSingleHit or GameEvent.ExplosionMultipleHits)
            _lastSuccess = World.Current.Clock.Time;
        if (exploded is string id && id != fight.Model.Throwable?.Id)
            return;
        switch (e)
        {
            case GameEvent.ExplosionNoHits:
                Story.StartRoutine(SayMissed());
                break;
            case GameEvent.ExplosionSingleHit or GameEvent.ExplosionMultipleHits when _praisedHits++ == 0:
                Say(_view!, "Multiple_Hits", 5);
                break;
            case GameEvent.ExplosionSingleKill when ++_singleKills != 2:
                Say(_view!, "Single_Kills", 6);
                break;
            case GameEvent.ExplosionSingleKill or GameEvent.ExplosionMultipleKills when fight.AreAllRotlingsDead:
                Say(_view!, "All_rotlings_dead", 8);
                break;
            case GameEvent.ExplosionSingleKill or GameEvent.ExplosionMultipleKills:
                Say(_view!, _severalKills++ switch { 0 => "Multiple_Kills", 1 => "Multiple_Kills_Again", _ => "Multiple_Kills_Still" }, 7);
                break;
        }
    }

    private IEnumerator SayMissed()
    {
        yield return Wait.Seconds(SecondsToBlast);
        if (Won == null && World.Current.Clock.Time - _lastSuccess > SecondsOfSuccess)
            Say(_view!, "No_Hits", 5);
    }

    /// <summary>Whoever has left the fight says no more.</summary>
    private static void Say(GrenadeThrowTutorialView view, string text, int dialogue)
    {
        if (Companion is { IsDead: false })
            view.ShowFeedMessage(Text(Texts + text), Ged.Instance.GetFTUEConfig<int>($"FTUE.Combat104_Dialogue{dialogue}_Duration") / 1000f, CompanionPlace());
    }
}
