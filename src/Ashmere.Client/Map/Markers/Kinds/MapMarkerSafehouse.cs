namespace Ashmere.Map.Data;

using System.Globalization;
using ObjectPool;

/// <summary>A house to which everybody nearby may bring survivors. It looks as large as it has grown.</summary>
public sealed class MapMarkerSafehouse : MapMarker, IPlayerStructure
{
    private const float GrowSeconds = 0.28f, SparkSeconds = 3;

    /// <summary>In milliseconds: whoever sees a house within that time after it was built or extended, sees it happen.</summary>
    private const long NewsTime = 4000;

    private SceneObject? _skin;
    private float _growth = 1;
    private int _shownLevel;
    private long _showThreatTimeSpan;
    private bool _isOwn, _sendOwnMarkerShownEvent;

    [NotCopied]
    public SafehouseModel Safehouse { get; private set; } = null!;

    /// <summary>Of the shared model that it belongs to.</summary>
    public Guid RegionId { get; private set; }

    public string Label => Safehouse.Level.ToString(CultureInfo.InvariantCulture);

    /// <summary>It will be cleared soon unless it grows.</summary>
    public bool IsInDanger => Safehouse.GetEvacuationEnd(Ged.Instance) - Pipeline.Time < _showThreatTimeSpan;

    public static string GetMarkerId(Guid regionId, string safehouseId) => $"S-{regionId}-{safehouseId}";

    public void Initialize(SafehouseModel safehouse, Guid regionId, MapMarkerManager manager)
    {
        Initialize(manager, Ged.Instance.Get<MissionPlacement>(nameof(MapMarkerType.Safehouse)));
        (Safehouse, RegionId, MarkerType, MarkerId) = (safehouse, regionId, MapMarkerType.Safehouse, GetMarkerId(regionId, safehouse.Id!));
        GeoPosition = new GeoCoordinates(safehouse.Longitude, safehouse.Latitude);
        _showThreatTimeSpan = Ged.Instance.GetConfig<int>("Safehouse.Mapmarker.ShowThreat.TimeHours") * TimeSpan.MillisecondsPerHour;
        _isOwn = safehouse.OwnerId == Pipeline.PublicId.ToString();
        if (Pipeline.Time - safehouse.EvacuationStartedTime > NewsTime)
            UpdateVisualization(safehouse);
        // Of a house that the map knows there may be news every half minute.
        if (_isOwn && !manager.MapMarkers.ContainsKey(MarkerId))
            StoryManager.Instance.Event(GameEvent.OwnSafehouseInitialized, this);
    }

    public override void Recycle()
    {
        if (_skin != null)
            PoolManager.RecycleInstance(_skin);
        (_skin, _shownLevel, _growth, _sendOwnMarkerShownEvent) = (null, 0, 1, false);
        base.Recycle();
    }

    public override void UpdateView(GeoCoordinates playerLocation)
    {
        base.UpdateView(playerLocation);
        // Whoever brought the last survivor, everybody around sees it grow.
        if (_shownLevel != Safehouse.Level)
        {
            UpdateVisualization(Safehouse);
            UpgradeCelebration();
            HUD?.ActivateSpinAnimation();
        }

        if (_growth < 1 && _skin != null)
        {
            _growth = MathF.Min(_growth + World.Clock.Delta / GrowSeconds, 1);
            _skin.Transform.LocalScale = new Vector3(1, _growth, 1);
        }

        if (_sendOwnMarkerShownEvent && HUD?.HighlightTarget is { } sign)
        {
            _sendOwnMarkerShownEvent = false;
            StoryManager.Instance.Event(GameEvent.OwnSafehouseMarkerShown, sign);
        }
    }

    public override void OnLazyCreate()
    {
        base.OnLazyCreate();
        _sendOwnMarkerShownEvent = _isOwn;
    }

    public override void OnDisappear()
    {
        if (_isOwn && Owner.Active)
            StoryManager.Instance.Event(GameEvent.OwnSafehouseMarkerHidden, null);
        base.OnDisappear();
    }

    /// <summary>Takes on the look of its level.</summary>
    public void UpdateVisualization(SafehouseModel safehouse)
    {
        if (_shownLevel == safehouse.Level)
            return;
        if (_skin != null)
            PoolManager.RecycleInstance(_skin);
        _shownLevel = safehouse.Level;
        _skin = PoolManager.PooledInstantiate(
            MapAssetHolder.Instance.GetSafehouse(safehouse.ItemId, safehouse.Level).Template, Visualization.Transform, Activation.TemplateState);
    }

    public void UpgradeCelebration()
    {
        _growth = 0;
        // The sparks leave with the map.
        PoolManager.RecycleInstance(
            PoolManager.PooledInstantiate(
                MapAssetHolder.Instance.SafehouseUpgradeVFX, Visualization.Transform.Position, Quaternion.Identity, Manager.Transform, worldSpace: true, Activation.TemplateState),
            SparkSeconds);
    }

    protected override bool IsFeatureVisible() => GameFeatureManager.Instance.IsEnabled(GameFeature.Safehouse, true);
}
