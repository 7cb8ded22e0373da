using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Ashmere.Model;

namespace Ashmere.Map.Data;

/// <summary>The address of a square of the earth: at each zoom level the map is cut into 2^zoom by 2^zoom tiles.</summary>
public partial struct MapTile : IEquatable<MapTile>
{
    /// <summary>No tile: what lies beyond the edge of the map.</summary>
    public static readonly MapTile Empty = new(-1, -1, -1);

    private Vector2 _extent;

    public MapTile(int zoom, int x, int y)
    {
        Zoom = zoom;
        X = x;
        Y = y;
        Validate();
    }

    /// <summary>From zoom/x/y.</summary>
    public MapTile(string text)
    {
        Match match = Address().Match(text);
        if (!match.Success)
            throw new ArgumentException("tile");
        Zoom = int.Parse(match.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
        X = int.Parse(match.Groups[2].ValueSpan, CultureInfo.InvariantCulture);
        Y = int.Parse(match.Groups[3].ValueSpan, CultureInfo.InvariantCulture);
        Validate();
    }

    public int Zoom { get; }

    /// <summary>Columns count from west to east.</summary>
    public int X { get; }

    /// <summary>Rows count from north to south.</summary>
    public int Y { get; }

    public readonly string Path => string.Format(CultureInfo.InvariantCulture, "{0}/{1}/{2}", Zoom, X, Y);

    public readonly MapTile North => Neighbour(0, -1);
    public readonly MapTile South => Neighbour(0, 1);
    public readonly MapTile West => Neighbour(-1, 0);
    public readonly MapTile East => Neighbour(1, 0);

    public readonly bool IsEdgeTile => X == 0 || Y == 0 || X == Last || Y == Last;

    public readonly MapTile Parent => Zoom == 0
        ? throw new InvalidOperationException("Zoom level 0 tile has no parent.")
        : new MapTile(Zoom - 1, X >> 1, Y >> 1);

    /// <summary>The four tiles of the next zoom level that cover this one.</summary>
    public readonly MapTile[] Shards =>
    [
        new(Zoom + 1, 2 * X, 2 * Y),
        new(Zoom + 1, 2 * X + 1, 2 * Y),
        new(Zoom + 1, 2 * X, 2 * Y + 1),
        new(Zoom + 1, 2 * X + 1, 2 * Y + 1),
    ];

    public readonly GeoRectangle Boundary => MapTileUtil.GetTileBoundary(X, Y, Zoom);

    /// <summary>Width and height on the ground.</summary>
    public Vector2 ExtentInMeters
    {
        get
        {
            if (_extent == Vector2.Zero)
            {
                GeoRectangle box = Boundary;
                _extent = new Vector2(
                    (float)MapTileUtil.CoordinateDistanceInMeters(box.West, box.North, box.East, box.North),
                    (float)MapTileUtil.CoordinateDistanceInMeters(box.West, box.North, box.West, box.South));
            }

            return _extent;
        }
    }

    /// <summary>The storage folder of the tile's data, 0 to 2047.</summary>
    public readonly long ContainerHash => (((long)X << Zoom) + Y) % 2048;

    private readonly int Last => (int)((1L << Zoom) - 1);

    public static MapTile FromCoordinates(int zoom, double lon, double lat) => MapPosition.FromCoordinates(zoom, lon, lat).Tile;

    public static MapTile FromCoordinates(int zoom, GeoCoordinates coordinates) =>
        FromCoordinates(zoom, coordinates.Longitude, coordinates.Latitude);

    public static IEnumerable<MapTile> GetTilesForZoomLevel(int zoomLevel)
    {
        int count = 1 << zoomLevel;
        for (int y = 0; y < count; y++)
        {
            for (int x = 0; x < count; x++)
                yield return new MapTile(zoomLevel, x, y);
        }
    }

    public readonly MapTile ParentOfZoomLevel(int zoomLevel)
    {
        if (zoomLevel > Zoom)
        {
            throw new InvalidOperationException(
                $"Tile of zoom level {zoomLevel} would not be a parent of this tile of zoom level {Zoom}");
        }

        MapTile tile = this;
        while (tile.Zoom > zoomLevel)
            tile = tile.Parent;
        return tile;
    }

    public readonly GeoCoordinates GetNorthWest() => GeoCoordinates.FromTileCoordinates(X, Y, Zoom);
    public readonly GeoCoordinates GetSouthEast() => GeoCoordinates.FromTileCoordinates(X + 1, Y + 1, Zoom);

    public readonly bool Equals(MapTile other) => Zoom == other.Zoom && X == other.X && Y == other.Y;
    public override readonly bool Equals(object? obj) => obj is MapTile other && Equals(other);
    public override readonly int GetHashCode() => Zoom | (Y << 4) | (X << 18);
    public override readonly string ToString() => $"{Path} ({Boundary})";

    public static bool operator ==(MapTile a, MapTile b) => a.Equals(b);
    public static bool operator !=(MapTile a, MapTile b) => !a.Equals(b);

    [GeneratedRegex(@"^(\d+)/(\d+)/(\d+)$")]
    private static partial Regex Address();

    private readonly MapTile Neighbour(int dx, int dy)
    {
        int x = X + dx, y = Y + dy;
        return x < 0 || y < 0 || x > Last || y > Last ? Empty : new MapTile(Zoom, x, y);
    }

    private readonly void Validate()
    {
        if (Zoom == -1 && X == -1 && Y == -1)
            return;
        if (Zoom is < 0 or > 31)
            throw new ArgumentException($"Expected value between 0 and 31 (got {Path})", nameof(Zoom));
        if (X < 0 || X > Last)
            throw new ArgumentException($"Expected value between 0 and {Last} (got {Path})", nameof(X));
        if (Y < 0 || Y > Last)
            throw new ArgumentException($"Expected value between 0 and {Last} (got {Path})", nameof(Y));
    }
}
