namespace Ashmere.Map;

using Ashmere.Map.Data;
using Ashmere.Map.Features;
using ObjectPool;

// What was built, tile by tile: new features wait until their tile is near, and those left behind are let go of.
public sealed partial class MapView
{
    /// <summary>Half the width, in tiles, of the block around the player that is kept.</summary>
    public const int Level17TileRangeToClean = 4;

    private const int MostFrames = 32, HurriedFrames = 3;

    /// <summary>In metres, around the player.</summary>
    private const float Surroundings = 150, EarShot = 35;

    private readonly Dictionary<MapTile, TileInfo> _tileInfos = [];
    private readonly HashSet<MapTile> _modifiedTileCoords = [];
    private readonly List<FeatureCreated> _openGrounds = [];

    /// <summary>Tiles of which a part still waits to be destroyed.</summary>
    private readonly HashSet<TileInfo> _leaving = [];

    /// <summary>Whether the player is so near to a river or lake that he hears it.</summary>
    public bool IsAtWater => IsAt(isWater: true, EarShot);

    /// <summary>Whether he walks over a park, a lawn or a beach.</summary>
    public bool IsOnSoftGround => IsAt(isWater: false, 0);

    private bool IsAt(bool isWater, float metres)
    {
        _openGrounds.RemoveAll(ground => ground.Object.Destroyed);
        var player = _service.ToWorld(_currentLocation);
        return _openGrounds.Exists(ground => ground.Feature.Kind != FeatureKind.Region == isWater
            && ground.Feature.Shape.Reaches(Flat(player - ground.Object.Transform.Position), metres + ground.Feature.Shape.Width / 2));

        static Vector2 Flat(Vector3 way) => new(way.X, way.Z);
    }

    private void StoreMapFeature(FeatureCreated created)
    {
        if (created.Feature is { Kind: FeatureKind.AreaWater or FeatureKind.LineWater } or { Shape.IsGreen: true, Usage: not (byte)RegionUsage.Unspecified })
            _openGrounds.Add(created);
        var tile = FromPositionToTileCoord(FindPlace(created), MapZoomLevel);
        if (!_tileInfos.TryGetValue(tile, out var info))
        {
            var holder = new SceneObject("Tile-" + tile.Path) { Layer = Layers.Number("MapFeatures") };
            Owner.AddChild(holder);
            _tileInfos.Add(tile, info = new TileInfo(holder));
        }

        created.Object.Transform.SetParent(info.TileObject.Transform, keepWorld: true);
        var building = created.Feature.Kind is FeatureKind.ExtrudedStructure or FeatureKind.ModeledStructure;
        created.Object.Layer = Layers.Number(building ? "MapFeatures" : "MapFeaturesSingleLight");
        created.Object.Active = false;
        info.SceneObjects.Add(created.Object);
        (created.Feature.Kind == FeatureKind.ExtrudedStructure ? info.Buildings : info.Others).Enqueue(created);
        _modifiedTileCoords.Add(tile);
    }

    /// <summary>A sheet of water is wider than a tile, and shows as soon as its nearest part does: the open sea has no edge.</summary>
    private Vector3 FindPlace(FeatureCreated created)
    {
        var middle = created.Object.Transform.Position;
        if (created.Feature.Kind != FeatureKind.AreaWater)
            return middle;
        (var low, var high) = created.Feature.Shape.Box();
        return Vector3.Clamp(_service.ToWorld(_currentLocation), middle + new Vector3(low.X, 0, low.Y), middle + new Vector3(high.X, 0, high.Y));
    }

    /// <summary>What lies around the player can be seen. Where there is nothing, nothing is missing.</summary>
    public bool ShowsSurroundings => !_currentLocation.IsZero() && _service.IsBuilt(_service.ToWorld(_currentLocation), Surroundings)
        && !_modifiedTileCoords.Any(tile => Distance(tile) <= 1)
        && !_tileInfos.Any(tile => Distance(tile.Key) <= 1 && tile.Value.Buildings.Count > 0);

    /// <summary>Begins anew, with other streets.</summary>
    private void ShowOtherMap()
    {
        // While the map rests nothing can be let go of bit by bit: the next start does it.
        if (AtWork)
            _tileInfos.Values.ToList().ForEach(info => StartRoutine(LetGo(info)));
        else
            _leaving.UnionWith(_tileInfos.Values);
        _tileInfos.Clear();
        _modifiedTileCoords.Clear();
        _service.Clear();
        _seenCorners = default;
    }

    private bool IsInside(MapTile tile) => Distance(tile) <= Level17TileRangeToClean;

    private int Distance(MapTile tile) => Math.Max(Math.Abs(tile.X - _currentTile.X), Math.Abs(tile.Y - _currentTile.Y));

    private IEnumerator Builder()
    {
        while (true)
        {
            yield return null;
            if (_modifiedTileCoords.Count == 0)
                continue;
            foreach (var tile in _modifiedTileCoords.OrderBy(Distance).ToArray())
            {
                _modifiedTileCoords.Remove(tile);
                if (!IsInside(tile) || !_tileInfos.TryGetValue(tile, out var info))
                    continue;
                while (info.Others.TryDequeue(out var other))
                {
                    if (!other.Object.Destroyed)
                        other.Object.Active = true;
                }

                StartRoutine(ShowBuildings(info));
                if (!_service.Hurries)
                    yield return null;
            }

            StoryManager.Instance.Event(GameEvent.MapTilesUpdated, null);
        }
    }

    /// <summary>Spreads a tile's buildings over at most 32 frames.</summary>
    private IEnumerator ShowBuildings(TileInfo info)
    {
        var count = info.Buildings.Count;
        info.StructureCount = Math.Max(info.StructureCount, count);
        var probability = info.StructureCount < 2 ? 1 : MathF.Pow(info.StructureCount, -0.75f);
        while (info.Buildings.Count > 0)
        {
            yield return null;
            int frames = _service.Hurries ? HurriedFrames : MostFrames, perFrame = (count + frames - 1) / frames;
            for (var i = 0; i < perFrame && info.Buildings.TryDequeue(out var building); i++)
            {
                if (!building.Object.Destroyed)
                    ShowBuilding(building, probability);
            }
        }
    }

    private IEnumerator Cleaner()
    {
        var cleanedAt = MapTile.Empty;
        while (true)
        {
            yield return null;
            if (_currentLocation.IsZero() || _currentTile == cleanedAt)
                continue;
            cleanedAt = _currentTile;
            FindWaiting();
            foreach (var tile in _tileInfos.Keys.ToArray())
            {
                if (IsInside(tile) || !_tileInfos.Remove(tile, out var info))
                    continue;
                StartRoutine(LetGo(info));
                yield return null;
            }
        }
    }

    /// <summary>Some tiles came while they were too far away, and a shut-down cut others short.</summary>
    private void FindWaiting()
    {
        foreach ((var tile, var info) in _tileInfos)
        {
            if (info.Others.Count + info.Buildings.Count > 0 && IsInside(tile))
                _modifiedTileCoords.Add(tile);
        }
    }

    private IEnumerator LetGo(TileInfo info)
    {
        _leaving.Add(info);
        info.TileObject.Active = false;
        info.SceneObjects.ForEach(_service.Forget);
        var perFrame = (info.SceneObjects.Count + MostFrames - 1) / MostFrames;
        for (var i = 0; i < info.SceneObjects.Count; i++)
        {
            var feature = info.SceneObjects[i];
            if (!feature.Destroyed)
            {
                Recycle(feature);
                feature.Destroy();
            }

            if (i % perFrame == perFrame - 1)
                yield return null;
        }

        info.TileObject.Destroy();
        _leaving.Remove(info);
        s_log.Debug(() => $"Cleanup complete, removed {info.SceneObjects.Count} gameobjects and 1 tiles");
        // Some of it may be in view again already.
        _rangeMultiplier = 0;
    }

    /// <summary>Gives back what came from the pool.</summary>
    private void Recycle(SceneObject feature)
    {
        if (_decorTasks.Remove(feature, out var task))
            task.Cancel();
        foreach (var pooled in (string[])[CombinedMeshName, nameof(RoadLabel)])
        {
            if (feature.Find(pooled) is not { } part)
                continue;
            foreach (var child in part.Transform.Children.ToArray())
            {
                if (child.Owner.Name == DecorName)
                    PoolManager.Instance.RecycleChildren(child);
                else
                    child.Owner.Destroy();
            }

            PoolManager.RecycleInstance(part);
        }
    }

    private sealed class TileInfo(SceneObject tileObject)
    {
        public SceneObject TileObject { get; } = tileObject;
        public List<SceneObject> SceneObjects { get; } = [];
        public Queue<FeatureCreated> Others { get; } = new();
        public Queue<FeatureCreated> Buildings { get; } = new();

        /// <summary>The most buildings that the tile ever got at once: crowded tiles are decorated less.</summary>
        public int StructureCount { get; set; }
    }
}
