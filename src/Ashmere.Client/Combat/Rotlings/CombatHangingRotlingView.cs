namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using ObjectPool;

/// <summary>A rotling that hangs in the scenery. It is no part of the fight, but whoever shoots it brings it down.</summary>
public sealed class CombatHangingRotlingView : SceneComponent
{
    private const float MinRagdollVelocity = 0.1f, SettleSeconds = 3, LeastPush = 10, MostPush = 100;

    private readonly RotlingGore _gore = new();
    private Animator? _stateMachine;
    private FigureView? _skin;
    private bool _isStained;

    public bool IsDead { get; private set; }

    public void Kill(Vector3 damageDirection, SceneObject? damageObject, float pushForce)
    {
        IsDead = true;
        _stateMachine?.Enabled = false;
        _skin?.Tint3 = CombatRotlingView.DeadEyes;
        var parts = new LooseParts(Owner);
        parts.Release();
        damageObject?.Get<Body>()?.AddImpulse(damageDirection * Math.Clamp(pushForce, LeastPush, MostPush));
        StartRoutine(parts.Settle(SettleSeconds, MinRagdollVelocity));
    }

    public void DetachBodyPart(Transform targetBone, bool isHeadShot, Transform groundPlane) =>
        _gore.DetachBodyPart(targetBone, isHeadShot, Transform.Forward, groundPlane);

    /// <summary>A hit on the head, for those who want no gore.</summary>
    public void HeadShotFX(Vector3 effectPosition) =>
        RotlingGore.Show(CombatAssetHolder.Instance.ImpactHeadshotFlash, effectPosition, Transform.Forward, 1, ground: null);

    public void BloodFX(float bloodFXScale, Hit hit, Transform groundPlane) =>
        RotlingGore.Splash(hit.Point, hit.Normal, bloodFXScale, DeviceHelpers.IsGoreEnabled(), groundPlane);

    /// <summary>A stain where a shot went in, or several at random; no more after the first shot.</summary>
    public void BloodDecal(Hit hit, bool explosion)
    {
        if (_isStained || !DeviceHelpers.IsGoreEnabled())
            return;
        if (explosion)
        {
            _gore.StainSkin(_skin, 0.9f, 1.25f);
            return;
        }

        _isStained = true;
        _gore.Stain(hit, _skin);
    }

    public void HitObject(Hit hit, SceneObject hitObject) => _gore.HitObject(hit, hitObject);

    protected override void OnStart()
    {
        _stateMachine = Owner.GetBelow<Animator>();
        _skin = Owner.GetBelow<FigureView>();
        foreach (var own in (ReadOnlySpan<string>)["swayOffset", "idleOffset", "variation"])
            _stateMachine?.SetFloat(own, Chance.Value);
        foreach (var collider in Owner.GetAllBelow<Collider>(includeInactive: true))
        {
            collider.Enabled = true;
            (collider.Owner.Get<CombatCollider>() ?? collider.Owner.Add(new CombatCollider { ColliderType = ColliderType.Body })).ParentView = this;
        }
    }

    /// <summary>The pool wants back what hangs on it, before the place is gone.</summary>
    protected override void OnDisable() => _gore.Recycle();
}
