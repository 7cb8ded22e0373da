/*
 * Checks where a desktop player stands and which map is open, over several starts of the game.
 * Start makes a world on the folder of the test, so a second world finds what the first has saved
 * there, and quitting the first stands for the end of a session. Maps are read on another thread
 * and their results arrive in frames, so tests call Choose and then play frames through Wait or
 * WaitForMap. DesktopPlace follows the opened map and keeps a home to return to when the map is
 * given up with an empty name.
 */
namespace Ashmere.Client.Tests.Map.Location;

using Ashmere.Map;
using Ashmere.Map.Features;
using Ashmere.Model;

public sealed class DesktopPlaceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => Leftovers.Clear(_folder);

    /// <summary>
    /// A comma can divide the two numbers or mark decimals. "52,5163, 13,3777" is divided at the
    /// comma before the space, but the lone comma of "52,13" divides too. A latitude of 91 is out
    /// of range.
    /// </summary>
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
        // Kept to show that a refused text leaves the place as it was.
        var before = desk.Text;
        Assert.Equal(place != null, desk.Choose(text));
        Assert.Equal(place ?? before, desk.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // As one who has written a launcher.
    public void The_player_goes_on_where_he_stopped_even_outside_of_his_map(bool namesItAgain)
    {
        var first = Start();
        var town = WriteTown();
        first.Use<MapExtract>().Choose(town);
        WaitForMap(first);
        // GeoCoordinates takes the longitude first, while Text puts the latitude first. This is
        // the middle of the town's bounds, near which a new map sets the player down.
        Assert.InRange(new GeoCoordinates(10.003, 50.002).DistanceTo(first.Use<DesktopPlace>().Place), 0, 1000);
        Assert.Equal(first.Use<DesktopPlace>().Text, first.Use<Preferences>().GetText("DesktopPlace"));
        // Far outside the town, so the second start must not pull him back to the map.
        first.Use<DesktopPlace>().Place = new GeoCoordinates(4.3571, 52.0116);
        first.Quit();

        var second = Start();
        // Without this line the second world takes the map from its saved settings.
        if (namesItAgain)
            second.Use<MapExtract>().File = town;
        WaitForMap(second);
        Assert.Equal("52.01160, 4.35710", second.Use<DesktopPlace>().Text);
    }

    [Fact]
    public void Whoever_gives_up_the_map_that_took_him_along_is_back_at_home_and_returns_to_where_he_left_it()
    {
        // Home lies outside the town, and the house is at its first node.
        const string home = "52.01160, 4.35710", house = "50.00100, 10.00100";
        var world = Start();
        (var desk, var extract) = (world.Use<DesktopPlace>(), world.Use<MapExtract>());
        desk.Choose(home);
        // As at a start with a map, and at the next one without.
        extract.File = WriteTown();
        extract.Choose(extract.File);
        WaitForMap(world);
        desk.Choose(house);
        world.Quit();

        world = Start();
        (desk, extract) = (world.Use<DesktopPlace>(), world.Use<MapExtract>());
        WaitForMap(world);
        Assert.Equal(house, desk.Text);
        extract.Choose("");
        // Giving up the map leads home, but the house is remembered for the next time this map
        // opens.
        Assert.Equal(home, desk.Text);
        extract.Choose(WriteTown());
        WaitForMap(world);
        Assert.Equal(house, desk.Text);

        // The same by way of another map.
        var city = Path.Combine(_folder, "city.osm");
        // Moves each latitude from 50 to 51 degrees, so the city lies one degree north of the town
        // and the house is not on it.
        File.WriteAllText(city, File.ReadAllText(WriteTown()).Replace("\"50", "\"51", StringComparison.Ordinal));
        foreach (var map in (string[])[city, WriteTown()])
        {
            extract.Choose(map);
            // The old map's store could satisfy the second condition alone, so the file is
            // compared as well.
            Wait(world, () => extract.File == map && extract.Store != null);
            world.Frame(0.02f);
            Assert.Equal(map != city, desk.Text == house);
        }
    }

    [Theory]
    [InlineData(null, null)] // A new player who has named it at his first start has been nowhere else.
    [InlineData("52.01160, 4.35710", "48.20000, 11.50000")] // He has left the map on his own.
    public void Whoever_gives_up_a_map_and_has_no_other_home_stays_where_he_is(string? before, string? chosen)
    {
        var town = WriteTown();
        // Without an earlier place the map is named before DesktopPlace is first used, as at a
        // first start with a map.
        var world = Start(before == null ? town : "");
        (var desk, var extract) = (world.Use<DesktopPlace>(), world.Use<MapExtract>());
        if (before != null)
            desk.Choose(before);
        extract.Choose(town);
        Wait(world, () => extract.Store != null && !extract.IsReading);
        if (chosen != null)
            desk.Choose(chosen);
        var place = desk.Text;
        // Makes sure that he has really left the earlier or default place; otherwise staying and
        // returning would look the same.
        Assert.NotEqual(before ?? "60.15656, 24.90796", place);
        extract.Choose("");
        Assert.Equal(place, desk.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // At a later start, and not in the settings.
    public void Whoever_has_played_without_a_step_before_he_named_a_map_finds_back_too(bool isAtStart)
    {
        var town = WriteTown();
        // This start without a map is what gives him a home: the default place counts although he
        // has not moved. A player whose first start has a map gets none.
        if (isAtStart)
            Start().Quit();

        var world = Start(isAtStart ? town : "");
        (var desk, var extract) = (world.Use<DesktopPlace>(), world.Use<MapExtract>());
        extract.Choose(town);
        Wait(world, () => extract.Store != null && !extract.IsReading);
        Assert.NotEqual("60.15656, 24.90796", desk.Text);
        extract.Choose("");
        Assert.Equal("60.15656, 24.90796", desk.Text);
    }

    [Fact]
    public void The_old_map_stays_until_the_new_one_is_known_to_be_good()
    {
        var first = Start();
        var extract = first.Use<MapExtract>();
        var town = WriteTown();
        extract.Choose(town);
        WaitForMap(first);
        // Counted from here on, so that the opening of the town itself is left out.
        int changes = 0, failures = 0;
        extract.Changed += () => changes++;
        extract.Failed += (_, _) => failures++;
        string picture = Path.Combine(_folder, "town.png"), missing = Path.Combine(_folder, "village.osm");
        File.WriteAllBytes(picture, [0x89, 0x50, 0x4E, 0x47, 0, 1, 2]);
        foreach (var file in (string[])[picture, _folder, missing])
        {
            // A failure is reported in a later frame, so the count before the choice tells this
            // one from the last.
            var before = failures;
            extract.Choose(file);
            Wait(first, () => failures > before);
        }

        Assert.Equal((town, true, 0), (extract.File, extract.IsShown, changes));
        first.Quit();

        var second = Start();
        extract = second.Use<MapExtract>();
        // Known before a frame is played, and still the town: the failed choices were not saved.
        Assert.Equal(town, extract.File);
        // The path that failed in the first world now has a map and can be chosen.
        File.Copy(town, missing);
        extract.Choose(missing);
        Wait(second, () => extract.File == missing && extract.Store != null);
        second.Frame(0.02f);
        second.Quit();

        var third = Start();
        Assert.Equal(missing, third.Use<MapExtract>().File);
        WaitForMap(third);
    }

    [Fact]
    public void A_map_that_is_still_read_outlives_a_look_at_its_name_and_a_mistyped_one()
    {
        var first = Start();
        var extract = first.Use<MapExtract>();
        string town = WriteTown(), city = Path.Combine(_folder, "city.osm");
        File.Copy(town, city);
        // As at a start with a map, and then in the settings.
        extract.File = town;
        // The first pass chooses the file already set at the start, the second changes from an
        // open map to another.
        foreach (var file in (string[])[town, city])
        {
            // A new list in each pass; the handler of the first pass stays subscribed but writes
            // to its own list.
            var problems = new List<string>();
            extract.Failed += (missing, _) => problems.Add(missing);
            extract.Choose(file);
            // Chosen names the new map at once, while File follows when it has been read.
            Assert.Equal((file, true), (extract.Chosen, extract.IsReading));
            // Choosing the same map again must not disturb its reading, nor may the wrong path
            // after it, which merely reports a problem.
            extract.Choose(extract.Chosen);
            extract.Choose("/nowhere.osm");
            Wait(first, () => extract.File == file && !extract.IsReading);
            Assert.Equal(["/nowhere.osm"], problems);
            Assert.Equal(file, first.Use<Preferences>().GetText("Map.Extract"));
        }
    }

    [Fact]
    public void Of_maps_that_are_still_read_the_one_named_last_counts()
    {
        var world = Start();
        var extract = world.Use<MapExtract>();
        // Both files have the same content, so just the path tells which one won.
        string town = WriteTown(), city = Path.Combine(_folder, "city.osm");
        File.Copy(town, city);
        foreach (var file in (string[])[town, city, town])
            extract.Choose(file);
        // The town was asked for first and last; the city in between must not replace it,
        // whichever is read sooner.
        Assert.Equal(town, extract.Chosen);
        Wait(world, () => !extract.IsReading);
        Assert.Equal(town, extract.File);
    }

    [Fact]
    public void A_map_that_was_missing_at_the_start_opens_when_it_is_named_again()
    {
        var world = Start();
        var extract = world.Use<MapExtract>();
        extract.File = Path.Combine(_folder, "town.osm");
        Wait(world, () => extract.Problem.Length > 0);
        // The path is the one already set, so an equal name must still lead to a new attempt.
        extract.Choose(WriteTown());
        Assert.Equal("", extract.Problem);
        WaitForMap(world);
    }

    private static void WaitForMap(World world)
    {
        // Waits for an opening yet to come, so call it before the frames in which the map opens.
        var opened = false;
        world.Use<MapExtract>().Opened += _ => opened = true;
        Wait(world, () => opened);
    }

    /// <summary>The news comes from another thread.</summary>
    private static void Wait(World world, Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // The frame comes before the check, because results from the reading thread are taken up
        // in frames. After 30 seconds without success the test fails.
        world.Frame(0.02f);
        return condition();
    }, TimeSpan.FromSeconds(30)));

    private string WriteTown()
    {
        // The path and content are the same at each call, so calling again just names the town
        // once more.
        var town = Path.Combine(_folder, "town.osm");
        File.WriteAllText(town, """
            <osm><bounds minlat="50" minlon="10" maxlat="50.004" maxlon="10.006"/><node id="1" lat="50.001" lon="10.001"/><node id="2" lat="50.002" lon="10.002"/>
            <way id="3"><nd ref="1"/><nd ref="2"/><tag k="highway" v="residential"/></way></osm>
            """);
        return town;
    }

    private World Start(string map = "")
    {
        var world = new World();
        (world.Use<Folders>().Persistent, world.Use<Folders>().Temporary) = (_folder, Path.Combine(_folder, "cache"));
        // The folders are set before this, and the map before DesktopPlace is first used, which
        // then finds it in place.
        if (map.Length > 0)
            world.Use<MapExtract>().File = map;
        _ = world.Use<DesktopPlace>();
        return world;
    }
}
