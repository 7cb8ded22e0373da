namespace Ashmere.Combat;

/// <summary>Jumps to where the player shoots, wide as the weapon's unrest, and is gone when he rests.</summary>
public sealed class Crosshair : UiComponent
{
    private const float RecoilToAnimation = 30, FadeStartThreshold = 0.025f, FadeTime = 0.1f, AmountDamping = 0.05f;

    private Camera _combatCamera = null!;
    private CrosshairLook? _visuals;
    private float _recoil, _decreaseRate, _rateOfFire, _lastShotTime, _opacity, _fullOpacity, _fading, _damping;
    private bool _charging;

    private float Now => (float)World.Clock.Time;

    public void Init(Camera combatCamera, string weaponId)
    {
        Clear();
        (_combatCamera, _recoil, _opacity, _charging) = (combatCamera, 0, 0, false);
        var ged = Ged.Instance;
        var weapon = ged.Get<Weapon>(weaponId);
        var isBow = weapon.WeaponClass == WeaponClass.Bow;
        _decreaseRate = ged.GetConfig<float>("Combat.Recoil.DecreaseRate") * (isBow ? 0.05f : 1);
        _fullOpacity = isBow ? 1.5f : 1;
        _rateOfFire = (float)weapon.RateOfFire;
        var assets = CombatAssetHolder.Instance;
        var template = assets.GetWeapon(weaponId).CustomCrosshair ?? assets.DefaultCrosshair;
        _visuals = template == null ? null : Owner.AddChild(World.Copy(template)).Get<CrosshairLook>();
        _visuals?.Opacity = 0;
    }

    public void ShotFired(float recoil, Vector2 pointerPos)
    {
        if (_visuals == null)
            return;
        (_recoil, _lastShotTime, _charging, _opacity) = (recoil, Now, false, _fullOpacity);
        _visuals.Fire();
        UpdatePos(pointerPos);
    }

    public void UpdatePos(Vector2 pointerPos) => Rect.AnchorMin = Rect.AnchorMax = pointerPos / _combatCamera.PixelSize;

    public void StartCharging()
    {
        if (_visuals == null)
            return;
        _visuals.ChargeAmount = 0;
        (_charging, _opacity) = (true, _fullOpacity);
    }

    public void Charging(float charge) => _visuals?.ChargeAmount = charge;

    public void Clear()
    {
        _visuals?.Owner.Destroy();
        _visuals = null;
    }

    protected override void OnFrame()
    {
        if (_visuals == null)
            return;
        if (Now >= _lastShotTime + _rateOfFire)
            _recoil = MathF.Max(_recoil - World.Clock.Delta * _decreaseRate, 0);
        var amount = _visuals.RecoilAmount = Smooth.Damp(_visuals.RecoilAmount, _recoil * RecoilToAnimation, ref _damping, AmountDamping, World.Clock.Delta);
        _opacity = _charging || amount >= FadeStartThreshold ? _fullOpacity : Smooth.Damp(_opacity, 0, ref _fading, FadeTime, World.Clock.Delta);
        _visuals.Opacity = _opacity;
    }
}
