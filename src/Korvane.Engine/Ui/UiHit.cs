namespace Korvane.Engine;

using System.Numerics;

/// <summary>Finds what lies under a pixel.</summary>
internal static class UiHit
{
    /// <summary>
    /// The point of a rectangle's plane under a pixel, seen from its pivot; null where the plane is seen edge on.
    /// </summary>
    public static Vector2? Local(UiRect rect, Vector2 pixel, in Matrix4x4 worldToPixels)
    {
        // x / w = pixel.X and y / w = pixel.Y are two linear equations for the place on the plane.
        var m = rect.LocalToWorld * worldToPixels;
        float a = m.M11 - pixel.X * m.M14, b = m.M21 - pixel.X * m.M24, c = pixel.X * m.M44 - m.M41;
        float d = m.M12 - pixel.Y * m.M14, e = m.M22 - pixel.Y * m.M24, f = pixel.Y * m.M44 - m.M42;
        var area = a * e - b * d;
        return Math.Abs(area) < 1e-12f ? null : new Vector2((c * e - b * f) / area, (a * f - c * d) / area);
    }

    public static Vector2? Local(UiRect rect, Vector2 pixel, Camera? camera)
    {
        if (camera != null)
            return Local(rect, pixel, camera.WorldToPixels);
        return rect.Owner.GetAbove<Canvas>() is { } canvas ? Local(rect, pixel, canvas.WorldToPixels) : null;
    }
}
