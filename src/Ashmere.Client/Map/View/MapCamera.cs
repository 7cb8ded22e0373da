namespace Ashmere.Map;

using Korvane.Sdk.Math;

/// <summary>
/// Looks at the avatar from a distance that the player chooses, and turns the map to the player's or the device's heading.
/// It flies to a marker and back. Its object hangs below a pivot that goes with the avatar.
/// </summary>
public sealed partial class MapCamera : SceneComponent
{
    private const float ForceZoomSpeed = 4;
    private const float ZoomEventThreshold = 0.09f;
    private const float FlightDistance = 60;
    private const float FlightHeight = 40;

    /// <summary>How much of the ground before it comes into sight, in metres, because sheets cover the lower half.</summary>
    private const float FlightForeground = 16;

    /// <summary>Degrees a second. Even after the wildest swipe the map runs out within half a turn.</summary>
    private const float FastestSpin = 720;
    private const string ZoomKey = "MapCamera.Zoom";

    private static float s_currentHeading;
    private static float s_realWorldHeading;
    private static float s_userTargetHeading;
    private static float s_startingHeading;
    private static MapHeadingMode s_mapHeadingMode;

    private readonly float[] _distance = new float[32];
    private Camera _camera = null!;
    private ZoomValues _currentMinZoom = new();
    private ZoomValues _currentMaxZoom = new();
    private float _lastZoomLevel;
    private float _zoomContinousDelta;

    private bool _zoomLocked;
    private float _zoomBeforeLock;

    /// <summary>How far the wheel still has to carry the zoom.</summary>
    private float _wheel;
    private float _forceZoomTarget = -1;
    private Vector3 _aside;

    private bool _animateHeading;
    private float _easedRotationProgress;
    private bool _isManipulated;

    /// <summary>Degrees a frame.</summary>
    private float _deltaHeading;

    private float _scanDuration;
    private bool _isScanSpinActivated;
    private AnimatedFloat? _circler;

    private AnimatedVector3? _mover;
    private AnimatedQuaternion? _turner;
    private Transform? _moveTarget;
    private Vector3 _moveTargetPos;
    private Vector3 _zoomDirection;
    private Vector3 _cameraLockedPosition;

    private bool _transitionToFreeRoamCameraMode;
    private bool _transitionToNormalCameraMode;
    private float _currentTransitionDuration;
    private float _appliedRoadLabels;

    /// <summary>How far away street names are still drawn; -1 for not at all.</summary>
    public static float ActiveRoadLabelCullDistance { get; set; }

    public static float ActiveMapDecorCullDistance { get; set; }

    /// <summary>From 0, zoomed out, to 1. Kept between starts.</summary>
    public static float Zoom { get; set; } = 1;

    public UXConfig UXConfig { get; set; } = null!;

    public SceneObject? UiCameras { get; set; }

    public ZoomValues MinZoom { get; set; } = new();

    public ZoomValues MaxZoom { get; set; } = new();

    public ZoomValues MinFreeRoamZoom { get; set; } = new();

    public ZoomValues MaxFreeRoamZoom { get; set; } = new();

    public float FreeRoamTransitionDuration { get; set; } = 1;

    public float EasedRotationDuration { get; set; } = 1;

    /// <summary>Seconds of a flight to a marker.</summary>
    public float TransitionSpeed { get; set; } = 0.9f;

    // The time of day sets these.
    public float MinFogEndDistance { get; set; } = 800;

    public float MaxFogEndDistance { get; set; } = 5000;

    public float MinFogStartDistance { get; set; } = 300;

    public float MaxFogStartDistance { get; set; } = 300;

    public LocationService? LocationService { get; private set; }

    /// <summary>Falls from 1 to 0 on the flight to a marker, and rises again on the way back.</summary>
    public float ZoomToTarget { get; private set; } = 1;

    private Transform Pivot => Transform.Parent ?? Transform;

    private Clock Clock => World.Clock;

    public void Init(LocationService locationService, PlayerModel player)
    {
        // Whoever comes back from a fight finds the same camera.
        LocationService?.OnHeadingChanged -= OnHeadingChanged;
        LocationService = locationService;
        locationService.OnHeadingChanged += OnHeadingChanged;
        _scanDuration = Ged.Instance.GetConfig<float>("FarhavenMap.CameraSpinDuration");
        _currentMinZoom = new ZoomValues(player.IsFreeRoaming ? MinFreeRoamZoom : MinZoom);
        _currentMaxZoom = new ZoomValues(player.IsFreeRoaming ? MaxFreeRoamZoom : MaxZoom);
        SwitchUICameras(true);
    }

    public Camera GetCamera() => _camera ??= Get<Camera>()!;

    public void SwitchCamera(bool on) => GetCamera().Enabled = on;

    public void SwitchUICameras(bool on) => UiCameras?.Active = on;

    /// <summary>What a pinch and a twist do.</summary>
    public void ZoomPan(float deltaZoom, float deltaHeading)
    {
        if (_zoomLocked)
            return;

        // A finger stops the map where it is; only the way to the compass goes on.
        if (_animateHeading && s_mapHeadingMode == MapHeadingMode.LookAround)
        {
            _animateHeading = false;
            s_userTargetHeading = s_currentHeading;
        }

        _deltaHeading = deltaHeading;
        _isManipulated = true;
        s_userTargetHeading = (s_userTargetHeading + deltaHeading + 360) % 360;
        Zoom = float.Clamp(Zoom + deltaZoom, 0, 1);
    }

    /// <summary>A dozen steps of a mouse wheel lead from one end of the zoom to the other, and none of them jumps.</summary>
    public void TurnWheel(float steps)
    {
        if (!_zoomLocked && IsEnabled(GameFeature.AllowPinch))
            _wheel += steps * 0.33f * 0.25f;
    }

    /// <summary>The fingers let go: a fast spin goes on for a while.</summary>
    public void EndZoomPan()
    {
        _isManipulated = false;
        if (float.Abs(_deltaHeading) / 30 < UXConfig.InertiaTresholdDegPerTick * Clock.UnscaledDelta)
            _deltaHeading = 0;

        var fastest = FastestSpin * Clock.UnscaledDelta;
        _deltaHeading = float.Clamp(_deltaHeading, -fastest, fastest);
    }

    /// <summary>The degrees from north to which the map is turned now.</summary>
    public float GetHeading() => s_currentHeading;

    public float GetTargetHeading() => s_mapHeadingMode == MapHeadingMode.RealWorldHeading ? s_realWorldHeading : s_userTargetHeading;

    public void SetTargetHeading(float heading, bool animate)
    {
        if (s_mapHeadingMode == MapHeadingMode.LookAround && animate)
        {
            s_startingHeading = s_currentHeading;
            _easedRotationProgress = 0;
        }

        s_userTargetHeading = heading;
        _animateHeading = animate;
    }

    public void SetHeadingMode(MapHeadingMode mode)
    {
        if (s_mapHeadingMode == mode)
            return;

        s_mapHeadingMode = mode;
        s_userTargetHeading = s_currentHeading;
        _animateHeading = true;
    }

    public MapHeadingMode GetHeadingMode() => s_mapHeadingMode;

    /// <summary>Flies to an object and stays there until <see cref="ResetMove"/>. It shows above the sheet that tells of it.</summary>
    public void MoveToTarget(Transform target)
    {
        StepBack();
        _moveTarget = target;
        _zoomDirection = Vector3.Normalize(Transform.Position - target.Position);
        _moveTargetPos = GetMoveTargetPos(target);
        Fly(_moveTargetPos, Angles.Look(target.Position + _zoomDirection with { Y = 0 } * FlightForeground - _moveTargetPos));
    }

    public void ResetMove()
    {
        if (_moveTarget == null)
            return;

        StepBack();
        Fly(Transform.Position, Transform.Rotation);
        _moveTarget = null;
    }

    public void ForceZoomOut()
    {
        _zoomLocked = true;
        _zoomBeforeLock = Zoom;
        _forceZoomTarget = 0;
    }

    public void ResetToBeforeForceZoom()
    {
        _zoomLocked = true;
        _forceZoomTarget = _zoomBeforeLock;
        _zoomBeforeLock = 0;
    }

    public void EnterFreeRoamCameraMode() => ChangeMode(MinZoom, MaxZoom, toFreeRoam: true);

    public void ExitFreeRoamCameraMode() => ChangeMode(MinFreeRoamZoom, MaxFreeRoamZoom, toFreeRoam: false);

    public void SetActiveCullDistances(float roadLabels, float decor)
    {
        ActiveRoadLabelCullDistance = _appliedRoadLabels = roadLabels;
        ActiveMapDecorCullDistance = decor;
        _distance[Layers.Number("RoadLabels")] = roadLabels;
        _distance[Layers.Number("MapDecor")] = decor;
        GetCamera().LayerDistances = _distance;
    }

    protected override void OnCreate()
    {
        _currentMinZoom = new ZoomValues(MinZoom);
        _currentMaxZoom = new ZoomValues(MaxZoom);
        _camera = Get<Camera>()!;
        Zoom = World.Use<Preferences>().GetFloat(ZoomKey, Zoom);
    }

    protected override void OnStart()
    {
        SetActiveCullDistances(DeviceHelpers.IsStreetNamesVisible() ? 250 : -1, 200);
        _lastZoomLevel = Zoom;
    }

    protected override void OnDestroy()
    {
        if (LocationService != null)
            LocationService.OnHeadingChanged -= OnHeadingChanged;

        KeepZoom();
    }

    protected override void OnQuit() => KeepZoom();

    protected override void OnLateFrame()
    {
        if (!_camera.Enabled)
            return;

        StepBack();
        FollowTargetThatJumped();
        ReportZoom();
        UpdateScanSpin();
        if (ActiveRoadLabelCullDistance != _appliedRoadLabels)
            SetActiveCullDistances(ActiveRoadLabelCullDistance, ActiveMapDecorCullDistance);

        UpdateZoom();
        // Before the heading, so that the map doesn't halt for a frame when the finger lets go.
        if (!_isManipulated)
        {
            _deltaHeading *= float.Pow(0.93f, Clock.UnscaledDelta * 60);
            s_userTargetHeading = (s_userTargetHeading + _deltaHeading + 360) % 360;
        }

        UpdateHeading();
        if (_moveTarget != null || _mover != null)
            UpdateFlight();
        else
            UpdatePlace();

        UpdateMode();
        MakeRoom();
    }

    /// <summary>Stands aside in a wide window, so that what it looks at is in the middle of what the docked screens leave.</summary>
    private void MakeRoom()
    {
        // At a marker the player may be far away, but the ground in view is near.
        var ground = Transform.Position.Y / float.Max(-Transform.Forward.Y, 0.01f);
        var view = _camera.HeightAt(float.Min(Vector3.Distance(Transform.Position, Pivot.Position), ground));
        _aside = Vector3.Transform(Vector3.UnitX, Transform.LocalRotation) * view * World.Use<WindowRoom>().Taken / 2 / Canvas.ReferenceSize.Y;
        Transform.LocalPosition += _aside;
    }

    /// <summary>Back from aside. A flight that began there would begin with a leap.</summary>
    private void StepBack()
    {
        Transform.LocalPosition -= _aside;
        _aside = Vector3.Zero;
    }

    private void KeepZoom() => World.Use<Preferences>().Set(ZoomKey, Zoom);

    private static void OnHeadingChanged(float heading) => s_realWorldHeading = heading;

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance is var features && features.IsInitialized() && features.IsEnabled(feature, true);

    private Vector3 GetMoveTargetPos(Transform target)
    {
        var position = target.Position + _zoomDirection * FlightDistance;
        return position with { Y = FlightHeight };
    }

    private Vector3 GetLocalPositionCameraPos()
    {
        var distance = float.Lerp(_currentMinZoom.Distance, _currentMaxZoom.Distance, Zoom);
        var (sin, cos) = float.SinCos(float.DegreesToRadians(float.Lerp(_currentMinZoom.Pitch, _currentMaxZoom.Pitch, Zoom)));
        return new Vector3(0, sin * distance, -cos * distance + float.Lerp(_currentMinZoom.Offset, _currentMaxZoom.Offset, Zoom));
    }

    private Vector3 GetCameraTarget() =>
        Vector3.Lerp((_currentMinZoom.Target ?? Pivot).Position, (_currentMaxZoom.Target ?? Pivot).Position, Zoom);

    private void Fly(Vector3 position, Quaternion rotation)
    {
        _mover = new AnimatedVector3(Transform.Position, position, TransitionSpeed);
        _turner = new AnimatedQuaternion(Transform.Rotation, rotation, TransitionSpeed);
    }

    private void ChangeMode(ZoomValues min, ZoomValues max, bool toFreeRoam)
    {
        _currentMinZoom = new ZoomValues(min);
        _currentMaxZoom = new ZoomValues(max);
        _currentTransitionDuration = 0;
        _transitionToFreeRoamCameraMode = toFreeRoam;
        _transitionToNormalCameraMode = !toFreeRoam;
    }

    /// <summary>The whole world moves when the player has gone far.</summary>
    private void FollowTargetThatJumped()
    {
        if (_moveTarget != null && Vector3.Distance(_moveTargetPos, GetMoveTargetPos(_moveTarget)) > 500)
            _cameraLockedPosition = _moveTargetPos = GetMoveTargetPos(_moveTarget);
    }

    private void ReportZoom()
    {
        if (Zoom == _lastZoomLevel)
            return;

        var change = Zoom - _lastZoomLevel + _zoomContinousDelta;
        _zoomContinousDelta = float.Abs(change) > float.Abs(_zoomContinousDelta) ? change : 0;
        if (float.Abs(_zoomContinousDelta) > ZoomEventThreshold)
            StoryManager.Instance.Event(_zoomContinousDelta > 0 ? GameEvent.CameraPinchZoomedIn : GameEvent.CameraPinchZoomedOut, null);

        _lastZoomLevel = Zoom;
    }

    private void UpdateScanSpin()
    {
        if (!MapMarkerManager.FarhavenScanActive)
        {
            _isScanSpinActivated = false;
        }
        else if (!_isScanSpinActivated && _circler == null)
        {
            _circler = new AnimatedFloat(s_currentHeading, s_currentHeading + 360, _scanDuration);
            _isScanSpinActivated = true;
        }
    }

    private void UpdateZoom()
    {
        if (_zoomLocked)
        {
            if (_forceZoomTarget < 0)
                return;

            var step = Clock.UnscaledDelta * ForceZoomSpeed;
            Zoom = _forceZoomTarget > Zoom ? float.Min(Zoom + step, _forceZoomTarget) : float.Max(Zoom - step, _forceZoomTarget);
            if (Zoom != _forceZoomTarget)
                return;

            _forceZoomTarget = -1;
            _zoomLocked = false;
        }
        else
        {
            var step = _wheel * (1 - float.Exp(-12 * Clock.UnscaledDelta));
            _wheel = float.Abs(_wheel) < 0.0005f ? 0 : _wheel - step;
            Zoom = float.Clamp(Zoom + step, 0, 1);
            // Steps beyond an end are forgotten, or the way back would begin late.
            if (Zoom is 0 or 1)
                _wheel = 0;
        }
    }

    private void UpdateHeading()
    {
        if (_circler != null)
        {
            s_currentHeading = _circler.GetValue() % 360;
            if (_circler.IsFinished)
                _circler = null;

            return;
        }

        var target = GetTargetHeading();
        if (!_animateHeading)
        {
            s_currentHeading = target;
        }
        else if (StoryManager.Instance.IsRigged(RiggedFeature.AnimateCameraHeadingWithEasing))
        {
            _easedRotationProgress = float.Min(_easedRotationProgress + Clock.Delta / EasedRotationDuration, 1);
            var eased = _easedRotationProgress * _easedRotationProgress * (3 - 2 * _easedRotationProgress);
            s_currentHeading = s_startingHeading + Angles.Difference(s_startingHeading, target) * eased;
            _animateHeading = _easedRotationProgress < 1;
        }
        else
        {
            var rest = float.Pow(0.93f, Clock.UnscaledDelta * 60);
            s_currentHeading = (s_currentHeading + (1 - rest) * Angles.Difference(s_currentHeading, target) + 360) % 360;
            _animateHeading = float.Abs(Angles.Difference(s_currentHeading, target)) >= 0.01f;
        }
    }

    private void UpdatePlace()
    {
        if (IsEnabled(GameFeature.AllowPinch))
        {
            Transform.LocalPosition = GetLocalPositionCameraPos();
            Transform.LookAt(GetCameraTarget());
            _camera.FieldOfView = float.Lerp(_currentMinZoom.FOV, _currentMaxZoom.FOV, Zoom);
            var light = World.Use<WorldLight>();
            light.FogEnd = float.Lerp(MinFogEndDistance, MaxFogEndDistance, 1 - Zoom);
            light.FogStart = float.Lerp(MinFogStartDistance, MaxFogStartDistance, 1 - Zoom);
        }

        if (IsEnabled(GameFeature.AllowPan))
            Pivot.LocalRotation = Angles.ToRotation(0, s_currentHeading);
    }

    private void UpdateFlight()
    {
        if (_mover == null)
        {
            Transform.Position = _cameraLockedPosition;
            return;
        }

        // The way home leads to where the view is by now: the player walks on, turns and zooms meanwhile.
        if (_moveTarget == null)
        {
            UpdatePlace();
            _mover.End = Pivot.ToWorld(GetLocalPositionCameraPos());
            _turner!.End = Angles.Look(GetCameraTarget() - _mover.End);
        }

        Transform.Position = _mover.GetValue();
        Transform.Rotation = _turner!.GetValue();
        var progress = _mover.GetPercentageValue();
        ZoomToTarget = _moveTarget != null ? 1 - progress : progress;
        if (!_mover.IsFinished)
            return;

        _mover = null;
        _turner = null;
        _cameraLockedPosition = Transform.Position;
    }

    private void UpdateMode()
    {
        if (!_transitionToFreeRoamCameraMode && !_transitionToNormalCameraMode)
            return;

        _currentTransitionDuration = float.Min(_currentTransitionDuration + Clock.Delta, FreeRoamTransitionDuration);
        var t = _currentTransitionDuration / FreeRoamTransitionDuration;
        var progress = t * t * (3 - 2 * t);
        if (_transitionToNormalCameraMode)
            progress = 1 - progress;

        _currentMinZoom.Lerp(MinZoom, MinFreeRoamZoom, progress);
        _currentMaxZoom.Lerp(MaxZoom, MaxFreeRoamZoom, progress);
    }
}
