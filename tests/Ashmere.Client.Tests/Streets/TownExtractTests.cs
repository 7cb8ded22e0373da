/*
 * Checks how OpenStreetMap data becomes map features, from single tags up to a whole extract. The
 * tag tests call OsmTags.Classify directly, and the name test asks Outline.Stretch for a line
 * across a square. The test of house parts goes the full way: Open writes boxes as an OSM file
 * into a temporary folder, opens it through ExtractStore and loads the tile around the origin.
 * Each test object has its own folder, which Dispose deletes.
 */
namespace Ashmere.Client.Tests.Map;

using System.Globalization;
using System.Numerics;
using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model;

/// <summary>What an extract makes of a town, drawn in metres around its middle.</summary>
public sealed class TownExtractTests : IDisposable
{
    private const double Latitude = 50, Longitude = 10;

    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// A town hall's great height is taken for its tower's, so the house gets its levels instead: 5
    /// levels give 5 * 3.1 + 1.2 = 16.7, and 14 stands in where no levels are known. A height of 20
    /// is believed, and so are those of offices, warehouses and towers.
    /// </summary>
    [Theory]
    [InlineData("building=townhall height=112 building:levels=5", 16.7f)]
    [InlineData("building=yes amenity=townhall height=60", 14)]
    [InlineData("building=townhall height=20", 20)]
    [InlineData("building=office height=90 building:levels=22", 90)]
    [InlineData("building=warehouse height=30 building:levels=1", 30)]
    [InlineData("building=yes man_made=tower height=300 building:levels=4", 300)]
    public void The_height_of_a_tower_is_not_that_of_the_house(string tags, float height) =>
        Assert.Equal(height, OsmTags.Classify(Tags(tags), closed: true)!.Height, 0.01f);

    /// <summary>
    /// Where parts leave much of the outline bare, a body of the house's own height joins them, as
    /// in the second case with 4 * 3.1 + 1.2 = 13.6. In the fourth case two halves fill the
    /// outline, so no body is added, and the half without levels takes the 13.6 of its house. A
    /// windmill keeps no parts.
    /// </summary>
    [Theory]
    // All of the house, and a tower before its door.
    [InlineData("building=townhall height=112", "0 0 60 20 height=26|25 -2 10 10 height=112", "0-112 0-26")]
    [InlineData("building=yes height=90 building:levels=4", "25 2 10 10 height=90", "0-13.6 0-90")]
    [InlineData("building=yes height=18", "25 2 10 10 min_height=18 height=540", "0-18 18-540")]
    [InlineData("building=yes building:levels=4", "0 0 30 20|30 0 30 20 building:levels=1", "0-13.6 0-4.3")]
    [InlineData("man_made=windmill building=yes", "0 0 60 20 height=30", "")]
    public void The_parts_of_a_house_stand_where_they_are(string house, string parts, string heights)
    {
        // The last box is a part 200 metres east with no house around it, so it has to come out as
        // a second house without parts of its own.
        var town = Open([("0 0 60 20 " + house), .. parts.Split('|').Select(part => part + " building:part=yes"), "200 0 10 10 building:part=yes height=3"]);
        var houses = town.Where(r => r.Kind == FeatureKind.ExtrudedStructure).ToList();
        Assert.Equal(2, houses.Count);
        var reaches = houses[0].Parts.Select(p => string.Create(CultureInfo.InvariantCulture, $"{p.MinHeight}-{p.Height:0.#}"));
        // Ordinal order makes the result independent of the order of the parts; it puts 0-112
        // before 0-26.
        Assert.Equal(heights, string.Join(' ', reaches.Order(StringComparer.Ordinal)));
        Assert.Empty(houses[1].Parts);
    }

    /// <summary>
    /// A closed pedestrian way alone may be a street that runs in a ring, so it needs area=yes or a
    /// multipolygon to count as a square.
    /// </summary>
    [Theory]
    [InlineData("highway=pedestrian area=yes name=Market", true)]
    [InlineData("highway=pedestrian type=multipolygon", true)]
    [InlineData("amenity=parking", true)]
    [InlineData("amenity=parking parking=underground", false)]
    [InlineData("highway=pedestrian", false)]
    [InlineData("leisure=park area=yes", false)]
    public void Squares_and_car_parks_are_paved(string tags, bool paved)
    {
        var kind = OsmTags.Classify(Tags(tags), closed: true);
        Assert.Equal(paved, kind is { Kind: FeatureKind.Region, Usage: (byte)RegionUsage.Paved });
        Assert.Equal(Tags(tags).GetValueOrDefault("name", ""), kind?.Name ?? "");
    }

    /// <summary>
    /// The second outline is the first one walked the other way round; the last two are an L and a
    /// U, where a line through the middle of the bounds would leave the shape.
    /// </summary>
    [Theory]
    [InlineData("0 0 40 0 40 40 0 40")]
    [InlineData("0 40 40 40 40 0 0 0")]
    [InlineData("0 0 50 0 50 10 10 10 10 50 0 50")]
    [InlineData("0 0 50 0 50 50 40 50 40 10 10 10 10 50 0 50")]
    public void The_name_of_a_square_lies_on_it_and_reads_from_west_to_east(string corners)
    {
        var numbers = Array.ConvertAll(corners.Split(' '), n => float.Parse(n, CultureInfo.InvariantCulture));
        var square = new FeatureRecord { PlaceId = "1", Kind = FeatureKind.Region, Points = [.. numbers.Chunk(2).Select(p => new Vector2(p[0], p[1]))] };
        (var from, var to) = Outline.Stretch(square);
        // The difference is signed, so a stretch from east to west would fail here as a negative
        // number.
        Assert.InRange(to.X - from.X, 39, 51);
        Assert.All([0.1f, 0.5f, 0.9f], part => Assert.True(square.Reaches(Vector2.Lerp(from, to, part), 0)));
    }

    /// <summary>
    /// Each word must be key=value and no key may come twice, or ToDictionary throws.
    /// </summary>
    private static Dictionary<string, string> Tags(string text) => text.Split(' ').Select(tag => tag.Split('=')).ToDictionary(tag => tag[0], tag => tag[1]);

    /// <summary>What is in the middle of a town of boxes, each given by its west, south, width, depth and tags.</summary>
    private IReadOnlyList<FeatureRecord> Open(params string[] boxes)
    {
        (var x, var y) = Mercator.FromCoordinates(Latitude, Longitude);
        var metre = Mercator.UnitsPerMetre(Latitude);
        string nodes = "", ways = "";
        // Ids go up in tens to leave room for four corners: the first box is way 10 with nodes 10
        // to 13, the second way 20 with nodes 20 to 23.
        for (var id = 10; id < 10 * (boxes.Length + 1); id += 10)
        {
            var words = boxes[id / 10 - 1].Split(' ');
            var box = Array.ConvertAll(words[..4], n => double.Parse(n, CultureInfo.InvariantCulture));
            for (var corner = 0; corner < 4; corner++)
            {
                // Corners 0 to 3 run round the box: 1 and 2 add the width, and the integer
                // division corner / 2 adds the depth for 2 and 3.
                var place = Mercator.ToCoordinates(x + (box[0] + (corner is 1 or 2 ? box[2] : 0)) * metre, y + (box[1] + corner / 2 * box[3]) * metre);
                nodes += string.Create(CultureInfo.InvariantCulture, $"<node id='{id + corner}' lat='{place.Latitude}' lon='{place.Longitude}'/>");
            }

            var tags = string.Concat(words[4..].Select(tag => tag.Split('=')).Select(tag => $"<tag k='{tag[0]}' v='{tag[1]}'/>"));
            // The first node is named again at the end, which closes the way into an area.
            ways += $"<way id='{id}'><nd ref='{id}'/><nd ref='{id + 1}'/><nd ref='{id + 2}'/><nd ref='{id + 3}'/><nd ref='{id}'/>{tags}</way>";
        }

        var file = Path.Combine(_folder, "town.osm");
        File.WriteAllText(file, $"<osm>{nodes}{ways}</osm>");
        var store = ExtractStore.Open(file, _folder);
        return store.Load(MapTile.FromCoordinates(IFeatureSource.Zoom, new GeoCoordinates(Longitude, Latitude)));
    }
}
