namespace Korvane.Engine;

using System.Numerics;
using Jitter2.Collision.Shapes;

/// <summary>
/// A simple shape that rays, clicks and bodies meet. It follows its object at every query, so that a shot hits the
/// figure as it is drawn.
/// </summary>
public abstract class Collider : SceneComponent
{
    /// <summary>The middle of the shape, in the object's own space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>The body that carries this collider, or none if it stands still.</summary>
    public Body? Body => Owner.GetAbove<Body>();

    protected internal override void OnEnable() => World.Use<PhysicsService>().Colliders.Add(this);
    protected internal override void OnDisable() => World.Use<PhysicsService>().Colliders.Remove(this);

    /// <summary>The radius of a ball around the middle that holds the whole shape, in the world's units.</summary>
    internal abstract float Reach(Vector3 scale);

    /// <summary>How far a point is from the surface, below 0 inside. The point is relative to the middle, turned but not scaled.</summary>
    internal abstract float Distance(Vector3 point, Vector3 scale);

    internal abstract IEnumerable<RigidBodyShape> Shapes(Vector3 scale);
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    internal override float Reach(Vector3 scale) => (Size * scale).Length() / 2;

    internal override float Distance(Vector3 point, Vector3 scale)
    {
        var d = Vector3.Abs(point) - Vector3.Abs(Size * scale) / 2;
        return Vector3.Max(d, Vector3.Zero).Length() + MathF.Min(MathF.Max(d.X, MathF.Max(d.Y, d.Z)), 0);
    }

    internal override IEnumerable<RigidBodyShape> Shapes(Vector3 scale)
    {
        var size = Vector3.Abs(Size * scale);
        yield return new BoxShape(size.X, size.Y, size.Z);
    }
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    internal override float Reach(Vector3 scale) => Radius * Largest(scale);
    internal override float Distance(Vector3 point, Vector3 scale) => point.Length() - Reach(scale);

    internal override IEnumerable<RigidBodyShape> Shapes(Vector3 scale)
    {
        yield return new SphereShape(Reach(scale));
    }

    internal static float Largest(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
}

/// <summary>A rod with round ends that stands along the object's own y axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.25f;

    /// <summary>From end to end, the round ends included.</summary>
    public float Height { get; set; } = 1;

    internal override float Reach(Vector3 scale) => MathF.Max(Height * MathF.Abs(scale.Y) / 2, Thickness(scale));

    internal override float Distance(Vector3 point, Vector3 scale)
    {
        var half = HalfRod(scale);
        point.Y -= Math.Clamp(point.Y, -half, half);
        return point.Length() - Thickness(scale);
    }

    internal override IEnumerable<RigidBodyShape> Shapes(Vector3 scale)
    {
        yield return new CapsuleShape(Thickness(scale), MathF.Max(2 * HalfRod(scale), 0.001f));
    }

    private float Thickness(Vector3 scale) => Radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z));
    private float HalfRod(Vector3 scale) => MathF.Max(Height * MathF.Abs(scale.Y) / 2 - Thickness(scale), 0);
}
