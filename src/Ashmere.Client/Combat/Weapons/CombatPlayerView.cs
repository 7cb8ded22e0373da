namespace Ashmere.Combat;

using Ashmere.Audio;
using Ashmere.Model.Combat;
using Korvane.Sdk.Audio;
using ObjectPool;

/// <summary>
/// The player's own hands with the weapon. They turn to where he aims, and every shot goes through arms and eye. Whether
/// and whom a shot hits is for others to say.
/// </summary>
public sealed class CombatPlayerView : CombatActorView
{
    private const float RecoilLerpSpeed = 8, ReloadStart = 0.2f, ReloadLoop = 0.6f, RotationSpeed = 25, AngleAhead = -10, Turn = 0.8f * 180 / MathF.PI;
    private const float RecoilWaitTimeMultiplier = 1.25f, RecoilWaitTimeMin = 0.075f, RecoilWaitTimeMax = 0.125f;

    /// <summary>How long a hand is empty after it threw its weapon.</summary>
    private const float EmptyHandSeconds = 0.32f;

    private readonly List<Drawable> _weaponRenderers = [];
    private CombatPlayerAnimationController _animationController = null!;
    private CombatPlayerEffectController _effects = null!;
    private CombatAssetHolder.WeaponAsset _weaponAsset = null!;
    private Camera _combatCamera = null!;
    private CombatCamera _cameraScript = null!;
    private Transform _groundPlane = null!;
    private SceneObject? _weapon;
    private FrameRoutine? _reloadRoutine;
    private bool _isThrown, _isSeen;
    private float _recoil, _recoilStart, _recoilTarget, _recoilLerpTime, _variation, _variationTarget, _cameraRecoil;
    private Vector3 _rotationTarget;

    /// <summary>How often the other hand goes for more while he reloads.</summary>
    private int _shells;

    public required Transform RightHandWeaponParent { get; set; }

    /// <summary>For bows.</summary>
    public required Transform LeftHandWeaponParent { get; set; }

    /// <summary>From the radius that a shot may miss by to how far the arms are thrown back, from 0 to 1.</summary>
    public float RecoilToAnimationRatio { get; set; } = 100;

    public override CombatActorModel? ActorModel => null;

    /// <param name="recoil">How hard the weapon kicks the eye.</param>
    public void Init(SceneObject weaponTemplate, CombatAssetHolder.WeaponAsset weaponAsset, CombatCamera camera, Transform groundPlane, float recoil)
    {
        _weaponAsset = weaponAsset;
        _cameraScript = camera;
        _combatCamera = camera.Camera;
        _groundPlane = groundPlane;
        _cameraRecoil = recoil;
        _variation = _variationTarget = Chance.Value;
        var weaponClass = Ged.Instance.Get<Weapon>(weaponAsset.Id).WeaponClass;
        _isThrown = weaponClass == WeaponClass.Melee;
        _shells = weaponClass == WeaponClass.Shotgun ? 2 : 1;
        _weapon = PoolManager.PooledInstantiate(weaponTemplate, weaponClass == WeaponClass.Bow ? LeftHandWeaponParent : RightHandWeaponParent, Activation.TemplateState);
        _weapon.Get<CombatWeaponEffects>()?.Init(weaponAsset.Casing, DeviceHelpers.IsCombatBulletCasingsEnabled());
        _weaponRenderers.Clear();
        _weapon.GetAllBelow(_weaponRenderers, includeInactive: true);
        _isSeen = DeviceHelpers.IsCombatFpsAvatarEnabled();
        foreach (var part in _weaponRenderers)
            (part.CastsShadow, part.Fog, part.Enabled) = (false, false, _isSeen);
    }

    public void ToggleFPSAvatar(bool show)
    {
        _isSeen = show;
        foreach (var part in Owner.GetAllBelow<Drawable>(includeInactive: true))
            part.Enabled = show;
    }

    /// <param name="recoil">The radius by which the next shot may miss.</param>
    /// <param name="currentMultiShot">0 for the first of several bullets.</param>
    public void Fire(float recoil, in ShotContact contact, int currentMultiShot)
    {
        if (currentMultiShot == 0)
        {
            AudioEventManager.Instance.StopEvent(_weaponAsset.AudioProfile.ShotAudioEvent);
            AudioEventManager.Instance.PlayEvent(_weaponAsset.AudioProfile.ShotAudioEvent);
            _animationController.Fire();
            if (_isThrown)
                StartRoutine(TakeNextWeapon());
        }

        _effects.ShootFX(contact, currentMultiShot == 0);
        _weapon!.Get<CombatWeaponEffects>()?.AddMuzzleHeat();
        SetRotationTarget(contact.Ray);
        _recoilTarget = Math.Clamp(RecoilToAnimationRatio * recoil, 0, 1);
        (_recoilLerpTime, _recoilStart) = (0, _recoil);
        StartRoutine(KickCamera());
    }

    /// <summary>The magazine is nearly empty, and one hears it.</summary>
    public void OnLastRounds() => AudioEventManager.Instance.PlayEvent(_weaponAsset.AudioProfile.LastShotsEvent);

    public void OnShotLanded(float bloodFXscale, in ShotContact contact) => _effects.BloodFX(bloodFXscale, contact);

    /// <param name="duration">Seconds.</param>
    public void Reload(float duration) => _reloadRoutine = StartRoutine(ReloadRoutine(duration));

    public void ToggleCharge(bool toggle)
    {
        if (toggle)
            _animationController.DrawBow();
        else
            _animationController.ReleaseBow();
    }

    public void OnChargingShot(float charge, Ray ray)
    {
        SetRotationTarget(ray);
        _animationController.SetCharge(charge);
    }

    public void OnWeaponChargeStart()
    {
        OnWeaponChargeStop();
        AudioEventManager.Instance.PlayEvent(_weaponAsset.AudioProfile.ChargeStartEvent);
    }

    public void OnWeaponChargeStop() => AudioEventManager.Instance.StopEvent(_weaponAsset.AudioProfile.ChargeStartEvent);

    public void OnScope(Vector2 pointerPosition) => SetRotationTarget(pointerPosition);

    /// <summary>The hands' clips call it, also where they only show what they can do.</summary>
    public void OnMagazineIn()
    {
        if (_weapon != null)
            AudioEventManager.Instance.PlayEvent(_weaponAsset.AudioProfile.ReloadInsertEvent);
    }

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _animationController = Owner.AddPoolableBehaviour<CombatPlayerAnimationController>(persistent: false);
        (_recoil, _recoilStart, _recoilTarget, _recoilLerpTime) = (0, 0, 0, 0);
        _rotationTarget = new Vector3(0, -7, 0);
    }

    public override void Restart()
    {
        _animationController.Init(NavigationModel, Get<Animator>()!);
        // Hands that only show what they can do.
        if (_weapon == null)
            return;
        _animationController.SetWeaponAnimationController(_weaponAsset, _weapon!);
        _effects = Get<CombatPlayerEffectController>()!;
        _effects.Init(_animationController.Points.Muzzle, _weaponAsset.MuzzleFlash, _weaponAsset.Tracer, _groundPlane);
    }

    public override void Recycle()
    {
        _animationController.Detach(force: false);
        if (_weapon.Alive() is { } weapon)
            PoolManager.RecycleInstance(weapon);
        _weapon = null;
        _reloadRoutine?.Stop();
        base.Recycle();
    }

    protected override void OnFrame()
    {
        if (_weapon == null)
            return;
        var delta = World.Clock.Delta;
        if (_recoil != 0 || _recoilTarget != 0)
        {
            _recoil = float.Lerp(_recoilStart, _recoilTarget, _recoilLerpTime);
            _animationController.SetRecoil(_recoil);
            _recoilLerpTime += delta * RecoilLerpSpeed;
            if (_recoilLerpTime > 0.99f)
                (_recoilLerpTime, _recoilStart) = (0, _recoil);
            _recoilTarget = Math.Clamp(_recoilTarget - delta, 0, 1);
        }

        if (MathF.Abs(_variation - _variationTarget) > 0.1f)
            _variation = float.Lerp(_variation, _variationTarget, delta);
        else
            _variationTarget = Chance.Value;
        _animationController.SetVariation(_variation);
        Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, Angles.ToRotation(_rotationTarget), 1 - MathF.Exp(-delta * RotationSpeed));
    }

    private void SetRotationTarget(Ray ray)
    {
        var pointer = _combatCamera.WorldToScreen(ray.At(1));
        SetRotationTarget(new Vector2(pointer.X, pointer.Y));
    }

    private void SetRotationTarget(Vector2 pointer)
    {
        var size = _combatCamera.PixelSize;
        // Further to the right the weapon would leave the picture, and its flash with it.
        var aside = MathF.Min(pointer.X, size.X - size.Y * 3 / 16) - size.X / 2;
        _rotationTarget = new Vector3(0, AngleAhead + MathF.Atan(aside / size.Y * _combatCamera.HeightAt(1)) * Turn, 0);
        _animationController.SetVerticalAim(pointer.Y / size.Y);
    }

    private IEnumerator KickCamera()
    {
        _cameraScript.RecoilOffsets(_cameraRecoil, RecoilWaitTimeMultiplier, RecoilWaitTimeMin, RecoilWaitTimeMax);
        yield return Wait.Seconds(Math.Clamp(_cameraRecoil * RecoilWaitTimeMultiplier, RecoilWaitTimeMin, RecoilWaitTimeMax));
        _cameraScript.ZeroTargets();
    }

    private IEnumerator TakeNextWeapon()
    {
        // Whoever hides his hands doesn't get them back.
        foreach (var part in _weaponRenderers)
            part.Enabled = false;
        yield return Wait.Seconds(EmptyHandSeconds);
        foreach (var part in _weaponRenderers)
            part.Enabled = _isSeen;
    }

    private IEnumerator ReloadRoutine(float duration)
    {
        var sounds = _weaponAsset.AudioProfile;
        yield return Wait.Seconds(duration * ReloadStart);
        // However long it takes, the other hand is back at its end.
        _animationController.SetReload(true, _shells / (duration * ReloadLoop));
        AudioEventManager.Instance.PlayEvent(sounds.ReloadStartEvent);
        yield return Wait.Seconds(duration * ReloadLoop);
        _animationController.SetReload(false);
        // The other hand comes back with it.
        _weapon!.Get<CombatWeaponEffects>()?.OnShowArrow();
        AudioEventManager.Instance.PlayEvent(sounds.ReloadEndEvent);
    }
}
