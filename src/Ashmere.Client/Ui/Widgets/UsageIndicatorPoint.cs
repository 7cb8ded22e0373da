namespace Ashmere.UX;

public sealed class UsageIndicatorPoint : SceneComponent
{
    /// <summary>Marks the point as used up.</summary>
    public SceneObject DeactivateElement { get; set; } = null!;
}
