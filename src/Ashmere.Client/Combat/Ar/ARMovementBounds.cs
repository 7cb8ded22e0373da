using Korvane.Engine;

namespace Ashmere.Combat;

/// <summary>Marks the ground that the player may walk on while he sees the real world.</summary>
public sealed class ARMovementBounds : SceneComponent
{
    public Drawable? InsideBoundsRenderer { get; set; }
    public Drawable? OutsideBoundsRenderer { get; set; }
}
