/*
 * Checks how mission points are spread over map regions and how RegionProvider hands those regions
 * out. The first tests call RegionSurvey directly with a grown, a sparse or a counting source of
 * features. The later ones go through Get, which notes the id of the region found or "none" in
 * _got, and Wait, which runs frames until enough answers are there. They share a world and a
 * temporary folder, both made anew for each test, and depend on regions at level 14 that are
 * served by one file per parent at level 13.
 */
namespace Ashmere.Client.Tests.Map;

using System.Net;
using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Korvane.Sdk.Spatial;

public sealed class RegionTests : IDisposable
{
    private static readonly S2CellId s_cell = S2CellId.FromDegrees(48.2, 11.5, 14);
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly World _world = new();
    private readonly Ged _ged;
    private readonly List<string> _got = [];

    public RegionTests()
    {
        // Both folders lead to the temporary one, so that regions stored by one test don't answer
        // another.
        _world.Use<Folders>().Persistent = _world.Use<Folders>().Temporary = _folder;
        _ged = Tunables.Set(
            ("Map.Region.ContainerCellLevel", 13), ("Map.PlayableLocations.Retries", 0),
            ("Map.PlayableLocations.IncreaseWaitPerRetryMilliseconds", 0), ("Map.PlayableLocations.MaxWaitMilliseconds", 0));
        // The placements are set before Initialize is called on the same object.
        _ged.MissionPlacement = [new() { Id = "Stash", DensityPerSquareKilometer = 20 }, new() { Id = "InfestedSite", DensityPerSquareKilometer = 5 }];
        _ged.Initialize();
    }

    public void Dispose() => Leftovers.Clear(_folder);

    /// <summary>Also those of neighbouring regions, whoever asks for them.</summary>
    [Fact]
    public void Places_lie_beside_streets_and_keep_apart()
    {
        IFeatureSource[] town = [new GrownTown()];
        var survey = new RegionSurvey(town, _ged.MissionPlacement!);
        Region[] regions = [.. s_cell.Parent(13).GetAllNeighbors().Append(s_cell.Parent(13)).SelectMany(survey.FindRegions)];
        MissionPoint[] points = [.. regions.SelectMany(r => r.MissionPoints.Concat(r.DynamicMissionPoints))];

        // The parent cell and its eight neighbours make 9 cells at level 13, with 4 regions each.
        Assert.Equal(36, regions.Length);
        Assert.Equal(points.Length, points.DistinctBy(p => p.Id).Count());
        Assert.InRange(points.Length / 36.0, 15, 35);
        // Compares points across all regions, so two on either side of a border must keep 37
        // metres apart as well.
        Assert.True(points.All(p => !points.Any(other => other != p && other.Position.DistanceTo(p.Position) < 37)));
        // The region must come out the same, in the same order, whether it is asked for alone or
        // through its parent.
        Assert.Equal(
            survey.FindRegions(s_cell)[0].MissionPoints.Select(p => (p.Id, p.Type)),
            regions.Single(r => r.Id == s_cell.ToToken()).MissionPoints.Select(p => (p.Id, p.Type)));
    }

    [Fact]
    public void Where_streets_are_few_the_story_still_finds_its_places()
    {
        MissionPlacement[] placements = [new() { Id = "Encounter", DensityPerSquareKilometer = 90 }, new() { Id = "Stash", DensityPerSquareKilometer = 22 }];
        foreach (var region in new RegionSurvey([new Countryside()], placements).FindRegions(s_cell.Parent(13)))
        {
            // Checked region by region, since an average could hide one that was left without
            // places.
            Assert.InRange(region.DynamicMissionPoints.Length, 2, 6);
            Assert.InRange(region.MissionPoints.Length, 2 * region.DynamicMissionPoints.Length, 30);
        }
    }

    /// <summary>
    /// The cases lie by the poles, on both sides of the 180th meridian and close to the northern
    /// limit of the Mercator map, where a box drawn around a cell could easily span the globe.
    /// </summary>
    [Theory]
    [InlineData(89.99, 10)]
    [InlineData(-89.99, -170)]
    [InlineData(-16.8, 179.9999)]
    [InlineData(-16.8, -179.9999)]
    [InlineData(84.9, 15.6)]
    public void Nobody_surveys_half_the_world_for_a_region_at_its_edge(double latitude, double longitude)
    {
        var town = new CountedTown();
        Assert.Equal(4, new RegionSurvey([town], _ged.MissionPlacement!).FindRegions(S2CellId.FromDegrees(latitude, longitude, 13)).Count);
        Assert.InRange(town.Tiles, 0, CountedTown.Most);
    }

    [Fact]
    public void One_file_answers_all_who_wait_for_its_regions()
    {
        // Another child of the same parent, so its region belongs in the same file.
        var neighbour = s_cell.Parent(13).GetChildren(14).First(cell => cell != s_cell);
        Get(s_cell);
        Get(neighbour);
        // No frame has run since the two calls, so the second one joined the first request.
        Assert.Equal(1, RegionProvider.LoadingRequests);
        Wait(2);
        Assert.Equal([s_cell.ToToken(), neighbour.ToToken()], _got);
        Get(s_cell);
        // There is no Wait before this: a region that is already loaded is answered within the
        // call.
        Assert.Equal(3, _got.Count);
    }

    [Fact]
    public void A_file_that_cannot_be_read_is_asked_for_again()
    {
        var server = new Server();
        _world.Use<Downloads>().Handler = server;
        // The first round gets the server's broken text, so both callers end with "none". The
        // second finds one region in the mended text, which shows that the failure wasn't kept.
        for (var i = 0; i < 2; i++)
        {
            Get(s_cell, "https://map.test/{2}");
            Get(s_cell.Parent(13).GetChildren(14).First(cell => cell != s_cell), "https://map.test/{2}");
            Wait(2 * i + 2);
            server.Text = $$"""[{"Id":"{{s_cell.ToToken()}}"}]""";
        }

        // The other region isn't in the file.
        Assert.Equal(["none", "none", s_cell.ToToken(), "none"], _got);
    }

    private void Get(S2CellId cell, string address = "streets://regions/{2}.json") => RegionProvider.GetRegion(
        cell, _ged, new MapDatasetManifest { UrlTemplate = address }, null,
        _world.ActiveScene.Add("Host").Add<Host>(), region => _got.Add(region.Id), () => _got.Add("none"));

    /// <summary>
    /// The number is the total in _got since the start of the test, not how many more to wait for.
    /// It gives up after 4000 frames without failing, and leaves that to the assertions that
    /// follow.
    /// </summary>
    private void Wait(int answers)
    {
        for (var i = 0; i < 4000 && _got.Count < answers; i++)
        {
            Thread.Sleep(1);
            _world.Frame(0.01f);
        }
    }

    private sealed class Host : SceneComponent;

    private sealed class CountedTown : IFeatureSource
    {
        public const int Most = 1000;

        public int Tiles { get; private set; }

        public bool Covers(MapTile tile) => true;

        /// <summary>
        /// Throwing at tile 1001 ends a survey that has run away at once, instead of letting it go
        /// on for hours.
        /// </summary>
        public IReadOnlyList<FeatureRecord> Load(MapTile tile) => ++Tiles <= Most ? [] : throw new InvalidOperationException("Too much ground.");
    }

    /// <summary>A road through each tile.</summary>
    private sealed class Countryside : IFeatureSource
    {
        public bool Covers(MapTile tile) => true;

        /// <summary>
        /// The road runs from the left edge to the right edge at the same height, so the roads of
        /// neighbouring tiles join into one.
        /// </summary>
        public IReadOnlyList<FeatureRecord> Load(MapTile tile) =>
            [new() { PlaceId = tile.Path, Kind = FeatureKind.Segment, Usage = (byte)SegmentUsage.Road, Points = [new(0, 300), new((float)Mercator.TileSize(tile.Zoom), 300)] }];
    }

    private sealed class Server : HttpMessageHandler
    {
        /// <summary>
        /// Starts as JSON that breaks off, which can't be parsed.
        /// </summary>
        public string Text { get; set; } = "[{";

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancelled) =>
            Task.FromResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(Text) });
    }
}
