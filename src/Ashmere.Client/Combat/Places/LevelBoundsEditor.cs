namespace Ashmere.Combat;

/// <summary>Marks the edges of the ground that a fight takes place on: three points of the left side, then three of the right, from near to far.</summary>
public sealed class LevelBoundsEditor : SceneComponent
{
    public List<Transform> Bounds { get; set; } = [];
}
