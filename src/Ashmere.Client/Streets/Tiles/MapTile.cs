/*
 * Names a tile by zoom, column and row, and finds its relatives and its bounds on the earth. Both
 * constructors end in Validate, so what they build is either Empty or within its zoom level's
 * grid. Parents, shards and neighbours are new values made the same way, while degrees reach a
 * tile through MapPosition. The default value skips the constructors but is 0/0/0, the tile of the
 * whole world.
 */
namespace Ashmere.Map.Data;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>The address of a square of the earth: at each zoom level the map is cut into 2^zoom by 2^zoom tiles.</summary>
public readonly partial record struct MapTile
{
    /// <summary>No tile: what lies beyond the edge of the map.</summary>
    public static readonly MapTile Empty = new(-1, -1, -1);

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
        // The pattern takes no minus sign, so Empty can't be read back from its own Path. Digits
        // too large for an int make int.Parse throw an OverflowException.
        var match = Address().Match(text);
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

    public string Path => string.Format(CultureInfo.InvariantCulture, "{0}/{1}/{2}", Zoom, X, Y);

    public MapTile North => Neighbour(0, -1);
    public MapTile South => Neighbour(0, 1);
    public MapTile West => Neighbour(-1, 0);
    public MapTile East => Neighbour(1, 0);

    /// <summary>
    /// At zoom 0 the only tile is an edge tile.
    /// </summary>
    public bool IsEdgeTile => X == 0 || Y == 0 || X == Last || Y == Last;

    /// <summary>
    /// Halving without the remainder undoes Shards: columns 4 and 5 both lead to 2, so 3/5/2 has
    /// the parent 2/2/1.
    /// </summary>
    public MapTile Parent => Zoom == 0
        ? throw new InvalidOperationException("Zoom level 0 tile has no parent.")
        : new MapTile(Zoom - 1, X >> 1, Y >> 1);

    /// <summary>The four tiles of the next zoom level that cover this one.</summary>
    public MapTile[] Shards =>
    [
        new(Zoom + 1, 2 * X, 2 * Y),
        new(Zoom + 1, 2 * X + 1, 2 * Y),
        new(Zoom + 1, 2 * X, 2 * Y + 1),
        new(Zoom + 1, 2 * X + 1, 2 * Y + 1),
    ];

    public GeoRectangle Boundary => MapTileUtil.GetTileBoundary(X, Y, Zoom);

    /// <summary>Width and height on the ground.</summary>
    public Vector2 ExtentInMeters
    {
        get
        {
            // The width is measured along the northern edge. Tiles narrow towards the poles, so
            // north of the equator this is the shorter of the two edges.
            var box = Boundary;
            return new Vector2(
                (float)MapTileUtil.CoordinateDistanceInMeters(box.West, box.North, box.East, box.North),
                (float)MapTileUtil.CoordinateDistanceInMeters(box.West, box.North, box.West, box.South));
        }
    }

    /// <summary>The storage folder of the tile's data, 0 to 2047.</summary>
    public long ContainerHash => (((long)X << Zoom) + Y) % 2048;

    /// <summary>
    /// The shift is done in long because 2^31 doesn't fit an int, while the last index at zoom 31,
    /// 2^31 - 1, just does.
    /// </summary>
    private int Last => (int)((1L << Zoom) - 1);

    public static MapTile FromCoordinates(int zoom, double lon, double lat) => MapPosition.FromCoordinates(zoom, lon, lat).Tile;

    public static MapTile FromCoordinates(int zoom, GeoCoordinates coordinates) =>
        FromCoordinates(zoom, coordinates.Longitude, coordinates.Latitude);

    public static IEnumerable<MapTile> GetTilesForZoomLevel(int zoomLevel)
    {
        // Tiles are made as they are asked for, row by row from the north-west. Their number is
        // 4^zoom: over a million at zoom 10.
        var count = 1 << zoomLevel;
        for (var y = 0; y < count; y++)
        {
            for (var x = 0; x < count; x++)
                yield return new MapTile(zoomLevel, x, y);
        }
    }

    /// <summary>Empty beyond the edge of the map.</summary>
    public MapTile Neighbour(int east, int south)
    {
        // Columns don't wrap at the date line: west of column 0 lies Empty, not the last column.
        int x = X + east, y = Y + south;
        return x < 0 || y < 0 || x > Last || y > Last ? Empty : new MapTile(Zoom, x, y);
    }

    public MapTile ParentOfZoomLevel(int zoomLevel)
    {
        if (zoomLevel > Zoom)
        {
            throw new InvalidOperationException(
                $"Tile of zoom level {zoomLevel} would not be a parent of this tile of zoom level {Zoom}");
        }

        // A tile's own level returns the tile itself. A level below 0 climbs to zoom 0, where
        // Parent throws.
        var tile = this;
        while (tile.Zoom > zoomLevel)
            tile = tile.Parent;
        return tile;
    }

    public GeoCoordinates GetNorthWest() => GeoCoordinates.FromTileCoordinates(X, Y, Zoom);
    /// <summary>
    /// X + 1 and Y + 1 are a grid point here, not a tile, so the last row and column work too.
    /// </summary>
    public GeoCoordinates GetSouthEast() => GeoCoordinates.FromTileCoordinates(X + 1, Y + 1, Zoom);

    /// <summary>
    /// Zoom takes 4 bits, Y and X 14 each, so hashes differ between all tiles up to zoom 14. Deeper
    /// ones may share a hash, and the record's equality tells them apart.
    /// </summary>
    public override int GetHashCode() => Zoom | (Y << 4) | (X << 18);
    public override string ToString() => $"{Path} ({Boundary})";

    [GeneratedRegex(@"^(\d+)/(\d+)/(\d+)$")]
    private static partial Regex Address();

    private void Validate()
    {
        // Empty must pass before the range checks, or creating it would throw.
        if (Zoom == -1 && X == -1 && Y == -1)
            return;
        // Zoom is checked before X and Y because Last is computed from it.
        if (Zoom is < 0 or > 31)
            throw new ArgumentException($"Expected value between 0 and 31 (got {Path})", nameof(Zoom));
        if (X < 0 || X > Last)
            throw new ArgumentException($"Expected value between 0 and {Last} (got {Path})", nameof(X));
        if (Y < 0 || Y > Last)
            throw new ArgumentException($"Expected value between 0 and {Last} (got {Path})", nameof(Y));
    }
}
