namespace Ashmere.Map;

/// <summary>Distances on the flat ground.</summary>
public static class Collisions2D
{
    public static float Dist(float x1, float y1, float x2, float y2) => MathF.Sqrt((x2 - x1) * (x2 - x1) + (y2 - y1) * (y2 - y1));

    /// <summary>Whether a line from one point to another touches a circle.</summary>
    public static bool LineCircle(float x1, float y1, float x2, float y2, float cx, float cy, float r)
    {
        if (Dist(x1, y1, cx, cy) <= r || Dist(x2, y2, cx, cy) <= r)
            return true;
        float dx = x2 - x1, dy = y2 - y1, length2 = dx * dx + dy * dy;
        if (length2 == 0)
            return false;
        var t = ((cx - x1) * dx + (cy - y1) * dy) / length2;
        return t is >= 0 and <= 1 && Dist(x1 + t * dx, y1 + t * dy, cx, cy) <= r;
    }
}
