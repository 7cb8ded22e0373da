namespace Ashmere.Map.Data;

using Ashmere.Map.Features;
using Ashmere.Model.Map;
using Korvane.Sdk.Math;
using Korvane.Sdk.Spatial;
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>
/// Finds the places beside the streets where missions can be, and spreads the kinds of mission over them. All hangs on the
/// streets and the cells alone, so everybody meets the same, and places of neighbouring regions keep apart, too.
/// </summary>
/// <param name="sources">Where the streets come from. What a source doesn't cover is left to the next one.</param>
/// <param name="placements">How many missions of each kind a square kilometre holds.</param>
public sealed class RegionSurvey(IFeatureSource[] sources, IEnumerable<MissionPlacement> placements)
{
    /// <summary>The kind of a place that nobody else knows.</summary>
    public const string MadeUpPlace = "generated";

    /// <summary>The size of a region.</summary>
    public const int RegionLevel = 14;

    /// <summary>Cells of two metres, by which places are named.</summary>
    private const int PlaceLevel = 22;

    /// <summary>In metres: between two places, and between those that are tried along a street.</summary>
    private const float Room = 40, Step = 30;

    /// <summary>Places of a region for missions that come and go.</summary>
    private const int MostDynamic = 18;

    /// <summary>In a village with few places a third of them, up to so many, are kept for such missions: the story comes with them.</summary>
    private const int LeastDynamic = 6;

    /// <summary>Of how many places the best is taken: with a choice of all, kinds would flee each other into the corners.</summary>
    private const int Choice = 4;

    /// <summary>The rarest kinds choose first.</summary>
    private readonly MissionPlacement[] _placements =
        [.. placements.Where(p => !p.Dynamic && p.DensityPerSquareKilometer > 0).OrderBy(p => p.DensityPerSquareKilometer)];

    /// <summary>The regions that a cell holds.</summary>
    public List<Region> FindRegions(S2CellId cell)
    {
        var spots = FindSpots(new SurveyedGround(cell, sources, Room + Step)).ToLookup(s => s.Cell.Parent(RegionLevel));
        var regions = cell.Level < RegionLevel ? cell.GetChildren(RegionLevel) : [cell];
        return [.. regions.Select(region => Settle(region, [.. spots[region].OrderBy(s => s.Rank).Select(s => s.Point)]))];
    }

    /// <summary>Places that keep apart: of those that come too close to each other, the one of the best rank stays.</summary>
    private static IEnumerable<Spot> FindSpots(SurveyedGround ground)
    {
        List<Spot> spots = [.. ground.Streets.SelectMany(street => FindSpots(ground, street))];
        return spots.Where(spot => !spots.Exists(other => other.Rank < spot.Rank && Vector2.DistanceSquared(other.Place, spot.Place) < Room * Room));
    }

    private static IEnumerable<Spot> FindSpots(SurveyedGround ground, FeatureRecord street)
    {
        float? halfWidth = (SegmentUsage)street.Usage switch
        {
            SegmentUsage.Footpath => 2,
            SegmentUsage.LocalRoad => 6,
            SegmentUsage.Road => 8,
            SegmentUsage.ArterialRoad => 10.5f,
            // Nobody should walk there.
            _ => null,
        };
        if (halfWidth == null)
            yield break;

        var next = Step / 2;
        var side = (street.PlaceId.GetFnv1aHashCode() & 2) - 1;
        for (var i = 1; i < street.Points.Length; i++)
        {
            (var from, var to) = (street.Points[i - 1], street.Points[i]);
            var length = Vector2.Distance(from, to);
            for (; next < length; next += Step, side = -side)
            {
                var along = (to - from) / length;
                var place = from + along * next + new Vector2(along.Y, -along.X) * (halfWidth.Value + 2) * side;
                if (ground.Holds(place) && Describe(ground, street, place) is { } spot)
                    yield return spot;
            }

            next -= length;
        }
    }

    /// <summary>Null for a place in the water or in a house.</summary>
    private static Spot? Describe(SurveyedGround ground, FeatureRecord street, Vector2 place)
    {
        FeatureRecord? sight = null;
        var isPark = false;
        foreach (var record in ground.At(place))
        {
            switch (record.Kind)
            {
                case FeatureKind.AreaWater or FeatureKind.LineWater or FeatureKind.ExtrudedStructure when record.Reaches(place, 1 + record.Width / 2):
                    return null;
                case FeatureKind.ExtrudedStructure when record.Name.Length > 0 && record.Usage != (byte)StructureUsage.Unspecified:
                    sight = record;
                    break;
                case FeatureKind.Region when record.Usage is (byte)RegionUsage.Park or (byte)RegionUsage.Forest:
                    isPark = true;
                    if (record.Name.Length > 0)
                        sight ??= record;
                    break;
            }
        }

        var position = ground.ToCoordinates(place);
        var cell = S2CellId.FromDegrees(position.Latitude, position.Longitude, PlaceLevel);
        var id = cell.ToToken();
        // Places that people know are better than any corner.
        var rank = (uint)id.GetFnv1aHashCode() / (sight != null ? 8u : 1);
        return new Spot(cell, place, rank, new MissionPoint
        {
            Id = id,
            Position = position,
            Name = sight?.Name ?? street.Name,
            Address = street.Name,
            PoiType = isPark ? "park" : sight != null ? ((StructureUsage)sight.Usage).ToString().ToLowerInvariant() : MadeUpPlace,
            SourceId = (sight ?? street).PlaceId,
            Score = sight != null ? 1 : 0,
        });
    }

    private Region Settle(S2CellId cell, List<MissionPoint> points)
    {
        var region = new Region
        {
            Id = cell.ToToken(),
            Name = points.GroupBy(p => p.Address).MaxBy(street => street.Count())?.Key,
            Center = Region.GetGeoCoordinates(cell),
            ContourPoints = Array.ConvertAll(cell.GetCorners(), p => new PointData(p.coordinates[0], p.coordinates[1])),
        };
        var random = new RandomModel(region.Id.GetFnv1aHashCode());
        var used = Enum.GetValues<MissionType>().ToDictionary(type => type, _ => new List<MissionPoint>());
        var kept = Math.Min(points.Count / 3, LeastDynamic);
        foreach (var placement in _placements)
        {
            var type = Enum.Parse<MissionType>(placement.Id);
            for (var count = placement.DensityPerSquareKilometer * region.AreaInKm2 - random.Next(0, 100) / 100.0; count > 0 && points.Count > kept; count--)
            {
                MissionPoint[] choice = [.. points.Take(type == MissionType.InfestedSite ? points.Count : Choice)];
                foreach (var point in choice)
                {
                    point.TypeEvaluationScore = 0;
                    point.Evaluate(region, type, used);
                }

                var best = choice.MaxBy(p => p.TypeEvaluationScore)!;
                best.Type = type;
                used[type].Add(best);
                points.Remove(best);
            }
        }

        region.MissionPoints = [.. used.Values.SelectMany(p => p)];
        region.DynamicMissionPoints = [.. points.Take(MostDynamic)];
        foreach (var point in region.DynamicMissionPoints)
            (point.Dynamic, point.Type) = (true, MissionType.Encounter);
        return region;
    }

    private sealed record Spot(S2CellId Cell, Vector2 Place, uint Rank, MissionPoint Point);
}
