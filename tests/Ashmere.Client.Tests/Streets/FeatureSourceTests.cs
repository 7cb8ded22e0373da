namespace Ashmere.Client.Tests.Map;

using System.IO.Compression;
using System.Numerics;
using System.Text;
using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model;

public sealed class FeatureSourceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_grown_town_is_the_same_at_every_visit_and_no_house_stands_twice()
    {
        var home = MapTile.FromCoordinates(IFeatureSource.Zoom, 11.5, 48.2);
        var town = new GrownTown();
        IReadOnlyList<FeatureRecord> records = town.Load(home), again = new GrownTown().Load(home);
        Assert.Equal(records.Select(r => r.PlaceId), again.Select(r => r.PlaceId));
        Assert.True(records.Zip(again).All(p => p.First.Points.SequenceEqual(p.Second.Points)));
        Assert.True(records.Count(r => r.Kind == FeatureKind.ExtrudedStructure) > 50);

        var ids = new HashSet<string>();
        foreach (var tile in new[] { home, home.North, home.East, home.South, home.West })
            Assert.All(town.Load(tile), r => Assert.True(ids.Add(r.PlaceId), r.PlaceId));
    }

    [Fact]
    public void An_extract_becomes_tiles_once_and_reads_back_whole()
    {
        var extract = Write("town.osm.gz", """
            <osm><bounds minlat="50" minlon="10" maxlat="50.004" maxlon="10.006"/>
            <node id="1" lat="50.0010" lon="10.0010"/><node id="2" lat="50.0010" lon="10.0020"/><node id="3" lat="50.0016" lon="10.0020"/>
            <node id="4" lat="50.0016" lon="10.0010"/><node id="5" lat="50.0012" lon="10.0013"/><node id="6" lat="50.0012" lon="10.0016"/>
            <node id="7" lat="50.0014" lon="10.0016"/><node id="8" lat="50.002" lon="9.99"/><node id="9" lat="50.002" lon="10.02"/>
            <way id="10"><nd ref="1"/><nd ref="2"/><nd ref="3"/></way><way id="11"><nd ref="1"/><nd ref="4"/><nd ref="3"/></way>
            <way id="12"><nd ref="5"/><nd ref="6"/><nd ref="7"/><nd ref="5"/></way>
            <way id="13"><nd ref="8"/><nd ref="9"/><nd ref="404"/><tag k="highway" v="residential"/><tag k="name" v="Mill Lane"/></way>
            <relation id="20"><member type="way" ref="10" role="outer"/><member type="way" ref="11" role="outer"/>
            <member type="way" ref="12" role="inner"/><tag k="type" v="multipolygon"/><tag k="building" v="yes"/><tag k="height" v="12,5 m"/></relation></osm>
            """);
        var store = ExtractStore.Open(extract, _folder);
        var tile = MapTile.FromCoordinates(IFeatureSource.Zoom, 10.0015, 50.0013);
        Assert.True(store.Reaches(new(10.0015, 50.0013)));
        Assert.False(store.Reaches(new(11, 50)));

        var records = store.Load(tile);
        var house = Assert.Single(records, r => r.Kind == FeatureKind.ExtrudedStructure);
        Assert.Equal((2, 12.5f), (house.RingCount, house.Height));
        var street = Assert.Single(records, r => r.Kind == FeatureKind.Segment);
        Assert.Equal("Mill Lane", street.Name);
        Assert.All(street.Points, p => Assert.InRange(p.X, -0.1f, (float)Mercator.TileSize(IFeatureSource.Zoom) + 0.1f));

        var roof = new List<Vector2>();
        Triangulator.Fill(house, roof);
        float covered = 0;
        for (var i = 0; i < roof.Count; i += 3)
            covered += Triangulator.SignedArea([roof[i], roof[i + 1], roof[i + 2]]);
        Assert.Equal(MathF.Abs(Triangulator.SignedArea(house.Ring(0))) - MathF.Abs(Triangulator.SignedArea(house.Ring(1))), covered, covered * 0.001f);

        // What a power cut has damaged is made anew.
        var tiles = Directory.GetFiles(_folder, "*.tiles").Single();
        byte[] sound = File.ReadAllBytes(tiles), damaged = [.. sound];
        damaged.AsSpan(20..(int)BitConverter.ToInt64(sound, 8)).Clear();
        File.WriteAllBytes(tiles, damaged);
        Assert.Equal(records.Count, store.Load(tile).Count);
        Assert.Equal(sound, File.ReadAllBytes(tiles));

        var made = Directory.GetFiles(_folder, "*.tiles").Select(File.GetLastWriteTimeUtc).Single();
        Assert.Equal(records.Count, ExtractStore.Open(extract, _folder).Load(tile).Count);
        Assert.Equal(made, Directory.GetFiles(_folder, "*.tiles").Select(File.GetLastWriteTimeUtc).Single());

        // The extract may be away, with its drive or for good.
        File.Delete(extract);
        ExtractStore.Tidy(_folder, extract);
        Assert.Equal(records.Count, ExtractStore.Open(extract, _folder).Load(tile).Count);
    }

    [Fact]
    public void A_disk_holds_no_tiles_that_are_of_no_use()
    {
        const string Street = "<osm><node id='1' lat='50' lon='10'/><node id='2' lat='50.001' lon='10.001'/>"
            + "<way id='3'><nd ref='1'/><nd ref='2'/><tag k='highway' v='residential'/></way></osm>";
        string town = Write("town.osm.gz", Street), village = Write("village.osm.gz", Street), maps = Path.Combine(_folder, "maps");
        ExtractStore.Open(town, maps);
        var tiles = Assert.Single(Directory.GetFiles(maps));

        // Whatever is written there meets a full disk.
        File.Delete(tiles);
        File.CreateSymbolicLink(tiles + ".new", "/dev/full");
        Assert.Equal("NotStored", Assert.Throws<MapExtractException>(() => ExtractStore.Open(town, maps)).Reason);
        Assert.Empty(Directory.GetFiles(maps));

        var store = ExtractStore.Open(town, maps);
        ExtractStore.Open(village, maps);
        File.WriteAllText(Path.Combine(maps, "0123456789ABCDEF.tiles.new"), "cut off");
        var own = Path.Combine(maps, "village.tiles.osm.gz");
        File.Copy(village, own);
        ExtractStore.Tidy(maps, town, "");
        Assert.Equal([tiles, own], Directory.GetFiles(maps).Order(StringComparer.Ordinal));

        // Whoever makes room on his disk may do so while the game runs, and again.
        for (var i = 0; i < 2; i++)
        {
            Directory.Delete(maps, recursive: true);
            Assert.NotEmpty(store.Load(MapTile.FromCoordinates(IFeatureSource.Zoom, new GeoCoordinates(10.0005, 50.0005))));
        }
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("<bounds minlat='50' minlon='10' maxlat='50.04' maxlon='10.06'/>", true)]
    [InlineData("<bounds minlat='50' minlon='10' maxlat='50.02' maxlon='10.06'/><bounds minlat='50.02' minlon='10' maxlat='50.04' maxlon='10.06'/>", true)]
    public void An_extract_knows_all_within_its_bounds_and_else_only_where_somebody_has_looked(string bounds, bool field)
    {
        // A street around a field of 400 m, and a border that runs through an area ten times as wide.
        var store = ExtractStore.Open(Write("field.osm.gz", $"""
            <osm>{bounds}
            <node id="1" lat="50.018" lon="10.027"/><node id="2" lat="50.018" lon="10.033"/><node id="3" lat="50.022" lon="10.033"/>
            <node id="4" lat="50.022" lon="10.027"/><node id="5" lat="50" lon="10"/><node id="6" lat="50.04" lon="10.06"/>
            <way id="10"><nd ref="1"/><nd ref="2"/><nd ref="3"/><nd ref="4"/><nd ref="1"/><tag k="highway" v="residential"/></way>
            <way id="11"><nd ref="5"/><nd ref="6"/><tag k="boundary" v="administrative"/></way></osm>
            """), _folder);
        Assert.Equal([true, true, field, field, false], new[] { (50.02, 10.03), (50.018, 10.03), (50.016, 10.03), (50.03, 10.045), (50.02, 10.07) }.Select(place =>
        {
            (var x, var y) = Mercator.FromCoordinates(place.Item1, place.Item2);
            return store.Knows(x, y);
        }));
    }

    [Theory]
    [InlineData("<nd ref='3'/><nd ref='1'/><tag k='leisure' v='nature_reserve'/><tag k='boundary' v='protected_area'/>", 50.004)]
    [InlineData("<tag k='highway' v='residential'/>", 50)]
    public void An_extract_without_bounds_opens_where_its_only_way_is(string way, double north)
    {
        var store = ExtractStore.Open(Write("reserve.osm.gz", FormattableString.Invariant($"""
            <osm><node id="1" lat="50" lon="10"/><node id="2" lat="50" lon="10.006"/><node id="3" lat="{north}" lon="10.006"/>
            <way id="10"><nd ref="1"/><nd ref="2"/>{way}</way></osm>
            """)), _folder);
        Assert.InRange(store.Heart.DistanceTo(new GeoCoordinates(10.003, 50.002)), 0, 1000);
    }

    [Theory]
    [InlineData("", "NoMap")]
    [InlineData("<osm></osm>", "NoMap")]
    [InlineData("<osm><node id='2' lat='50' lon='10'/><node id='1' lat='50'", "Damaged")]
    [InlineData("<osm><bounds minlat='47' minlon='6' maxlat='55' maxlon='15'/>", "TooWide")]
    [InlineData("<osm><bounds minlat='50' minlon='10' maxlat='50.1' maxlon='10.1'/><node id='1' lat='50' lon='10'/></osm>", "Empty")]
    [InlineData("<osm><node id='1' lat='north' lon='1'/></osm>", "Unreadable")]
    [InlineData("<osm><node id='1' lat='50' lon='1e9'/></osm>", "Unreadable")]
    [InlineData("<osm><node id='1' lat='NaN' lon='10'/></osm>", "Unreadable")]
    [InlineData("<osm><node id='99999999999999999999' lat='50' lon='10'/></osm>", "Unreadable")]
    public void A_broken_extract_says_what_is_wrong(string text, string reason)
    {
        var file = Write("broken.osm.gz", text);
        Assert.Equal(reason, Assert.Throws<MapExtractException>(() => ExtractStore.Open(file, _folder)).Reason);
    }

    [Theory]
    [InlineData("504B0304", "Packed")]
    [InlineData("425A6839", "Packed")]
    [InlineData("FD377A58", "Packed")]
    [InlineData("0000000D", "Binary")]
    [InlineData("", "NoMap")]
    public void A_file_in_another_form_says_so_whatever_its_name(string begin, string reason)
    {
        var file = Path.Combine(_folder, "town.osm");
        File.WriteAllBytes(file, Convert.FromHexString(begin));
        Assert.Equal(reason, Assert.Throws<MapExtractException>(() => ExtractStore.Open(file, _folder)).Reason);
    }

    [Fact]
    public void A_small_file_can_not_claim_the_whole_memory()
    {
        const string Bounds = "<osm><bounds minlat='48' minlon='10' maxlat='49.6' maxlon='12.6'/><node id='1' lat='48' lon='10'/><node id='2' lat='49.6' lon='12.6'/>";
        string letters = new('x', 90_000), points = string.Concat(Enumerable.Repeat("<nd ref='1'/><nd ref='2'/>", 1000));
        var longTags = string.Concat(Enumerable.Repeat($"<tag k='note' v='{letters}'/>", 1300));
        var wideWays = string.Concat(Enumerable.Range(4, 20).Select(id => $"<way id='{id}'>{points}<tag k='highway' v='residential'/></way>"));
        var members = string.Concat(Enumerable.Range(1, 33_000).Select(id => $"<member type='way' ref='{id}' role='outer'/>"));
        var lakes = "<node id='3' lat='48' lon='12.6'/><node id='4' lat='49.6' lon='10'/>" + string.Concat(Enumerable.Range(5, 5).Select(id =>
            $"<way id='{id}'><nd ref='1'/><nd ref='3'/><nd ref='2'/><nd ref='4'/><nd ref='1'/><tag k='natural' v='water'/></way>"));
        // Each of these lakes has the same 200 shores.
        var round = string.Concat(Enumerable.Repeat("<nd ref='1'/><nd ref='3'/>", 999)) + "<nd ref='1'/>";
        var shores = "<node id='3' lat='48.001' lon='10.001'/>" + string.Concat(Enumerable.Range(4, 200).Select(id => $"<way id='{id}'>{round}</way>"));
        var sides = string.Concat(Enumerable.Range(4, 200).Select(id => $"<member type='way' ref='{id}'/>"));
        var sharedShores = shores + string.Concat(Enumerable.Range(1, 4).Select(id =>
            $"<relation id='{id}'>{sides}<tag k='type' v='multipolygon'/><tag k='natural' v='water'/></relation>"));
        foreach ((var content, var reason) in ((string, string)[])
        [
            (lakes, "TooWide"),
            (sharedShores, "TooLarge"),
            ($"<way id='3'>{longTags}</way>", "TooLarge"),
            (wideWays, "TooLarge"),
            ($"<way id='3'>{points}<nd ref='1'/></way>", "Damaged"),
            ($"<way id='3'><tag k='note' v='{letters}{letters}'/></way>", "Damaged"),
            ($"<relation id='3'>{members}</relation>", "Damaged"),
            ("<a><b><c><d/></c></b></a>", "Damaged"),
        ])
        {
            var file = Write("claims.osm.gz", $"{Bounds}{content}</osm>");
            Assert.InRange(new FileInfo(file).Length, 0, 2 << 20);
            Assert.Equal(reason, Assert.Throws<MapExtractException>(() => ExtractStore.Open(file, _folder)).Reason);
        }
    }

    [Fact]
    public void Each_way_counts_once_in_an_area_and_each_hole_in_the_land_around_it()
    {
        static string Square(int id, int half)
        {
            (int X, int Y)[] corners = [(-half, -half), (half, -half), (half, half), (-half, half)];
            return string.Concat(corners.Select((corner, i) => $"<node id='{id}{i}' lat='{50 + corner.Y / 1000m}' lon='{10 + corner.X / 1000m}'/>"))
                + $"<way id='{id}'><nd ref='{id}0'/><nd ref='{id}1'/><nd ref='{id}2'/><nd ref='{id}3'/><nd ref='{id}0'/></way>";
        }

        static string Members(string role, params int[] ways) =>
            string.Concat(ways.SelectMany(way => Enumerable.Repeat($"<member type='way' ref='{way}' role='{role}'/>", 1000)));

        // A wood with a clearing, in which a grove stands around a clearing of its own.
        var file = Write("rings.osm", $"<osm>{Square(1, 4)}{Square(2, 3)}{Square(3, 2)}{Square(4, 1)}"
            + $"<relation id='5'>{Members("outer", 1, 3)}{Members("inner", 2, 4)}<tag k='type' v='multipolygon'/><tag k='natural' v='wood'/></relation></osm>");
        var woods = OsmReader.Read(file).Features;
        Assert.Equal(2, woods.Count);
        Assert.All(woods, wood => Assert.Equal(2, wood.Rings.Count));
    }

    [Fact]
    public void An_area_that_crosses_itself_again_and_again_is_filled_before_anybody_waits()
    {
        var random = new Random(3);
        Vector2[] points = [.. Enumerable.Range(0, 20_000).Select(_ => new Vector2(random.Next(1000), random.Next(1000)))];
        var area = new FeatureRecord { PlaceId = "w1", Kind = FeatureKind.AreaWater, Points = points };
        var triangles = new List<Vector2>();
        Triangulator.Fill(area, triangles);
        Assert.NotEmpty(triangles);
    }

    [Fact]
    public void An_extract_that_was_cut_short_on_its_way_is_damaged()
    {
        var nodes = string.Concat(Enumerable.Range(1, 5000).Select(i => $"<node id='{i}' lat='50' lon='10'/>\n"));
        var file = Write("half.osm.gz", $"<osm>{nodes}</osm>");
        var packed = File.ReadAllBytes(file);
        foreach (var broken in new[] { packed[..(packed.Length / 2)], [.. packed[..(packed.Length / 2)], .. new byte[100]] })
        {
            File.WriteAllBytes(file, broken);
            Assert.Equal("Damaged", Assert.Throws<MapExtractException>(() => ExtractStore.Open(file, _folder)).Reason);
        }
    }

    [Fact]
    public void The_sea_lies_to_the_right_of_its_shore()
    {
        // A shore from the south to the north border with an island east of it: the water is in the east.
        List<List<(double, double)>> shores = [[(4, 5), (5, 12)], [(4, -2), (4, 5)], [(7, 4), (8, 4), (8, 5), (7, 5), (7, 4)]];
        var sea = Assert.Single(Coast.FindSea(shores, (0, 0, 10, 10), []));
        Assert.Equal(2, sea.Count);
        Assert.True(Shapes.Contains(sea[0], (9, 9)));
        Assert.False(Shapes.Contains(sea[0], (1, 5)));
        Assert.Empty(Coast.FindSea([], (0, 0, 10, 10), []));
    }

    [Theory]
    [InlineData(" /a/b c.osm ", "/a/b c.osm")]
    [InlineData("\"/a/b.osm\"", "/a/b.osm")]
    [InlineData("'/a/b.osm'", "/a/b.osm")]
    [InlineData("file:///a/b%20c.osm", "/a/b c.osm")]
    [InlineData("~/b.osm", "{home}/b.osm")]
    [InlineData("", "")]
    public void A_map_is_found_however_its_path_was_copied(string text, string path)
    {
        path = path.Replace("{home}", Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
        Assert.Equal(path.Length == 0 ? "" : Path.GetFullPath(path), MapExtract.FindPath(text));
    }

    private string Write(string name, string text)
    {
        var file = Path.Combine(_folder, name);
        using var stream = new GZipStream(File.Create(file), CompressionLevel.Fastest);
        stream.Write(Encoding.UTF8.GetBytes(text));
        return file;
    }
}
