namespace Ashmere.Client.Tests.Map.Location;

using Ashmere.Map;
using Ashmere.Map.Features;
using Ashmere.Model;

public sealed class DesktopPlaceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose()
    {
        World.Current.Quit();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData("52.0116, 4.3571", "52.01160, 4.35710")]
    [InlineData(" -33.9;18.4 ", "-33.90000, 18.40000")]
    [InlineData("52,5163 13,3777", "52.51630, 13.37770")]
    [InlineData("52,5163, 13,3777", "52.51630, 13.37770")]
    [InlineData("52,13", "52.00000, 13.00000")]
    [InlineData("52", null)]
    [InlineData("north, 5", null)]
    [InlineData("91, 0", null)]
    public void Places_are_read_as_people_write_them(string text, string? place)
    {
        var world = Start();
        var desk = world.Use<DesktopPlace>();
        var before = desk.Text;
        Assert.Equal(place != null, desk.Choose(text));
        Assert.Equal(place ?? before, desk.Text);
    }

    [Fact]
    public void The_player_goes_on_where_he_stopped_even_outside_of_his_map()
    {
        var first = Start();
        first.Use<MapExtract>().Choose(WriteTown());
        WaitForMap(first);
        Assert.InRange(new GeoCoordinates(10.003, 50.002).DistanceTo(first.Use<DesktopPlace>().Place), 0, 1000);
        first.Use<DesktopPlace>().Place = new GeoCoordinates(4.3571, 52.0116);
        first.Quit();

        var second = Start();
        WaitForMap(second);
        Assert.Equal("52.01160, 4.35710", second.Use<DesktopPlace>().Text);
    }

    [Fact]
    public void A_map_that_was_missing_opens_when_it_is_named_again()
    {
        var world = Start();
        var extract = world.Use<MapExtract>();
        var town = Path.Combine(_folder, "town.osm");
        extract.Choose(town);
        Wait(world, () => extract.Problem.Length > 0);
        WriteTown();
        extract.Choose(town);
        Assert.Equal("", extract.Problem);
        WaitForMap(world);
    }

    private static void WaitForMap(World world)
    {
        var opened = false;
        world.Use<MapExtract>().Opened += _ => opened = true;
        Wait(world, () => opened);
    }

    /// <summary>The news comes from another thread.</summary>
    private static void Wait(World world, Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        world.Frame(0.02f);
        return condition();
    }, TimeSpan.FromSeconds(30)));

    private string WriteTown()
    {
        var town = Path.Combine(_folder, "town.osm");
        File.WriteAllText(town, """
            <osm><bounds minlat="50" minlon="10" maxlat="50.004" maxlon="10.006"/><node id="1" lat="50.001" lon="10.001"/><node id="2" lat="50.002" lon="10.002"/>
            <way id="3"><nd ref="1"/><nd ref="2"/><tag k="highway" v="residential"/></way></osm>
            """);
        return town;
    }

    private World Start()
    {
        var world = new World();
        (world.Use<Folders>().Persistent, world.Use<Folders>().Temporary) = (_folder, Path.Combine(_folder, "cache"));
        _ = world.Use<DesktopPlace>();
        return world;
    }
}
