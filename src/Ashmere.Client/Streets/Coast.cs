namespace Ashmere.Map.Features;

using Area = (List<List<(double X, double Y)>> Outlines, List<List<(double X, double Y)>> Holes);
using Box = (double MinX, double MinY, double MaxX, double MaxY);
using Point = (double X, double Y);

/// <summary>
/// Extracts draw the sea only by its shore: lines with the land on their left. This closes them along the border of the
/// extract into areas of water, and completes lakes, forests and the like that reach beyond it.
/// </summary>
public static class Coast
{
    /// <summary>Two guesses how a shore goes on where its points are missing: rather straight on than soon out, or by the shortest way.</summary>
    private const double Straight = 2, Short = 0;

    /// <summary>The sea within the bounds and beyond them: each area's outline and the islands in it.</summary>
    /// <param name="ways">The shores.</param>
    /// <param name="land">Places where there is no sea.</param>
    public static List<List<List<Point>>> FindSea(List<List<Point>> ways, Box bounds, List<Point> land)
    {
        // Some places tell enough.
        var places = land.Where((_, i) => i % 10 == 0).ToList();
        var sea = Find(ways);
        if (!HoldsTown(sea))
            return sea;
        // Somebody has drawn the shore the wrong way round.
        sea = Find(ways.ConvertAll(w => Enumerable.Reverse(w).ToList()));
        return HoldsTown(sea) ? [] : sea;

        List<List<List<Point>>> Find(List<List<Point>> shores)
        {
            var chains = Join(shores);
            return chains.Exists(c => EndsWithin(c, bounds))
                ? FindDriest(bend => CloseSea(chains, bounds, bend), found => CountFlooded(found, land)).Best
                : CloseSea(chains, bounds);
        }

        bool HoldsTown(List<List<List<Point>>> areas) => CountFlooded(areas, places) > places.Count / 2;
    }

    private static List<List<List<Point>>> CloseSea(List<List<Point>> joined, Box bounds, double bend = Straight)
    {
        var water = new OpenWater(bounds);
        var chains = LeadToBorder(joined, bounds, bend);
        // What is known of a shore beyond the border counts as well, unless another shore has to lead out through it.
        HashSet<List<Point>> cut = [];
        while (true)
        {
            List<List<Point>> whole = [], shores = [];
            foreach (var chain in chains)
            {
                var box = cut.Contains(chain) ? bounds : water.Far;
                var closed = chain[0] == chain[^1];
                if (closed && chain.TrueForAll(p => Inside(p, box)))
                    whole.Add(chain[..^1]);
                else
                    shores.AddRange(Cut(chain, closed, box));
            }

            var leads = water.LeadOut(shores);
            var crossed = chains.FindAll(chain => !cut.Contains(chain) && Crosses(leads, chain, bounds));
            if (crossed.Count == 0)
                return Close(whole, [.. shores.Select((s, i) => new List<Point>([.. Enumerable.Reverse(leads[2 * i]), .. s, .. leads[2 * i + 1]]))], water);
            cut.UnionWith(crossed);
        }
    }

    /// <summary>
    /// Cuts a shore where points beyond the border were taken out of it without a trace: there it runs on from one place beside the
    /// border to another, in a step that is far longer than those around it.
    /// </summary>
    public static IEnumerable<List<Point>> FindGaps(List<Point> shore, Box bounds)
    {
        const double longest = 3;
        var closed = shore[0] == shore[^1];
        var steps = shore.Zip(shore.Skip(1), (a, b) => Math.Sqrt(Distance(a, b))).ToList();
        var gaps = Enumerable.Range(0, steps.Count).Where(IsGap).ToList();
        if (gaps.Count == 0)
            return [shore];
        var pieces = gaps.Prepend(-1).Zip(gaps.Append(steps.Count), (from, to) => shore[(from + 1)..(to + 1)]).ToList();
        if (closed)
        {
            pieces[^1].AddRange(pieces[0].Skip(1));
            pieces.RemoveAt(0);
        }

        return pieces.Where(p => p.Count > 1);

        bool IsGap(int step)
        {
            var around = Math.Max(StepAt(step - 1), StepAt(step + 1));
            return around > 0 && steps[step] > longest * around && IsBeside(shore[step], around) && IsBeside(shore[step + 1], around);
        }

        double StepAt(int step) => closed ? steps[(step + steps.Count) % steps.Count] : step >= 0 && step < steps.Count ? steps[step] : 0;
        bool IsBeside(Point p, double step) => Distance(NearestBorder(p, bounds), p) < longest * longest * step * step;
    }

    /// <summary>
    /// Completes an area of which the extract lacks the shores beyond its border. Those it holds may run either way round, but
    /// each parts the area from what lies beside it, so that the two take turns along the border.
    /// </summary>
    /// <param name="whole">Those outlines and holes that are whole.</param>
    /// <param name="shores">What the extract holds of all others.</param>
    /// <param name="isCut">Which of them end there because points are missing.</param>
    /// <param name="land">Places where such an area hardly ever is: it lies on the side that has fewer of them.</param>
    /// <param name="isWater">Whether it goes on beyond the border.</param>
    public static Area CloseArea(Area whole, List<List<Point>> shores, Predicate<Point> isCut, Box bounds, List<Point> land, bool isWater)
    {
        if (!isWater)
            return Guess(Straight);
        (var area, var flooded) = FindDriest(Guess, lake => CountFlooded([[.. lake.Outlines, .. lake.Holes]], land));
        // Where both flood a good part of the town, the lake ends with its known shores.
        return flooded > land.Count / 4 ? ([.. whole.Outlines, .. shores.FindAll(s => s.Count > 2)], whole.Holes) : area;

        Area Guess(double bend)
        {
            Area area = ([.. whole.Outlines], [.. whole.Holes]);
            CloseArea(area.Outlines, area.Holes, LeadToBorder(shores, bounds, bend, isCut), bounds, land, isWater, bend);
            return area;
        }
    }

    private static void CloseArea(
        List<List<Point>> outlines, List<List<Point>> holes, List<List<Point>> shores, Box bounds, List<Point> land, bool isWater, double bend)
    {
        var mended = LeadToBorder([.. Mend(shores, bounds)], bounds, bend);
        foreach (var rings in new[] { outlines, holes })
        {
            mended.AddRange(rings.Where(r => LeadsOut(r, bounds)).Select(r => new List<Point>([.. r, r[0]])));
            rings.RemoveAll(r => LeadsOut(r, bounds));
        }

        outlines.AddRange(mended.Where(s => !IsOpen(s)).Select(s => s[..^1]));
        var lines = mended.Where(IsOpen).Select(line => (Line: line, Parts: Cut(line, line[0] == line[^1], bounds))).ToList();
        var parts = lines.SelectMany(l => l.Parts).ToList();
        if (parts.Count == 0 && outlines.Count > 0)
            return;
        var starts = parts.ToDictionary(p => p, p => p[0]);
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
        var isOther = Rate(other).CompareTo(Rate(one)) < 0;
        if (!isWater)
        {
            outlines.AddRange(isOther ? other : one);
            return;
        }

        if (!isOther)
            parts.ForEach(p => p.Reverse());
        var sea = parts.Count > 0 ? CloseSea(Join([.. lines.Where(l => l.Parts.Count > 0).SelectMany(l => Turn(l.Line, l.Parts))]), bounds)
            : isOther ? [] : [[new OpenWater(bounds).Whole]];
        outlines.AddRange(sea.Select(area => area[0]));
        holes.AddRange(sea.SelectMany(area => area.Skip(1)));

        bool IsOpen(List<Point> line) => line[0] != line[^1] || LeadsOut(line, bounds);
        (int Land, double Size) Rate(List<List<Point>> side) =>
            (land.Count(p => side.Concat(whole).Count(r => Shapes.Contains(r, p)) % 2 != 0), side.Sum(r => Math.Abs(Shapes.Area(r))));

        // A line runs as its parts do now, if they agree.
        List<List<Point>> Turn(List<Point> line, List<List<Point>> parts)
        {
            var turned = parts.Count(p => p[0] != starts[p]);
            return turned == 0 ? [line] : turned == parts.Count ? [[.. Enumerable.Reverse(line)]] : parts;
        }
    }

    private static int CountFlooded(List<List<List<Point>>> areas, List<Point> land) =>
        land.Count(p => areas.Exists(rings => rings.Count(r => Shapes.Contains(r, p)) % 2 != 0));

    /// <summary>In doubt it is land: of two guesses that one counts which floods less of what people have built.</summary>
    private static (T Best, int Flooded) FindDriest<T>(Func<double, T> guess, Func<T, int> countFlooded)
    {
        var straight = guess(Straight);
        var flooded = countFlooded(straight);
        return flooded > 0 && guess(Short) is var other && countFlooded(other) is var less && less < flooded ? (other, less) : (straight, flooded);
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
    }

    private static double Distance(Point a, Point b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);

    private static List<List<Point>> Join(List<List<Point>> ways)
    {
        // Two ways begin, or end, where one of them was drawn the wrong way round.
        (var begun, var ended) = (ways.CountBy(w => w[0]).ToDictionary(), ways.CountBy(w => w[^1]).ToDictionary());
        ways = ways.ConvertAll(w => w[0] != w[^1] && begun[w[0]] > 1 && ended[w[^1]] > 1 ? [.. Enumerable.Reverse(w)] : w);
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

        return parts;
    }

    /// <summary>
    /// Leads shores that begin or end within the extract on to its border, but not through others: water and land would change sides.
    /// </summary>
    internal static List<List<Point>> LeadToBorder(List<List<Point>> shores, Box bounds, double bend = Straight, Predicate<Point>? isCut = null)
    {
        var led = shores.ConvertAll(s => s.ToList());
        var ends = new List<(List<Point> Shore, bool First, List<(double Cost, Point To)> Ways)>();
        foreach (var shore in led.FindAll(s => EndsWithin(s, bounds)))
        {
            foreach (var first in new[] { true, false })
            {
                var end = first ? shore[0] : shore[^1];
                if (IsWithin(end, bounds) && isCut?.Invoke(end) != false)
                    ends.Add((shore, first, FindWaysOut(first ? shore[1] : shore[^2], end, bounds, bend)));
            }
        }

        foreach ((var shore, var first, var ways) in ends.OrderBy(e => e.Ways[0].Cost))
        {
            var end = first ? shore[0] : shore[^1];
            var free = ways.FindIndex(w => !led.Exists(s => Crosses(s, end, w.To)));
            shore.Insert(first ? 0 : shore.Count, ways[Math.Max(free, 0)].To);
        }

        return led;
    }

    private static bool EndsWithin(List<Point> shore, Box bounds) => shore[0] != shore[^1] && (IsWithin(shore[0], bounds) || IsWithin(shore[^1], bounds));

    private static bool IsWithin(Point end, Box bounds) => Inside(end, bounds) && !OnBorder(end, bounds);

    /// <summary>Where an end may meet the border, the likeliest place first.</summary>
    private static List<(double Cost, Point To)> FindWaysOut(Point before, Point end, Box bounds, double bend)
    {
        const int directions = 24;
        var ahead = Math.Atan2(end.Y - before.Y, end.X - before.X);
        return [.. Enumerable.Range(0, directions).Select(i => Try(i * Math.Tau / directions)).OrderBy(w => w.Cost)];

        (double Cost, Point To) Try(double turn)
        {
            (var y, var x) = Math.SinCos(ahead + turn);
            double side = x > 0 ? bounds.MaxX : bounds.MinX, rim = y > 0 ? bounds.MaxY : bounds.MinY;
            double toSide = Math.Abs((side - end.X) / x), toRim = Math.Abs((rim - end.Y) / y);
            return (Math.Min(toSide, toRim) * (1 + bend * (1 - Math.Cos(turn))), toSide < toRim ? (side, end.Y + y * toSide) : (end.X + x * toRim, rim));
        }
    }

    private static bool Crosses(List<Point> shore, Point a, Point b)
    {
        for (var i = 0; i + 1 < shore.Count; i++)
        {
            if (Shapes.Cross(a, b, shore[i], shore[i + 1]))
                return true;
        }

        return false;
    }

    /// <summary>The areas of water between shores that lead far out, and those within whole shores, each with its islands.</summary>
    private static List<List<List<Point>>> Close(List<List<Point>> whole, List<List<Point>> shores, OpenWater water)
    {
        var islands = whole.FindAll(ring => Shapes.Area(ring) > 0);
        var outlines = whole.FindAll(ring => Shapes.Area(ring) <= 0);
        if (shores.Count > 0)
            outlines.AddRange(Close(shores, water.Far, water.AddFarCoast));
        else if (islands.Count > 0)
            outlines.Add(water.Whole);
        var areas = outlines.ConvertAll(o => new List<List<Point>> { o });
        foreach (var island in islands)
            areas.FindAll(area => Shapes.Contains(area[0], island[0])).MinBy(area => Math.Abs(Shapes.Area(area[0])))?.Add(island);
        return areas;
    }

    /// <summary>Whether a way out leads through what is known of a shore beyond the border.</summary>
    private static bool Crosses(List<List<Point>> leads, List<Point> shore, Box bounds)
    {
        List<(Point A, Point B)> outside = [.. shore.Zip(shore.Skip(1)).Where(s => !Inside(s.First, bounds) || !Inside(s.Second, bounds))];
        if (outside.Count == 0)
            return false;
        Box reach = (outside.Min(s => Math.Min(s.A.X, s.B.X)), outside.Min(s => Math.Min(s.A.Y, s.B.Y)),
            outside.Max(s => Math.Max(s.A.X, s.B.X)), outside.Max(s => Math.Max(s.A.Y, s.B.Y)));
        foreach (var lead in leads)
        {
            for (var i = 0; i + 1 < lead.Count; i++)
            {
                if (Shapes.ClipLine(lead[i], lead[i + 1], reach) != null && outside.Exists(s => Shapes.Cross(lead[i], lead[i + 1], s.A, s.B)))
                    return true;
            }
        }

        return false;
    }

    private static List<List<Point>> Close(List<List<Point>> shores, Box bounds, Action<List<Point>, double, double> follow)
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
                follow(outline, from, Math.Min(way, home));
                if (home <= way)
                    break;
                open.Remove(next!);
                outline.AddRange(next!);
            }

            if (outline.Count >= 3)
                outlines.Add(outline);
        }

        return outlines;
    }

    private static List<List<Point>> Close(List<List<Point>> shores, Box bounds) => Close(shores, bounds, (outline, from, way) =>
    {
        for (var corner = (int)Math.Floor(from) + 1; corner < from + way; corner++)
            outline.Add(At(corner, bounds));
    });

    /// <summary>How far one place on the border lies clockwise from another.</summary>
    internal static double Ahead(double from, double to) => to > from ? to - from : to - from + 4;

    /// <summary>Clockwise from the upper left.</summary>
    private static List<Point> Corners(Box b) =>
        [(b.MinX, b.MaxY), (b.MaxX, b.MaxY), (b.MaxX, b.MinY), (b.MinX, b.MinY)];

    /// <summary>The place on the border, 0 to 4, clockwise from the upper left corner.</summary>
    internal static double Along(Point p, Box b)
    {
        double x = (p.X - b.MinX) / (b.MaxX - b.MinX), y = (p.Y - b.MinY) / (b.MaxY - b.MinY);
        double top = 1 - y, right = 1 - x, nearest = Math.Min(Math.Min(top, right), Math.Min(x, y));
        return nearest == top ? x : nearest == right ? 1 + top : nearest == y ? 2 + right : 3 + y;
    }

    /// <summary>The point at such a place.</summary>
    internal static Point At(double along, Box b)
    {
        var corners = Corners(b);
        var side = (int)Math.Floor(along);
        (var from, var to, var part) = (corners[(side % 4 + 4) % 4], corners[(side % 4 + 5) % 4], along - side);
        return (double.Lerp(from.X, to.X, part), double.Lerp(from.Y, to.Y, part));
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

    internal static bool LeadsOut(List<Point> line, Box bounds) => !line.TrueForAll(p => Inside(p, bounds));

    private static bool Inside(Point p, Box b) =>
        p.X > b.MinX && p.X < b.MaxX && p.Y > b.MinY && p.Y < b.MaxY;
}
