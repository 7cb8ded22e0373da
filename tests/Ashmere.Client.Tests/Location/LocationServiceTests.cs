/*
 * Checks how the location service smooths the fixes of a device and how it rates them. MockDevice
 * feeds in fixes and plays frames, and the smoothed place arrives by event in _smoothed. Find
 * plays 0.1 seconds itself, which count towards a glide along with the time given to PlayFor.
 * Since fixes build on one another, the order and the seconds of the calls matter.
 */
namespace Ashmere.Client.Tests.Map.Location;

using Ashmere.Map;
using Ashmere.Model;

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
        // The glide lasts as long as the second between the fixes. After 0.1 and 0.4 seconds the
        // player is halfway, at about 15 metres.
        Assert.InRange(PlayFor(0.4f), 10, 20);
        Assert.Equal(30, PlayFor(0.8f));

        // No way takes more than five seconds.
        _device.Find(meters: 80, second: 109);
        // The fixes are eight seconds apart, but the glide takes five: after 2.5 seconds he has
        // gone 25 of the 50 metres and is at about 55.
        Assert.InRange(PlayFor(2.4f), 50, 60);
        Assert.Equal(80, PlayFor(2.8f));

        // After a gap of 62 seconds he jumps even a short way; the next fix makes him jump because
        // 105 metres are too far.
        _device.Find(meters: 85, second: 171);
        Assert.Equal(85, PlayFor(0.1f));
        _device.Find(meters: 190, second: 172);
        Assert.Equal(190, PlayFor(0.1f));
    }

    [Fact]
    public void The_date_line_is_a_line_like_any_other()
    {
        _device.Find(new GeoCoordinates(179.9999, -16.8), 100);
        List<double> seen = [];
        _device.Service.OnInterpolatedLocationChanged += (_, place) => seen.Add(place.Longitude);
        _device.Find(new GeoCoordinates(-179.9999, -16.8), 101);
        _device.Play(1.2f);
        // The places are 0.0002 degrees apart across the line. A plain average of the longitudes
        // would lead through 0, right around the globe.
        Assert.Contains(seen, longitude => longitude is > -180 and < -179.9999);
        Assert.All(seen, longitude => Assert.InRange(double.Abs(longitude), 179.9998, 180));

        // A place that was kept before it was wrapped.
        _device.Service.ReturnToFreeRoamLastLocation(new GeoCoordinates(180.0001, -16.8));
        // 180.0001 is wrapped to -179.9999, the same place.
        Assert.Equal(-179.9999, _smoothed.Longitude, 6);
        // A move to the west leads back over the line, from -179.9999 to about 179.9999.
        _device.Service.ApplyFreeRoamMovement(-20, 0, 5);
        _device.Play(0.1f);
        Assert.Equal(179.9999, _smoothed.Longitude, 4);
    }

    /// <summary>
    /// An accuracy of 100 is just good enough, while 0 and NaN count as inaccurate. A device that
    /// is not running makes even a good fix unavailable.
    /// </summary>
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
        // Rounded so that the end of a glide can be compared exactly. The distance has no sign,
        // which is enough as the fixes lead north from the start.
        return double.Round(MockDevice.Start.DistanceTo(_smoothed));
    }
}
