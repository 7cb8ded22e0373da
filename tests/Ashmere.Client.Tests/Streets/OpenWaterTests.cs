/*
 * Checks that water cut off by the edge of a known map goes on beyond it, and that missions keep
 * out of it. Each case writes a small extract with shores and one street, then opens it together
 * with a GrownTown, which supplies ground of its own. IsWet loads the tile under a place from both
 * sources and looks for water there that wasn't grown. The same sources then go to a RegionSurvey,
 * whose mission points must all be dry.
 */
namespace Ashmere.Client.Tests.Map;

using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Spatial;

/// <summary>A map of one kilometre, with a street in its south, and what lies around it.</summary>
public sealed class OpenWaterTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Points in hundreds of metres east and north of the south-west corner; each shore has its kind, or all have one.</summary>
    [Theory]
    [InlineData("coastline", "12,5 8,6 3,5 -1,6", "5,8 5,11 5,30 5,59 -40,30 45,40", "5,-10 -30,-20 30,-30")]
    [InlineData("coastline", "12,5 8,6 3,5 -1,6|4,9 6,9 6,12 4,12 4,9", "5,8 5,14 5,59", "5,11 5,-10")] // an island on the border
    [InlineData("coastline", "3,-1 4,5 3,11|6,12 5,5 6,-2", "4.5,5 4.5,9.8 4.5,12 4.5,-3", "1,5 -30,5 40,5 -10,30 25,30")] // a strait
    [InlineData("water", "4,8 6,8 6,12 4,12 4,8", "5,9 5,11", "5,14 5,30 -10,5")] // all of this pond is known
    [InlineData("river", "5,3 5,9 6,12", "5.5,10.5", "-10,5 40,5 5,-10")]
    [InlineData("coastline", "-1,6 3,5 8,6 12,5", "5,8 5,11 5,59", "5,2 5,-10 30,-30")] // drawn the wrong way round
    [InlineData("coastline", "12,5 8,6|3,5 8,6|3,5 -1,6", "5,8 5,11 5,59", "5,2 5,-10 30,-30")] // one of three
    [InlineData("water|river", "5,6 6,6 6,-1 5,-1 5,6|5.5,6 5.5,2 5.5,-1 5.5,-1.5", "5.2,3 5.2,-1.4 5.8,-1.4", "4.8,-1.4 6.2,-1.4")] // as wide as its banks
    [InlineData("coastline|coastline|river", "12,6 6,6 6,-2|5,-2 5,6 -1,6|5.1,-3 5.1,8", "5.5,3 5.5,-2", "9.5,-40")] // its banks lead on
    public void Water_that_reaches_the_border_goes_on_with_nothing_to_play_in_it(string kind, string shores, string water, string land)
    {
        var nodes = new List<string>();
        var kinds = kind.Split('|');
        // When there are more shores than kinds, the last kind serves for the rest. Ids start at 1
        // and stay well below the street's 100.
        var ways = string.Concat(shores.Split('|').Select((shore, i) => $"<way id='{i + 1}'>{Refs(shore)}{Tag(kinds[Math.Min(i, kinds.Length - 1)])}</way>"));
        var street = Refs("1,1 9,1");
        var file = Path.Combine(_folder, "town.osm");
        // The nodes are written from the list that Refs fills, so the ways and the street have to
        // be put together before this. Invariant formatting keeps a decimal point in the
        // coordinates, whatever the machine's culture.
        File.WriteAllText(file, FormattableString.Invariant($"""
            <osm><bounds minlat="50" minlon="10" maxlat="{Place("10,10").Latitude}" maxlon="{Place("10,10").Longitude}"/>
            {string.Concat(nodes.Select((n, i) => FormattableString.Invariant($"<node id='{i}' lat='{Place(n).Latitude}' lon='{Place(n).Longitude}'/>")))}
            {ways}<way id="100">{street}<tag k="highway" v="residential"/></way></osm>
            """));
        IFeatureSource[] sources = [ExtractStore.Open(file, _folder), new GrownTown()];
        MissionPlacement[] placements = [new() { Id = "Encounter", DensityPerSquareKilometer = 90 }];

        Assert.All(water.Split(' '), place => Assert.True(IsWet(Place(place)), place + " is dry"));
        Assert.All(land.Split(' '), place => Assert.False(IsWet(Place(place)), place + " is wet"));
        // Surveys the regions around all tested places, wet and dry, and takes each region cell
        // once. FromDegrees wants latitude first, unlike the constructor of GeoCoordinates.
        var cells = water.Split(' ').Concat(land.Split(' ')).Select(Place).Select(p => S2CellId.FromDegrees(p.Latitude, p.Longitude, RegionSurvey.RegionLevel)).Distinct();
        GeoCoordinates[] missions = [.. cells.SelectMany(new RegionSurvey(sources, placements).FindRegions)
            .SelectMany(r => r.MissionPoints.Concat(r.DynamicMissionPoints)).Select(p => p.Position)];
        // Without this, a survey that finds nothing would pass the next check.
        Assert.NotEmpty(missions);
        Assert.All(missions, mission => Assert.False(IsWet(mission), $"{mission} is in the water"));

        // Equal points share one node. That closes a ring which ends where it began, such as "4,8
        // 6,8 6,12 4,12 4,8", and joins ways that meet.
        string Refs(string points) => string.Concat(points.Split(' ').Select(p =>
        {
            if (!nodes.Contains(p))
                nodes.Add(p);
            return $"<nd ref='{nodes.IndexOf(p)}'/>";
        }));

        static string Tag(string kind) => $"<tag k='{(kind == "river" ? "waterway" : "natural")}' v='{kind}'/>";

        // Nothing else lies where water is.
        bool IsWet(GeoCoordinates place)
        {
            (var x, var y) = Mercator.FromCoordinates(place);
            var tile = Mercator.TileAt(x, y, IFeatureSource.Zoom);
            (var left, var bottom) = Mercator.Corner(tile);
            // Features are measured from the corner of their tile, so the place is moved there
            // too.
            var here = new System.Numerics.Vector2((float)(x - left), (float)(y - bottom));
            // A line of water reaches as far as half its width, while other features must contain
            // or touch the place itself.
            var records = MapFeatureService.Load(tile, sources).Where(r => r.Points.Length > 1 && r.Reaches(here, r.Kind == FeatureKind.LineWater ? r.Width / 2 : 0)).ToList();
            // Ids that start with "grown" don't count as wet, so the town's own rivers may cross
            // places listed as land.
            var isWet = records.Exists(r => r.Kind is FeatureKind.AreaWater or FeatureKind.LineWater && !r.PlaceId.StartsWith("grown"));
            Assert.True(!isWet || records.TrueForAll(r => r.Kind is FeatureKind.AreaWater or FeatureKind.LineWater));
            return isWet;
        }
    }

    /// <summary>
    /// Takes hundreds of metres, east then north. Near latitude 50 a degree is about 71.5 km of
    /// longitude and 111.2 km of latitude, so "10,10" lies 1 km east and 1 km north of (10, 50).
    /// </summary>
    private static GeoCoordinates Place(string point)
    {
        double[] parts = [.. point.Split(',').Select(p => double.Parse(p, System.Globalization.CultureInfo.InvariantCulture))];
        return new GeoCoordinates(10 + parts[0] * 100 / 71500, 50 + parts[1] * 100 / 111200);
    }
}
