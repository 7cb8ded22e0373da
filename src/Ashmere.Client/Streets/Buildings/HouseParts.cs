namespace Ashmere.Map.Features;

using Point = (double X, double Y);

/// <summary>Gives each house the wings and towers that are mapped within it.</summary>
internal static class HouseParts
{
    /// <summary>How much of its ground they must take to stand for the whole house.</summary>
    private const double Most = 0.75;

    /// <summary>Real houses share their ground with few others, and hold few parts.</summary>
    private const long MostLooks = 1_000_000_000;

    public static void Join(List<OsmFeature> features)
    {
        // Whatever lies within a house, whole or not, lies in a field that the house touches.
        var parts = features.Where(f => f.Kind.IsPart).Select(part => (Part: part, Place: PlaceIn(part.Rings[0]))).ToLookup(p => ExtractArea.FieldAt(p.Place.X, p.Place.Y));
        if (parts.Count == 0)
            return;
        var taken = new HashSet<string>();
        long looks = 0;
        for (var i = 0; i < features.Count; i++)
        {
            if (features[i] is not { Kind: { Kind: FeatureKind.ExtrudedStructure, IsPart: false } } house)
                continue;
            List<OsmFeature> own = [.. Within(house.Rings[0]).Where(part => taken.Add(part.Id))];
            if (own.Count > 0)
                features[i] = Build(house, own);
        }

        features.RemoveAll(f => taken.Contains(f.Id));
        for (var i = 0; i < features.Count; i++)
        {
            if (features[i].Kind is { IsPart: true, Height: 0 } kind)
                features[i] = features[i] with { Kind = kind with { Height = kind.Walls } };
        }

        IEnumerable<OsmFeature> Within(List<Point> house)
        {
            (var left, var top) = ExtractArea.FieldAt(house.Min(p => p.X), house.Max(p => p.Y));
            (var right, var bottom) = ExtractArea.FieldAt(house.Max(p => p.X), house.Min(p => p.Y));
            for (var row = top; row <= bottom; row++)
            {
                for (var column = left; column <= right; column++)
                {
                    var near = parts[(column, row)];
                    if ((looks += 1 + near.Count() * (long)house.Count) > MostLooks)
                        throw OsmReader.TooLarge();
                    foreach ((var part, var place) in near)
                    {
                        if (Shapes.Contains(house, place))
                            yield return part;
                    }
                }
            }
        }
    }

    private static OsmFeature Build(OsmFeature house, List<OsmFeature> parts)
    {
        // Windmills and the like have a shape of their own.
        if (house.Kind.Usage > (byte)StructureUsage.Church)
            return house;
        var tallest = parts.Max(part => part.Kind.Height);
        // Its own height may be that of its tower. It also carries what begins above the ground.
        var walls = Math.Max(house.Kind.Height < tallest ? house.Kind.Height : house.Kind.Walls, parts.Min(part => part.Kind.MinHeight));
        parts = parts.ConvertAll(part => part with { Id = house.Id, Kind = part.Kind.Height > 0 ? part.Kind : part.Kind with { Height = walls } });
        if (parts.Where(part => part.Kind.MinHeight == 0).Sum(Area) < Most * Area(house))
            parts.Add(house with { Kind = house.Kind with { Height = walls } });
        return house with { Kind = house.Kind with { Height = Math.Max(tallest, walls) }, Parts = parts };
    }

    private static double Area(OsmFeature house) => Math.Abs(Shapes.Area(house.Rings[0])) - house.Rings.Skip(1).Sum(yard => Math.Abs(Shapes.Area(yard)));

    /// <summary>Well within an outline, also where that goes round a corner.</summary>
    private static Point PlaceIn(List<Point> outline)
    {
        (var x, var y) = outline[0];
        Vector2[] points = [.. outline.Select(p => new Vector2((float)(p.X - x), (float)(p.Y - y)))];
        (var from, var to) = Outline.Stretch(new FeatureRecord { PlaceId = "", Kind = FeatureKind.ExtrudedStructure, Points = points });
        return (x + (from.X + to.X) / 2, y + (from.Y + to.Y) / 2);
    }
}
