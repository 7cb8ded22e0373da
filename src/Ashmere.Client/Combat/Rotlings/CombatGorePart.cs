namespace Ashmere.Combat;

using ObjectPool;

/// <summary>Stays at the stump of a lost limb, whose own node has shrunk to nothing.</summary>
public sealed class CombatGorePart : PoolableBehaviour
{
    private SceneObject? _nodeToFollow;

    public void Init(Transform parent) => _nodeToFollow = parent.Owner;

    public override void Recycle() => _nodeToFollow = null;

    protected override void OnFrame()
    {
        if (_nodeToFollow.Alive() is { } node)
            (Transform.Position, Transform.Rotation) = (node.Transform.Position, node.Transform.Rotation);
    }
}
