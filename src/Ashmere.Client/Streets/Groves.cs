namespace Ashmere.Map.Features;

/// <summary>
/// Finds places for small groups of trees in a park or forest, clear of water, houses and streets. Footpaths lead through
/// between the trees. Runs on worker threads.
/// </summary>
internal static class Groves
{
    /// <summary>How far the trees of a group stand from its middle.</summary>
    private const float Reach = 8;

    private const float LeastDistance = 30, HalfStreet = 5, HalfStream = 4, Bank = 3;

    /// <summary>Large woods come in a few large triangles, and would have as few trees.</summary>
    private const float LongestSide = 110;

    /// <param name="neighbours">What else lies around, in the same metres as the area.</param>
    public static Vector2[] Find(FeatureRecord area, IEnumerable<FeatureRecord> neighbours)
    {
        FeatureRecord[] obstacles = [.. neighbours.Where(n => !n.IsGreen && n is not { Kind: FeatureKind.Segment, Usage: (byte)SegmentUsage.Footpath })];
        var triangles = new List<Vector2>();
        Triangulator.Fill(area, triangles);
        Triangulator.Refine(triangles, LongestSide);
        var places = new List<Vector2>();
        for (var i = 0; i + 2 < triangles.Count; i += 3)
        {
            var middle = (triangles[i] + triangles[i + 1] + triangles[i + 2]) / 3;
            // Where something is in the way, the trees step aside into a corner.
            for (var corner = -1; corner < 3; corner++)
            {
                var place = corner < 0 ? middle : Vector2.Lerp(middle, triangles[i + corner], 0.4f);
                if (places.Exists(p => Vector2.DistanceSquared(p, place) < LeastDistance * LeastDistance))
                    break;
                if (Array.Exists(obstacles, o => o.Reaches(place, RoomFor(o))))
                    continue;
                places.Add(place);
                break;
            }
        }

        return [.. places];
    }

    /// <summary>How near a neighbour's line or wall must be to matter.</summary>
    public static float RoomFor(FeatureRecord neighbour) => Reach + neighbour.Kind switch
    {
        FeatureKind.Segment => HalfStreet,
        FeatureKind.LineWater => Bank + (neighbour.Width > 0 ? neighbour.Width / 2 : HalfStream),
        FeatureKind.AreaWater => Bank,
        _ => 0,
    };
}
