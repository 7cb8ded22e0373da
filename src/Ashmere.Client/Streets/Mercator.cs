namespace Ashmere.Map.Features;

using Ashmere.Map.Data;

/// <summary>
/// The flat world: east and north in metres at the equator. Elsewhere a metre on the ground is <see cref="UnitsPerMetre"/>
/// of these units.
/// </summary>
public static class Mercator
{
    public const double Radius = 6378137;

    /// <summary>How wide the world is.</summary>
    public const double Around = 2 * Math.PI * Radius;

    /// <summary>North and south of it there is nothing.</summary>
    public const double LastLatitude = 85.05;

    public static (double X, double Y) FromCoordinates(double latitude, double longitude)
    {
        var phi = Math.Clamp(latitude, -LastLatitude, LastLatitude) * Math.PI / 180;
        return (longitude * Math.PI / 180 * Radius, Math.Log(Math.Tan(Math.PI / 4 + phi / 2)) * Radius);
    }

    public static (double X, double Y) FromCoordinates(GeoCoordinates place) => FromCoordinates(place.Latitude, place.Longitude);

    public static GeoCoordinates ToCoordinates(double x, double y) =>
        new(x / Radius * 180 / Math.PI, (2 * Math.Atan(Math.Exp(y / Radius)) - Math.PI / 2) * 180 / Math.PI);

    public static double UnitsPerMetre(double latitude) => 1 / Math.Cos(latitude * Math.PI / 180);

    public static double TileSize(int zoom) => Around / (1L << zoom);

    /// <summary>The south-west corner of a tile.</summary>
    public static (double X, double Y) Corner(MapTile tile)
    {
        var size = TileSize(tile.Zoom);
        return (tile.X * size - Around / 2, Around / 2 - (tile.Y + 1) * size);
    }

    public static MapTile TileAt(double x, double y, int zoom)
    {
        var size = TileSize(zoom);
        var last = (1 << zoom) - 1;
        return new MapTile(zoom, Math.Clamp((int)Math.Floor((x + Around / 2) / size), 0, last),
            Math.Clamp((int)Math.Floor((Around / 2 - y) / size), 0, last));
    }
}
