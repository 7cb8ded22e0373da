namespace Ashmere.Map.Features;

using System.Collections.Concurrent;
using System.Diagnostics;
using Ashmere.Map.Data;

/// <summary>
/// Streams the features of the real world around a position: reads tiles and builds shapes on worker threads, and puts a
/// few finished objects into the scene each frame. The ground is flat at y = 0; one unit is a metre near the floating origin.
/// </summary>
public sealed class MapFeatureService : SceneComponent
{
    private const double SmoothMilliseconds = 3, HurriedMilliseconds = 20;
    private const int MostAtOnce = 3, MostBuilding = 256;
    private static readonly int s_decor = Layers.Number("MapDecor");

    private readonly Dictionary<MapTile, LoadedTile> _tiles = [];
    private readonly List<LoadedTile> _waiting = [];
    private readonly ConcurrentQueue<LoadedTile> _read = new();
    private readonly ConcurrentQueue<Built> _built = new();
    private readonly ConcurrentQueue<(LoadedTile Tile, Built[] Details)> _dressed = new();
    private readonly Queue<(LoadedTile Tile, IReadOnlyList<FeatureRecord> Records, int Index)> _records = new();
    private readonly Dictionary<SceneObject, (LoadedTile Tile, int Index)> _objects = [];
    private int _reading, _building, _failures;

    /// <summary>What was read lately, for the tiles beside it.</summary>
    private ConcurrentDictionary<MapTile, IReadOnlyList<FeatureRecord>> _neighbours = [];

    private Vector3 _loadingPoint;
    private double _originX, _originY, _scale = 1;

    /// <summary>Where the features come from. What a source doesn't cover is left to the next one.</summary>
    [NotCopied]
    public List<IFeatureSource> Sources { get; } = [];

    /// <summary>The style of each kind of feature that <see cref="Creating"/> starts from.</summary>
    [NotCopied]
    public Dictionary<FeatureKind, FeatureStyle> Styles { get; } = [];

    /// <summary>What fills the tiles between all features; nothing without it.</summary>
    [NotCopied]
    public DetailStyle? Details { get; set; }

    public GeoCoordinates FloatingOrigin { get; private set; }

    /// <summary>While nobody sees the map, it may take whole frames to get ready.</summary>
    public bool Hurries { get; set; }

    /// <summary>True while something asked for is not on the map yet.</summary>
    public bool Busy => _waiting.Count > 0 || _reading > 0 || _records.Count > 0 || _building > 0 || !_built.IsEmpty;

    public event Action<FeatureCreation>? Creating;
    public event Action<FeatureCreated>? Created;

    /// <summary>Everything asked for is there, or failed; the number of tiles that could not be read.</summary>
    public event Action<int>? Loaded;

    public void SetFloatingOrigin(GeoCoordinates origin)
    {
        FloatingOrigin = origin;
        (_originX, _originY) = Mercator.FromCoordinates(origin);
        _scale = 1 / Mercator.UnitsPerMetre(origin.Latitude);
    }

    /// <summary>Makes another place the world's origin and carries the map, and the given objects, along.</summary>
    public Vector3 MoveFloatingOrigin(GeoCoordinates origin, IEnumerable<SceneObject> others)
    {
        var shift = -ToWorld(origin);
        SetFloatingOrigin(origin);
        foreach (var map in _objects.Keys)
        {
            if (!map.Destroyed)
                map.Transform.Position += shift;
        }

        foreach (var other in others)
            other.Transform.Position += shift;
        return shift;
    }

    public Vector3 ToWorld(GeoCoordinates place)
    {
        (var x, var y) = Mercator.FromCoordinates(place);
        return new Vector3((float)((x - _originX) * _scale), 0, (float)((y - _originY) * _scale));
    }

    public GeoCoordinates ToCoordinates(Vector3 world) => Mercator.ToCoordinates(world.X / _scale + _originX, world.Z / _scale + _originY);

    /// <summary>What lies beyond the edge of the map belongs to its last tiles.</summary>
    public MapTile TileAt(Vector3 world, int zoom) => Mercator.TileAt(world.X / _scale + _originX, world.Z / _scale + _originY, zoom);

    /// <summary>Loads what the region touches and is not there yet.</summary>
    public void Load(FeatureRegion region)
    {
        _loadingPoint = region.LoadingPoint;
        foreach (var address in region.Circles.SelectMany(c => TilesIn(c.Center, c.Radius)))
        {
            if (!_tiles.TryGetValue(address, out var tile))
                _tiles.Add(address, tile = new LoadedTile(address));
            else if (tile.State != TileState.Incomplete)
                continue;
            tile.State = TileState.Waiting;
            _waiting.Add(tile);
        }
    }

    /// <summary>Whether everything within a circle is on the map.</summary>
    public bool IsBuilt(Vector3 center, float radius) =>
        TilesIn(center, radius).All(address => _tiles.TryGetValue(address, out var tile) && tile is { State: not TileState.Waiting, Pending: 0 });

    /// <summary>Forgets everything, so that it is loaded anew. The objects are left to the caller.</summary>
    public void Clear()
    {
        foreach (var tile in _tiles.Values)
            tile.State = TileState.Dropped;
        _tiles.Clear();
        _waiting.Clear();
        _neighbours = [];
        _records.Clear();
        _objects.Clear();
    }

    /// <summary>To be told when somebody else ends an object of the map; it is built again when its place is next loaded.</summary>
    public void Forget(SceneObject map)
    {
        if (!_objects.Remove(map, out var place))
            return;
        place.Tile.Present.Remove(place.Index);
        if (place.Tile.State == TileState.Complete)
            place.Tile.State = TileState.Incomplete;
        if (place.Tile.Present.Count == 0 && place.Tile.State == TileState.Incomplete)
            _tiles.Remove(place.Tile.Address);
    }

    protected override void OnFrame()
    {
        if (!Busy)
            return;
        ReadTiles();
        TakeTiles();
        var start = Stopwatch.GetTimestamp();
        var most = Hurries ? HurriedMilliseconds : SmoothMilliseconds;
        while (Stopwatch.GetElapsedTime(start).TotalMilliseconds < most && (BeginNext() | TakeDetails() | PlaceNext()))
        {
        }

        if (Busy)
            return;
        _neighbours = [];
        var failures = _failures;
        _failures = 0;
        Loaded?.Invoke(failures);
    }

    private void ReadTiles()
    {
        while (_reading < MostAtOnce && _waiting.Count > 0)
        {
            var nearest = _waiting.MinBy(t => Vector3.DistanceSquared(Middle(t.Address), _loadingPoint))!;
            _waiting.Remove(nearest);
            _reading++;
            IFeatureSource[] sources = [.. Sources];
            Task.Run(() => Read(nearest, sources));
        }
    }

    private void Read(LoadedTile tile, IFeatureSource[] sources)
    {
        tile.Records = [];
        tile.Error = null;
        try
        {
            tile.Records = Load(tile.Address, sources);
        }
        catch (Exception error)
        {
            tile.Error = error;
        }

        _read.Enqueue(tile);
    }

    /// <summary>Each source fills what those before it left open.</summary>
    internal static IReadOnlyList<FeatureRecord> Load(MapTile tile, IFeatureSource[] sources)
    {
        var last = Array.FindIndex(sources, s => s.Covers(tile));
        if (last == 0)
            return sources[0].Load(tile);
        (var cornerX, var cornerY) = Mercator.Corner(tile);
        var records = new List<FeatureRecord>();
        for (var i = 0; i <= (last < 0 ? sources.Length - 1 : last); i++)
        {
            var before = sources[..i];
            records.AddRange(sources[i].Load(tile).Where(r => !Array.Exists(r.Points, p => IsKnown(p, before)) && (IsWater(r)
                ? !Array.TrueForAll(r.Points, p => IsFlooded(p, before))
                : !Array.Exists(r.Points, p => IsFlooded(p, before)))));
        }

        return records;

        bool IsKnown(Vector2 p, IFeatureSource[] before) => Array.Exists(before, s => s.Knows(cornerX + p.X, cornerY + p.Y));
        bool IsFlooded(Vector2 p, IFeatureSource[] before) => Array.Exists(before, s => s.Floods(cornerX + p.X, cornerY + p.Y));
        // Rivers run into the sea.
        static bool IsWater(FeatureRecord record) => record.Kind is FeatureKind.AreaWater or FeatureKind.LineWater;
    }

    private static IReadOnlyList<FeatureRecord> LoadBeside(MapTile tile, IFeatureSource[] sources)
    {
        try
        {
            return Load(tile, sources);
        }
        catch (Exception)
        {
            // Whoever asks for the tile itself is told.
            return [];
        }
    }

    /// <summary>What reaches into a tile from those beside it, in metres from its south-west corner.</summary>
    internal static IEnumerable<FeatureRecord> FindAround(MapTile tile, float scale, Func<MapTile, IReadOnlyList<FeatureRecord>> load)
    {
        // Streets and houses that belong to a tile may leave it by half their length.
        const float near = 70;
        var size = (float)Mercator.TileSize(tile.Zoom);
        for (var side = 0; side < 9; side++)
        {
            (var east, var south) = (side % 3 - 1, side / 3 - 1);
            var beside = tile.Neighbour(east, south);
            if (beside == tile || beside == MapTile.Empty)
                continue;
            var corner = new Vector2(-east, south) * size;
            foreach (var record in load(beside))
            {
                if (record.Points.Length > 1 && Touch(record.Box(), (corner, corner + new Vector2(size)), (near + record.Width / 2) / scale))
                    yield return ToMetres(record, corner, scale);
            }
        }
    }

    private void TakeTiles()
    {
        while (_read.TryDequeue(out var tile))
        {
            _reading--;
            if (tile.State == TileState.Dropped)
                continue;
            if (tile.Error != null)
            {
                _failures++;
                tile.State = TileState.Incomplete;
                World.Log.Warning($"The map's tile {tile.Address.Path} could not be read: {tile.Error.Message}");
                continue;
            }

            tile.State = TileState.Complete;
            for (var i = 0; i < tile.Records.Count; i++)
            {
                if (tile.Records[i].Points.Length <= 1 || !tile.Present.Add(i))
                    continue;
                tile.Pending++;
                _records.Enqueue((tile, tile.Records, i));
            }

            if (Details is { } details)
                Dress(tile, details);
            tile.Records = [];
        }
    }

    private void Dress(LoadedTile tile, DetailStyle style)
    {
        var records = tile.Records;
        var neighbours = _neighbours;
        neighbours[tile.Address] = records;
        IFeatureSource[] sources = [.. Sources];
        (var cornerX, var cornerY) = Mercator.Corner(tile.Address);
        float scale = (float)_scale, size = (float)(Mercator.TileSize(tile.Address.Zoom) * _scale);
        // The map may be shown before they are done.
        _building++;
        Task.Run(() =>
        {
            var details = new List<Built>();
            try
            {
                var dresser = new TileDresser(tile.Address, [.. records.Where(r => r.Points.Length > 1).Select(r => ToMetres(r, Vector2.Zero, scale))], size)
                {
                    Around = FindAround(tile.Address, scale, beside => neighbours.GetOrAdd(beside, address => LoadBeside(address, sources))),
                };
                foreach ((var middle, var parts) in dresser.Dress(style))
                    details.Add(Piece(records.Count + details.Count, middle, parts, null));
            }
            catch (Exception error)
            {
                details.Add(Piece(-1, default, [], error));
            }

            _dressed.Enqueue((tile, [.. details]));
        });

        Built Piece(int index, Vector2 middle, FeaturePart[] parts, Exception? error)
        {
            var feature = new MapFeature(new FeatureRecord { PlaceId = $"{tile.Address.Path}:{index}", Kind = FeatureKind.Details, Points = [] }, index);
            return new Built(tile, feature, style, cornerX + middle.X / scale, cornerY + middle.Y / scale) { Parts = parts, Error = error };
        }
    }

    private bool TakeDetails()
    {
        if (!_dressed.TryDequeue(out var dressed))
            return false;
        _building--;
        foreach (var piece in dressed.Details)
        {
            // Those that still stand from an earlier visit are left alone.
            if (dressed.Tile.State == TileState.Dropped || !dressed.Tile.Present.Add(piece.Feature.Index))
                continue;
            _building++;
            dressed.Tile.Pending++;
            _built.Enqueue(piece);
        }

        return true;
    }

    /// <summary>Asks for the style of the next feature and sends it to be built.</summary>
    private bool BeginNext()
    {
        if (_building > MostBuilding || !_records.TryDequeue(out var next))
            return false;
        var record = next.Records[next.Index];
        (var cornerX, var cornerY) = Mercator.Corner(next.Tile.Address);
        (var low, var high) = record.Box();
        var middle = (low + high) / 2;
        var scale = (float)_scale;
        var feature = new MapFeature(ToMetres(record, middle, scale), next.Index);
        if (!Styles.TryGetValue(feature.Kind, out var style))
        {
            next.Tile.Pending--;
            return true;
        }

        var creation = new FeatureCreation(feature, style);
        Creating?.Invoke(creation);
        _building++;
        Task.Run(() =>
        {
            Built built = new(next.Tile, feature, creation.Style, cornerX + middle.X, cornerY + middle.Y);
            try
            {
                built.Parts = FeatureBuilder.Build(feature, creation.Style);
                if (feature.IsWooded)
                    feature.Groves = Groves.Find(
                        feature.Shape, next.Records.Where(r => Touch(r.Box(), (low, high), Groves.RoomFor(r) / scale)).Select(r => ToMetres(r, middle, scale)));
            }
            catch (Exception error)
            {
                built.Error = error;
            }

            _built.Enqueue(built);
        });
        return true;
    }

    private bool PlaceNext()
    {
        if (!_built.TryDequeue(out var built))
            return false;
        _building--;
        built.Tile.Pending--;
        if (built.Tile.State == TileState.Dropped)
            return true;
        if (built.Error != null)
        {
            World.Log.Error(built.Error, this);
            return true;
        }

        var template = (built.Style as ExtrudedStructureStyle)?.Template;
        var map = template?.Copy() ?? new SceneObject();
        map.Name = built.Feature.Kind.ToString();
        map.Transform.LocalPosition = new Vector3((float)((built.X - _originX) * _scale), 0, (float)((built.Y - _originY) * _scale));
        // Details come merged.
        var still = built.Feature.Kind != FeatureKind.Details;
        foreach (var part in built.Parts)
        {
            var holder = map.Get<MeshView>() == null && !part.Decor ? map : map.AddChild(new SceneObject("Part") { Layer = part.Decor ? s_decor : map.Layer });
            holder.Add(new MeshView { Mesh = part.Mesh, Material = part.Material, GroundOrder = part.GroundOrder, CastsShadow = part.CastsShadow, Still = still });
        }

        Owner.AddChild(map);
        _objects.Add(map, (built.Tile, built.Feature.Index));
        Created?.Invoke(new FeatureCreated(built.Feature, map));
        return true;
    }

    private static bool Touch((Vector2 Low, Vector2 High) a, (Vector2 Low, Vector2 High) b, float room) =>
        a.Low.X - room < b.High.X && a.High.X + room > b.Low.X && a.Low.Y - room < b.High.Y && a.High.Y + room > b.Low.Y;

    private static FeatureRecord ToMetres(FeatureRecord record, Vector2 middle, float scale) => new()
    {
        PlaceId = record.PlaceId,
        Kind = record.Kind,
        Usage = record.Usage,
        Name = record.Name,
        MinHeight = record.MinHeight,
        Height = record.Height,
        Width = record.Width,
        RingStarts = record.RingStarts,
        Points = Array.ConvertAll(record.Points, p => (p - middle) * scale),
        Parts = Array.ConvertAll(record.Parts, p => ToMetres(p, middle, scale)),
    };

    /// <summary>Those that a circle touches.</summary>
    private IEnumerable<MapTile> TilesIn(Vector3 center, float radius)
    {
        var middle = new Vector2(center.X, center.Z);
        MapTile first = TileAt(center + new Vector3(-radius, 0, radius), IFeatureSource.Zoom), last = TileAt(center + new Vector3(radius, 0, -radius), IFeatureSource.Zoom);
        for (var y = first.Y; y <= last.Y; y++)
        {
            for (var x = first.X; x <= last.X; x++)
            {
                var tile = new MapTile(IFeatureSource.Zoom, x, y);
                (var low, var high) = Square(tile);
                if (Vector2.DistanceSquared(middle, Vector2.Clamp(middle, low, high)) <= radius * radius)
                    yield return tile;
            }
        }
    }

    private (Vector2 Low, Vector2 High) Square(MapTile tile)
    {
        (var x, var y) = Mercator.Corner(tile);
        var size = Mercator.TileSize(tile.Zoom);
        return (new Vector2((float)((x - _originX) * _scale), (float)((y - _originY) * _scale)),
            new Vector2((float)((x + size - _originX) * _scale), (float)((y + size - _originY) * _scale)));
    }

    private Vector3 Middle(MapTile tile)
    {
        (var low, var high) = Square(tile);
        return new Vector3(low.X + high.X, 0, low.Y + high.Y) / 2;
    }

    private enum TileState
    {
        Waiting,
        Complete,

        /// <summary>Some of its objects are gone, or it could not be read.</summary>
        Incomplete,

        /// <summary>Nobody waits for it any longer.</summary>
        Dropped,
    }

    private sealed class LoadedTile(MapTile address)
    {
        public MapTile Address { get; } = address;
        public TileState State { get; set; }
        public HashSet<int> Present { get; } = [];

        /// <summary>How many of its features are still being built.</summary>
        public int Pending { get; set; }

        public IReadOnlyList<FeatureRecord> Records { get; set; } = [];
        public Exception? Error { get; set; }
    }

    private sealed record Built(LoadedTile Tile, MapFeature Feature, FeatureStyle Style, double X, double Y)
    {
        public FeaturePart[] Parts { get; set; } = [];
        public Exception? Error { get; set; }
    }
}
