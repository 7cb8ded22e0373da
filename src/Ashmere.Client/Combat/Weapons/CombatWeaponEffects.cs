namespace Ashmere.Combat;

using ObjectPool;

/// <summary>What a weapon itself does when it is used: its clips call for it by name. Stands beside the weapon's animator.</summary>
public sealed class CombatWeaponEffects : PoolableBehaviour
{
    private const float SmokesFrom = 0.4f, MostSmoke = 16;

    private SceneObject? _casings;
    private ParticleEffect? _emitter;
    private float _muzzleHeat;

    /// <param name="casingTemplate">Emits one empty case at a time.</param>
    public void Init(SceneObject? casingTemplate, bool casingEjectEnabled)
    {
        if (!casingEjectEnabled || casingTemplate == null || Get<CombatWeaponPoints>()?.EjectPort is not { } port)
            return;
        _casings = PoolManager.PooledInstantiate(casingTemplate, port, Activation.TemplateState);
        _emitter = _casings.GetBelow<ParticleEffect>(includeInactive: true);
    }

    public void OnEjectCasing(int amount) => _emitter?.Emit(amount);

    public void AddMuzzleHeat() => _muzzleHeat += Get<CombatWeaponPoints>()!.MuzzleHeatPerShot;

    public void OnHideArrow() => Get<CombatWeaponPoints>()?.Arrow?.Active = false;

    public void OnShowArrow() => Get<CombatWeaponPoints>()?.Arrow?.Active = true;

    public override void Recycle()
    {
        if (_casings.Alive() is { } casings)
            PoolManager.RecycleInstance(casings);
        (_casings, _emitter, _muzzleHeat) = (null, null, 0);
        OnShowArrow();
        ShowHeat(Get<CombatWeaponPoints>()!);
    }

    protected override void OnFrame()
    {
        if (_muzzleHeat <= 0)
            return;
        var points = Get<CombatWeaponPoints>()!;
        _muzzleHeat = Math.Clamp(_muzzleHeat - World.Clock.Delta * points.MuzzleHeatDecreaseRate, 0, 1);
        ShowHeat(points);
    }

    private void ShowHeat(CombatWeaponPoints points)
    {
        points.MuzzleHeatGlow?.Color = Color.White.WithAlpha(_muzzleHeat * _muzzleHeat);
        points.MuzzleHeatSmoke?.Rate = MathF.Max(_muzzleHeat - SmokesFrom, 0) * MostSmoke;
    }
}
