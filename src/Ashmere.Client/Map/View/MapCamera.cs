namespace Ashmere.Map;

/// <summary>
/// Looks at the avatar from a distance that the player chooses, and turns the map to the player's or the device's heading.
/// It flies to a marker and back. Its object hangs below a pivot that goes with the avatar.
/// </summary>
public sealed partial class MapCamera : SceneComponent
{
    private const float ForceZoomSpeed = 4;
    private const float ZoomEventThreshold = 0.09f;

    /// <summary>Of the player's figure, in metres.</summary>
    private const float PlayerHeight = 13;

    /// <summary>From an edge of the picture to the middle of a sign that no button there hides, as a share of the window's height.</summary>
    private const float BesideEdge = 0.09f;

    /// <summary>As shares of that, too: the bar at the map's foot, and how much of a sheet counts.</summary>
    private const float Bar = 0.096f, MostOfSheet = 0.65f;

    /// <summary>In metres: how high a sign stands, and what is left free below somebody's feet.</summary>
    private const float SignHeight = 22, BelowFeet = 8;

    private const string ZoomKey = "MapCamera.Zoom";

    private readonly float[] _distance = new float[32];
    private CameraFlight? _flight;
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
    private Vector2 _toSubject;

    private float _scanDuration;
    private bool _isScanSpinActivated;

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

    /// <summary>Which way the map is turned. It outlives the camera, as players find the map as they left it.</summary>
    [NotCopied]
    public MapHeading Heading { get; set; } = new();

    /// <summary>From 1, at home, to 0, at a marker.</summary>
    public float ZoomToTarget => Flight.AtHome;

    /// <summary>Where the player's figure is seen, as shares of the screen.</summary>
    public (Vector3 Feet, Vector3 Head) Player { get; private set; }

    /// <summary>A sheet over the map, and what it tells of. That stays in the picture which the sheet leaves.</summary>
    public (UiRect Sheet, Transform Subject)? Details { get; set; }

    private CameraFlight Flight => _flight ??= new CameraFlight(Transform);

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

        // Whoever can't turn the map doesn't stop it either, on its way to what a lesson points at.
        if (IsEnabled(GameFeature.MapLookAround))
            Heading.Twist(deltaHeading);
        Zoom = float.Clamp(Zoom + deltaZoom, 0, 1);
    }

    /// <summary>A dozen steps of a mouse wheel lead from one end of the zoom to the other, and none of them jumps.</summary>
    public void TurnWheel(float steps)
    {
        if (!_zoomLocked && IsEnabled(GameFeature.AllowPinch))
            _wheel += steps * 0.33f * 0.25f;
    }

    /// <summary>The fingers let go: a fast spin goes on for a while.</summary>
    public void EndZoomPan() => Heading.LetGo(UXConfig.InertiaTresholdDegPerTick, Clock.UnscaledDelta);

    /// <summary>The degrees from north to which the map is turned now.</summary>
    public float GetHeading() => Heading.Current;

    public float GetTargetHeading() => Heading.Target;

    public void SetTargetHeading(float heading, bool animate) => Heading.TurnTo(heading, animate);

    public void SetHeadingMode(MapHeadingMode mode) => Heading.Switch(mode);

    public MapHeadingMode GetHeadingMode() => Heading.Mode;

    /// <summary>Flies to an object and stays there until <see cref="ResetMove"/>. It shows above the sheet that tells of it.</summary>
    public void MoveToTarget(Transform target)
    {
        StepBack();
        Flight.GoTo(target, TransitionSpeed, World.Use<WindowRoom>().IsWide);
    }

    public void ResetMove()
    {
        if (!Flight.HasTarget)
            return;

        StepBack();
        Flight.GoHome(TransitionSpeed);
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
        ReportZoom();
        UpdateScanSpin();
        if (ActiveRoadLabelCullDistance != _appliedRoadLabels)
            SetActiveCullDistances(ActiveRoadLabelCullDistance, ActiveMapDecorCullDistance);

        UpdateZoom();
        Heading.Advance(Clock, EasedRotationDuration);
        if (!Flight.HasTarget)
            UpdatePlace();

        if (Flight.IsAway)
            UpdateFlight();

        UpdateMode();
        MakeRoom();
        Player = (_camera.WorldToViewport(Pivot.Position), _camera.WorldToViewport(Pivot.Position + new Vector3(0, PlayerHeight, 0)));
    }

    /// <summary>Stands aside in a wide window and lower in a narrow one, so that what it looks at is in the middle of what the sheets leave.</summary>
    private void MakeRoom()
    {
        // At a marker the ground in view counts, wherever the player is.
        var ground = Transform.Position.Y / float.Max(-Transform.Forward.Y, 0.01f);
        var view = _camera.HeightAt(float.Lerp(ground, Vector3.Distance(Transform.Position, Pivot.Position), Flight.AtHome));
        var taken = World.Use<WindowRoom>().Taken / Canvas.ReferenceSize.Y;
        var middle = new Vector2(taken / 2 * view, 0);
        var toSubject = Details is var (sheet, subject) ? KeepInPicture(middle, taken, sheet, subject) - middle : Vector2.Zero;
        _toSubject = new(Smooth.Approach(_toSubject.X, toSubject.X, 0.2f, Clock.UnscaledDelta), Smooth.Approach(_toSubject.Y, toSubject.Y, 0.2f, Clock.UnscaledDelta));
        _aside = Vector3.Transform(new Vector3(middle + _toSubject, 0), Transform.LocalRotation);
        Transform.LocalPosition += _aside;
    }

    /// <summary>Changes a step aside so that the player and the subject stay in the picture. What is near moves further there than what is far away.</summary>
    private Vector2 KeepInPicture(Vector2 aside, float taken, UiRect sheet, Transform subject)
    {
        var canvas = sheet.Owner.GetAbove<Canvas>()!;
        var covered = World.Use<WindowRoom>().IsWide ? Bar
            : float.Min(canvas.WorldToScreen(sheet.ToWorld(new Vector3(sheet.Corner + sheet.Size, 0))).Y / canvas.PixelSize.Y, MostOfSheet);
        if (!Flight.HasTarget)
            aside.Y = StepDown(Pivot.Position);
        // What isn't there without the sheet isn't sought.
        if (_camera.WorldToViewport(subject.Position) is not { X: > -0.1f and < 1.1f, Y: > -0.1f, Z: > SignHeight })
            return aside;
        var sign = Transform.ToLocal(subject.Position + new Vector3(0, SignHeight, 0));
        var view = _camera.HeightAt(sign.Z);
        var side = _camera.PixelSize.X / _camera.PixelSize.Y / 2 - BesideEdge;
        var (least, most) = (sign.X - (side - taken) * view, sign.X + side * view);
        // While a window becomes narrow, the sheet beside the map still takes more than there is.
        return new(float.Min(float.Max(aside.X, least), most), float.Min(aside.Y, StepDown(subject.Position)));

        float StepDown(Vector3 feet)
        {
            var place = Transform.ToLocal(feet);
            return float.Min(0, place.Y - BelowFeet - (covered - 0.5f) * _camera.HeightAt(place.Z));
        }
    }

    /// <summary>Back from aside. A flight that began there would begin with a leap.</summary>
    private void StepBack()
    {
        Transform.LocalPosition -= _aside;
        _aside = Vector3.Zero;
    }

    private void KeepZoom() => World.Use<Preferences>().Set(ZoomKey, Zoom);

    private void OnHeadingChanged(float heading) => Heading.OfDevice = heading;

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance is var features && features.IsInitialized() && features.IsEnabled(feature, true);

    private Vector3 GetLocalPositionCameraPos()
    {
        var distance = float.Lerp(_currentMinZoom.Distance, _currentMaxZoom.Distance, Zoom);
        var (sin, cos) = float.SinCos(float.DegreesToRadians(float.Lerp(_currentMinZoom.Pitch, _currentMaxZoom.Pitch, Zoom)));
        return new Vector3(0, sin * distance, -cos * distance + float.Lerp(_currentMinZoom.Offset, _currentMaxZoom.Offset, Zoom));
    }

    private Vector3 GetCameraTarget() =>
        Vector3.Lerp((_currentMinZoom.Target ?? Pivot).Position, (_currentMaxZoom.Target ?? Pivot).Position, Zoom);

    private void ChangeMode(ZoomValues min, ZoomValues max, bool toFreeRoam)
    {
        _currentMinZoom = new ZoomValues(min);
        _currentMaxZoom = new ZoomValues(max);
        _currentTransitionDuration = 0;
        _transitionToFreeRoamCameraMode = toFreeRoam;
        _transitionToNormalCameraMode = !toFreeRoam;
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
        else if (!_isScanSpinActivated && !Heading.IsCircling)
        {
            Heading.Circle(_scanDuration);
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

    private float HomeView => float.Lerp(_currentMinZoom.FOV, _currentMaxZoom.FOV, Zoom);

    private void UpdatePlace()
    {
        if (IsEnabled(GameFeature.AllowPinch))
        {
            Transform.LocalPosition = GetLocalPositionCameraPos();
            Transform.LookAt(GetCameraTarget());
            _camera.FieldOfView = HomeView;
            var light = World.Use<WorldLight>();
            light.FogEnd = float.Lerp(MinFogEndDistance, MaxFogEndDistance, 1 - Zoom);
            light.FogStart = float.Lerp(MinFogStartDistance, MaxFogStartDistance, 1 - Zoom);
        }

        if (IsEnabled(GameFeature.AllowPan))
            Pivot.LocalRotation = Angles.ToRotation(0, Heading.Current);
    }

    private void UpdateFlight()
    {
        if (!Flight.HasTarget)
        {
            var home = Pivot.ToWorld(GetLocalPositionCameraPos());
            Flight.LeadHome(home, Angles.Look(GetCameraTarget() - home));
        }

        Flight.Advance();
        _camera.FieldOfView = Flight.GetView(HomeView);
    }

    private void UpdateMode()
    {
        if (!_transitionToFreeRoamCameraMode && !_transitionToNormalCameraMode)
            return;

        _currentTransitionDuration = float.Min(_currentTransitionDuration + Clock.Delta, FreeRoamTransitionDuration);
        var progress = Smooth.Ease(_currentTransitionDuration / FreeRoamTransitionDuration);
        if (_transitionToNormalCameraMode)
            progress = 1 - progress;

        _currentMinZoom.Lerp(MinZoom, MinFreeRoamZoom, progress);
        _currentMaxZoom.Lerp(MaxZoom, MaxFreeRoamZoom, progress);
    }
}
