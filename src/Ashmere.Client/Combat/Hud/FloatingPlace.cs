namespace Ashmere.Combat;

/// <summary>Where words and bars hang in a fight: at their place in the world, but large enough to be read from afar.</summary>
internal static class FloatingPlace
{
    /// <param name="canvas">Nothing comes nearer to the eye than its plane.</param>
    public static void Put(Transform label, Canvas canvas, Vector3 point, float size = 1)
    {
        var eye = canvas.Camera!.Transform;
        var way = point - eye.Position;
        float distance = Vector3.Dot(way, eye.Forward), nearest = canvas.PlaneDistance;
        if (distance <= 0)
        {
            label.LocalScale = Vector3.Zero;
            return;
        }

        var farther = MathF.Max(distance / nearest, 1);
        label.Position = eye.Position + way * (distance < nearest ? nearest / distance : 1);
        label.LocalScale = new Vector3(size * MathF.Sqrt(farther));
    }

    /// <summary>The nearest point beside it where the label isn't cut off.</summary>
    /// <param name="left">How far the label reaches to that side.</param>
    /// <param name="right">The same on the other side.</param>
    public static Vector3 KeepInPicture(Canvas canvas, Vector3 point, float left, float right, float size = 1)
    {
        var eye = canvas.Camera!;
        var seen = eye.WorldToViewport(point);
        if (seen.Z <= 0)
            return point;
        var share = size / (canvas.WindowSize.X * MathF.Sqrt(MathF.Max(seen.Z / canvas.PlaneDistance, 1)));
        return eye.ViewportToWorld(seen with { X = MathF.Max(MathF.Min(seen.X, 1 - right * share), left * share) });
    }
}
