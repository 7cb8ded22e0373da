namespace Ashmere.Model;

using System.Globalization;
using Korvane.Sdk.Spatial;

/// <summary>A place on earth in degrees, east and north being positive.</summary>
public struct GeoCoordinates
{
    public static readonly GeoCoordinates Null;

    public double Longitude;
    public double Latitude;

    public GeoCoordinates(double lon, double lat)
    {
        Longitude = lon;
        Latitude = lat;
    }

    /// <summary>A missing or incomplete point gives (0, 0).</summary>
    public GeoCoordinates(Point? point)
    {
        if (point?.coordinates is [var longitude, var latitude, ..])
        {
            Longitude = longitude;
            Latitude = latitude;
        }
    }

    /// <summary>The north-west corner of a map tile.</summary>
    public static GeoCoordinates FromTileCoordinates(double x, double y, int zoom)
    {
        // Only maps are drawn from this, so the machine's own functions do.
        var tiles = (double)(1L << (zoom & 31));
        return new GeoCoordinates(
            x / tiles * 360 - 180,
            double.Atan(double.Sinh(y * (-2 * double.Pi) / tiles + double.Pi)) * 57.29577951308232);
    }

    public static GeoCoordinates Lerp(GeoCoordinates a, GeoCoordinates b, double t)
    {
        t = double.Min(double.Max(t, 0), 1);
        return new GeoCoordinates(
            b.Longitude * t + a.Longitude * (1 - t),
            b.Latitude * t + a.Latitude * (1 - t));
    }

    /// <summary>The place that many metres further east and north.</summary>
    public readonly GeoCoordinates AddMeters(double longitudeDelta, double latitudeDelta) => new(
        Longitude + longitudeDelta / this.DistanceTo(new GeoCoordinates(Longitude + 1, Latitude)),
        Latitude + latitudeDelta / this.DistanceTo(new GeoCoordinates(Longitude, Latitude + 1)));

    /// <summary>The same place as maps count it. They go round the earth, but end before the poles.</summary>
    public readonly GeoCoordinates OnMap() =>
        new(Longitude - 360 * double.Floor((Longitude + 180) / 360), double.Clamp(Latitude, -85, 85));

    public readonly bool IsZero() => Longitude == 0 && Latitude == 0;

    public readonly bool IsNull() => IsZero();

    public static GeoCoordinates operator +(GeoCoordinates a, GeoCoordinates b) =>
        new(a.Longitude + b.Longitude, a.Latitude + b.Latitude);

    public static GeoCoordinates operator -(GeoCoordinates a, GeoCoordinates b) =>
        new(a.Longitude - b.Longitude, a.Latitude - b.Latitude);

    public static GeoCoordinates operator -(GeoCoordinates a) => new(-a.Longitude, -a.Latitude);

    public static bool operator ==(GeoCoordinates a, GeoCoordinates b) =>
        a.Longitude == b.Longitude && a.Latitude == b.Latitude;

    /// <summary>Places with a NaN are neither equal nor unequal.</summary>
    public static bool operator !=(GeoCoordinates a, GeoCoordinates b) =>
        a.Longitude < b.Longitude || a.Longitude > b.Longitude || a.Latitude < b.Latitude || a.Latitude > b.Latitude;

    public override readonly bool Equals(object? obj) => obj is GeoCoordinates other && this == other;

    public override readonly int GetHashCode() => (int)(Longitude * 10000000) ^ (int)(Latitude * 100000000);

    public override readonly string ToString() =>
        string.Format(CultureInfo.InvariantCulture, "{0:f6} {1:f6}", Longitude, Latitude);
}
