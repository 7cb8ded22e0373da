namespace Ashmere.StoryEngine;

using Ashmere.Combat;
using Ashmere.Model.Combat;

/// <summary>Somebody comes who shrugs off a pistol, so the companion hands over something better.</summary>
public sealed class Combat103 : FightChapter
{
    private const string Id = nameof(Combat103);
    private const float CloseEnough = 3;

    private int _shotCount;
    private bool _shot, _exitGacha, _weaponReceived;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.Shoot or GameFeature.MasterTopHudUI or GameFeature.ExitPopup or GameFeature.CanShowAmmoView or GameFeature.AllowPausePopUp => true,
        GameFeature.ExitGacha => _exitGacha,
        _ => false,
    };

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.StartupStateCombat or RiggedFeature.ForceCombatRetry or RiggedFeature.AggroOnStart or RiggedFeature.DisableItemDetailsForRewards
            or RiggedFeature.DisableAutomaticRotlingIntroduction or RiggedFeature.CollectRewardsWithoutRewardPopupWhenResuming ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        switch (e)
        {
            case GameEvent.Shoot:
                _shot = true;
                _shotCount++;
                break;
            case GameEvent.RotlingKilled when _weaponReceived && !Fight.Rotlings.Any(rotling => rotling is { IsDead: false, Model.RotlingType: RotlingType.Tank }):
                Companion?.SetAttackPrevention(false);
                break;
            case GameEvent.AllRotlingsKilled:
                Record(FTUEAnalyticsSteps.Combat103CCleared);
                break;
            case GameEvent.PopupOpened when parameters is MissionEndPopup && _weaponReceived:
                Record(FTUEAnalyticsSteps.Combat103ClearedSClearedStats);
                break;
            case GameEvent.RewardPopupOpened when _weaponReceived:
                Record(FTUEAnalyticsSteps.Gacha102Intro);
                break;
        }
    }

    protected override IEnumerator FightScript()
    {
        _exitGacha = false;
        // What is done in this fight counts for its board.
        if (!BoardChapter.HasBoard)
            Story.GlobalState!.GuildController.CreateTutorialGuild();
        var secondWeapon = Tunable("Combat103_Weapon");
        yield return Load(secondWeapon);
        // Whoever left before he took the weapon out of its chest is given it right after the chapter has begun.
        yield return null;
        _weaponReceived = RewardTutorialGachaCommand.IsClaimed(Player, Id);
        Execute(new EquipWeaponCommand(Player, _weaponReceived ? secondWeapon : Tunable("Combat101_Weapon")));
        Execute(new EquipThrowableCommand(Player, Tunable("Combat103_Throwable")));
        Execute(new VisitRegionCommand(Player, Tunable("Combat103_Region")));
        StartMission(Id, "_MissionGacha");

        yield return Until(GameEvent.EnterCombat);
        var companion = Companion!;
        companion.PreventMoving();
        // The big one is the player's.
        companion.SetAttackPrevention(true);
        Fight.ForceCombatStarted();
        yield return null;
        companion.ToggleIntro(false);
        Record(FTUEAnalyticsSteps.Combat103Intro);
        var requiredShots = Ged.Instance.GetFTUEConfig<int>("FTUE.Combat103_RequiredShotsToWeaponChange");
        SayOnScene("FTUE.Combat_103.Intro", CompanionPlace());
        if (!_shot && !_weaponReceived)
            yield return Until((e, _) => e == GameEvent.RotlingKilled || e == GameEvent.CombatOver || (e == GameEvent.Shoot && _shotCount >= requiredShots));
        _shot = true;
        StopTalking();
        if (!_weaponReceived && Won == null)
            yield return HandOver(companion, secondWeapon);

        yield return UntilFightIsOver();
        _exitGacha = false;
        if (Won == false)
        {
            yield return Until(GameEvent.ExitCombat);
            Story.BeginChapter<Combat103>();
            yield break;
        }

        Story.MarkCheckpoint(Checkpoint.Combat103Introduced);
        // Whoever is in a hurry hears nothing of it.
        yield return CommentOnReward(Player.CurrentCompanionId!);
        _exitGacha = true;
        Story.Event(GameEvent.Ping, null);
        if (!IsOnMap)
            yield return Until(GameEvent.EnterMap);
        StopTalking();
        Story.BeginChapter<GuildBoard101>();
    }

    private IEnumerator CommentOnReward(string speaker)
    {
        yield return Until((e, _) => e is GameEvent.GachaCardOpened or GameEvent.EnterMap);
        if (!IsOnMap)
            yield return AtMost(Ged.Instance.GetFTUEConfig<float>("FTUE.Combat103_Wait_FROM_GachaGain_TO_HeroGachaMessage"), (e, _) => e == GameEvent.EnterMap);
        if (IsOnMap)
            yield break;
        Say("FTUE.Gacha_102.Intro", portrait: speaker, below: BelowReward);
        yield return AtMost(
            Ged.Instance.GetFTUEConfig<float>("FTUE.Combat103_Wait_FROM_HeroGachaMessage_TO_OkButtonEnable"),
            (e, _) => e is GameEvent.AdvanceSequence or GameEvent.EnterMap);
    }

    private IEnumerator HandOver(CombatHeroView companion, string weapon)
    {
        var fight = Fight;
        if (!fight.HasIntroducedEnemyOfType(RotlingType.Tank))
        {
            Pause(true);
            yield return Introduce(RotlingType.Tank, FTUEAnalyticsSteps.TankRotlingIntro);
        }

        yield return Wait.Seconds(1);
        Say("FTUE.Combat_103.Weapon_Change", portrait: companion.Model?.Id ?? Player.CurrentCompanionId!);
        yield return AtMost(2.5f, (e, _) => e == GameEvent.AdvanceSequence, StopTalking, () => Won != null);
        StopTalking();
        // The last one may have fallen meanwhile: then the weapon waits for the next fight.
        if (Won != null || fight.AreAllRotlingsDead)
            yield break;
        _exitGacha = true;
        yield return Give(allowOverflow: false, () =>
        {
            _weaponReceived = true;
            Execute(new EquipWeaponCommand(Player, weapon));
            Execute(new CreateCombatWeaponsCommand(Player));
            fight.InitWeapons(showFPSAvatar: true);
            StopTalking();
            PopupManager.Instance.Get<CombatHUD>(hud => hud.UpdateWeaponModelOnView(Player.Combat!.Weapon));
            Record(FTUEAnalyticsSteps.Combat103WeaponChange);
        });
        yield return SayWhenClose(companion);
    }

    /// <summary>Whoever lets it come close hears when that is close enough.</summary>
    private IEnumerator SayWhenClose(CombatHeroView companion)
    {
        _shot = false;
        SayOnScene("FTUE.Combat_103.Come_Close", CompanionPlace());
        while (!_shot && Won == null && !Fight.Rotlings.Any(rotling => !rotling.IsDead && Vector3.Distance(rotling.Transform.Position, companion.Transform.Position) < CloseEnough))
            yield return null;
        if (!_shot && Won == null)
        {
            SayOnScene("FTUE.Combat_103.Close_Enough", CompanionPlace());
            yield return Until((e, _) => e is GameEvent.Shoot or GameEvent.CombatOver);
        }

        StopTalking();
    }
}
