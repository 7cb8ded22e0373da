namespace Ashmere.Map.Data;

/// <summary>Turns degrees into places on the tile grid and back.</summary>
public static class MapTileUtil
{
    public static void GetTilePosition(out double x, out double y, int zoom, double lon, double lat)
    {
        var count = 1 << zoom;
        var phi = deg2rad(lat);
        x = (lon + 180) / 360 * count;
        y = (1 - Math.Log(Math.Tan(phi) + 1 / Math.Cos(phi)) / Math.PI) * 0.5 * count;
    }

    /// <summary>Longitude and latitude of a point of the tile grid.</summary>
    public static double[] GetTileCoordinates(double x, double y, int zoom)
    {
        var corner = GeoCoordinates.FromTileCoordinates(x, y, zoom);
        return [corner.Longitude, corner.Latitude];
    }

    public static GeoRectangle GetTileBoundary(double x, double y, int zoom)
    {
        double[] northWest = GetTileCoordinates(x, y, zoom), southEast = GetTileCoordinates(x + 1, y + 1, zoom);
        return new GeoRectangle(northWest[1], southEast[0], southEast[1], northWest[0]);
    }

    public static double CoordinateDistanceInMeters(double lon1, double lat1, double lon2, double lat2)
    {
        var cosine = Math.Sin(deg2rad(lat1)) * Math.Sin(deg2rad(lat2))
            + Math.Cos(deg2rad(lat1)) * Math.Cos(deg2rad(lat2)) * Math.Cos(deg2rad(lon1 - lon2));
        // Rounding can carry the cosine of two close places past 1, where no angle belongs to it.
        return rad2deg(Math.Acos(Math.Clamp(cosine, -1, 1))) * 60 * 1.1515 * 1609.344;
    }

    public static double deg2rad(double deg) => deg * Math.PI / 180;
    public static double rad2deg(double rad) => rad / Math.PI * 180;
}
