namespace Ashmere.Map.Features;

using Point = (double X, double Y);

/// <summary>
/// Extracts draw the sea only by its shore: lines with the land on their left. This closes them along the border of the
/// extract into areas of water.
/// </summary>
public static class Coast
{
    /// <summary>The sea within the bounds: each area's outline and the islands in it.</summary>
    public static List<List<List<Point>>> FindSea(List<List<Point>> ways, (double MinX, double MinY, double MaxX, double MaxY) bounds)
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
    private static List<List<Point>> Cut(List<Point> chain, bool closed, (double MinX, double MinY, double MaxX, double MaxY) bounds)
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

    private static List<List<Point>> Close(List<List<Point>> shores, (double MinX, double MinY, double MaxX, double MaxY) bounds)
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

    private static void AddCorners(List<Point> outline, double from, double way, (double, double, double, double) bounds)
    {
        var corners = Corners(bounds);
        for (var corner = (int)Math.Floor(from) + 1; corner < from + way; corner++)
            outline.Add(corners[corner % 4]);
    }

    /// <summary>Clockwise from the upper left.</summary>
    private static List<Point> Corners((double MinX, double MinY, double MaxX, double MaxY) b) =>
        [(b.MinX, b.MaxY), (b.MaxX, b.MaxY), (b.MaxX, b.MinY), (b.MinX, b.MinY)];

    /// <summary>The place on the border, 0 to 4, clockwise from the upper left corner.</summary>
    private static double Along(Point p, (double MinX, double MinY, double MaxX, double MaxY) b)
    {
        double x = (p.X - b.MinX) / (b.MaxX - b.MinX), y = (p.Y - b.MinY) / (b.MaxY - b.MinY);
        double top = 1 - y, right = 1 - x, nearest = Math.Min(Math.Min(top, right), Math.Min(x, y));
        return nearest == top ? x : nearest == right ? 1 + top : nearest == y ? 2 + right : 3 + y;
    }

    private static Point NearestBorder(Point p, (double MinX, double MinY, double MaxX, double MaxY) b)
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

    private static bool OnBorder(Point p, (double MinX, double MinY, double MaxX, double MaxY) b)
    {
        const double near = 1e-6;
        return Math.Abs(p.X - b.MinX) < near || Math.Abs(p.X - b.MaxX) < near || Math.Abs(p.Y - b.MinY) < near || Math.Abs(p.Y - b.MaxY) < near;
    }

    private static bool Inside(Point p, (double MinX, double MinY, double MaxX, double MaxY) b) =>
        p.X > b.MinX && p.X < b.MaxX && p.Y > b.MinY && p.Y < b.MaxY;
}
