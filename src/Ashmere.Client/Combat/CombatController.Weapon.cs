namespace Ashmere.Combat;

using Ashmere.Model.Combat;

// What else fingers do with the weapon. The order of the commands is part of the game's rules.
public sealed partial class CombatController
{
    /// <summary>In milliseconds: from when on a weapon is slow, and how long after a shot a tap is still the one that fired it.</summary>
    private const long SlowFire = 500, SameTap = 100;

    /// <summary>For so many milliseconds somebody wonders why nothing happened.</summary>
    private const long Wonder = 3000;

    private long _vainTap;
    private int _heldShots;

    public bool HasScope => _scopeController != null;

    /// <summary>How many shots were tapped since the trigger was last held.</summary>
    public int TapsInARow { get; private set; }

    /// <summary>The player has just tapped again before a slow weapon was ready, and nothing happened.</summary>
    public bool IsHurried => _vainTap > 0 && GetTime() - _vainTap < Wonder;

    public void OnAim(Vector2 pointerPosition)
    {
        (var interval, var since) = (_combat.Weapon.RateOfFire.ToMilliseconds(), GetTime() - _combat.LastShotTime);
        if (interval > SlowFire && since > SameTap && since < interval)
            _vainTap = GetTime();
    }

    public void OnReload()
    {
        if (GetTime() < _combat.ReloadStartedTime + _combat.Weapon.ReloadTime.ToMilliseconds())
            return;
        _pipeline.ExecuteCommand(new ReloadWeaponCommand(_combat));
        _combatPlayerView.Reload((float)_combat.Weapon.ReloadTime);
    }

    public void OnSpreadBullets()
    {
        _pipeline.ExecuteCommand(new SpreadBulletsCommand(_combat));
        _pipeline.ExecuteCommand(new InitMultiHitCommand(_combat, _combat.CurrentBulletSpreadVectors!.Length));
    }

    public void OnPenetratingShot(int targets) => _pipeline.ExecuteCommand(new InitMultiHitCommand(_combat, targets));

    public void OnApplyRecoil(bool isAutomaticFire)
    {
        _pipeline.ExecuteCommand(new ApplyRecoilCommand(_combat, isAutomaticFire));
        _heldShots = isAutomaticFire ? _heldShots + 1 : 0;
        // A slow tap fires twice.
        if (_heldShots > 1)
            TapsInARow = 0;
        else if (!isAutomaticFire)
            TapsInARow++;
    }

    public void OnScopeZoom(Vector2 pointerPosition)
    {
        _combatPlayerView.OnScope(pointerPosition);
        _scopeController?.SetActive(true);
        _scopeController?.Aim(pointerPosition);
    }

    public void OnDisableScopeZoom() => _scopeController?.SetActive(false);

    public void OnStartChargingShot()
    {
        _combatPlayerView.OnWeaponChargeStart();
        _pipeline.ExecuteCommand(new StartChargingWeaponCommand(_combat));
        _combatPlayerView.ToggleCharge(true);
    }

    public void OnChargingShot(float charge, Ray ray) => _combatPlayerView.OnChargingShot(charge, ray);

    public void OnEndChargingShot()
    {
        _combatPlayerView.OnWeaponChargeStop();
        _combatPlayerView.ToggleCharge(false);
    }

    /// <summary>Those who fight raiders beside the player have cards. One that nobody needs may still bear a face of the last fight.</summary>
    public void OnHUDInitied()
    {
        CompanionHUDs.ForEach(card => card.Owner.Active = false);
        foreach (var companion in _companions)
        {
            FindCard(companion)?.Reset();
            ShowCard(companion);
        }
    }

    private CombatHeroHUD? FindCard(CombatHeroView companion) =>
        _combat.IsHumanEnemiesMission ? CompanionHUDs.Find(card => card.SpawnId == companion.Model!.SpawnId) : null;

    private void ShowCard(CombatHeroView companion)
    {
        if (FindCard(companion) is not { } card)
            return;
        card.Owner.Active = true;
        card.Init(companion.Model!, _player, _pipeline, this, OnHealClicked, OnChargeClicked, OnMeleeSendClicked);
        companion.InitHealthBar(card.HealthBar);
    }

    public void OnChargeClicked(CombatHeroModel hero) => _pipeline.ExecuteCommand(new TriggerChargeCommand(hero, _combat));

    public void OnHealClicked(CombatHeroModel hero)
    {
        _pipeline.ExecuteCommand(new ReviveCompanionCommand(hero, _player, _combat));
        if (hero.IsAlive)
            GetHeroViewByRefId(hero.RefId)?.OnHeal();
    }

    /// <summary>Sends somebody without a gun out of the cover.</summary>
    public void OnMeleeSendClicked(CombatHeroModel hero) => _pipeline.ExecuteCommand(new ForceExitCoverCommand(hero, _combat));

    public void OnPlayTalentAnimation(string talentId, long talentOwnerId) => GetHeroViewByRefId(talentOwnerId)?.TriggerTalentAnimation(talentId);
}
