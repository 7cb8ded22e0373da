namespace Korvane.Engine;

using System.Numerics;
using Jitter2.Dynamics;

/// <summary>
/// A thing with mass, made of the colliders on its object and below it up to the next body. While kinematic it follows
/// its object and pushes others; otherwise the simulation moves the object.
/// </summary>
public sealed class Body : SceneComponent
{
    public float Mass { get; set; } = 1;
    public bool UsesGravity { get; set; } = true;
    public float Friction { get; set; } = 0.8f;

    /// <summary>Bodies of one group pass through each other, as the parts of one figure do. 0 is no group.</summary>
    public int Group { get; set; }

    /// <summary>
    /// Whether others bump into it while it is kinematic. Off for what only follows an animation, which then costs nothing
    /// until it is released.
    /// </summary>
    public bool Pushes { get; set; } = true;

    /// <summary>Kinematic until something pushes it, and again once it has come to rest: so long, it costs nothing.</summary>
    public bool Loose { get; set; }

    public bool Kinematic
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    public Vector3 Velocity
    {
        get => Solid == null ? default : Solid.Velocity;
        set
        {
            if (Solid != null)
                Solid.Velocity = value;
        }
    }

    public Vector3 AngularVelocity
    {
        get => Solid == null ? default : Solid.AngularVelocity;
        set
        {
            if (Solid != null)
                Solid.AngularVelocity = value;
        }
    }

    internal RigidBody? Solid { get; set; }

    /// <summary>Where it weighs, from the object's place.</summary>
    internal Vector3 Middle { get; set; }

    /// <summary>Pushes during the next physics step.</summary>
    public void AddForce(Vector3 force) => Solid?.AddForce(force, true);

    /// <summary>Changes the velocity at once, at a point of the world or at the middle.</summary>
    public void AddImpulse(Vector3 impulse, Vector3? at = null)
    {
        if (Loose)
            Kinematic = false;
        if (at is { } point)
            Solid?.ApplyImpulse(impulse, point, true);
        else
            Solid?.ApplyImpulse(impulse, true);
    }

    /// <summary>Throws the body away from a point, less the farther it is, and a little upwards.</summary>
    public void AddExplosion(Vector3 center, float radius, float power)
    {
        var away = Transform.Position - center;
        var distance = away.Length();
        if (distance < radius)
            AddImpulse(Vector3.Normalize(away / MathF.Max(distance, 0.1f) + new Vector3(0, 0.5f, 0)) * (power * (1 - distance / radius) * Mass));
    }

    protected internal override void OnEnable() => World.Use<PhysicsService>().Add(this);
    protected internal override void OnDisable() => World.Use<PhysicsService>().Remove(this);

    internal void Apply()
    {
        if (Solid == null)
        {
            // Whoever releases a body may push it in the same moment.
            if (!Kinematic && !Pushes && AtWork)
                World.Use<PhysicsService>().Place(this);
            return;
        }

        Solid.MotionType = Kinematic ? MotionType.Kinematic : MotionType.Dynamic;
        Solid.AffectedByGravity = UsesGravity;
        if (!Kinematic)
            Solid.SetActivationState(true);
    }
}
