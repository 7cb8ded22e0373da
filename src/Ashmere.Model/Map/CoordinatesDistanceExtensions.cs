namespace Ashmere.Model;

using Korvane.Sdk.Math;

public static class CoordinatesDistanceExtensions
{
    private const double MetersPerArcMinute = 1853.159616;
    private const double EarthDiameterKm = 12742;
    private const double Deg2Rad = 0.017453292519943295;

    /// <summary>Metres along the earth's surface.</summary>
    public static double DistanceTo(this GeoCoordinates from, GeoCoordinates to)
    {
        if (from.Latitude == to.Latitude && from.Longitude == to.Longitude)
            return 0;

        var fromLatitude = from.Latitude * double.Pi / 180;
        var toLatitude = to.Latitude * double.Pi / 180;
        var longitudeDelta = (from.Longitude - to.Longitude) * double.Pi / 180;
        var cosine = PortableMath.Sin(fromLatitude) * PortableMath.Sin(toLatitude)
            + PortableMath.Cos(fromLatitude) * PortableMath.Cos(toLatitude) * PortableMath.Cos(longitudeDelta);

        // Between places a few centimetres apart, rounding lifts the cosine above 1, where no angle is.
        return PortableMath.Acos(double.Clamp(cosine, -1, 1)) * 180 / double.Pi * 60 * MetersPerArcMinute;
    }

    /// <summary>Kilometres on a slightly different earth than that of <see cref="DistanceTo"/>.</summary>
    public static double DistanceToKm(this GeoCoordinates from, GeoCoordinates to)
    {
        var fromLatitude = from.Latitude * Deg2Rad;
        var toLatitude = to.Latitude * Deg2Rad;
        var s1 = PortableMath.Sin((toLatitude - fromLatitude) * 0.5);
        var s2 = PortableMath.Sin((to.Longitude * Deg2Rad - from.Longitude * Deg2Rad) * 0.5);
        var a = s1 * s1 + s2 * (s2 * (PortableMath.Cos(fromLatitude) * PortableMath.Cos(toLatitude)));
        return PortableMath.Asin(double.Sqrt(double.Min(a, 1))) * EarthDiameterKm;
    }
}
