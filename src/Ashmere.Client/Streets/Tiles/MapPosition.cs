/*
 * Keeps the exact place that MapTile rounds away: FromCoordinates takes it from MapTileUtil, Tile
 * drops the fractions, and InTileX and InTileY give them back.
 */
namespace Ashmere.Map.Data;

using System.Globalization;

/// <summary>A place on the tile grid of a zoom level, fractions of a tile included.</summary>
public readonly struct MapPosition(double x, double y, int zoom)
{
    public readonly double X = x;
    public readonly double Y = y;
    public readonly int Zoom = zoom;

    /// <summary>
    /// An X of 3.7 gives column 3 and an InTileX of 0.7. The constructor checks the range, so an X
    /// of 4 at zoom 2 throws.
    /// </summary>
    public MapTile Tile => new(Zoom, (int)X, (int)Y);
    public double InTileX => X - Tile.X;
    public double InTileY => Y - Tile.Y;

    public static MapPosition FromCoordinates(int zoom, double lon, double lat)
    {
        MapTileUtil.GetTilePosition(out var x, out var y, zoom, lon, lat);
        return new MapPosition(x, y, zoom);
    }

    public static MapPosition FromCoordinates(int zoom, GeoCoordinates coordinates) =>
        FromCoordinates(zoom, coordinates.Longitude, coordinates.Latitude);

    public override string ToString() => string.Format(CultureInfo.InvariantCulture, "({0}, {1}) zoom {2}", X, Y, Zoom);
}
