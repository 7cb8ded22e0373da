namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Korvane.Sdk.Spatial;
using Newtonsoft.Json;

public sealed class RegionTests
{
    private readonly TestGame _game = TestGame.Start(ged =>
    {
        ged.Configuration!.AddRange(
        [
            TestData.Set("Map.Region.ContainerCellLevel", 13), TestData.Set("Map.RegionVisitExpirationMinutes", 60),
            TestData.Set("FarhavenMap.ResetDelay", 10),
            new() { Id = "Map.PlayableLocations.EnableGeoblocking", BoolValue = true },
        ]);
        ged.PlayableArea = [Corner("Isle", 0, 0), Corner("Isle", 10, 0), Corner("Hill", 20, 0), Corner("Isle", 0, 10), Corner("Hill", 30, 0), Corner("Hill", 20, 10)];
    });

    [Theory]
    [InlineData("46920bcd", 16, "a/4/46920bcc")]
    [InlineData("46920bcd", 0, "a/56996/46920bcc")]
    [InlineData("46920b", 1, "a/0/46920b")]
    public void A_container_holds_the_regions_of_a_larger_cell(string token, int containers, string address)
    {
        var manifest = new MapDatasetManifest { BatchId = "a", Containers = containers, UrlTemplate = "{0}/{1}/{2}" };
        Assert.Equal(address, Region.GetUrlFor(S2CellId.FromToken(token), _game.Ged, manifest));
    }

    [Fact]
    public void A_region_is_read_from_plain_json_without_the_points_on_the_blacklist()
    {
        var region = JsonConvert.DeserializeObject<Region[]>(
            """
            [{"Id":"46920bcd","Unknown":1,"MissionPoints":[{"Id":"a","Type":1,"Position":{"Longitude":24.9,"Latitude":60.1}},{"Id":"b","SourceId":"way1"}],
            "DynamicMissionPoints":[{"Id":"c","Dynamic":true}],"ContourPoints":[{"x":1,"y":2}]}]
            """)![0];
        region.ApplyBlacklist(new MissionPointBlacklist { Blacklist = "way1,c" });
        JsonConvert.DeserializeObject<Region>("""{"Id":"46920bcb","MissionPoints":null,"DynamicMissionPoints":null}""")!.ApplyBlacklist(new());

        var point = Assert.Single(region.MissionPoints);
        Assert.Equal((MissionType.Stash, 60.1, -1), (point.Type, point.Position.Latitude, point.StorylineMissionUid));
        Assert.Empty(region.DynamicMissionPoints);
        Assert.Equal(0.368828, region.AreaInKm2, 5);
        Assert.Equal(24.9416946, Region.GetGeoCoordinates(region.CellID).Longitude, 6);
    }

    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(9, 9, false)]
    [InlineData(22, 1, true)] // A hill beyond the isle.
    [InlineData(15, 1, false)]
    [InlineData(1, 0, true)] // A corner's own latitude counts as north of it.
    public void Only_the_playable_area_can_be_played_in(int longitude, int latitude, bool isPlayable) =>
        Assert.Equal(isPlayable, PlayableAreaValidator.IsPointInPlayableArea(longitude, latitude, _game.Ged));

    [Fact]
    public void Visits_are_forgotten_when_the_player_comes_elsewhere_later()
    {
        var start = _game.Time;
        Visit("a", 0);
        Visit("b", 30);
        Visit("a", 60); // Not expired yet, so it stays.
        Assert.Equal([("a", 0), ("b", 30)], Visits());
        Visit("a", 61);
        Visit("c", 100);
        Assert.Equal([("a", 61), ("c", 100)], Visits());

        void Visit(string region, int minute)
        {
            _game.Time = start + minute * 60000;
            _game.Run(new VisitRegionCommand(_game.Player, region));
        }

        IEnumerable<(string, int)> Visits() =>
            _game.Player.VisitedRegions.Values.Select(region => (region.Id, (int)((region.VisitTimeUtcUnixMs - start) / 60000)));
    }

    [Fact]
    public void A_paper_map_is_good_for_as_many_uses_a_day_as_the_player_has()
    {
        var (map, ged, player, now) = (new FarhavenMapModel(), _game.Ged, _game.Player, _game.Time);
        _game.Give("FarhavenMap", 2);

        map.UseFarhavenMap(ged, now, player, 100);
        Assert.Equal((1, now + 600000, 100), (map.ResetCount, map.UseCooldownExpirationTime, map.ReportedRefillDay));
        Assert.False(map.IsReadyToUse(ged, now + 600000, player, 100));
        map.UseFarhavenMap(ged, now + 600001, player, 100);
        Assert.False(map.IsReadyToUse(ged, now + 3600000, player, 100));
        Assert.True(map.IsReadyToUse(ged, now + 3600000, player, 101));
        Assert.False(map.IsReadyToUse(ged, now + 3600000, player, 150)); // Nobody lives that far ahead.
    }

    private static PlayableArea Corner(string name, int longitude, int latitude) =>
        new() { Id = $"{name}{longitude}{latitude}", Name = name, Longitude = longitude, Latitude = latitude };
}
