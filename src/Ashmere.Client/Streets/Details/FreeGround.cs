/*
 * Sorts features into a grid of square cells once, in the constructor; afterwards the grid is only
 * read. Each feature is entered in every cell its padded box touches, so a query looks up few
 * cells and measures only against what is listed there. Lines are measured from their middle, with
 * half their width added to the reach.
 */
namespace Ashmere.Map.Features;

/// <summary>Knows what stands, flows or leads through a tile, and finds room between it. In metres.</summary>
internal sealed class FreeGround
{
    private const float Cell = 24;
    /// <summary>
    /// The largest radius for which IsFree, which looks into one cell only, surely finds all that
    /// is near.
    /// </summary>
    private const float LargestThing = 6;
    private readonly Dictionary<(int, int), List<FeatureRecord>> _cells = [];

    public FreeGround(IEnumerable<FeatureRecord> features)
    {
        foreach (var feature in features)
        {
            // Left out, these never block a place.
            if (feature.IsGreen || feature is { Kind: FeatureKind.Segment, Usage: (byte)SegmentUsage.Ferry })
                continue;
            if (feature.Kind is FeatureKind.Segment or FeatureKind.LineWater)
            {
                // Long lines only count where they run.
                for (var i = 1; i < feature.Points.Length; i++)
                    Enter(feature, Vector2.Min(feature.Points[i - 1], feature.Points[i]), Vector2.Max(feature.Points[i - 1], feature.Points[i]));
            }
            else
            {
                (var low, var high) = feature.Box();
                Enter(feature, low, high);
            }
        }
    }

    public static float HalfWidth(FeatureRecord feature) => feature.Kind switch
    {
        FeatureKind.Segment => StreetWidths.Of((SegmentUsage)feature.Usage) / 2,
        FeatureKind.LineWater => (feature.Width > 0 ? feature.Width : 8) / 2,
        _ => 0,
    };

    /// <summary>Whether a circle touches nothing but, perhaps, what it belongs to.</summary>
    public bool IsFree(Vector2 place, float radius, FeatureRecord? owner = null)
    {
        if (!_cells.TryGetValue(CellOf(place), out var near))
            return true;
        foreach (var one in near)
        {
            // Lamps and trees of a street may stand on a square.
            if (one != owner && !(one.Kind == FeatureKind.Region && owner?.Kind == FeatureKind.Segment) && one.Reaches(place, radius + HalfWidth(one)))
                return false;
        }

        return true;
    }

    /// <summary>Whether there is water so near.</summary>
    public bool IsByWater(Vector2 place, float reach)
    {
        foreach (var way in (ReadOnlySpan<Vector2>)[Vector2.Zero, new(reach, 0), new(-reach, 0), new(0, reach), new(0, -reach)])
        {
            if (_cells.TryGetValue(CellOf(place + way), out var near)
                && near.Exists(one => one.Kind is FeatureKind.AreaWater or FeatureKind.LineWater && one.Reaches(place, reach + HalfWidth(one))))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Rounds down, not towards zero: -5 belongs to cell -1, where a plain cast would give 0 and
    /// make that cell twice as wide.
    /// </summary>
    private static (int X, int Y) CellOf(Vector2 place) => ((int)MathF.Floor(place.X / Cell), (int)MathF.Floor(place.Y / Cell));

    private void Enter(FeatureRecord feature, Vector2 low, Vector2 high)
    {
        // Water 8 wide from x = 30 to 40 is padded by 4 + 6 and enters cells 0 to 2, so a circle
        // at x = 22 finds it in its own cell.
        var room = new Vector2(HalfWidth(feature) + LargestThing);
        (int X, int Y) first = CellOf(low - room), last = CellOf(high + room);
        for (var x = first.X; x <= last.X; x++)
        {
            for (var y = first.Y; y <= last.Y; y++)
            {
                if (!_cells.TryGetValue((x, y), out var cell))
                    _cells.Add((x, y), cell = []);
                // A line's pieces are entered in succession, so a repeat can only be the last
                // entry.
                if (cell.Count == 0 || cell[^1] != feature)
                    cell.Add(feature);
            }
        }
    }
}
