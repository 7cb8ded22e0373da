namespace Ashmere.Map.Features;

/// <summary>The part of the world to load: circles and what cameras see, nearest to a point first.</summary>
public sealed class FeatureRegion
{
    public Vector3 LoadingPoint { get; set; }

    internal List<(Vector3 Center, float Radius)> Circles { get; } = [];

    public void AddCircle(Vector3 center, float radius) => Circles.Add((center, radius));

    /// <summary>What the camera sees of the ground, up to a distance.</summary>
    public void AddViewport(Camera camera, float range)
    {
        // Four circles along the middle of the view, each as wide as the view is there.
        Vector3 eye = camera.Transform.Position, ahead = camera.Transform.Forward;
        var flat = new Vector3(ahead.X, 0, ahead.Z);
        if (flat.LengthSquared() < 1e-6f)
            return;
        flat = Vector3.Normalize(flat);
        var width = MathF.Tan(camera.FieldOfView * MathF.PI / 360) * MathF.Max(1, camera.PixelSize.X / camera.PixelSize.Y);
        for (var i = 0; i < 4; i++)
        {
            var distance = range * (2 * i + 1) / 8;
            AddCircle(new Vector3(eye.X, 0, eye.Z) + flat * distance, MathF.Max(distance * width, range / 6));
        }
    }
}
