namespace Ashmere.Map;

using ObjectPool;

/// <summary>What is being placed, as light: a finger leads it over the ground, within reach of the player.</summary>
public sealed class BuildablePlacementView : PoolableBehaviour
{
    /// <summary>In metres. Whoever has gone further builds somewhere else.</summary>
    private const double MostWay = 200;

    private const float Size = 14, HopHeight = 6, HopSeconds = 0.3f, OutlineHeight = 0.1f, RingHeight = 0.3f;

    /// <summary>In radians: from one sign on a ring to the next.</summary>
    private const float SignStep = MathF.PI / 8;

    private readonly List<SceneObject> _reach = [];
    private BuildablePlacementController? _controller;
    private MapController _mapController = null!;
    private MapCamera _mapCamera = null!;
    private BuildablePlacementOutline? _outline;
    private Material _light = null!;
    private GeoCoordinates? _startLocation;
    private float _hop = 1;

    /// <summary>Part of the template, as is the next one: the light is one colour for free ground and another for blocked.</summary>
    public SceneObject Ghost { get; set; } = null!;

    public Color FreeColor { get; set; }

    public Color BlockedColor { get; set; }

    /// <summary>Tells where it stands now.</summary>
    public event Action<Vector3>? BuildingMoved;

    /// <summary>How far from the player it may stand, in metres.</summary>
    public float Reach { get; private set; }

    private Camera Camera => _mapCamera.GetCamera();

    private Vector3 Player => _mapController.GetAvatarPosition with { Y = 0 };

    public void Init(BuildablePlacementController controller, MapController mapController, MapCamera mapCamera)
    {
        (_controller, _mapController, _mapCamera) = (controller, mapController, mapCamera);
        mapCamera.LocationService!.OnLocationChanged += OnLocationChanged;
        MapView.Instance.OnSnapLocationChanged += LocationSnap;
        _outline = PoolManager.PooledInstantiate(MapAssetHolder.Instance.BuildablePlacementOutline, Transform, Activation.ActivateSelf).Get<BuildablePlacementOutline>();
        _outline!.Transform.LocalPosition = new Vector3(0, OutlineHeight, 0);
        // Its template stays as it is.
        _light = MaterialManager.Instance.GetMaterial(Ghost.GetBelow<Drawable>(includeInactive: true)!.Material!);
        Ghost.GetAllBelow<Drawable>(includeInactive: true).ForEach(part => part.Material = _light);
        UpdateToCenter();
    }

    public override void Recycle()
    {
        if (_controller == null)
            return;
        _mapCamera.LocationService!.OnLocationChanged -= OnLocationChanged;
        MapView.Instance?.OnSnapLocationChanged -= LocationSnap;
        PoolManager.RecycleInstance(_outline!.Owner);
        _reach.ForEach(part => PoolManager.RecycleInstance(part));
        _reach.Clear();
        (_controller, _outline, _startLocation, Reach, _hop, BuildingMoved) = (null, null, null, 0, 1, null);
        base.Recycle();
    }

    public void SetSafehouseMinDistance(float distance) => Reach = distance;

    /// <summary>Whether the player sees it above the popup.</summary>
    public bool IsInSight => Camera.WorldToViewport(Transform.Position) is { X: > 0.1f and < 0.9f, Y: > 0.25f and < 0.9f, Z: > 0 };

    public bool IsInReach(Vector3 place) => Vector3.Distance(place, Player) <= Reach;

    /// <summary>Shows how far friends will reach from here, and what.</summary>
    public void SetInteractionRangeRings()
    {
        var angles = new Dictionary<int, float>();
        var signed = new HashSet<MapMarkerType>();
        foreach (var row in Ged.Instance.MissionPlacement!)
        {
            var type = MapMarker.GetMapMarkerType((row.BaseType ?? row).Id);
            if (MapAssetHolder.Instance.MapMarkers.Find(marker => marker.Type == type)?.InteractionRangeSignTemplate is not { } sign)
                continue;
            var reach = row.InteractionDistance;
            if (angles.TryAdd(reach, 0))
            {
                var ring = Add(MapAssetHolder.Instance.RallyFlagInteractionRangeRing);
                (ring.LocalPosition, ring.LocalScale) = (new Vector3(0, RingHeight, 0), new Vector3(2 * reach, 1, 2 * reach));
            }

            if (!signed.Add(type))
                continue;
            // On the far side: the popup covers the near one.
            (var sin, var cos) = MathF.SinCos(angles[reach]);
            Add(sign).LocalPosition = new Vector3(sin, 0, cos) * reach;
            angles[reach] = angles[reach] > 0 ? -angles[reach] : SignStep - angles[reach];
        }

        Transform Add(SceneObject template)
        {
            var part = PoolManager.PooledInstantiate(template, Transform, Activation.ActivateSelf);
            part.Get<Canvas>()?.Camera = Camera;
            _reach.Add(part);
            return part.Transform;
        }
    }

    public void SetBlockFillActive(bool blocked)
    {
        _outline!.SetBlockFillActive(blocked);
        _light.Cover = blocked ? BlockedColor : FreeColor;
    }

    /// <summary>Whether a finger on that pixel takes hold of it.</summary>
    public bool IsUnder(Vector2 pixel)
    {
        var (middle, size) = FindInPicture();
        return Vector2.Distance(pixel, middle) < size;
    }

    /// <summary>Follows a finger.</summary>
    public void UpdateLocation(Vector2 pixel) => Move(Camera.RayThrough(pixel));

    /// <summary>Stands ahead of the player, who isn't in the middle of a wide window while something is docked there.</summary>
    public void UpdateToCenter() => Move(Camera.RayThrough(Camera.PixelSize * new Vector2(_mapCamera.Player.Feet.X, 0.5f)));

    /// <summary>Or as near as the player can reach.</summary>
    public void MoveTo(Vector3 place)
    {
        Transform.Position = ClampWithinDistance(place, Player, Reach);
        BuildingMoved?.Invoke(Transform.Position);
    }

    /// <summary>The finger let go.</summary>
    public void OnPointerUp() => _hop = 0;

    protected override void OnLateFrame()
    {
        if (_controller == null)
            return;
        Transform.Rotation = Angles.ToRotation(0, _mapCamera.GetHeading());
        // It isn't looked for behind them.
        var (middle, size) = FindInPicture();
        _mapController.CoverSigns(middle - new Vector2(size / 4), middle + new Vector2(size / 4));
        if (_hop >= 1)
            return;
        _hop = MathF.Min(_hop + World.Clock.Delta / HopSeconds, 1);
        Ghost.Transform.LocalPosition = new Vector3(0, 4 * HopHeight * _hop * (1 - _hop), 0);
    }

    /// <summary>In pixels.</summary>
    private (Vector2 Middle, float Size) FindInPicture()
    {
        var middle = Transform.Position + new Vector3(0, Size / 2, 0);
        Vector3 seen = Camera.WorldToScreen(middle), aside = Camera.WorldToScreen(middle + Camera.Transform.Right * Size);
        return (new Vector2(seen.X, seen.Y), aside.X - seen.X);
    }

    private void Move(Ray ray)
    {
        if (ray.Direction.Y >= 0)
            return;
        MoveTo(ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y));
    }

    private static Vector3 ClampWithinDistance(Vector3 position, Vector3 origin, float distance) =>
        Vector3.Distance(position, origin) > distance ? origin + Vector3.Normalize(position - origin) * distance : position;

    private void OnLocationChanged(LocationServiceStatus status, LocationInfo location)
    {
        var place = LocationService.ConvertToGeoCoordinates(location);
        _startLocation ??= place;
        if (_startLocation.Value.DistanceTo(place) > MostWay)
            _controller?.PlacementPopup?.OnBack();
    }

    private void LocationSnap() => _controller?.PlacementPopup?.OnBack();
}
