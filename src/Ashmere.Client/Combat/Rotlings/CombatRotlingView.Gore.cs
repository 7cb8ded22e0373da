namespace Ashmere.Combat;

using ObjectPool;

// What comes off a rotling, and what stays on it.
public sealed partial class CombatRotlingView
{
    private const float RechargeBloodDecalTime = 0.1f, ExplosionScale = 300;

    private readonly RotlingGore _gore = new();
    private CombatEventHatView? _hat;
    private double _lastBloodDecalTime = double.MinValue;

    public void AssignHat(CombatEventHatView hat) => _hat = hat;

    public void HitObject(Hit hit, SceneObject hitObject) => _gore.HitObject(hit, hitObject);

    public void DetachBodyPart(Transform targetBone, bool isHeadShot, Transform groundPlane)
    {
        // Nobody sews it on again.
        PoolManager.Instance.SetDisposable(Owner);
        _gore.DetachBodyPart(targetBone, isHeadShot, -_push, groundPlane);
    }

    public override void ExplosionBloodFX(float bloodFXScale, Vector3 damageDirection, Transform groundPlane)
    {
        if (_hips != null && DeviceHelpers.IsGoreEnabled() && RotlingGore.Burst(_hips.Transform.Position, damageDirection, bloodFXScale / ExplosionScale, groundPlane))
            BloodDecal(default, explosion: true);
    }

    /// <summary>A stain where a shot went in, or several at random.</summary>
    public void BloodDecal(Hit hit, bool explosion)
    {
        var now = World.Clock.Time;
        if (!_goreEnabled || now - _lastBloodDecalTime < RechargeBloodDecalTime)
            return;
        if (explosion)
        {
            _gore.StainSkin(_skin, 1.5f, 2.5f);
            return;
        }

        _lastBloodDecalTime = now;
        _gore.Stain(hit, _skin);
    }

    private void DropHat() => _hat.Alive()?.TogglePhysics(true);

    private void RecycleGore()
    {
        _gore.Recycle();
        if (_hat.Alive() is { } hat)
        {
            hat.TogglePhysics(false);
            PoolManager.RecycleInstance(hat.Owner);
        }

        _hat = null;
        Head?.Transform.LocalScale = Vector3.One;
    }
}
