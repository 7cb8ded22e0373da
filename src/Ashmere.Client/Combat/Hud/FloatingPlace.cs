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
}
