using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Map.Features;

/// <summary>The part of the world to load: circles and what cameras see, nearest to a point first.</summary>
public sealed class FeatureRegion
{
    private readonly List<(Vector3 Center, float Radius)> _circles = [];

    public Vector3 LoadingPoint { get; set; }

    public void AddCircle(Vector3 center, float radius) => _circles.Add((center, radius));

    /// <summary>What the camera sees of the ground, up to a distance.</summary>
    public void AddViewport(Camera camera, float range)
    {
        // Circles along the middle of the view, each as wide as the view is there.
        Vector3 eye = camera.Transform.Position, ahead = camera.Transform.Forward;
        var flat = new Vector3(ahead.X, 0, ahead.Z);
        if (flat.LengthSquared() < 1e-6f)
            return;
        flat = Vector3.Normalize(flat);
        float width = MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        for (float distance = range / 8; distance <= range; distance += range / 4)
            _circles.Add((new Vector3(eye.X, 0, eye.Z) + flat * distance, MathF.Max(distance * width, range / 6)));
    }

    /// <summary>Whether a square of the ground lies in the region, or a part of it does.</summary>
    internal bool Touches(Vector2 low, Vector2 high)
    {
        foreach ((Vector3 center, float radius) in _circles)
        {
            var middle = new Vector2(center.X, center.Z);
            if (Vector2.DistanceSquared(middle, Vector2.Clamp(middle, low, high)) <= radius * radius)
                return true;
        }

        return false;
    }

    internal (Vector2 Low, Vector2 High) Box()
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach ((Vector3 center, float radius) in _circles)
        {
            low = Vector2.Min(low, new Vector2(center.X - radius, center.Z - radius));
            high = Vector2.Max(high, new Vector2(center.X + radius, center.Z + radius));
        }

        return (low, high);
    }
}
