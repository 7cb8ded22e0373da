namespace Ashmere.Map;

/// <summary>Where the sun stands, to about a degree: enough to light a map.</summary>
public static class SolarPosition
{
    /// <summary>Height above the horizon and direction clockwise from north, in degrees.</summary>
    public static (double Altitude, double Azimuth) At(GeoCoordinates place, DateTime utc)
    {
        var days = (utc - new DateTime(2000, 1, 1, 12, 0, 0, DateTimeKind.Utc)).TotalDays;
        var anomaly = Radians(357.529 + 0.98560028 * days);
        var longitude = Radians(280.459 + 0.98564736 * days + 1.915 * Math.Sin(anomaly) + 0.02 * Math.Sin(2 * anomaly));
        var tilt = Radians(23.439 - 0.00000036 * days);
        var declination = Math.Asin(Math.Sin(tilt) * Math.Sin(longitude));
        var ascension = Math.Atan2(Math.Cos(tilt) * Math.Sin(longitude), Math.Cos(longitude));
        var siderealTime = Radians((18.697374558 + 24.06570982441908 * days) * 15 + place.Longitude);
        double hour = siderealTime - ascension, latitude = Radians(place.Latitude);
        var altitude = Math.Asin(Math.Sin(latitude) * Math.Sin(declination) + Math.Cos(latitude) * Math.Cos(declination) * Math.Cos(hour));
        var azimuth = Math.Atan2(-Math.Sin(hour), Math.Tan(declination) * Math.Cos(latitude) - Math.Sin(latitude) * Math.Cos(hour));
        return (Degrees(altitude), (Degrees(azimuth) + 360) % 360);

        static double Radians(double degrees) => degrees * Math.PI / 180;
        static double Degrees(double radians) => radians * 180 / Math.PI;
    }

    /// <summary>As a rotation: its pitch is the height, counted down from 360 below the horizon.</summary>
    public static Quaternion RotationAt(GeoCoordinates place, DateTime utc)
    {
        (var altitude, var azimuth) = At(place, utc);
        return Angles.ToRotation((float)altitude, (float)azimuth);
    }
}
