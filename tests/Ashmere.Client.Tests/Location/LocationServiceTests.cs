using Ashmere.Map;
using Ashmere.Model;

namespace Ashmere.Client.Tests.Map.Location;

public sealed class LocationServiceTests
{
    private readonly MockDevice _device = new();
    private GeoCoordinates _smoothed;

    public LocationServiceTests() => _device.Service.OnInterpolatedLocationChanged += (_, place) => _smoothed = place;

    [Fact]
    public void The_player_glides_from_fix_to_fix_but_jumps_over_long_ways_and_gaps()
    {
        _device.Find(meters: 0, second: 100);
        Assert.Equal(0, PlayFor(0.1f));

        _device.Find(meters: 30, second: 101);
        Assert.InRange(PlayFor(0.4f), 10, 20);
        Assert.Equal(30, PlayFor(0.8f));

        // No way takes more than five seconds.
        _device.Find(meters: 80, second: 109);
        Assert.InRange(PlayFor(2.4f), 50, 60);
        Assert.Equal(80, PlayFor(2.8f));

        _device.Find(meters: 85, second: 171);
        Assert.Equal(85, PlayFor(0.1f));
        _device.Find(meters: 190, second: 172);
        Assert.Equal(190, PlayFor(0.1f));
    }

    [Theory]
    [InlineData(LocationStatus.Running, 100, LocationServiceStatus.LocationAvailable)]
    [InlineData(LocationStatus.Running, 101, LocationServiceStatus.LocationInaccurate)]
    [InlineData(LocationStatus.Running, 0, LocationServiceStatus.LocationInaccurate)]
    [InlineData(LocationStatus.Running, float.NaN, LocationServiceStatus.LocationInaccurate)]
    [InlineData(LocationStatus.Initializing, 5, LocationServiceStatus.LocationUnavailable)]
    public void A_fix_is_worth_what_its_accuracy_says(LocationStatus device, float accuracy, LocationServiceStatus worth) =>
        Assert.Equal(worth, _device.Service.GetStatus(device, new LocationInfo(0, accuracy, 60, 25, 0, 0, 0, 0, 0)));

    /// <summary>How far north the player is then, in whole metres.</summary>
    private double PlayFor(float seconds)
    {
        _device.Play(seconds);
        return double.Round(MockDevice.Start.DistanceTo(_smoothed));
    }
}
