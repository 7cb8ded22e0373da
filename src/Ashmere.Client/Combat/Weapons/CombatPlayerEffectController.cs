/*
 * Shows the contacts of a shot with pooled effects and lets the close light of the world flare up
 * briefly. ShootFX takes one contact at a time: flash and flare come with the first, impact and
 * tracer with each that calls for them. StartFlare keeps the resting light, the Flare routine
 * fades back to it, and OnDisable restores it if the fade is cut short. Init has to come before
 * any shot.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using ObjectPool;

/// <summary>Flash, streak and impact of the player's shots, and the light that they throw on everything near.</summary>
public sealed class CombatPlayerEffectController : PoolableBehaviour
{
    private const float FarAway = 200, FlareSeconds = 0.1f, FlareReach = 16, FullFlashFrom = 1.2f;

    private static readonly Color s_flareLantern = new(1.1f, 0.74f, 0.38f), s_flareGround = new(1.32f, 1.14f, 0.96f);

    private Transform _muzzle = null!, _groundPlane = null!;
    private SceneObject? _muzzleFlash, _tracer;
    /// <summary>
    /// Holds a valid light only while _flare is above 0.
    /// </summary>
    private CloseLight _restingLight;
    /// <summary>
    /// Falls from 1 to 0; above 0 it also means that a fade is running.
    /// </summary>
    private float _flare;

    public void Init(Transform muzzle, SceneObject? muzzleFlash, SceneObject? tracer, Transform groundPlane)
    {
        _muzzle = muzzle;
        // Where the flash is switched off the flare stays away too, because ShootFX starts it only
        // along with a flash.
        _muzzleFlash = DeviceHelpers.IsCombatMuzzleFlashEnabled() ? muzzleFlash : null;
        _tracer = tracer;
        _groundPlane = groundPlane;
        _flare = 0;
    }

    /// <param name="isFirst">Only the first of several bullets makes the gun flash.</param>
    public void ShootFX(in ShotContact contact, bool isFirst)
    {
        if (isFirst && _muzzleFlash != null)
        {
            // A short weapon is held close to the eye, and its flash must not hide whom it hits.
            var distance = Vector3.Distance(_muzzle.Position, World.Use<DrawingService>().MainCamera!.Transform.Position);
            // The scale grows with the distance up to 1: at 0.6 the flash has half its size, from
            // 1.2 on its full size.
            PoolManager.PooledInstantiate(_muzzleFlash, _muzzle, Activation.TemplateState).Transform.LocalScale = new Vector3(MathF.Min(distance / FullFlashFrom, 1));
            StartFlare();
        }

        // A miss gets a point far along the ray, so that the tracer still has somewhere to fly.
        var target = contact.HasLandedOnSomething ? contact.Hit.Point : contact.Ray.At(FarAway);
        // Actors get no impact here; their blood comes through BloodFX.
        if (contact.EntityType is CombatEntityType.Cover or CombatEntityType.Prop or CombatEntityType.Scene && FindImpact(contact.EntityCollider) is { } impact)
            GroundPlane.Catch(PoolManager.PooledInstantiate(impact, target, Quaternion.Identity, null, worldSpace: true, Activation.TemplateState), _groundPlane);
        if (_tracer != null)
        {
            PoolManager.PooledInstantiate(_tracer, _muzzle.Position, Quaternion.Identity, null, worldSpace: true, Activation.TemplateState)
                .Get<VFXBulletTracer>()!.Init(target);
        }
    }

    public void BloodFX(float bloodFXScale, in ShotContact contact)
    {
        if (contact.ActorView is CombatRotlingView rotling)
            rotling.BloodFX(bloodFXScale, contact.Hit, _groundPlane);
    }

    protected override void OnDisable()
    {
        if (_flare > 0)
            World.Use<WorldLight>().Close = _restingLight;
        _flare = 0;
    }

    private static SceneObject? FindImpact(CombatCollider? collider)
    {
        var assets = CombatAssetHolder.Instance;
        if (collider == null)
            return assets.HitEffect;
        foreach (var effect in assets.MaterialDependentHitEffects)
        {
            // The first entry that fits decides; if it has no effect of its own, the general one
            // is used.
            if (effect.Id == collider.HitEffect || collider.HitEffect == HitEffect.Nothing)
                return effect.HitEffect ?? assets.HitEffect;
        }

        return assets.HitEffect;
    }

    private void StartFlare()
    {
        // A shot during a fade only lifts _flare back to 1. Storing the light again would take the
        // flared one for the resting one, and it would never go dark.
        if (_flare <= 0)
        {
            _restingLight = World.Use<WorldLight>().Close;
            _flare = 1;
            StartRoutine(Flare());
        }

        _flare = 1;
    }

    private IEnumerator Flare()
    {
        var light = World.Use<WorldLight>();
        // Lasts a tenth of a second: with a frame of 0.02 s, _flare loses 0.2 each time and is
        // spent after about five frames.
        for (; _flare > 0; _flare -= World.Clock.Delta / FlareSeconds)
        {
            light.Close = _restingLight with
            {
                Lantern = Color.Lerp(_restingLight.Lantern, s_flareLantern, _flare),
                LanternReach = float.Lerp(_restingLight.LanternReach, FlareReach, _flare),
                Ground = Color.Lerp(_restingLight.Ground, s_flareGround, _flare),
            };
            yield return null;
        }

        // The last step still had some flare in it, so the exact resting light is put back.
        light.Close = _restingLight;
    }
}
