namespace Korvane.Engine;

using System.Numerics;

/// <summary>One live particle. Game code may rewrite it each frame.</summary>
public struct Particle
{
    /// <summary>In the world, or relative to the effect's object when that is set.</summary>
    public Vector3 Position;
    public Vector3 Velocity;
    public Color Color;
    public float Size;
    public float Lifetime;

    /// <summary>How far a solid particle has tumbled, in radians.</summary>
    public float Turn;

    /// <summary>Seconds left.</summary>
    public float Remaining;

    public readonly float Age => Lifetime - Remaining;
}
