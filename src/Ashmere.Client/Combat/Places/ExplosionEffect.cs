namespace Ashmere.Combat;

using ObjectPool;

/// <summary>A thing bursts into its parts, which fly the faster the farther out they were.</summary>
public sealed class ExplosionEffect : PoolableBehaviour
{
    private (Vector3 Position, Quaternion Rotation)[] _defaults = [];
    private List<CombatPropBlobShadowView> _blobShadows = [];

    /// <summary>Each with a body of its own.</summary>
    public List<SceneObject> ExplodingParts { get; set; } = [];

    /// <summary>In the space that the parts stand in.</summary>
    public Vector3 CenterPointOfExplosion { get; set; }

    public float ExplosionForceMultiplier { get; set; } = 1;

    public override void Resurrect(bool newInstance)
    {
        if (newInstance)
            _blobShadows = Transform.Root.Owner.GetAllBelow<CombatPropBlobShadowView>(includeInactive: true);
        _defaults = [.. ExplodingParts.Select(part => (part.Transform.LocalPosition, part.Transform.LocalRotation))];
    }

    public override void Restart() => StartRoutine(Burst());

    public override void Recycle()
    {
        for (var i = 0; i < ExplodingParts.Count; i++)
        {
            (ExplodingParts[i].Transform.LocalPosition, ExplodingParts[i].Transform.LocalRotation) = _defaults[i];
            ExplodingParts[i].Get<Body>()?.Kinematic = true;
        }

        foreach (var shadow in _blobShadows)
            shadow.ReturnToOriginalParent();
    }

    private IEnumerator Burst()
    {
        // The parts come on after the whole, and what is still off can't be pushed.
        yield return null;
        foreach (var part in ExplodingParts)
            part.Get<Body>()?.AddImpulse(Vector3.Transform(part.Transform.LocalPosition - CenterPointOfExplosion, Transform.Rotation) * ExplosionForceMultiplier);
    }
}
