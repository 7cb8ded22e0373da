namespace Ashmere.Combat;

/// <summary>Where the next thing would stand, filled when something stands there already.</summary>
public sealed class ARPlacementOutline : SceneComponent
{
    public SceneObject? Fill { get; set; }

    public void SetBlockFillActive(bool active) => Fill?.Active = active;
}
