namespace Ashmere.Tests;

using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model.Map;
using Ashmere.Model.Map.Dynamic;
using Korvane.Sdk.Spatial;

/// <summary>What the streets offer to a new player who walks for half an hour, always to what is nearest, and plays it.</summary>
public sealed class WalkTests
{
    private const int WalkSeconds = 30 * 60, FightSeconds = 75, StashSeconds = 5;

    /// <summary>In metres a second.</summary>
    private const double Pace = 1.4;

    /// <summary>In degrees to each side: what a telephone shows.</summary>
    private const double Sight = 18;

    private static readonly DateTimeOffset s_noon = DateTimeOffset.Parse("2027-06-21 12:00Z");

    private readonly Ged _ged = Ged.Instance = Game.ReadGameData(name => File.ReadAllBytes(Path.Combine(GameRun.Shipped, name)));
    private readonly PlayerModel _player = new() { Level = 1 };
    private readonly Dictionary<S2CellId, Region> _regions = [];
    private readonly RegionSurvey _survey;

    public WalkTests() => _survey = new RegionSurvey([new GrownTown()], _ged.Where<MissionPlacement>(null));

    [Theory]
    [InlineData(48.2, 11.5)]
    [InlineData(-33.86, 151.2)]
    [InlineData(35.68, 139.7)]
    public void Something_to_do_is_never_more_than_a_minute_away_and_the_next_is_in_sight(double latitude, double longitude)
    {
        var place = new GeoCoordinates(longitude, latitude);
        var resting = new Dictionary<string, double>();
        for (double second = 0; second < WalkSeconds;)
        {
            List<MissionPoint> open = [.. FindMissions(place, s_noon.AddSeconds(second)).Where(point => resting.GetValueOrDefault(point.Id) <= second)];
            var next = open.MinBy(point => place.DistanceTo(point.Position))!;
            double distance = place.DistanceTo(next.Position), way = Math.Max(0, distance - Placement(next).InteractionDistance);
            Assert.True(way / Pace <= 60, $"After {second:0} s, {way:0} m without anything to do");
            if (way > 0)
            {
                var heading = Heading(place, next);
                Assert.True(
                    open.Count(point => place.DistanceTo(point.Position) < Placement(point).VisibilityDistance
                        && Math.Abs(Math.IEEERemainder(Heading(place, point) - heading, 360)) < Sight) > 3,
                    $"After {second:0} s, little to walk to");
                var (north, east) = (next.Position.Latitude - place.Latitude, next.Position.Longitude - place.Longitude);
                place = new GeoCoordinates(place.Longitude + east * way / distance, place.Latitude + north * way / distance);
            }

            second += way / Pace + (next.Type == MissionType.Stash ? StashSeconds : FightSeconds);
            resting[next.Id] = second + Placement(next).RespawnMinutes * 60;
        }
    }

    /// <summary>A corner is what lies within a minute of it.</summary>
    [Fact]
    public void Every_corner_offers_something_else_in_the_evening()
    {
        GeoCoordinates[] corners = [.. Enumerable.Range(0, 15).Select(i => new GeoCoordinates(11.5, 48.2).AddMeters(i * 100, i * 30))];
        var noon = Array.ConvertAll(corners, corner => Describe(corner, s_noon));
        var evening = Array.ConvertAll(corners, corner => Describe(corner, s_noon.AddHours(8)));
        Assert.All(corners.Select((_, i) => i), i => Assert.NotEqual(noon[i], evening[i]));

        string Describe(GeoCoordinates corner, DateTimeOffset time) => string.Join('\n', FindMissions(corner, time)
            .Where(point => corner.DistanceTo(point.Position) < Placement(point).InteractionDistance + 60 * Pace)
            .Select(point =>
            {
                point.Update(time.ToUnixTimeMilliseconds(), _ged, _player, 1);
                return $"{point.Id} {point.MissionSubtype.Id} {point.Flavor?.Id}";
            }));
    }

    private static double Heading(GeoCoordinates from, MissionPoint to) => Math.Atan2(
        (to.Position.Longitude - from.Longitude) * Math.Cos(from.Latitude * Math.PI / 180), to.Position.Latitude - from.Latitude) * 180 / Math.PI;

    private MissionPlacement Placement(MissionPoint point) => _ged.Get<MissionPlacement>(point.DerivedType.ToString());

    /// <summary>Those that are open from the first day on.</summary>
    private IEnumerable<MissionPoint> FindMissions(GeoCoordinates place, DateTimeOffset time)
    {
        var here = S2CellId.FromDegrees(place.Latitude, place.Longitude, RegionSurvey.RegionLevel);
        return here.GetAllNeighbors().Append(here).SelectMany(cell =>
        {
            if (!_regions.TryGetValue(cell, out var region))
                _regions.Add(cell, region = _survey.FindRegions(cell)[0]);
            return region.MissionPoints.Concat(RegionScheduler.RetrieveScheduledMissionPoints(_ged, _player, region, time.ToUnixTimeMilliseconds()));
        }).Where(point => point.Type is MissionType.Encounter or MissionType.Stash);
    }
}
