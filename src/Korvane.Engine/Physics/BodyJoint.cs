namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Holds a body to the one above it at the object's own origin. The limits count from the pose in which the figure was
/// built. Works while neither of the two is kinematic.
/// </summary>
public sealed class BodyJoint : SceneComponent
{
    /// <summary>Above 0 the joint is a hinge about this axis; otherwise it swings and twists.</summary>
    public Vector3 HingeAxis { get; set; }

    /// <summary>For a hinge: from and to, in degrees.</summary>
    public Vector2 HingeLimits { get; set; } = new(-90, 90);

    /// <summary>The axis of the limb, about which it twists.</summary>
    public Vector3 Axis { get; set; } = Vector3.UnitY;

    public float Swing { get; set; } = 60;
    public float Twist { get; set; } = 30;

    /// <summary>How far it twists to the other side, in degrees below zero; as far as to the first when null.</summary>
    public float? LowTwist { get; set; }

    /// <summary>How quickly the joint comes back from beyond its twist, compared with others.</summary>
    public float Spring { get; set; } = 1;

    /// <summary>How firmly it holds its twist, compared with others.</summary>
    public float Damper { get; set; } = 1;

    internal Body? Own => Owner.Get<Body>();
    internal Body? Upper => Owner.Parent?.GetAbove<Body>();

    /// <summary>The place relative to the upper body in the pose in which the figure was built.</summary>
    internal Matrix4x4 BuiltPose { get; private set; }

    protected internal override void OnCreate()
    {
        if (Upper is { } upper)
            BuiltPose = Transform.LocalToWorld * upper.Transform.WorldToLocal;
    }

    protected internal override void OnEnable() => World.Use<PhysicsService>().Joints.Add(this);
    protected internal override void OnDisable() => World.Use<PhysicsService>().Remove(this);
}
