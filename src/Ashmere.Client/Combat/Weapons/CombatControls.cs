/*
 * Reads the presses in each update and turns them into events and shots. ControlUpdate gives each
 * press to OnStarted, OnHeld or OnEnded by its phase. _weaponMode holds what the running gesture
 * is and _currentEffectivePress whose finger it belongs to, until EndGesture clears both. Init has
 * to come first, since nearly everything reads the fight through _player. Many conditions are read
 * again after an event, because its listeners may have changed the fight.
 */
namespace Ashmere.UX.UserInput;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Input;

/// <summary>
/// What fingers do in a fight. It only tells what they want and where a shot lands; the listeners change the fight at once,
/// so what recoil and spread have become can be read right after telling of them.
/// </summary>
public sealed partial class CombatControls : ControlBase
{
    private const double SecondsBeforeThrows = 1.5;

    private Camera _combatCamera = null!;
    private PlayerModel? _player;
    private CombatWeaponMode _weaponMode;
    private int _currentEffectivePress = -1;
    /// <summary>
    /// The last presses that were not empty. They outlive the finger, so that a burst still has a
    /// place to aim at.
    /// </summary>
    private PointerData[] _previousPresses = [];
    private UiRect? _throwArea;
    /// <summary>
    /// Tells a tap on the button from a grenade dragged out and brought back; only the second is
    /// cancelled on lifting.
    /// </summary>
    private bool _throwableBeenOutsideThrowArea;
    private double _throwsFrom;
    private Camera? _frontCamera;
    private IPausableTimeProvider _timeProvider = null!;

    public event Action<CombatPlayerShot>? ShotFired;
    public event Action<Vector2>? AimPosUpdated, ScopeZoom, ThrowableAim, ThrowableThrow;
    public event Action? ThrowableCancel, DisableScopeZoom, StartChargingShot, EndChargingShot, SpreadBullets, Reload;
    public event Action<bool>? SetThrowableButtonCooldown;
    public event Action<ThrowableButtonHoverType>? ThrowableButtonHover;

    /// <summary>With how many it will hit.</summary>
    public event Action<int>? InitPenetratingShot;

    /// <summary>How far the bow is drawn, from 0 to 1, and where it aims.</summary>
    public event Action<float, Ray>? ChargingShot;

    /// <summary>Whether the trigger was held since the last shot.</summary>
    public event Action<bool>? ApplyRecoil;

    private CombatModel Combat => _player!.Combat!;

    private long Now => _timeProvider.GetTime();

    /// <summary>
    /// RateOfFire serves as a pause, not a frequency: with 200 ms and a last shot at 5000, the next
    /// is possible from 5200 on.
    /// </summary>
    private bool IsBetweenShots => Now < Combat.LastShotTime + Combat.Weapon.RateOfFire.ToMilliseconds();

    private bool IsReloading => Now < Combat.ReloadStartedTime + Combat.Weapon.ReloadTime.ToMilliseconds();

    /// <param name="throwArea">The button with the grenades; without it nothing is thrown.</param>
    public void Init(PlayerModel player, UiRect? throwArea, Camera combatCamera, Camera? frontCamera, IPausableTimeProvider timeProvider)
    {
        (_player, _throwArea, _combatCamera, _frontCamera, _timeProvider) = (player, throwArea, combatCamera, frontCamera, timeProvider);
        DelayThrows();
        // A scope left up by an earlier fight is lowered here, as the old mode is still set.
        EndGesture();
    }

    /// <summary>What leads on to a fight lies where the grenades are then, and nobody is to throw one away with a last tap there.</summary>
    public void DelayThrows() => _throwsFrom = World.Clock.UnscaledTime + SecondsBeforeThrows;

    public override void OnPointerDown(Pointer pointer)
    {
        // Drops the whole press, so it doesn't turn into a shot either. Without grenades the area
        // counts as ordinary ground and the press goes through.
        if (World.Clock.UnscaledTime >= _throwsFrom || !IsInsideThrowArea(pointer.Position))
            base.OnPointerDown(pointer);
    }

    public void UnInit() => DisableScopeZoom?.Invoke();

    public bool IsThrowableOnCooldown() => Combat.Throwable is { } throwable && Now < Combat.LastThrowTime + throwable.RateOfFire.ToMilliseconds();

    public bool HaveThrowablesLeft() => _player!.GetCurrentThrowableItem() is { Amount: > 0 } && IsEnabled(GameFeature.UseThrowables);

    public bool IsInsideThrowArea(Vector2 pointerPos)
    {
        // False as well when no grenade is left or throwing is switched off; a press on the button
        // then shoots like any other.
        if (_throwArea?.FromScreen(pointerPos, _frontCamera) is not { } place || !HaveThrowablesLeft())
            return false;
        // Measured from the corner of the area, with its edges counting as inside.
        var inside = place - _throwArea.Corner;
        return inside.X >= 0 && inside.Y >= 0 && inside.X <= _throwArea.Width && inside.Y <= _throwArea.Height;
    }

    /// <summary>Until the finger <paramref name="pressId"/> lifts, all others are ignored.</summary>
    public void SetWeaponMode(CombatWeaponMode mode, int pressId) => (_weaponMode, _currentEffectivePress) = (mode, pressId);

    public void ThrowThrowable(Vector2 pointerPos) => ThrowableThrow?.Invoke(pointerPos);

    /// <summary>It goes back to where it was taken from.</summary>
    public void CancelThrowable()
    {
        ThrowableCancel?.Invoke();
        EndGesture();
    }

    public bool CanStartChargingShot() => IsEnabled(GameFeature.Shoot) && !IsReloading && !IsBetweenShots && !Combat.ChargingWeapon;

    protected override void ControlUpdate()
    {
        if (_player?.Combat is not { } fight)
            return;
        if (fight.Paused)
        {
            // No press is handled during a pause, so a finger lifting then would otherwise keep
            // its gesture and shut out all others.
            ForgetLiftedFinger();
            return;
        }

        SetThrowableButtonCooldown?.Invoke(IsThrowableOnCooldown());
        var presses = GetPresses();
        // Without fingers the update goes on only for a burst, which replays the presses kept from
        // before.
        if (presses.Count == 0 && !Combat.IsBurstFiring)
            return;

        var weapon = Ged.Instance.Get<Weapon>(Combat.Weapon.Id);
        if (presses.Count > 0)
        {
            // The array has exactly as many places as there are presses, so the loop below meets
            // no leftovers from a frame with more fingers.
            if (_previousPresses.Length != presses.Count)
                _previousPresses = new PointerData[presses.Count];
            presses.CopyTo(_previousPresses);
        }

        // A burst goes on after the finger has lifted.
        foreach (var press in _previousPresses)
        {
            // The mode is checked anew for each press: once one finger starts a gesture, the later
            // ones in the same loop are skipped too.
            if (float.IsNaN(press.Pos.X) || (_weaponMode != CombatWeaponMode.None && press.Id != _currentEffectivePress))
                continue;
            // A press that has just started counts where it first touched, even if the finger has
            // moved since.
            var pointer = LiftCrosshair(press.CurrentPhase == PointerData.Phase.Started ? press.StartPos : press.Pos, weapon);
            var ray = _combatCamera.RayThrough(pointer);
            if (press.CurrentPhase == PointerData.Phase.Started)
                OnStarted(press.Id, pointer, ray, weapon);
            else if (press.CurrentPhase is PointerData.Phase.Stationary or PointerData.Phase.Moving)
                OnHeld(pointer, ray, weapon);
            else
                OnEnded(pointer, ray, weapon);
        }

        // Asks for the fight again, since a shot above may have ended it. Reload is raised in each
        // such update while the clip is empty, so listeners must bear repeats.
        if (_player.Combat is { Weapon.ClipAmmo: < 1 })
            Reload?.Invoke();
    }

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, true);

    private void OnStarted(int id, Vector2 pointer, Ray ray, Weapon weapon)
    {
        if (_weaponMode != CombatWeaponMode.None)
            return;
        // The order decides: a grenade goes before the scope, and the scope before the kind of
        // weapon. A bow with a scope therefore starts as Scope and is first drawn in OnHeld.
        if (IsInsideThrowArea(pointer) && !IsThrowableOnCooldown())
        {
            _throwableBeenOutsideThrowArea = false;
            SetWeaponMode(CombatWeaponMode.Throwing, id);
            ThrowableAim?.Invoke(pointer);
        }
        else if (weapon.ScopeZoomLevel > 0)
        {
            // A weapon with a scope only aims here and shoots when the finger lifts.
            ZoomScope(pointer);
            AimPosUpdated?.Invoke(pointer);
            SetWeaponMode(CombatWeaponMode.Scope, id);
        }
        else if (weapon.WeaponClass != WeaponClass.Bow)
        {
            // A weapon that is neither Burst nor Auto leaves the mode at None, so a second finger
            // may shoot while the first still rests.
            Shoot(ray, pointer, weapon, isAutomaticFire: false);
            AimPosUpdated?.Invoke(pointer);
            if (weapon.FireMode == FireMode.Burst)
                SetWeaponMode(CombatWeaponMode.Burst, id);
            else if (weapon.FireMode == FireMode.Auto)
                SetWeaponMode(CombatWeaponMode.Autofire, id);
        }
        else if (CanStartChargingShot())
        {
            AimPosUpdated?.Invoke(pointer);
            StartChargingShot?.Invoke();
        }
    }

    private void OnHeld(Vector2 pointer, Ray ray, Weapon weapon)
    {
        if (_weaponMode == CombatWeaponMode.Throwing)
        {
            ThrowableAim?.Invoke(pointer);
            var isInside = IsInsideThrowArea(pointer);
            // Stays true once the finger has left the area, whatever it does afterwards.
            _throwableBeenOutsideThrowArea |= !isInside;
            ThrowableButtonHover?.Invoke(
                !isInside ? ThrowableButtonHoverType.OffButtonHover
                : _throwableBeenOutsideThrowArea ? ThrowableButtonHoverType.OnButtonHover
                : ThrowableButtonHoverType.InitialOnButtonHover);
        }
        else if (weapon.WeaponClass == WeaponClass.Bow)
        {
            AimPosUpdated?.Invoke(pointer);
            if (Combat.ChargingWeapon)
                ChargingShot?.Invoke(GetCharge(weapon), ray);
            else if (CanStartChargingShot())
                StartChargingShot?.Invoke();
            if (_weaponMode == CombatWeaponMode.Scope)
                ZoomScope(pointer);
        }
        else if (_weaponMode == CombatWeaponMode.Autofire || Combat.IsBurstFiring)
        {
            Shoot(ray, pointer, weapon, isAutomaticFire: true);
        }
        else if (_weaponMode == CombatWeaponMode.Scope)
        {
            ZoomScope(pointer);
        }
    }

    private void OnEnded(Vector2 pointer, Ray ray, Weapon weapon)
    {
        if (_weaponMode == CombatWeaponMode.Throwing)
        {
            ThrowableAim?.Invoke(pointer);
            // Out of the area and back in cancels; lifting without ever having left it throws, as
            // does lifting outside.
            if (IsInsideThrowArea(pointer) && _throwableBeenOutsideThrowArea)
                CancelThrowable();
            else
                ThrowThrowable(pointer);
            ThrowableButtonHover?.Invoke(ThrowableButtonHoverType.None);
            // Told at once, because the throw has just changed the cooldown.
            SetThrowableButtonCooldown?.Invoke(IsThrowableOnCooldown());
        }
        else if (Combat.IsBurstFiring)
        {
            Shoot(ray, pointer, weapon, isAutomaticFire: true);
        }
        else if (_weaponMode == CombatWeaponMode.Scope)
        {
            Shoot(ray, pointer, weapon, isAutomaticFire: false);
        }
        else if (weapon.WeaponClass == WeaponClass.Bow)
        {
            // Shoot refuses a bow that is not charging, so the listeners must leave
            // Combat.ChargingWeapon set for the arrow to fly.
            EndChargingShot?.Invoke();
            Shoot(ray, pointer, weapon, isAutomaticFire: false);
        }

        // After CancelThrowable this is a second call, which does nothing more since the mode is
        // already None.
        EndGesture();
    }

    /// <summary>A finger may lift while the fight rests. Then nothing flies, and afterwards any other may shoot.</summary>
    private void ForgetLiftedFinger()
    {
        if (_weaponMode == CombatWeaponMode.None
            || GetPresses().Exists(press => press.Id == _currentEffectivePress && press.CurrentPhase is PointerData.Phase.Stationary or PointerData.Phase.Moving))
            return;
        // A grenade whose finger lifted during the pause is put back, not thrown.
        if (_weaponMode == CombatWeaponMode.Throwing)
        {
            CancelThrowable();
            ThrowableButtonHover?.Invoke(ThrowableButtonHoverType.None);
        }

        EndGesture();
    }

    private void EndGesture()
    {
        // A weapon that is being loaded fires no shot, which would lower the scope.
        if (_weaponMode == CombatWeaponMode.Scope)
            DisableScopeZoom?.Invoke();
        SetWeaponMode(CombatWeaponMode.None, -1);
    }

    private void ZoomScope(Vector2 pointer)
    {
        // Does nothing between shots or while loading. OnHeld asks again in each update, so the
        // scope returns by itself once the weapon is ready.
        if (!IsBetweenShots && !IsReloading)
            ScopeZoom?.Invoke(pointer);
    }

    private float GetCharge(Weapon weapon) => (float)DamageHelpers.GetWeaponCharge(weapon, Combat.WeaponChargeStartedTime, Now);

    /// <summary>An arrow falls, so the aim of a drawn bow rises.</summary>
    private Vector2 LiftCrosshair(Vector2 pointer, Weapon weapon)
    {
        if (weapon.WeaponClass != WeaponClass.Bow || !Combat.ChargingWeapon || GetCharge(weapon) <= 0 || !IsEnabled(GameFeature.BowCrosshairMovement))
            return pointer;
        var ged = Ged.Instance;
        // Milliseconds since the delay ran out, never below 0. Drawn at 1000 with a delay of 0.2
        // s, the time 1450 gives 250.
        var elapsed = MathF.Max(0, Now - Combat.WeaponChargeStartedTime - ged.GetConfig<float>("Weapon.Bow.CrosshairAnimationDelay") * 1000);
        var length = ged.GetConfig<float>("Weapon.Bow.CrosshairAnimationLength") * 1000;
        // The share of the rise done so far: 250 of 500 ms with a multiplier of 2 gives 0.5 to the
        // power of 0.5, about 0.71. After the full length it stays 1.
        var way = elapsed > length ? 1 : MathF.Pow(elapsed / length, 1 / ged.GetConfig<float>("Weapon.Bow.CrosshairAnimationCurveMultiplier"));
        var size = _combatCamera.PixelSize;
        // With an offset of 0.1 and a height of 1000 pixels, a share of 0.71 lifts the aim by 71
        // pixels, but not beyond the picture.
        return Vector2.Clamp(pointer + new Vector2(0, ged.GetConfig<float>("Weapon.Bow.CrosshairOffset") * size.Y * way), Vector2.Zero, size);
    }
}
