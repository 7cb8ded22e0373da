namespace Ashmere.Map;

using ObjectPool;

/// <summary>Lies under what is being placed, and shows whether it may stand there.</summary>
public sealed class BuildablePlacementOutline : PoolableBehaviour
{
    // Parts of the template: one for blocked ground, one for free.
    public SceneObject Fill { get; set; } = null!;
    public SceneObject Free { get; set; } = null!;

    public void SetBlockFillActive(bool blocked) => (Fill.Active, Free.Active) = (blocked, !blocked);
}
