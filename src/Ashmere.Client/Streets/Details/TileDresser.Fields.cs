/*
 * Divides the tile into a crooked grid of fields and fills those that no house is near. The
 * corners come from dice seeded by their place in a grid that runs on through all tiles, so
 * neighbouring fields and tiles agree on them without asking each other. Houses are first turned
 * into a set of coarse yard cells, which makes the test for each field a few lookups.
 */
namespace Ashmere.Map.Features;

// Where nobody has built, the land was tilled: fields in their colours, with rows of trees between some of them.
internal sealed partial class TileDresser
{
    private const int FieldColumns = 5, FieldRows = 8, YardGrid = 20;

    /// <summary>So many streets that run through a whole tile make it a town, where lawns lie between them.</summary>
    private const int StreetsOfTown = 5;

    /// <summary>Fields touch those of the next tile.</summary>
    private void TillFields()
    {
        const float balk = 0.03f;
        const int meadows = 1;
        // With 5 as the limit, a tile of 400 m counts as town above 2000 m of streets.
        if (features.Where(f => f.Kind == FeatureKind.Segment && f.Usage < (byte)SegmentUsage.Footpath).Sum(LengthOf) > StreetsOfTown * size)
            return;
        var yards = FindYards();
        for (var row = 0; row < FieldRows; row++)
        {
            for (var column = 0; column < FieldColumns; column++)
            {
                Vector2 a = FieldCorner(column, row), b = FieldCorner(column + 1, row), c = FieldCorner(column + 1, row + 1), d = FieldCorner(column, row + 1);
                var middle = (a + b + c + d) / 4;
                // A yard at the middle or at the middle of a side drops the whole field with its
                // rows of trees; the corners are not tested.
                if (IsYard(middle) || IsYard((a + b) / 2) || IsYard((b + c) / 2) || IsYard((c + d) / 2) || IsYard((d + a) / 2))
                    continue;
                var dice = FieldDice(column, row, 5);
                // Three grasses and one meadow make four equal chances; the last one, 3, draws no
                // field and leaves the ground as it is.
                var crop = (int)(dice.Next() * (s_grass.Length + meadows));
                if (crop < s_grass.Length)
                    Wide(middle).Fields.Flat(s_grass[crop], 0, Inwards(a), Inwards(b), Inwards(c), Inwards(d));
                // Only two of the four sides are planted here. The other two belong to the next
                // fields, or they would get two rows.
                PlantRow(a, b, dice);
                PlantRow(a, d, dice);

                Vector2 Inwards(Vector2 corner) => Vector2.Lerp(corner, middle, balk);
            }
        }

        bool IsYard(Vector2 place) => yards.Contains(YardAt(place));
    }

    private void PlantRow(Vector2 from, Vector2 to, Dice dice)
    {
        const float every = 12;
        if (dice.Next() > 0.3f)
            return;
        var kind = (int)(dice.Next() * 5);
        foreach ((var place, _) in Walk([from, to], every))
        {
            if (dice.Next() > 0.75f || !_ground.IsFree(place, 3))
                continue;
            if (dice.Next() < 0.6f)
                Plants.Tree(Wide(place).Trees, place, kind, dice);
            else
                Plants.Bush(Small(place).Near, place, dice);
        }
    }

    /// <summary>The same for all fields that meet there.</summary>
    private Vector2 FieldCorner(int column, int row)
    {
        // A shift of at most 0.3 keeps corners in order, at least 0.4 of a field apart. Column 5
        // of one tile has the same seed as column 0 of the next; row 8 of tile 3 and row 0 of tile
        // 2 both give -16.
        var dice = FieldDice(column, row, 4);
        return new Vector2((column + dice.Next(-0.3f, 0.3f)) / FieldColumns, (row + dice.Next(-0.3f, 0.3f)) / FieldRows) * size;
    }

    /// <summary>The tile's own rows run southwards.</summary>
    private Dice FieldDice(int column, int row, int kind) => new(tile.X * FieldColumns + column, row - tile.Y * FieldRows, kind);

    private static float LengthOf(FeatureRecord street) => street.Points.Zip(street.Points.Skip(1), Vector2.Distance).Sum();

    /// <summary>What lies around houses.</summary>
    private HashSet<(int X, int Y)> FindYards()
    {
        var yards = new HashSet<(int X, int Y)>();
        foreach (var house in features.Where(f => f.Kind == FeatureKind.ExtrudedStructure))
        {
            (var low, var high) = house.Box();
            (int X, int Y) first = YardAt(low), last = YardAt(high);
            // One more cell on each side makes the garden: a house in cells 4 to 5 marks 3 to 6.
            for (var y = first.Y - 1; y <= last.Y + 1; y++)
            {
                for (var x = first.X - 1; x <= last.X + 1; x++)
                    yards.Add((x, y));
            }
        }

        return yards;
    }

    /// <summary>
    /// Floor, not a plain cast, keeps places just outside the tile in cell -1 instead of 0.
    /// </summary>
    private (int X, int Y) YardAt(Vector2 place) => ((int)MathF.Floor(place.X / size * YardGrid), (int)MathF.Floor(place.Y / size * YardGrid));
}
