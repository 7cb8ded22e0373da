using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Map.Features;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Map;

/// <summary>
/// Draws the real world around the player, moves the avatar after him, and keeps the world's numbers small by moving its
/// origin along.
/// </summary>
public sealed partial class MapView : SingletonComponent<MapView>
{
    /// <summary>In square degrees: the origin moves after about a kilometre.</summary>
    private const double FloatingOriginChangeDelta = 0.0001f;

    private const float SnapDistance = 500;
    private const float RestDistance = 0.15f;

    private GeoCoordinates _currentLocation;
    private Vector3 _targetPosition;
    private Transform? _trackingTarget;
    private Camera? _camera;
    private Vector3 _loadedAt;
    private bool _initialized;
    private bool _started;

    /// <summary>The world's origin moved: positions kept from before mean other places now.</summary>
    public event Action? OnSnapLocationChanged;

    public MapFeatureService Features { get; private set; } = null!;

    public static MapView EnsureInstance()
    {
        var view = Instance;
        view.Owner.Active = true;
        return view;
    }

    public void StartUp(Transform trackingTarget, Camera mapCamera)
    {
        _trackingTarget = trackingTarget;
        _camera = mapCamera;
        _started = true;
        Owner.Active = true;
    }

    public void ShutDown()
    {
        _started = false;
        _trackingTarget = null;
        Owner.Active = false;
    }

    /// <param name="status">How good the place is.</param>
    /// <param name="position">Where the player is.</param>
    /// <param name="listSceneObjects">Gives what has to move along with the world's origin.</param>
    public void OnLocationChanged(LocationServiceStatus status, GeoCoordinates position, Func<List<SceneObject>>? listSceneObjects)
    {
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.MapUpdates, true))
            return;

        _currentLocation = position;
        if (!_initialized)
        {
            Features.SetFloatingOrigin(position);
            _initialized = true;
        }

        var away = position - Features.FloatingOrigin;
        if (away.Latitude * away.Latitude + away.Longitude * away.Longitude > FloatingOriginChangeDelta)
        {
            _loadedAt += Features.MoveFloatingOrigin(position, listSceneObjects?.Invoke() ?? []);
            OnSnapLocationChanged?.Invoke();
        }

        _targetPosition = Features.ToWorld(position);
    }

    public Vector3 CoordinatesToWorldSpace(GeoCoordinates coordinates) => Features.ToWorld(coordinates);

    public GeoCoordinates WorldSpaceToCoordinates(Vector3 position) => Features.ToCoordinates(position);

    protected override void OnCreate()
    {
        Owner.Name = nameof(MapView);
        Features = Owner.GetOrAdd<MapFeatureService>();
        _loadedAt = new Vector3(float.MaxValue);
        MapAssetHolder.Instance?.PrepareMap(Features);
    }

    protected override void OnFrame()
    {
        if (!_started || _trackingTarget == null || _currentLocation.IsZero())
            return;

        var distance = Vector3.Distance(_trackingTarget.Position, _targetPosition);
        if (distance > SnapDistance)
            _trackingTarget.Position = _targetPosition;
        else if (distance > RestDistance)
            _trackingTarget.Position = Vector3.Lerp(_trackingTarget.Position, _targetPosition, float.Min(World.Clock.Delta * 5, 1));

        LoadAround(_trackingTarget.Position);
    }

    private void LoadAround(Vector3 place)
    {
        if (Vector3.Distance(place, _loadedAt) < 50)
            return;

        _loadedAt = place;
        var region = new FeatureRegion { LoadingPoint = place };
        region.AddCircle(place, Ged.Instance.GetConfig<int>("Map.FullLoadExtentMeters") / 2f);
        region.AddViewport(_camera!, Ged.Instance.GetConfig<int>("Map.SecondViewportLoadRangeMeters"));
        Features.Load(region);
    }
}
