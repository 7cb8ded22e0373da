using Ashmere.Map;
using Ashmere.Model;
using Ashmere.States;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Client.Tests.Map.Location;

public sealed class LocationServiceTests
{
    private static readonly GeoCoordinates s_start = new(24.9, 60.1);

    private readonly World _world = new();
    private readonly LocationService _service;
    private GeoCoordinates _smoothed;

    public LocationServiceTests()
    {
        AssetHolder.Resources = name => name == nameof(BuildConfigurationData)
            ? new BuildConfigurationData { BuildConfigurations = [new() { Branch = "Test" }], ActiveBranch = "Test" }
            : null;
        BuildConfigurationManager.Instance.Load();
        MockLocationProvider.PseudoUpdateIntervalMs = 0;
        _service = new LocationService(new MockLocationProvider());
        _service.OnInterpolatedLocationChanged += (_, place) => _smoothed = place;
        _service.Start(LocationSource.Device, FrameRoutineRunner.Instance, false);
    }

    [Fact]
    public void The_player_glides_from_fix_to_fix_but_jumps_over_long_ways_and_gaps()
    {
        Find(meters: 0, second: 100);
        Assert.Equal(0, PlayFor(0.2f));

        Find(meters: 30, second: 101);
        Assert.InRange(PlayFor(0.5f), 10, 20);
        Assert.Equal(30, PlayFor(0.8f));

        // No way takes more than five seconds.
        Find(meters: 80, second: 109);
        Assert.InRange(PlayFor(2.5f), 50, 60);
        Assert.Equal(80, PlayFor(2.8f));

        Find(meters: 85, second: 171);
        Assert.Equal(85, PlayFor(0.2f));
        Find(meters: 190, second: 172);
        Assert.Equal(190, PlayFor(0.2f));
    }

    [Theory]
    [InlineData(LocationStatus.Running, 100, LocationServiceStatus.LocationAvailable)]
    [InlineData(LocationStatus.Running, 101, LocationServiceStatus.LocationInaccurate)]
    [InlineData(LocationStatus.Running, 0, LocationServiceStatus.LocationInaccurate)]
    [InlineData(LocationStatus.Running, float.NaN, LocationServiceStatus.LocationInaccurate)]
    [InlineData(LocationStatus.Initializing, 5, LocationServiceStatus.LocationUnavailable)]
    public void A_fix_is_worth_what_its_accuracy_says(LocationStatus device, float accuracy, LocationServiceStatus worth) =>
        Assert.Equal(worth, _service.GetStatus(device, new LocationInfo(0, accuracy, 60, 25, 0, 0, 0, 0, 0)));

    /// <summary>The device finds itself so far north of the start.</summary>
    private static void Find(double meters, int second)
    {
        var place = s_start.AddMeters(0, meters);
        MockLocationProvider.LocationQueue.Enqueue(new LocationInfo(0, 5, place.Latitude, place.Longitude, second * 1000, 0, 0, 0, 0));
    }

    /// <summary>How far north the player is then, in whole metres.</summary>
    private double PlayFor(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f)
            _world.Frame(0.1f);

        return double.Round(s_start.DistanceTo(_smoothed));
    }
}
