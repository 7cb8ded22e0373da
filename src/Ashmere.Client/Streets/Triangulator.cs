namespace Ashmere.Map.Features;

/// <summary>Cuts an outline with holes into triangles, ear by ear. Sloppy outlines still give a sensible surface.</summary>
public static class Triangulator
{
    /// <summary>How many corners are looked at for one area. Only outlines that cross themselves again and again need more.</summary>
    private const long MostLooks = 100_000_000;

    /// <summary>Appends the corners of the triangles, three by three, counter-clockwise with y up.</summary>
    public static void Fill(FeatureRecord area, List<Vector2> triangles)
    {
        var ring = Oriented(area.Ring(0), counterClockwise: true);
        var holes = new List<List<Vector2>>();
        for (var i = 1; i < area.RingCount; i++)
            holes.Add(Oriented(area.Ring(i), counterClockwise: false));
        // The rightmost hole first: the bridge of each then never crosses a later one.
        long looks = 0;
        foreach (var hole in holes.Where(h => h.Count > 2).OrderByDescending(h => h.Max(p => p.X)).TakeWhile(_ => looks < MostLooks))
            Bridge(ring, hole, ref looks);
        Cut(ring, triangles);
    }

    /// <summary>Halves triangles until none has a longer side.</summary>
    public static void Refine(List<Vector2> triangles, float longest)
    {
        for (var i = 0; i + 2 < triangles.Count;)
        {
            (var a, var b, var c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            float ab = Vector2.Distance(a, b), bc = Vector2.Distance(b, c), ca = Vector2.Distance(c, a);
            if (MathF.Max(ab, MathF.Max(bc, ca)) <= longest)
            {
                i += 3;
                continue;
            }

            // Turned so that the longest side comes first.
            (a, b, c) = ab >= bc && ab >= ca ? (a, b, c) : bc >= ca ? (b, c, a) : (c, a, b);
            var middle = (a + b) / 2;
            (triangles[i], triangles[i + 1], triangles[i + 2]) = (a, middle, c);
            triangles.AddRange([middle, b, c]);
        }
    }

    public static float SignedArea(ReadOnlySpan<Vector2> ring)
    {
        float twice = 0;
        for (int i = 0, j = ring.Length - 1; i < ring.Length; j = i++)
            twice += Cross(ring[j] - ring[0], ring[i] - ring[0]);
        return twice / 2;
    }

    private static List<Vector2> Oriented(ReadOnlySpan<Vector2> ring, bool counterClockwise)
    {
        var points = new List<Vector2>(ring.Length);
        foreach (var point in ring)
        {
            if (points.Count == 0 || Vector2.DistanceSquared(points[^1], point) > 1e-6f)
                points.Add(point);
        }

        if (SignedArea(ring) > 0 != counterClockwise)
            points.Reverse();
        return points;
    }

    /// <summary>Joins a hole to the outline by a cut from its rightmost point to a corner that can see it.</summary>
    private static void Bridge(List<Vector2> ring, List<Vector2> hole, ref long looks)
    {
        var from = 0;
        for (var i = 1; i < hole.Count; i++)
        {
            if (hole[i].X > hole[from].X)
                from = i;
        }

        var eye = hole[from];
        var target = -1;
        var nearest = float.MaxValue;
        looks += ring.Count;
        for (var i = 0; i < ring.Count; i++)
        {
            var distance = Vector2.DistanceSquared(ring[i], eye);
            if (ring[i].X < eye.X || distance >= nearest)
                continue;
            looks += ring.Count;
            if (Sees(ring, eye, i))
                (target, nearest) = (i, distance);
        }

        if (target < 0)
            return;
        var bridge = new List<Vector2>(hole.Count + 2);
        for (var i = 0; i <= hole.Count; i++)
            bridge.Add(hole[(from + i) % hole.Count]);
        bridge.Add(ring[target]);
        ring.InsertRange(target + 1, bridge);
    }

    private static bool Sees(List<Vector2> ring, Vector2 eye, int corner)
    {
        var goal = ring[corner];
        for (int i = 0, j = ring.Count - 1; i < ring.Count; j = i++)
        {
            if (ring[i] == goal || ring[j] == goal)
                continue;
            if (Cross(ring[j] - eye, goal - eye) * Cross(ring[i] - eye, goal - eye) < 0
                && Cross(eye - ring[j], ring[i] - ring[j]) * Cross(goal - ring[j], ring[i] - ring[j]) < 0)
                return false;
        }

        return true;
    }

    private static void Cut(List<Vector2> ring, List<Vector2> triangles)
    {
        var n = ring.Count;
        if (n < 3)
            return;
        var next = n <= 512 ? stackalloc int[n] : new int[n];
        var before = n <= 512 ? stackalloc int[n] : new int[n];
        for (var i = 0; i < n; i++)
            (next[i], before[i]) = ((i + 1) % n, (i + n - 1) % n);
        var at = 0;
        long looks = 0;
        for (int left = n, tries = 0; left > 3;)
        {
            int a = before[at], c = next[at];
            // After a full round without an ear the outline crosses itself: take the corner as it is and go on.
            if (IsEar(ring, next, a, at, c, ref looks) || tries > left || looks > MostLooks)
            {
                if (Cross(ring[at] - ring[a], ring[c] - ring[a]) > 1e-6f)
                    Add(ring[a], ring[at], ring[c]);
                (next[a], before[c]) = (c, a);
                left--;
                tries = 0;
                at = c;
                if (left == 3)
                    Add(ring[before[at]], ring[at], ring[next[at]]);
                continue;
            }

            at = c;
            tries++;
        }

        if (n == 3)
            Add(ring[0], ring[1], ring[2]);

        void Add(Vector2 a, Vector2 b, Vector2 c)
        {
            triangles.Add(a);
            triangles.Add(b);
            triangles.Add(c);
        }
    }

    private static bool IsEar(List<Vector2> ring, ReadOnlySpan<int> next, int a, int b, int c, ref long looks)
    {
        (var p, var q, var r) = (ring[a], ring[b], ring[c]);
        if (Cross(q - p, r - p) <= 0)
            return Cross(q - p, r - p) > -1e-6f;
        for (var i = next[c]; i != a; i = next[i])
        {
            looks++;
            var s = ring[i];
            if (s != p && s != q && s != r && Cross(q - p, s - p) >= 0 && Cross(r - q, s - q) >= 0 && Cross(p - r, s - r) >= 0)
                return false;
        }

        return true;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
