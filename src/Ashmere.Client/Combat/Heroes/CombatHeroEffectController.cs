/*
 * Shows a hero's shots: muzzle flash, tracer and blood, all taken from the pool. Init for a fight,
 * or InitMenu for a show, must come first and finds the weapon among the objects below the hero,
 * so the weapon has to hang there already. Attack then draws a shot at a point and ShotEffects one
 * without a target, both through Fire. Recycle returns the flashes and forgets the weapon.
 */
namespace Ashmere.Combat;

using Korvane.Sdk.Audio;
using ObjectPool;

/// <summary>The weapon in a hero's hand, and what its shots look like.</summary>
public sealed class CombatHeroEffectController : PoolableBehaviour
{
    private const float LowAim = 0.5f;

    /// <summary>
    /// Templates to spawn copies from; a missing tracer or flash is simply not shown.
    /// </summary>
    private SceneObject? _bloodHit, _tracer, _muzzleFlash;
    private CombatWeaponPoints? _weapon;
    private string _shotAudioEvent = "";
    private float _groundPositionY;
    private Transform? _groundPlane;

    /// <summary>
    /// Without a weapon, shots start from the hero's own position.
    /// </summary>
    private Transform Muzzle => _weapon?.Muzzle ?? Transform;

    public void Init(string id, Transform groundPlane)
    {
        var asset = TakeUpWeapon(id);
        // The gore setting is read once, so a change takes effect at the next Init.
        _bloodHit = DeviceHelpers.IsGoreEnabled() ? asset.BloodHit : CombatAssetHolder.Instance.ImpactFlash;
        (_tracer, _groundPlane, _groundPositionY) = (asset.Tracer, groundPlane, Transform.Position.Y);
    }

    /// <summary>For a hero on show, who hits nobody.</summary>
    public void InitMenu(string id) => _shotAudioEvent = TakeUpWeapon(id).AudioProfile.ShotAudioEvent;

    public void SetWeaponVisible(bool visible) => _weapon?.Owner.Active = visible;

    /// <param name="trigger">Of the weapon's own animator.</param>
    public void MoveWeapon(string trigger) => _weapon?.Get<Animator>()?.SetTrigger(trigger);

    /// <param name="useTargetY">Otherwise shots go straight ahead, and misses anywhere.</param>
    public void Attack(Vector3 targetPos, bool hitActor, float bloodFXScale, bool useTargetY, bool showBlood, bool targetCrawling)
    {
        var muzzle = Muzzle.Position;
        // The first case that fits wins. A crawling target is aimed at 0.5 above the hero's height
        // at Init, even with useTargetY. A hit without useTargetY keeps the muzzle's height, and a
        // miss scatters: a muzzle at 1.4 gives 0.7 to 2.1.
        var height = targetCrawling ? _groundPositionY + LowAim : useTargetY ? targetPos.Y : hitActor ? muzzle.Y : muzzle.Y * Chance.Range(0.5f, 1.5f);
        var aim = targetPos with { Y = height };
        Fire();
        // The direction points from the wound back to the muzzle.
        if (hitActor && showBlood)
            RotlingGore.Show(_bloodHit, aim, muzzle - aim, RotlingGore.SplashSize(bloodFXScale), _groundPlane);
        if (_tracer != null)
            PoolManager.PooledInstantiate(_tracer, muzzle, Quaternion.Identity, null, worldSpace: true, Activation.TemplateState).Get<VFXBulletTracer>()!.Init(aim);
    }

    /// <summary>A shot at nobody.</summary>
    public void ShotEffects()
    {
        Fire();
        AudioEventManager.Instance.PlayEvent(_shotAudioEvent, Owner);
    }

    public override void Recycle()
    {
        // The hero ends with the fight, and must not take the flash of his last shot along.
        foreach (var flash in Muzzle.Owner.GetAllBelow<PassingEffect>(includeInactive: true))
            PoolManager.RecycleInstance(flash.Owner);
        // A pose may have hidden the weapon. It must be shown, and the flashes below the muzzle
        // found, before the reference is cleared, since both go through it.
        SetWeaponVisible(true);
        (_weapon, _groundPlane) = (null, null);
    }

    private CombatAssetHolder.HeroAsset TakeUpWeapon(string id)
    {
        var asset = CombatAssetHolder.Instance.GetHero(id);
        _muzzleFlash = asset.MuzzleFlash;
        // Inactive objects count as well, so a hidden weapon is still found.
        _weapon = Owner.GetBelow<CombatWeaponPoints>(includeInactive: true);
        _weapon?.Get<CombatWeaponEffects>()?.Init(asset.Casing, casingEjectEnabled: true);
        return asset;
    }

    private void Fire()
    {
        MoveWeapon("fire");
        // The flash hangs on the muzzle and moves with it, which is why Recycle looks for it
        // there.
        if (_muzzleFlash != null)
            PoolManager.PooledInstantiate(_muzzleFlash, Muzzle, Activation.TemplateState);
    }
}
