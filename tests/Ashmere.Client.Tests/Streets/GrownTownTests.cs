/*
 * Grows a block of five by five tiles around several places on the globe and checks it as one town
 * instead of tile by tile. The records are first moved onto a common plane in metres, then sorted
 * into waters, streets and bridges, against which the inner records are measured. Since all tiles
 * share that plane, a street may be continued by one from the neighbouring tile. IsIn and Distance
 * do the geometry for these checks.
 */
namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Map.Data;
using Ashmere.Map.Features;

public sealed class GrownTownTests
{
    /// <summary>Latitude and longitude: broad rivers run along every fourth degree.</summary>
    [Theory]
    [InlineData(60.15656, 24.90796)]
    [InlineData(0, -140)]
    [InlineData(0.001, 179.9)]
    [InlineData(4, 7.3)]
    [InlineData(-32, 151.2)]
    [InlineData(48, 11.5)]
    [InlineData(51.5, -0.12)]
    [InlineData(63.999, -21.9)]
    [InlineData(-54.8, -68.3)]
    [InlineData(35.68, 139.69)]
    [InlineData(40.71, -74)]
    [InlineData(66.5, 25.7)]
    public void Nothing_stands_in_the_water_and_every_street_leads_on(double latitude, double longitude)
    {
        const int around = 2;
        double metre = Mercator.UnitsPerMetre(latitude), size = Mercator.TileSize(IFeatureSource.Zoom) / metre;
        var middle = MapTile.FromCoordinates(IFeatureSource.Zoom, longitude, latitude);
        var town = new GrownTown();
        List<FeatureRecord> records = [];
        for (var x = -around; x <= around; x++)
        {
            for (var y = -around; y <= around; y++)
            {
                // Tile rows count southwards while Y on the common plane grows northwards, hence
                // the minus. With a size of 150, the tile at x = 1, y = 2 starts at (150, -300).
                var corner = new Vector2((float)(x * size), (float)(-y * size));
                records.AddRange(town.Load(new MapTile(middle.Zoom, middle.X + x, middle.Y + y)).Select(r => new FeatureRecord
                {
                    PlaceId = r.PlaceId, Kind = r.Kind, Usage = r.Usage, Width = r.Width,
                    Points = [.. r.Points.Select(p => p / (float)metre + corner)],
                }));
            }
        }

        FeatureRecord[] waters = [.. records.Where(r => r.Kind is FeatureKind.LineWater or FeatureKind.AreaWater)];
        FeatureRecord[] streets = [.. records.Where(r => r.Kind == FeatureKind.Segment)];
        // A bridge is a street with a sample in a line of water, taken at 1/8 to 7/8 of the
        // straight line between its ends. The ends aren't sampled, so a street that merely touches
        // the water with one of them doesn't count.
        FeatureRecord[] bridges = [.. streets.Where(s => Enumerable.Range(1, 7).Any(i =>
            Array.Exists(waters, w => w.Kind == FeatureKind.LineWater && IsIn(w, Vector2.Lerp(s.Points[0], s.Points[^1], i / 8f), 0))))];
        Assert.Equal(records.Count, records.Select(r => r.PlaceId).Distinct().Count());

        // Beyond the outer tiles nothing has grown that a street could lead to.
        float low = (float)((1 - around) * size), high = (float)(around * size);
        // With around = 2 the limits are -size and 2 * size, which is the inner three by three
        // tiles.
        foreach (var record in records.Where(r => r.Points.All(p => p.X > low && p.Y > low && p.X < high && p.Y < high)))
        {
            var where = $"{record.PlaceId} at {record.Points[0]}";
            var grove = record is { Kind: FeatureKind.Region, Usage: (byte)RegionUsage.Park or (byte)RegionUsage.Forest };
            if (grove || record.Kind == FeatureKind.ExtrudedStructure)
                Assert.False(Array.Exists(waters, w => Array.Exists(record.Points, p => IsIn(w, p, 1))), where + " stands in the water");
            // A footpath may end at any other street, but a road must meet another road; a path at
            // its end isn't enough.
            if (record.Kind == FeatureKind.Segment)
                Assert.All(new[] { record.Points[0], record.Points[^1] }, end => Assert.True(
                    Array.Exists(streets, s => s != record && (IsPath(record) || !IsPath(s)) && Distance(s.Points, end) < 2.5f), where + " ends in the open"));
            if (record.Kind == FeatureKind.LineWater)
                Assert.True(Array.Exists(bridges, b => Distance(b.Points, record.Points[1]) < 310), where + " has no bridge near");
        }
    }

    private static bool IsPath(FeatureRecord street) => street.Usage == (byte)SegmentUsage.Footpath;

    /// <summary>
    /// The room widens a line of water on both sides and has no effect on an area. For areas the
    /// box is tried first, which spares the polygon test for distant points.
    /// </summary>
    private static bool IsIn(FeatureRecord water, Vector2 point, float room)
    {
        if (water.Kind == FeatureKind.LineWater)
            return Distance(water.Points, point) < water.Width / 2 + room;
        (var low, var high) = water.Box();
        return point.X > low.X && point.Y > low.Y && point.X < high.X && point.Y < high.Y
            && Shapes.Contains([.. water.Points.Select(p => ((double)p.X, (double)p.Y))], (point.X, point.Y));
    }

    private static float Distance(Vector2[] line, Vector2 point)
    {
        var least = float.MaxValue;
        for (var i = 1; i < line.Length; i++)
        {
            var way = line[i] - line[i - 1];
            // Clamping keeps the nearest point on the piece: from (0, 0) to (10, 0), the point
            // (13, 4) gives 1.3, becomes 1 and is 5 away. The lower bound on the divisor keeps a
            // piece without length from dividing by zero.
            var along = Math.Clamp(Vector2.Dot(point - line[i - 1], way) / Math.Max(way.LengthSquared(), 1e-6f), 0, 1);
            least = Math.Min(least, Vector2.Distance(point, line[i - 1] + way * along));
        }

        return least;
    }
}
