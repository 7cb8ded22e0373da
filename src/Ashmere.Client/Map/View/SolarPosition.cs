using System.Numerics;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>Where the sun stands, to about a degree: enough to light a map.</summary>
public static class SolarPosition
{
    /// <summary>Height above the horizon and direction clockwise from north, in degrees.</summary>
    public static (double Altitude, double Azimuth) At(GeoCoordinates place, DateTime utc)
    {
        double days = (utc - new DateTime(2000, 1, 1, 12, 0, 0, DateTimeKind.Utc)).TotalDays;
        double anomaly = Radians(357.529 + 0.98560028 * days);
        double longitude = Radians(280.459 + 0.98564736 * days + 1.915 * Math.Sin(anomaly) + 0.02 * Math.Sin(2 * anomaly));
        double tilt = Radians(23.439 - 0.00000036 * days);
        double declination = Math.Asin(Math.Sin(tilt) * Math.Sin(longitude));
        double ascension = Math.Atan2(Math.Cos(tilt) * Math.Sin(longitude), Math.Cos(longitude));
        double siderealTime = Radians((18.697374558 + 24.06570982441908 * days) * 15 + place.Longitude);
        double hour = siderealTime - ascension, latitude = Radians(place.Latitude);
        double altitude = Math.Asin(Math.Sin(latitude) * Math.Sin(declination) + Math.Cos(latitude) * Math.Cos(declination) * Math.Cos(hour));
        double azimuth = Math.Atan2(-Math.Sin(hour), Math.Tan(declination) * Math.Cos(latitude) - Math.Sin(latitude) * Math.Cos(hour));
        return (Degrees(altitude), (Degrees(azimuth) + 360) % 360);

        static double Radians(double degrees) => degrees * Math.PI / 180;
        static double Degrees(double radians) => radians * 180 / Math.PI;
    }

    /// <summary>As a rotation: its pitch is the height, counted down from 360 below the horizon.</summary>
    public static Quaternion RotationAt(GeoCoordinates place, DateTime utc)
    {
        (double altitude, double azimuth) = At(place, utc);
        return Angles.ToRotation((float)altitude, (float)azimuth);
    }
}
