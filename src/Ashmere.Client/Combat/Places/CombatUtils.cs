namespace Ashmere.Combat;

public static class CombatUtils
{
    /// <summary>Where two endless lines cross; false when they are parallel.</summary>
    public static bool IntersectingLines(Vector2 p1, Vector2 p2, Vector2 q1, Vector2 q2, out Vector2 intersection)
    {
        Vector2 r = q2 - q1, s = p2 - p1, w = p1 - q1;
        var d = r.X * s.Y - r.Y * s.X;
        if (MathF.Abs(d) < 0.000001f)
        {
            intersection = default;
            return false;
        }

        intersection = q1 + r * ((s.Y * w.X - s.X * w.Y) / d);
        return true;
    }

    /// <summary>On the ground, whatever the height.</summary>
    public static bool IntersectingLines(Vector3 p1, Vector3 p2, Vector3 q1, Vector3 q2, out Vector2 intersection) =>
        IntersectingLines(new Vector2(p1.X, p1.Z), new(p2.X, p2.Z), new(q1.X, q1.Z), new(q2.X, q2.Z), out intersection);
}
