namespace Korvane.Engine;

using System.Numerics;

/// <summary>One live particle. Game code may rewrite it each frame.</summary>
public struct Particle
{
    /// <summary>How far it falls over its length while it turns around by one.</summary>
    internal const float PitchShare = 0.7f;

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

    public readonly Quaternion Rotation => Quaternion.CreateFromYawPitchRoll(Turn, Turn * PitchShare, 0);
}
