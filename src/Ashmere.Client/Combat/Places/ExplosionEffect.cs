using System.Numerics;
using Korvane.Engine;
using ObjectPool;

namespace Ashmere.Combat;

/// <summary>A thing bursts into its parts, which fly the faster the farther out they were.</summary>
public sealed class ExplosionEffect : PoolableBehaviour
{
    private Vector3[] _defaultPositions = [];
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
        _defaultPositions = [.. ExplodingParts.Select(part => part.Transform.LocalPosition)];
        foreach (SceneObject part in ExplodingParts)
            part.Get<Body>()?.AddImpulse((part.Transform.LocalPosition - CenterPointOfExplosion) * ExplosionForceMultiplier);
    }

    public override void Recycle()
    {
        for (int i = 0; i < ExplodingParts.Count; i++)
            ExplodingParts[i].Transform.LocalPosition = _defaultPositions[i];
        foreach (CombatPropBlobShadowView shadow in _blobShadows)
            shadow.ReturnToOriginalParent();
    }
}
