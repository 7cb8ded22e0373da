namespace Ashmere.Map.Features;

using Box = (double MinX, double MinY, double MaxX, double MaxY);
using Point = (double X, double Y);

/// <summary>
/// Extracts draw the sea only by its shore: lines with the land on their left. This closes them along the border of the
/// extract into areas of water, and completes lakes, forests and the like that reach beyond it.
/// </summary>
public static class Coast
{
    /// <summary>The sea within the bounds: each area's outline and the islands in it.</summary>
    public static List<List<List<Point>>> FindSea(List<List<Point>> ways, Box bounds)
    {
        List<List<Point>> shores = [], islands = [];
        foreach (var chain in Join(ways))
        {
            var closed = chain[0] == chain[^1];
            if (closed && chain.TrueForAll(p => Inside(p, bounds)))
                islands.Add(chain[..^1]);
            else
                shores.AddRange(Cut(chain, closed, bounds));
        }

        if (shores.Count == 0 && islands.Count == 0)
            return [];
        var outlines = shores.Count > 0 ? Close(shores, bounds) : [Corners(bounds)];
        var sea = outlines.ConvertAll(o => new List<List<Point>> { o });
        foreach (var island in islands)
            sea.Find(area => Shapes.Contains(area[0], island[0]))?.Add(island);
        return sea;
    }

    /// <summary>
    /// Completes an area of which the extract lacks the shores beyond its border. Those it holds may run either way round, but
    /// each parts the area from what lies beside it, so that the two take turns along the border.
    /// </summary>
    /// <param name="outlines">Those that are whole. The others are added.</param>
    /// <param name="holes">Those that are whole.</param>
    /// <param name="shores">What the extract holds of all others.</param>
    /// <param name="land">Places where such an area hardly ever is: it lies on the side that has fewer of them.</param>
    public static void CloseArea(List<List<Point>> outlines, List<List<Point>> holes, List<List<Point>> shores, Box bounds, List<Point> land)
    {
        var mended = Mend(shores, bounds).ToList();
        foreach (var rings in new[] { outlines, holes })
        {
            mended.AddRange(rings.Where(LeadsOut).Select(r => new List<Point>([.. r, r[0]])));
            rings.RemoveAll(LeadsOut);
        }

        outlines.AddRange(mended.Where(s => !LeadsOut(s)).Select(s => s[..^1]));
        var parts = mended.Where(LeadsOut).SelectMany(s => Cut(s, s[0] == s[^1], bounds)).ToList();
        if (parts.Count == 0 && outlines.Count > 0)
            return;
        var ends = parts.SelectMany(p => new[] { (Shore: p, End: p[0]), (Shore: p, End: p[^1]) }).OrderBy(e => Along(e.End, bounds)).ToList();
        for (var i = 0; i < ends.Count; i += 2)
        {
            if (ends[i].End != ends[i].Shore[0])
                ends[i].Shore.Reverse();
        }

        // Without any shore, all of the extract lies within the area, or nothing.
        var one = parts.Count > 0 ? Close(parts, bounds) : [Corners(bounds)];
        parts.ForEach(p => p.Reverse());
        var other = Close(parts, bounds);
        var whole = outlines.Concat(holes).ToList();
        outlines.AddRange(new[] { one, other }.MinBy(side => (CountLand(side), side.Sum(r => Math.Abs(Shapes.Area(r)))))!);

        bool LeadsOut(List<Point> line) => !line.TrueForAll(p => Inside(p, bounds));
        int CountLand(List<List<Point>> side) => land.Count(p => side.Concat(whole).Count(r => Shapes.Contains(r, p)) % 2 != 0);
    }

    /// <summary>
    /// Joins shores that share an end. Where one breaks off within the bounds, as the data may end before them, it leads straight
    /// on to the nearest other one, unless the border is nearer.
    /// </summary>
    private static IEnumerable<List<Point>> Mend(List<List<Point>> shores, Box bounds)
    {
        while (shores.Count > 0)
        {
            var shore = shores[^1];
            shores.RemoveAt(shores.Count - 1);
            for (var ends = 2; ends > 0 && shore[0] != shore[^1];)
            {
                var last = shore[^1];
                var next = shores.Append(shore).MinBy(s => Math.Min(Distance(s[0], last), s == shore ? double.MaxValue : Distance(s[^1], last)))!;
                if (next != shore && Distance(next[^1], last) < Distance(next[0], last))
                    next.Reverse();
                if (Distance(next[0], last) > (Inside(last, bounds) ? Distance(NearestBorder(last, bounds), last) : 0))
                {
                    // The other end may still lead on.
                    shore.Reverse();
                    ends--;
                    continue;
                }

                shores.Remove(next);
                shore.AddRange(next == shore ? [next[0]] : next);
            }

            yield return shore;
        }

        static double Distance(Point a, Point b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);
    }

    private static List<List<Point>> Join(List<List<Point>> ways)
    {
        var byStart = new Dictionary<Point, List<Point>>();
        foreach (var way in ways)
            byStart.TryAdd(way[0], way);
        var ends = ways.Select(w => w[^1]).ToHashSet();
        var chains = new List<List<Point>>();
        // Open chains first, from where nothing leads in; what is left then are rings.
        foreach (var start in byStart.Keys.OrderBy(ends.Contains).ToList())
        {
            if (!byStart.Remove(start, out var way))
                continue;
            var chain = new List<Point>(way);
            while (chain[^1] != chain[0] && byStart.Remove(chain[^1], out var next))
                chain.AddRange(next.Skip(1));
            chains.Add(chain);
        }

        return chains;
    }

    /// <summary>The parts of a chain within the bounds, each from border to border.</summary>
    private static List<List<Point>> Cut(List<Point> chain, bool closed, Box bounds)
    {
        if (closed)
        {
            // Begin outside, so that no part is split at the chain's arbitrary first point.
            var outside = chain.FindIndex(p => !Inside(p, bounds));
            chain = [.. chain[outside..^1], .. chain[..(outside + 1)]];
        }

        var parts = new List<List<Point>>();
        List<Point>? part = null;
        for (var i = 0; i + 1 < chain.Count; i++)
        {
            if (Shapes.ClipLine(chain[i], chain[i + 1], bounds) is not var (a, b))
            {
                part = null;
                continue;
            }

            if (part == null)
                parts.Add(part = [a]);
            part.Add(b);
            if (b != chain[i + 1])
                part = null;
        }

        // A shore that ends within the extract is led straight on to its border.
        foreach (var shore in parts)
        {
            if (!OnBorder(shore[0], bounds))
                shore.Insert(0, NearestBorder(shore[0], bounds));
            if (!OnBorder(shore[^1], bounds))
                shore.Add(NearestBorder(shore[^1], bounds));
        }

        return parts;
    }

    private static List<List<Point>> Close(List<List<Point>> shores, Box bounds)
    {
        var open = new List<List<Point>>(shores);
        var outlines = new List<List<Point>>();
        while (open.Count > 0)
        {
            var first = open[^1];
            open.RemoveAt(open.Count - 1);
            var outline = new List<Point>(first);
            while (true)
            {
                // Water is on the right, so the border is followed clockwise to where the next shore comes in.
                var from = Along(outline[^1], bounds);
                var home = Ahead(from, Along(first[0], bounds));
                var next = open.MinBy(s => Ahead(from, Along(s[0], bounds)));
                var way = next == null ? double.MaxValue : Ahead(from, Along(next[0], bounds));
                AddCorners(outline, from, Math.Min(way, home), bounds);
                if (home <= way)
                    break;
                open.Remove(next!);
                outline.AddRange(next!);
            }

            if (outline.Count >= 3)
                outlines.Add(outline);
        }

        return outlines;

        static double Ahead(double from, double to) => to > from ? to - from : to - from + 4;
    }

    private static void AddCorners(List<Point> outline, double from, double way, Box bounds)
    {
        var corners = Corners(bounds);
        for (var corner = (int)Math.Floor(from) + 1; corner < from + way; corner++)
            outline.Add(corners[corner % 4]);
    }

    /// <summary>Clockwise from the upper left.</summary>
    private static List<Point> Corners(Box b) =>
        [(b.MinX, b.MaxY), (b.MaxX, b.MaxY), (b.MaxX, b.MinY), (b.MinX, b.MinY)];

    /// <summary>The place on the border, 0 to 4, clockwise from the upper left corner.</summary>
    private static double Along(Point p, Box b)
    {
        double x = (p.X - b.MinX) / (b.MaxX - b.MinX), y = (p.Y - b.MinY) / (b.MaxY - b.MinY);
        double top = 1 - y, right = 1 - x, nearest = Math.Min(Math.Min(top, right), Math.Min(x, y));
        return nearest == top ? x : nearest == right ? 1 + top : nearest == y ? 2 + right : 3 + y;
    }

    private static Point NearestBorder(Point p, Box b)
    {
        var along = Along(p, b);
        return (int)along switch
        {
            0 => (p.X, b.MaxY),
            1 => (b.MaxX, p.Y),
            2 => (p.X, b.MinY),
            _ => (b.MinX, p.Y),
        };
    }

    private static bool OnBorder(Point p, Box b)
    {
        const double near = 1e-6;
        return Math.Abs(p.X - b.MinX) < near || Math.Abs(p.X - b.MaxX) < near || Math.Abs(p.Y - b.MinY) < near || Math.Abs(p.Y - b.MaxY) < near;
    }

    private static bool Inside(Point p, Box b) =>
        p.X > b.MinX && p.X < b.MaxX && p.Y > b.MinY && p.Y < b.MaxY;
}
