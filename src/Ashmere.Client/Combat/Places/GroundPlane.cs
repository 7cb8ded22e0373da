using Korvane.Engine;

namespace Ashmere.Combat;

/// <summary>Marks the ground of the fight's scene.</summary>
public sealed class GroundPlane : SceneComponent
{
    /// <summary>What is seen of it when the fight is on the player's own floor.</summary>
    public SceneObject? Look { get; set; }
}
