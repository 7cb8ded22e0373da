using System.Numerics;
using Ashmere.Model.Combat;
using Korvane.Engine;

namespace Ashmere.Combat;

// What else fingers do with the weapon. The order of the commands is part of the game's rules.
public sealed partial class CombatController
{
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

    public void OnApplyRecoil(bool isAutomaticFire) => _pipeline.ExecuteCommand(new ApplyRecoilCommand(_combat, isAutomaticFire));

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
}
