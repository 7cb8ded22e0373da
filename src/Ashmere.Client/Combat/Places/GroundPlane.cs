using Korvane.Engine;

namespace Ashmere.Combat;

/// <summary>Marks the ground of the fight's scene.</summary>
public sealed class GroundPlane : SceneComponent;
