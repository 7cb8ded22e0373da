namespace Ashmere.Map;

using Ashmere.Map.Data;
using Ashmere.Map.Decorators;
using Ashmere.Map.Features;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>
/// The real world around the player: asks for the features near the player and in view, shows them tile by tile, lets go
/// of what fell behind, and turns places on earth into places in the world and back.
/// </summary>
public sealed partial class MapView : SingletonComponent<MapView>
{
    public const int MapZoomLevel = 17;
    public const string ContainerName = "MapViewContainer";
    public const float RangeMultiplierMin = 0.25f, RangeMultiplierMax = 1;

    /// <summary>In square degrees: the origin moves once the player is about a kilometre away from it.</summary>
    public const float FloatingOriginChangeDelta = 0.0001f;

    private const float SnapDistance = 500, RestDistance = 0.15f, FollowRate = 5, TreelessRadius = 20;
    private static readonly ILog s_log = LogManager.GetLogger<MapView>();

    private MapFeatureService _service = null!;
    private GeoCoordinates _currentLocation;
    private MapTile _currentTile = MapTile.Empty;
    private Vector3 _targetPosition;
    private Transform? _trackingTarget;
    private Camera? _camera;
    private MapMarkerManager? _missionView;
    private bool _initialized;
    private float _rangeMultiplier, _circularLoadExtentMeters, _viewportLoadRangeMeters;
    private (MapTile Left, MapTile Right) _seenCorners = (MapTile.Empty, MapTile.Empty);
    private FrameRoutine? _loader, _cleaner, _builder;

    /// <summary>The world's origin has moved, and everything with it.</summary>
    public event Action? OnSnapLocationChanged;

    /// <summary>Things that must move along when the world's origin does.</summary>
    public delegate List<SceneObject> SceneObjectLister();

    public static bool HasInstance => FindContainer() != null;

    public MapFeatureStyleDefinitions MapStyle { get; set; } = new();

    /// <summary>The one map view, made from the designers' template at the first call and switched on.</summary>
    public static MapView EnsureInstance()
    {
        if (FindContainer() is { } container)
        {
            var view = container.Find(nameof(MapView)) ?? throw new InvalidOperationException("Unable to find MapView!");
            view.Active = true;
            return view.Get<MapView>()!;
        }

        container = new SceneObject(ContainerName);
        World.Current.Keep(container);
        var made = World.Current.Copy(MapAssetHolder.Instance.MapView!, container.Transform);
        made.Name = nameof(MapView);
        return made.Get<MapView>()!;
    }

    public static Vector3 FromLatLngToPosition(GeoCoordinates place) => Instance._service.ToWorld(place);
    public static GeoCoordinates FromPositionToLatLng(Vector3 position) => Instance._service.ToCoordinates(position);
    public static MapTile FromPositionToTileCoord(Vector3 position, int zoom) => Instance._service.TileAt(position, zoom);

    public Vector3 CoordinatesToWorldSpace(GeoCoordinates coordinates) => _service.ToWorld(coordinates);
    public GeoCoordinates WorldSpaceToCoordinates(Vector3 position) => _service.ToCoordinates(position);

    public void StartUp(Transform trackingTarget, MapMarkerManager missionView, Camera camera)
    {
        StopRoutines();
        Owner.Active = true;
        // A shut-down left these half gone.
        foreach (var info in _leaving.ToArray())
            StartRoutine(LetGo(info));
        // A new scene's avatar begins where the player is, and doesn't fly there.
        if (_initialized && trackingTarget != _trackingTarget)
            trackingTarget.Position = _targetPosition = _service.ToWorld(_currentLocation);
        (_trackingTarget, _missionView, _camera) = (trackingTarget, missionView, camera);
        _loader = StartRoutine(Loader());
        _cleaner = StartRoutine(Cleaner());
        _builder = StartRoutine(Builder());
        s_log.Info(() => "Started up");
    }

    /// <summary>The map rests: what was built stays for the next start.</summary>
    public void ShutDown()
    {
        s_log.Info(() => "Shutting down");
        StopRoutines();
        Owner.Active = false;
        StoryManager.Instance.Event(GameEvent.MapViewShutDown, null);
    }

    /// <param name="lister">Names what else must move along when the world's origin does.</param>
    public void OnLocationChanged(LocationServiceStatus status, GeoCoordinates position, SceneObjectLister? lister)
    {
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.MapUpdates, true))
            return;
        _currentLocation = position;
        (var x, var y) = Mercator.FromCoordinates(position);
        _currentTile = Mercator.TileAt(x, y, MapZoomLevel);
        if (!_initialized)
        {
            _initialized = true;
            s_log.Debug(() => "Initializing map to " + position);
            _service.SetFloatingOrigin(position);
        }

        var origin = _service.FloatingOrigin;
        double latitude = position.Latitude - origin.Latitude, longitude = position.Longitude - origin.Longitude;
        if (latitude * latitude + longitude * longitude > FloatingOriginChangeDelta)
            ChangeFloatingOrigin(position, lister);
        if (_trackingTarget == null)
            return;
        _targetPosition = _service.ToWorld(position);
        if (Vector3.Distance(_trackingTarget.Position, _targetPosition) > SnapDistance)
            _trackingTarget.Position = _targetPosition;
    }

    /// <summary>The name of the nearest street within a distance, or null.</summary>
    public string? GetClosestRoadNameTo(Vector3 pos, float distanceLimit)
    {
        string? name = null;
        foreach (var label in Owner.GetAllBelow<RoadLabel>(includeInactive: true))
        {
            var distance = Vector3.Distance(label.Owner.Parent!.Transform.Position, pos);
            if (label.Text.Length > 0 && distance < distanceLimit)
                (name, distanceLimit) = (label.Text, distance);
        }

        return name;
    }

    protected override void OnCreate()
    {
        if (Instance != this)
        {
            s_log.Warn(() => "Tried to create multiple instances of MapView");
            Destroy();
            return;
        }

        s_log.Info(() => "Initializing map view");
        var ged = Ged.Instance;
        _viewportLoadRangeMeters = ged.GetConfig<int>("Map.SecondViewportLoadRangeMeters");
        _circularLoadExtentMeters = ged.GetConfig<int>("Map.FullLoadExtentMeters") / 2;
        MapStyle.Initialize();
        Squasher.Configure(
            ged.GetConfig<float>("Map.Squashing.FarDistance"), ged.GetConfig<float>("Map.Squashing.NearDistance"),
            ged.GetConfig<float>("Map.Squashing.SquashedHeight"));
        _service = Get<MapFeatureService>()!;
        var extract = World.Use<MapExtract>();
        extract.Changed += ShowOtherMap;
        extract.Failed += TellProblem;
        if (extract.Problem.Length > 0)
            TellProblem(extract.File, extract.Problem);
        _service.Sources.Add(extract);
        _service.Sources.Add(new GrownTown());
        foreach ((var kind, var style) in MapStyle.GetOptions())
            _service.Styles[kind] = style;
        _service.Details = MapStyle.DetailStyleDefinition;
        _service.Creating += MapStyle.ApplyTo;
        _service.Created += StoreMapFeature;
        _service.Loaded += errors =>
        {
            if (errors > 0)
                s_log.Warn(() => $"MapEvents.Loaded had {errors} network errors");
        };
        Owner.GetOrAdd<TileThreader>();
        PrepareBuildings();
        s_log.Info(() => "Map view initialization done");
    }

    protected override void OnFrame()
    {
        // As the game ends, the map stands still.
        if (_trackingTarget is not { Owner.Destroyed: false } target || !GameFeatureManager.Instance.IsInitialized())
            return;
        if (Vector3.Distance(target.Position, _targetPosition) > RestDistance)
            target.Position = Vector3.Lerp(target.Position, _targetPosition, MathF.Min(World.Clock.Delta * FollowRate, 1));
        Squasher.OnMapViewUpdate(target.Position);
        _camera?.Clearing = (target.Position, TreelessRadius);
    }

    /// <summary>Without the map's scene nobody wants to see the map.</summary>
    protected override void OnLateFrame()
    {
        if (_trackingTarget is { Owner.Destroyed: true })
            ShutDown();
    }

    private void StopRoutines()
    {
        _loader?.Stop();
        _cleaner?.Stop();
        _builder?.Stop();
    }

    private static SceneObject? FindContainer() => World.Current.Survivors.Roots.FirstOrDefault(r => r.Name == ContainerName);

    /// <summary>To whoever started the game from a terminal, and to the player unless the settings are open, which tell it themselves.</summary>
    private static void TellProblem(string file, string problem)
    {
        string title = Localization.Instance.GetText("Map.ExtractProblem.Title"), name = Path.GetFileName(file);
        var reason = problem.Contains(name) ? problem : $"{name}: {problem}";
        World.Current.Log.Warning($"{title}. {reason}");
        if (PopupManager.Instance.GetOpenPopupCount() > 0)
            return;
        var message = World.Current.Use<MapExtract>().IsShown ? reason : Localization.Instance.GetText("Map.ExtractProblem.Message", reason);
        PopupManager.Instance.Open<MessagePopup>(popup => popup.Initialize(title, message, true));
    }

    private void ChangeFloatingOrigin(GeoCoordinates place, SceneObjectLister? lister)
    {
        s_log.Info(() => $"Changing floating origin from {_service.FloatingOrigin} to {place}");
        IEnumerable<SceneObject?> others = [_trackingTarget?.Owner, .. _missionView?.MapMarkers.Values.Select(marker => marker.Owner) ?? [], .. lister?.Invoke() ?? []];
        _service.MoveFloatingOrigin(place, others.OfType<SceneObject>().Where(o => !o.Destroyed).Distinct());
        OnSnapLocationChanged?.Invoke();
    }

    /// <summary>After each move of the camera, asks for a quarter of the range, then half of it, then all.</summary>
    private IEnumerator Loader()
    {
        while (true)
        {
            yield return null;
            if (_currentLocation.IsZero() || _trackingTarget == null)
                continue;
            if (CameraMoved())
                _rangeMultiplier = RangeMultiplierMin;
            else if (_rangeMultiplier < RangeMultiplierMax)
                _rangeMultiplier = Math.Clamp(_rangeMultiplier * 2, RangeMultiplierMin, RangeMultiplierMax);
            else
                continue;
            LoadRegion(_rangeMultiplier);
        }
    }

    private bool CameraMoved()
    {
        if (_camera is not { AtWork: true } camera)
            return false;
        var corners = (TileUnder(camera, 0), TileUnder(camera, 1));
        if (corners == _seenCorners)
            return false;
        _seenCorners = corners;
        return true;

        static MapTile TileUnder(Camera camera, float x) => FromPositionToTileCoord(camera.ViewportToWorld(new Vector3(x, 1, camera.Far)), MapZoomLevel);
    }

    private void LoadRegion(float share)
    {
        if (_camera is not { AtWork: true })
            return;
        var region = new FeatureRegion { LoadingPoint = _trackingTarget!.Position };
        region.AddCircle(_service.ToWorld(_currentLocation), share * _circularLoadExtentMeters);
        // Towards the poles tiles are small, and what lies beyond those around the player is never shown.
        region.AddViewport(_camera, share * MathF.Min(_viewportLoadRangeMeters, (Level17TileRangeToClean + 0.5f) * _currentTile.ExtentInMeters.X));
        s_log.Trace(() => "Loading next region");
        _service.Load(region);
    }
}
