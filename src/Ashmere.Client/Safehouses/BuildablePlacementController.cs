namespace Ashmere.Map;

using ObjectPool;

/// <summary>Finds a place for one thing that the player builds: where it may stand is seen on the map while he leads it there.</summary>
public sealed class BuildablePlacementController(ItemModel buildableItem)
{
    /// <summary>In metres: what is further away at the beginning can't be in the way.</summary>
    private const float MostDistance = 600;

    private const float DiscHeight = 1.5f;

    /// <summary>In metres and in radians, between two places that are tried.</summary>
    private const float Step = 4, Turn = MathF.PI / 12;

    private readonly List<DistanceRestriction> _distanceRestrictions = [];
    private readonly List<SceneObject> _buildingDeniedAreas = [];
    private MapController _mapController = null!;
    private MapMarkerManager _mapMarkerManager = null!;
    private BuildablePlacementView? _buildablePlacement;

    /// <summary>Whether it may stand where it is; told only when that changes.</summary>
    public event Action<bool>? BuildStatusChanged;

    public ItemModel BuildableItem { get; } = buildableItem;

    public BuildableAssetType BuildableAssetType { get; private set; }

    public BuildablePlacementPopup? PlacementPopup { get; private set; }

    public bool IsValidForBuilding { get; private set; } = true;

    public bool IsPlacingBuildable => _buildablePlacement != null;

    /// <summary>What it is too close to; none if it may stand there.</summary>
    public MapMarkerType Obstacle { get; private set; }

    /// <summary>What a finger leads over the map.</summary>
    public BuildablePlacementView? View => _buildablePlacement;

    public void Initialize(MapCamera mapCamera, PlayerModel player, MapController mapController, MapMarkerManager mapMarkerManager, Action? onCancel)
    {
        (_mapController, _mapMarkerManager) = (mapController, mapMarkerManager);
        var asset = MapAssetHolder.Instance.GetBuildable(BuildableItem.Id);
        BuildableAssetType = asset.BuildableType;
        _buildablePlacement = PoolManager.PooledInstantiate(asset.PlacementTemplate, Activation.ActivateSelf).Get<BuildablePlacementView>()!;
        _buildablePlacement.BuildingMoved += OnBuildingMoved;
        if (BuildableAssetType == BuildableAssetType.RallyFlag)
            _buildablePlacement.BuildingMoved += mapMarkerManager.OnPlacableBuildingMoved;
        _buildablePlacement.Init(this, mapController, mapCamera);
        if (BuildableAssetType == BuildableAssetType.RallyFlag)
            _buildablePlacement.SetInteractionRangeRings();
        _buildablePlacement.SetBlockFillActive(!IsValidForBuilding);
        _buildablePlacement.SetSafehouseMinDistance(Ged.Instance.Get<MissionPlacement>(BuildableAssetType.ToString()).MaxPlacementDistanceFromPlayer);
        InitDistanceMarkers();
        PopupManager.Instance.Open<BuildablePlacementPopup>(popup =>
        {
            PlacementPopup = popup;
            popup.Initialize(this, player, Open, Close, onCancel);
        });

        void Open()
        {
            PopupManager.Instance.CloseHud<MapHUD>(null);
            mapCamera.ForceZoomOut();
        }

        void Close()
        {
            PopupManager.Instance.OpenHud<MapHUD>(null);
            mapCamera.ResetToBeforeForceZoom();
        }
    }

    public void UpdateToCenter() => _buildablePlacement?.UpdateToCenter();

    /// <summary>Goes on to the nearest place where it may stand, and has the player look there. Without any in reach it stays.</summary>
    public void StepToFreePlace()
    {
        if (_buildablePlacement == null || IsValidForBuilding)
            return;
        var start = _buildablePlacement.Transform.Position;
        for (var way = Step; way <= 2 * _buildablePlacement.Reach; way += Step)
        {
            for (float angle = 0; angle < MathF.Tau; angle += Turn)
            {
                (var sin, var cos) = MathF.SinCos(angle);
                var place = start + new Vector3(sin, 0, cos) * way;
                if (!_buildablePlacement.IsInReach(place) || !ValidateBuildablePosition(place))
                    continue;
                _buildablePlacement.MoveTo(place);
                if (!_buildablePlacement.IsInSight)
                    _mapController.LookAtMapMarker(_mapMarkerManager.WorldSpaceToCoordinates!(place), animate: true);
                return;
            }
        }
    }

    /// <summary>False when nothing was built, because it can't stand there or because the place can't be reached now.</summary>
    public bool BuildBuildable()
    {
        if (_buildablePlacement == null || !AbleToBuild() || !_mapController.BuildBuildable(_buildablePlacement.Transform.Position, BuildableItem.Id, out var onBuilt))
            return false;
        CancelBuildableBuilding();
        StoryManager.Instance.Event(GameEvent.BuildablePlacementDone, null);
        PopupManager.Instance.Close<BuildablePlacementPopup>();
        onBuilt?.Invoke();
        return true;
    }

    /// <summary>Takes everything off the map that was only there for the choice.</summary>
    public void CancelBuildableBuilding()
    {
        if (_buildablePlacement == null)
            return;
        PoolManager.RecycleInstance(_buildablePlacement.Owner);
        _buildablePlacement = null;
        _mapMarkerManager.ExitBuildablePlacementMode();
        _buildingDeniedAreas.ForEach(area => PoolManager.RecycleInstance(area));
        _buildingDeniedAreas.Clear();
    }

    public bool AbleToBuild() => _buildablePlacement != null && ValidateBuildablePosition(_buildablePlacement.Transform.Position);

    public bool ValidateBuildablePosition(Vector3 position) => FindObstacle(position) == MapMarkerType.None;

    private MapMarkerType FindObstacle(Vector3 position) =>
        _distanceRestrictions.Find(restriction => Vector3.Distance(restriction.Pos, position) < restriction.MinDistance).Type;

    private void InitDistanceMarkers()
    {
        var usualDistance = Ged.Instance.GetConfig<int>("DefaultBuildablePlacementMinDistance");
        foreach (var marker in _mapMarkerManager.MapMarkers.Values)
        {
            // Friends come to a flare because of the missions around it.
            if (BuildableAssetType == BuildableAssetType.RallyFlag && marker is not IPlayerStructure)
                continue;
            var isSameKind = marker.MarkerType.ToString() == BuildableAssetType.ToString();
            var distance = isSameKind
                ? Ged.Instance.Get<MissionPlacement>(marker.MarkerType.ToString()).MinPlacementDistance : usualDistance;
            var place = marker.Transform.Position;
            if (distance == 0 || !marker.CanBlockBuildablePlacement() || Vector3.Distance(place, _buildablePlacement!.Transform.Position) > MostDistance)
                continue;
            // What is told first, and keeps the largest distance.
            _distanceRestrictions.Insert(isSameKind ? 0 : _distanceRestrictions.Count, new DistanceRestriction(place, distance, marker.MarkerType));
            var area = PoolManager.PooledInstantiate(
                MapAssetHolder.Instance.BuildingDeniedArea, place + new Vector3(0, DiscHeight, 0), Quaternion.Identity, Activation.ActivateSelf);
            area.Transform.LocalScale = new Vector3(2 * distance, 1, 2 * distance);
            _buildingDeniedAreas.Add(area);
        }
    }

    private void OnBuildingMoved(Vector3 position)
    {
        Obstacle = FindObstacle(position);
        var isValid = Obstacle == MapMarkerType.None;
        if (isValid == IsValidForBuilding)
            return;
        IsValidForBuilding = isValid;
        _buildablePlacement!.SetBlockFillActive(!isValid);
        BuildStatusChanged?.Invoke(isValid);
    }

    private readonly record struct DistanceRestriction(Vector3 Pos, float MinDistance, MapMarkerType Type);
}
