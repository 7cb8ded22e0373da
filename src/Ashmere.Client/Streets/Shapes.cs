/*
 * Works out areas, crossings and clipped parts of lines and rings in plain map units, without
 * shared state. A ring is a list of corners whose last joins the first unasked: the loops that
 * pair i with j start on that closing edge. ClipPath cuts a polyline one segment at a time with
 * ClipLine, and CloseNiches measures both the ring and its niches with Area. The caller's lists
 * are read but not changed.
 */
namespace Ashmere.Map.Features;

using Box = (double MinX, double MinY, double MaxX, double MaxY);
using Point = (double X, double Y);

/// <summary>Lines and outlines on the flat map.</summary>
public static class Shapes
{
    public static bool Contains(List<Point> ring, Point p)
    {
        // Counts the edges that a ray from p towards greater X meets: an odd count means inside.
        // In a square from 0 to 4, the point (1, 1) meets only the edge at X = 4. An empty ring
        // holds nothing.
        var inside = false;
        for (int i = 0, j = ring.Count - 1; i < ring.Count; j = i++)
        {
            (var a, var b) = (ring[i], ring[j]);
            // A corner level with p counts as below it, so a corner where the ring passes through
            // that height counts once. Level edges fail this test, which also keeps the division
            // from meeting zero.
            if (a.Y > p.Y != b.Y > p.Y && p.X < (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y) + a.X)
                inside = !inside;
        }

        return inside;
    }

    /// <summary>Above 0 for a ring that runs counter-clockwise.</summary>
    public static double Area(List<Point> ring)
    {
        // Corners are taken relative to the first one, so that large map coordinates don't eat up
        // the precision of small areas.
        double twice = 0;
        for (int i = 0, j = ring.Count - 1; i < ring.Count; j = i++)
            twice += (ring[j].X - ring[0].X) * (ring[i].Y - ring[0].Y) - (ring[i].X - ring[0].X) * (ring[j].Y - ring[0].Y);
        return twice / 2;
    }

    /// <summary>Closes what cuts into an outline more deeply than widely, up to a width.</summary>
    public static List<Point> CloseNiches(List<Point> ring, double widest)
    {
        const int mostCorners = 6;
        var outline = new List<Point>(ring);
        var side = Math.Sign(Area(ring));
        for (var i = 0; i < outline.Count; i++)
        {
            // Longer runs are tried first, so a niche goes whole before a part of it can. The
            // limit of Count - 3 leaves at least four corners standing.
            for (var corners = Math.Min(mostCorners, outline.Count - 3); corners > 1; corners--)
            {
                List<Point> niche = [.. Enumerable.Range(i, corners + 1).Select(k => outline[k % outline.Count])];
                double x = niche[^1].X - niche[0].X, y = niche[^1].Y - niche[0].Y, square = x * x + y * y;
                // The niche's area, closed across its mouth, must have the opposite sign to the
                // ring's, or the run bulges outwards. For a rectangular niche with a mouth of 10,
                // a depth of 3 gives 30 < 35 and stays; a depth of 4 gives 40 and is closed.
                if (square > widest * widest || -side * Area(niche) < 0.35 * square)
                    continue;
                niche[1..^1].ForEach(p => outline.Remove(p));
                break;
            }
        }

        return outline;
    }

    /// <summary>The part of a line within a box, or null.</summary>
    public static (Point A, Point B)? ClipLine(Point a, Point b, Box box)
    {
        // The part kept runs from one fraction of the way to the other, and each side of the box
        // can only narrow it. From (0, 5) to (10, 5), a box with X from 2 to 6 leaves 0.2 to 0.6.
        double from = 0, to = 1, dx = b.X - a.X, dy = b.Y - a.Y;
        if (!Cut(-dx, a.X - box.MinX) || !Cut(dx, box.MaxX - a.X) || !Cut(-dy, a.Y - box.MinY) || !Cut(dy, box.MaxY - a.Y))
            return null;
        // Uncut ends are returned exactly as given, because ClipPath compares them for equality to
        // join segments.
        return (from == 0 ? a : (a.X + dx * from, a.Y + dy * from), to == 1 ? b : (a.X + dx * to, a.Y + dy * to));

        bool Cut(double speed, double room)
        {
            // A line parallel to this side never meets it, so it is kept or dropped whole.
            if (speed == 0)
                return room >= 0;
            var at = room / speed;
            if (speed < 0)
                from = Math.Max(from, at);
            else
                to = Math.Min(to, at);
            return from < to;
        }
    }

    /// <summary>Where a line meets an outline, each as a part of the way from a to b.</summary>
    public static IEnumerable<double> FindCrossings(Point a, Point b, List<Point> ring)
    {
        for (int i = 0, j = ring.Count - 1; i < ring.Count; j = i++)
        {
            (var c, var d) = (ring[j], ring[i]);
            double x = d.X - c.X, y = d.Y - c.Y, turn = (b.X - a.X) * y - (b.Y - a.Y) * x;
            // Parallel lines make turn 0, and the infinity or NaN that follows fails the test
            // below. The ends of a to b don't count but those of an edge do, so a crossing at a
            // corner can come twice. Results follow the ring's order, not the line's.
            double along = ((c.X - a.X) * y - (c.Y - a.Y) * x) / turn, onRing = ((c.X - a.X) * (b.Y - a.Y) - (c.Y - a.Y) * (b.X - a.X)) / turn;
            if (along is > 0 and < 1 && onRing is >= 0 and <= 1)
                yield return along;
        }
    }

    /// <summary>Whether two lines cross. Those that only share an end don't.</summary>
    public static bool Cross(Point a, Point b, Point c, Point d)
    {
        // Both products must be below 0, so a mere touch or an overlap along the same line isn't a
        // crossing either.
        return Side(a, b, c) * Side(a, b, d) < 0 && Side(c, d, a) * Side(c, d, b) < 0;

        static double Side(Point a, Point b, Point p) => (b.X - a.X) * (p.Y - a.Y) - (b.Y - a.Y) * (p.X - a.X);
    }

    /// <summary>The pieces of a polyline within a box.</summary>
    public static List<List<Point>> ClipPath(List<Point> path, Box box)
    {
        var pieces = new List<List<Point>>();
        List<Point>? piece = null;
        for (var i = 0; i + 1 < path.Count; i++)
        {
            if (ClipLine(path[i], path[i + 1], box) is not var (a, b))
            {
                piece = null;
                continue;
            }

            // A path that left the box and came back enters at another point than it left, and
            // that starts a new piece.
            if (piece == null || piece[^1] != a)
                pieces.Add(piece = [a]);
            piece.Add(b);
        }

        return pieces;
    }

    /// <summary>The part of an outline within a box. Separate parts stay joined along the box's edge.</summary>
    public static List<Point> ClipRing(List<Point> ring, Box box)
    {
        // Each side trims what the one before left. The loop ends once nothing remains, since
        // ring[^1] needs a corner.
        for (var side = 0; side < 4 && ring.Count > 0; side++)
        {
            var kept = new List<Point>(ring.Count + 4);
            var last = ring[^1];
            var lastRoom = Room(last, side);
            foreach (var point in ring)
            {
                var room = Room(point, side);
                if (room >= 0 != lastRoom >= 0)
                {
                    // The rooms lie on different sides of the edge, so their difference isn't 0.
                    // Rooms of 3 and -1 put the new corner at 0.75 of the way.
                    var t = lastRoom / (lastRoom - room);
                    kept.Add((last.X + (point.X - last.X) * t, last.Y + (point.Y - last.Y) * t));
                }

                if (room >= 0)
                    kept.Add(point);
                (last, lastRoom) = (point, room);
            }

            ring = kept;
        }

        return ring;

        double Room(Point p, int side) => side switch
        {
            0 => p.X - box.MinX,
            1 => box.MaxX - p.X,
            2 => p.Y - box.MinY,
            _ => box.MaxY - p.Y,
        };
    }
}
