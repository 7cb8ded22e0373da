namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Queries over the colliders of a world, and the simulation of its bodies. Queries need no simulation: they read the
/// places of this very moment.
/// </summary>
public sealed partial class PhysicsService : WorldService
{
    /// <summary>Metres a second, each second.</summary>
    public const float Gravity = 9.81f;

    /// <summary>The share of its speed, and of its spin, that a body loses in each step.</summary>
    public const float AirDrag = 0.004f, SpinDrag = 0.03f;

    private const float Touch = 1e-4f;
    private const int MostMarches = 64;

    internal LiveList<Collider> Colliders { get; } = new();

    /// <summary>The nearest thing that the ray meets within the distance.</summary>
    public bool RayCast(Ray ray, float distance, out Hit hit, int mask = Layers.Everything) => SphereCast(ray, 0, distance, out hit, mask);

    /// <summary>The nearest thing that a ball meets on its way along the ray.</summary>
    public bool SphereCast(Ray ray, float radius, float distance, out Hit hit, int mask = Layers.Everything)
    {
        hit = default;
        foreach (var collider in Colliders)
        {
            if (Layers.Holds(mask, collider.Owner.Layer) && Meet(collider, ray, radius, distance, out var found))
                (hit, distance) = (found, found.Distance);
        }

        return hit.Collider != null;
    }

    /// <summary>Everything that a ball meets on its way, nearest first, as far as the buffer goes; answers how many.</summary>
    public int SphereCast(Ray ray, float radius, float distance, Span<Hit> hits, int mask = Layers.Everything)
    {
        var count = 0;
        foreach (var collider in Colliders)
        {
            if (!Layers.Holds(mask, collider.Owner.Layer) || !Meet(collider, ray, radius, distance, out var found))
                continue;
            var place = count;
            while (place > 0 && hits[place - 1].Distance > found.Distance)
                place--;
            if (place == hits.Length)
                continue;
            count = Math.Min(count + 1, hits.Length);
            hits[place..(count - 1)].CopyTo(hits[(place + 1)..count]);
            hits[place] = found;
        }

        return count;
    }

    /// <summary>The colliders that a ball touches, as far as the buffer goes; answers how many.</summary>
    public int SphereOverlap(Vector3 center, float radius, Span<Collider> found, int mask = Layers.Everything)
    {
        var count = 0;
        foreach (var collider in Colliders)
        {
            if (count == found.Length)
                break;
            if (Layers.Holds(mask, collider.Owner.Layer) && new Placed(collider).Distance(center) <= radius)
                found[count++] = collider;
        }

        return count;
    }

    /// <summary>Walks along the ray in steps as long as the way to the shape is free: exact for these convex shapes.</summary>
    private static bool Meet(Collider collider, Ray ray, float radius, float distance, out Hit hit)
    {
        hit = default;
        var placed = new Placed(collider);
        var along = Vector3.Dot(placed.Center - ray.Origin, ray.Direction);
        var reach = placed.Reach + radius;
        if (along < -reach || along > distance + reach
            || Vector3.DistanceSquared(ray.At(along), placed.Center) > reach * reach)
            return false;

        var at = MathF.Max(along - reach, 0);
        for (var i = 0; i < MostMarches; i++)
        {
            var free = placed.Distance(ray.At(at)) - radius;
            if (free <= Touch)
            {
                var normal = placed.Normal(ray.At(at));
                hit = new Hit(collider, ray.At(at) - normal * radius, normal, at);
                return true;
            }

            at += free;
            if (at > distance || at > along + reach)
                return false;
        }

        return false;
    }

    /// <summary>A collider where its object is now.</summary>
    private readonly struct Placed
    {
        private readonly Collider _collider;
        private readonly Vector3 _scale;
        private readonly Quaternion _turnBack;

        public Placed(Collider collider)
        {
            _collider = collider;
            _scale = collider.Transform.WorldScale;
            _turnBack = Quaternion.Conjugate(collider.Transform.Rotation);
            Center = collider.Transform.ToWorld(collider.Center);
            Reach = collider.Reach(_scale);
        }

        public Vector3 Center { get; }
        public float Reach { get; }

        public float Distance(Vector3 point) => _collider.Distance(Vector3.Transform(point - Center, _turnBack), _scale);

        public Vector3 Normal(Vector3 point)
        {
            const float step = 1e-3f;
            var slope = new Vector3(
                Distance(point + Vector3.UnitX * step) - Distance(point - Vector3.UnitX * step),
                Distance(point + Vector3.UnitY * step) - Distance(point - Vector3.UnitY * step),
                Distance(point + Vector3.UnitZ * step) - Distance(point - Vector3.UnitZ * step));
            return slope.LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(slope);
        }
    }
}
