namespace Ashmere.Map.Features;

using Point = (double X, double Y);

/// <summary>
/// A river is drawn as a line along its middle and, where somebody has seen to its banks, as an area besides. There the area
/// alone says how wide it is.
/// </summary>
internal static class Rivers
{
    /// <summary>In map units: a line that leaves the water for so short a way cuts a corner, and one that crosses so small an island is careless, too.</summary>
    private const double Corner = 20, Island = 200 * 200;

    /// <summary>Leaves of the lines in a tile what lies beyond its areas of water.</summary>
    public static void Narrow(List<FeatureRecord> tile)
    {
        var waters = tile.Where(r => r.Kind == FeatureKind.AreaWater).Select(FindBanks).ToList();
        for (var i = tile.Count - 1; i >= 0 && waters.Count > 0; i--)
        {
            var river = tile[i];
            if (river.Kind != FeatureKind.LineWater)
                continue;
            tile.RemoveAt(i);
            tile.InsertRange(i, FindOpen([.. river.Points.Select(p => ((double)p.X, (double)p.Y))], waters).Select(piece => new FeatureRecord
            {
                PlaceId = river.PlaceId,
                Kind = river.Kind,
                Name = river.Name,
                Width = river.Width,
                Points = [.. piece.Select(p => new Vector2((float)p.X, (float)p.Y))],
            }));
        }
    }

    private static List<List<Point>> FindBanks(FeatureRecord water)
    {
        var rings = Enumerable.Range(0, water.RingCount).Select(r => water.Ring(r).ToArray().Select(p => ((double)p.X, (double)p.Y)).ToList()).ToList();
        return [.. rings.Where((ring, i) => i == 0 || Math.Abs(Shapes.Area(ring)) > Island)];
    }

    private static List<List<Point>> FindOpen(List<Point> line, List<List<List<Point>>> waters)
    {
        var pieces = new List<List<Point>>();
        List<Point>? piece = null;
        for (var i = 0; i + 1 < line.Count; i++)
        {
            (var a, var b) = (line[i], line[i + 1]);
            double[] cuts = [0, .. waters.SelectMany(w => w).SelectMany(ring => Shapes.FindCrossings(a, b, ring)).Order(), 1];
            for (var cut = 1; cut < cuts.Length; cut++)
            {
                const double sliver = 1e-4;
                if (cuts[cut] - cuts[cut - 1] < sliver)
                    continue;
                var middle = At((cuts[cut - 1] + cuts[cut]) / 2);
                if (waters.Exists(w => w.Count(ring => Shapes.Contains(ring, middle)) % 2 != 0))
                {
                    piece = null;
                    continue;
                }

                if (piece == null)
                    pieces.Add(piece = [At(cuts[cut - 1])]);
                piece.Add(At(cuts[cut]));
            }

            Point At(double t) => (a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t);
        }

        pieces.RemoveAll(p => p[0] != line[0] && p[^1] != line[^1] && Math.Abs(p[0].X - p[^1].X) + Math.Abs(p[0].Y - p[^1].Y) < Corner);
        return pieces;
    }
}
