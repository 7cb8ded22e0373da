namespace Ashmere.UX.UserInput;

using Ashmere.Audio;
using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.UX.Input;

/// <summary>
/// What fingers do on the map: one taps a marker or turns the map about the avatar, two zoom, and one that is held walks
/// in free roam.
/// </summary>
public sealed class MapControls : ControlBase, IPointerWheel
{
    private const float FarthestTouch = 4000;
    private const float LongTapSeconds = 0.35f;
    private const double SecondsBetweenRefusals = 3;

    /// <summary>How wide the place at the avatar's feet is, as a share of the way to the camera.</summary>
    private const float FeetShare = 0.06f;

    private MapController _controller = null!;
    private PlayerController _playerController = null!;
    private LocationService _locationService = null!;
    private Gesture _gesture;
    private (Vector2 Place, double Time) _clicked;
    private double _refused = double.NegativeInfinity;

    /// <summary>Several fingers were down, or one has walked in free roam or dragged, also where a lesson holds the map still: it doesn't tap when it lifts.</summary>
    private bool _isNoTap;
    private bool _backButtonEnabled;
    private bool _isFreeRoamLongTapAllowed;
    private float _freeRoamLongTapTimer;

    /// <summary>By how much this finger has turned the map.</summary>
    private float _turned;
    private float _freeRoamBaseMoveSpeedKilometersPerHour = 10;

    private enum Gesture
    {
        None,
        Orbit,
        Place,
    }

    /// <summary>What the map turns about.</summary>
    public SceneObject AvatarPos { get; set; } = null!;

    public UXConfig UXConfig { get; set; } = null!;

    public bool IsUsingFreeRoamInput { get; private set; }

    public bool IsUsingFreeRoamAutoMove { get; private set; }

    public bool IsInMapStateWithNoPopups => PopupManager.Instance.GetOpenPopupCount() == 0 && MapState.MasterMapState;

    public void Init(MapController controller, PlayerController playerController)
    {
        _controller = controller;
        _playerController = playerController;
        _backButtonEnabled = Ged.Instance.Find<Configuration>("BackButton.Enabled.Android")?.Active ?? false;
        _freeRoamBaseMoveSpeedKilometersPerHour = Ged.Instance.GetConfig<float>("FreeRoam.Movement.BaseSpeedKilometersPerHour");
        // At a desk tea would else be slower than the keys.
        if (World.Use<AndroidBridge>().Activity is DesktopActivity)
            _freeRoamBaseMoveSpeedKilometersPerHour = float.Max(_freeRoamBaseMoveSpeedKilometersPerHour, DesktopLocationPlugin.RunningSpeed * 3.6f);
    }

    public void RegisterServices(LocationService locationService) => _locationService = locationService;

    public void SwitchFreeRoamInput(bool enable)
    {
        IsUsingFreeRoamInput = enable;
        if (enable)
        {
            _isFreeRoamLongTapAllowed = FeatureUnlock.IsEnabled(_controller.Player, Ged.Instance, GameFeature.FreeRoamLongTapInput);
            return;
        }

        IsUsingFreeRoamAutoMove = false;
        _locationService.UpdateFreeRoamSpeed(0);
        StoryManager.Instance.Event(GameEvent.OnFreeRoamAutoMoveUpdated, null);
    }

    public void SwitchFreeRoamAutoMove(bool enable)
    {
        if (!IsUsingFreeRoamInput || enable == IsUsingFreeRoamAutoMove)
            return;

        if (!enable)
            _locationService.UpdateFreeRoamSpeed(0);

        IsUsingFreeRoamAutoMove = enable;
        StoryManager.Instance.Event(GameEvent.OnFreeRoamAutoMoveUpdated, null);
    }

    /// <summary>Lists over the map keep the wheel to themselves.</summary>
    public void OnPointerWheel(Pointer pointer) => _controller?.GetCamera().TurnWheel(pointer.Wheel);

    protected override void OnEnable() => World.Use<InputService>().Touched += OnTouched;

    protected override void OnDisable()
    {
        World.Use<InputService>().Touched -= OnTouched;
        base.OnDisable();
    }

    protected override void ControlUpdate()
    {
        if (_controller == null || !GameFeatureManager.Instance.IsInitialized())
            return;

        var points = GetPresses();
        if (points.Count == 1)
            UpdateOneFinger(points[0]);
        else if (points.Count == 0)
            EndGesture();
        else
            _isNoTap = true;

        ShowTouch(points);
        if (IsUsingFreeRoamInput)
            UpdateFreeRoam(points.Count);
        else if (World.Use<DesktopPlace>().SetsOff && IsInMapStateWithNoPopups)
            _controller.OfferWayHome();

        if (World.Use<DesktopPlace>().Step != Vector2.Zero)
            RefuseBeforeTown("Tutorial.WalkInTown");

        if (IsEnabled(GameFeature.AllowPinch))
            HandleZoomGesture(points);

        // Whoever goes on takes the cards that wait over the map.
        if (PopupManager.Instance.GetFromCache<StashPopup>() is { HasCardsToTake: true } stash)
        {
            if (World.Use<DesktopPlace>().Step != Vector2.Zero || World.Use<InputService>().WentDown(Key.Escape) || World.Use<InputService>().WentDown(Key.Enter))
                stash.OnBackgroundClick();
            return;
        }

        if (World.Use<InputService>().WentDown(Key.Escape))
            OnAndroidBackButton();
        if (World.Use<InputService>().WentDown(Key.Enter) && IsInMapStateWithNoPopups && !_controller.IsMenuOpen() && !StoryManager.Instance.HasOngoingFTUE())
            _controller.SelectNearest();
    }

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, true);

    /// <summary>Whoever turns to something else on his way no longer expects the mission that he chose to open when he passes it.</summary>
    private void OnTouched(Pointer pointer)
    {
        if (pointer.Under != Owner && _controller?.IsDetailsViewOpen() == false)
            _controller.MinimizeSelection();
    }

    /// <summary>The old harbour's map stays as it is. Whoever tries to look around or to walk there hears why.</summary>
    private void RefuseBeforeTown(string? reason = null)
    {
        if (!LessonGuide.IsBeforeTown || !IsInMapStateWithNoPopups || _controller.IsMenuOpen() || World.Clock.RealTime - _refused < SecondsBetweenRefusals)
            return;
        _refused = World.Clock.RealTime;
        LessonGuide.Refuse(reason);
    }

    private void UpdateOneFinger(PointerData finger)
    {
        if (finger.CurrentPhase == PointerData.Phase.Started)
        {
            _controller.ManipulateZoomPan(0, 0);
            if (_controller.PlacedBuildable?.IsUnder(finger.StartPos) == true)
                _gesture = Gesture.Place;
        }

        if (_gesture == Gesture.Place)
        {
            var isOver = finger.CurrentPhase == PointerData.Phase.Ended;
            _controller.PlacedBuildable?.UpdateLocation(isOver ? finger.EndPos : finger.Pos);
            if (isOver)
                EndGesture();
            return;
        }

        var isDrag = Vector2.Distance(finger.StartPos, finger.Pos) >= UXConfig.GetPixelDragThreshold();
        _isNoTap |= isDrag || _freeRoamLongTapTimer > LongTapSeconds;
        if (_gesture == Gesture.None && !_isNoTap && finger.CurrentPhase == PointerData.Phase.Ended)
            Click(finger.StartPos);

        if (!IsEnabled(GameFeature.MapLookAround))
        {
            if (isDrag)
                RefuseBeforeTown();
            return;
        }

        if (_gesture == Gesture.None && isDrag)
        {
            HidePopups();
            _gesture = Gesture.Orbit;
            _turned = 0;
            finger.StartPos = finger.Pos;
        }

        if (_gesture != Gesture.Orbit)
            return;

        if (finger.CurrentPhase == PointerData.Phase.Moving)
            Orbit(finger);
        else if (finger.CurrentPhase == PointerData.Phase.Ended)
            EndGesture();
    }

    /// <summary>Who sees before he lifts his finger what it will open can still think better of it.</summary>
    private void ShowTouch(List<PointerData> points)
    {
        if (points is [{ CurrentPhase: not PointerData.Phase.Ended } finger])
            _controller.ShowTouch(_gesture == Gesture.None && !_isNoTap ? finger.StartPos : null, Button3D.Button3DState.Pressed);
        else
            _controller.ShowTouch(
                points.Count == 0 && World.Use<InputService>().Pointers is [var mouse, ..] && mouse.Under == Owner ? mouse.Position : null,
                Button3D.Button3DState.Highlighted);
    }

    private void EndGesture()
    {
        _freeRoamLongTapTimer = 0;
        _isNoTap = false;
        if (_gesture == Gesture.None)
            return;

        if (_gesture == Gesture.Place)
            _controller.PlacedBuildable?.OnPointerUp();
        _controller.EndCameraZoomPan();
        _gesture = Gesture.None;
    }

    /// <summary>A tap that no marker takes closes what is open.</summary>
    private void Click(Vector2 pixel)
    {
        // Whoever clicks twice means one click: the second would close what the first has opened.
        var now = World.Clock.RealTime;
        var isSecond = now - _clicked.Time < InputService.DoubleClickSeconds && Vector2.Distance(pixel, _clicked.Place) < UXConfig.GetPixelDragThreshold();
        _clicked = (pixel, now);
        if (isSecond)
            return;
        if (_controller.SelectMarkerAt(pixel))
            return;
        RefuseBeforeTown();
        if (!IsEnabled(GameFeature.MapBackgroundClick))
            return;

        StoryManager.Instance.Event(GameEvent.BackgroundClick, null);
        HidePopups();
    }

    private void HidePopups()
    {
        if (_controller.CloseMapPopups())
            StoryManager.Instance.Event(GameEvent.AdvanceSequence, null);

        _controller.GetCamera().ResetMove();
    }

    /// <summary>The ground stays under the finger while the map turns.</summary>
    private void Orbit(PointerData finger)
    {
        var middle = AvatarPos.Transform.Position with { Y = 0 };
        var from = GetTouchWorldPos(finger.LastPos) - middle;
        var to = GetTouchWorldPos(finger.Pos) - middle;
        var angle = Angles.Difference(YawOf(to), YawOf(from)) * Grip(from, to);
        _controller.ManipulateZoomPan(0, angle);
        // A slow finger turns it by less than that in any one frame.
        _turned += angle;
        if (float.Abs(_turned) > 1)
            StoryManager.Instance.Event(GameEvent.CameraPanned, null);

        static float YawOf(Vector3 way) => float.RadiansToDegrees(float.Atan2(way.X, way.Z));
    }

    /// <summary>From 0 to 1: at the avatar's feet, where an inch leads halfway round, a finger has no hold on the map.</summary>
    private float Grip(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var nearest = from + way * float.Clamp(-Vector3.Dot(from, way) / float.Max(way.LengthSquared(), 0.0001f), 0, 1);
        var feet = Vector3.Distance(_controller.GetCamera().Transform.Position, AvatarPos.Transform.Position) * FeetShare;
        return float.Min(nearest.LengthSquared() / (feet * feet), 1);
    }

    /// <summary>The ground under a finger; towards the horizon, the ground below a far point.</summary>
    private Vector3 GetTouchWorldPos(Vector2 screenPos)
    {
        var ray = _controller.GetCamera().GetCamera().RayThrough(screenPos);
        var distance = ray.Direction.Y < 0 ? -ray.Origin.Y / ray.Direction.Y : float.PositiveInfinity;
        return (ray.Origin + ray.Direction * float.Min(distance, FarthestTouch)) with { Y = 0 };
    }

    private void HandleZoomGesture(List<PointerData> points)
    {
        if (points.Count != 2)
            return;

        var spread = Vector2.Distance(points[0].Pos, points[1].Pos) - Vector2.Distance(points[0].LastPos, points[1].LastPos);
        _controller.ManipulateZoomPan(spread / World.Use<Screen>().Size.X, 0);
    }

    private void UpdateFreeRoam(int fingers)
    {
        if (fingers == 1 && _isFreeRoamLongTapAllowed)
            _freeRoamLongTapTimer += World.Clock.Delta;

        // At a desk he walks as he always does.
        var step = World.Use<DesktopPlace>().Step;
        if (step != Vector2.Zero)
            ApplyFreeRoamMovement(float.RadiansToDegrees(float.Atan2(step.X, step.Y)));
        else if (_freeRoamLongTapTimer > LongTapSeconds || IsUsingFreeRoamAutoMove)
            ApplyFreeRoamMovement(0);
    }

    /// <param name="turn">From where the camera looks, in degrees.</param>
    private void ApplyFreeRoamMovement(float turn)
    {
        var speed = StoryManager.Instance.IsRigged(RiggedFeature.FreeRoamMovement)
            ? 0
            : _freeRoamBaseMoveSpeedKilometersPerHour * (1 + _playerController.GetFreeRoamExtraSpeedMultiplierByTalent()) / 3.6f;
        var (east, north) = float.SinCos(float.DegreesToRadians(_controller.GetHeading() + turn));
        var step = speed * World.Clock.Delta;
        _locationService.ApplyFreeRoamMovement(east * step, north * step, speed);
    }

    /// <summary>Escape, where there is no back button.</summary>
    private void OnAndroidBackButton()
    {
        if (!_backButtonEnabled)
            return;

        var top = PopupManager.Instance.FindTopmostPopup();
        if (!IsEnabled(GameFeature.AndroidBackButton))
        {
            if (IsInMapStateWithNoPopups && _controller.IsMenuOpen() && _controller.CloseMenu())
                return;
            StoryManager.Instance.Event(GameEvent.AbortContextTutorial, null);
            if (top == null || PopupManager.Instance.IsOpen(top))
                PressCross(top);
            return;
        }

        if (top?.TakeBackButton() == true)
            return;

        if (IsInMapStateWithNoPopups && !_controller.IsMenuOpen())
        {
            World.Use<AndroidBridge>().Activity?.Call("moveTaskToBack", true);
            return;
        }

        // Nobody slips out of a lesson that keeps him on its page.
        if (top is INavigatedPage && !IsEnabled(GameFeature.NavigateToMap))
        {
            LessonGuide.Refuse();
            return;
        }

        // One press, one page: what lies over a sheet goes first.
        if (_controller.IsOverDetailsView(top) || !_controller.CloseMapPopups())
            PopupManager.Instance.CloseTop();
    }

    /// <summary>Lessons that close the way back leave the cross to each screen: it closes what the player has opened over them, or says what comes first.</summary>
    private static void PressCross(PopupBase? top)
    {
        if (top != null && ButtonSound.FindCross(top) is { } cross)
            cross.Click();
        else if (top?.TakeBackButton() != true)
            LessonGuide.Refuse();
    }
}
