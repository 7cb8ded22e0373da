using Korvane.Engine;
using ObjectPool;

namespace Ashmere.Combat;

/// <summary>A fence that holds back the rotlings behind it until its middle gives way.</summary>
public sealed class CombatFenceView : PoolableBehaviour
{
    /// <summary>What stays in the way for good.</summary>
    public List<SceneObject> NavColliders { get; set; } = [];

    /// <summary>What is in the way until the fence breaks.</summary>
    public required SceneObject BreakingCollider { get; set; }
}
