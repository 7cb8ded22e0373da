namespace Ashmere.Client.Tests.Map;

using Ashmere.Map;
using Ashmere.Model;

public sealed class SolarPositionTests
{
    // Noon at the solstice stands 23.4° farther north than at the equinox; known from almanacs.
    [Theory]
    [InlineData(0, 51.48, "2024-06-20T12:02", 61.95, 180)]
    [InlineData(0, 51.48, "2024-12-21T11:58", 15.1, 180)]
    [InlineData(0, 0, "2024-03-20T18:10", -0.7, 270)]
    [InlineData(151.2, -33.87, "2024-12-21T01:53", 79.6, 0)]
    [InlineData(11.57, 49.99, "2024-06-20T00:00", -16, 12)]
    public void The_sun_stands_where_almanacs_have_it(double longitude, double latitude, string utc, double altitude, double azimuth)
    {
        var time = DateTime.SpecifyKind(DateTime.Parse(utc, System.Globalization.CultureInfo.InvariantCulture), DateTimeKind.Utc);
        (var actualAltitude, var actualAzimuth) = SolarPosition.At(new GeoCoordinates(longitude, latitude), time);
        Assert.Equal(altitude, actualAltitude, 1.5);
        Assert.True(Math.Abs(((actualAzimuth - azimuth + 540) % 360) - 180) < 4, $"{actualAzimuth}");
    }
}
