namespace Ashmere.Map;

/// <summary>The sign of a marker: it floats above what stands there, as large near by as far away.</summary>
public abstract class MapMarkerHUD : SceneComponent
{
    private const float Height = 20, HeightFarAway = 20, HeightAtRest = 5;
    private const float NearDistance = 45, HorizonDistance = 300;
    private const float HighestInHorizon = 0.85f;

    /// <summary>From either edge of the window to the sign that tells the way, at least. Words as wide as that hang below it.</summary>
    private const float BesideWay = 200;

    /// <summary>From the foot of the canvas to its tip, with those words in between.</summary>
    private const float AboveBar = 264;

    /// <summary>From the top of the canvas to below the goal.</summary>
    private const float GoalHeight = 340;

    private const float FadeSeconds = 0.25f, SpinSeconds = 1;
    private const float OutOfReachAlpha = 0.6f;

    /// <summary>How far beside the player's figure a sign leaves it free.</summary>
    private const float BesidePlayer = 76;

    private const float EvasionRate = 8;

    /// <summary>Between a sign and that of the story, for what is pinned to their edges.</summary>
    private const float BesideStory = 36;

    private MapCamera _camera = null!;
    private Canvas _canvas = null!;
    private bool _isOpen;
    private float _spin = 1, _size = 1, _evasion, _aside;

    // Parts of the template.
    public UiGroup Group { get; set; } = null!;
    public SceneObject Sign { get; set; } = null!;
    public UiText Distance { get; set; } = null!;

    /// <summary>For who points at the sign.</summary>
    public UX.ITrackable? HighlightTarget => _isOpen ? Sign.Get<UX.TrackableUIElement>() : null;

    /// <summary>Nearer signs come before those further away, what the player has chosen before them, and where the story goes on before all.</summary>
    public float Depth => Marker.IsNextOfStory ? -2 : Marker.IsSelected ? -1 : Marker.DistanceFromPlayer;

    /// <summary>Something lies over it, and would look torn with what shows at its edges.</summary>
    public bool IsCovered { get; set; }

    protected MapMarker Marker { get; private set; } = null!;

    private bool TellsWay => Marker is { TellsWay: true, IsInRange: false };

    /// <summary>That of all that can be read on it.</summary>
    protected virtual Vector2 ReadSize => Sign.Rect().Size;

    /// <summary>How far down it takes taps, as a share of that.</summary>
    protected virtual float Lowest => Distance.Owner.Active ? -0.35f : -0.1f;

    /// <summary>Whether the mission rests: its sign lies low then.</summary>
    protected virtual bool IsInCooldown => false;

    public void Init(MapMarker marker, MapCamera camera)
    {
        (Marker, _camera, _canvas) = (marker, camera, Owner.GetAbove<Canvas>()!);
        Group.Alpha = 0;
    }

    public virtual void RefreshContent(bool isOpen)
    {
        _isOpen = isOpen;
        Sign.Active = isOpen || Group.Alpha > 0;
        UpdateTexts();
    }

    /// <summary>Once a second: times and distances.</summary>
    public virtual void UpdateTexts()
    {
        var tellsWay = _isOpen && TellsWay;
        Distance.Owner.Active = tellsWay;
        if (tellsWay)
            Distance.Text = Korvane.Sdk.UX.Globalization.Localization.Instance.GetText("Map.DistanceMeters", Marker.DistanceFromPlayer);
    }

    /// <summary>Turns once round: something has changed.</summary>
    public void ActivateSpinAnimation()
    {
        if (_spin >= 1)
            _spin = 0;
    }

    /// <summary>Whether a finger on that pixel touches the sign.</summary>
    public bool IsUnder(Vector2 pixel) => IsUnder(pixel, pixel);

    /// <summary>Whether any of it lies between these corners, in pixels.</summary>
    public bool IsUnder(Vector2 lower, Vector2 upper)
    {
        if (!_isOpen)
            return false;
        var place = Owner.Rect().AnchoredPosition;
        Vector2 from = (_canvas.ScreenToCanvas(lower) - place) / ReadSize, to = (_canvas.ScreenToCanvas(upper) - place) / ReadSize;
        return from is { X: < 0.5f, Y: < 1.1f } && to.X > -0.5f && to.Y > Lowest;
    }

    /// <summary>After the camera has moved.</summary>
    protected override void OnLateFrame()
    {
        var delta = World.Clock.UnscaledDelta;
        // While the camera is at a marker, a sheet tells all of it, and the sign would lie behind the bars.
        var alpha = !_isOpen || IsCovered || _camera.ZoomToTarget < 0.5f || (TellsWay && Marker.IsBehindSheet) ? 0 : Marker.IsInReachOfFlare == false ? OutOfReachAlpha : 1;
        Group.Alpha += Math.Clamp(alpha - Group.Alpha, -delta / FadeSeconds, delta / FadeSeconds);
        if (_spin < 1 || _size != Marker.Button.Scale)
        {
            _spin = MathF.Min(_spin + delta / SpinSeconds, 1);
            _size = Marker.Button.Scale;
            Sign.Transform.LocalScale = new Vector3(MathF.Max(MathF.Abs(MathF.Cos(_spin * MathF.Tau)), 0.05f), 1, 1) * _size;
        }

        // A covered one, too, or it would never come out from below.
        if (Group.Alpha > 0 || IsCovered)
            Follow();
    }

    private void Follow()
    {
        var zoom = MapCamera.Zoom;
        var far = MathF.Max(0, (Marker.DistanceFromPlayer - NearDistance) / (HorizonDistance - NearDistance));
        // What tells the way stays at the foot of its light.
        var height = IsInCooldown ? HeightAtRest : TellsWay ? Height : Height + HeightFarAway * MathF.Min(zoom, _camera.ZoomToTarget) * far;
        var camera = _camera.GetCamera();
        Vector3 foot = camera.WorldToViewport(Marker.Transform.Position), head = camera.WorldToViewport(Marker.Transform.Position + new Vector3(0, height, 0));

        // Near the horizon signs bow their heads, so that they stay below the bars; from above there is room.
        var highest = TellsWay ? 1 - (GoalHeight + Sign.Rect().Height) / _canvas.Rect.Height : float.Lerp(HighestInHorizon, 10, (1 - zoom) * (1 - zoom));
        var place = foot + (head - foot) * MathF.Min(1, (highest - foot.Y) / (head.Y - foot.Y));
        // Whoever looks for the way finds it beside the buttons, below the goal and above the bar, not behind them.
        if (Marker.TellsWay)
        {
            place.X = Math.Clamp(place.X, BesideWay / _canvas.WindowSize.X, 1 - BesideWay / _canvas.WindowSize.X);
            place.Y = MathF.Max(place.Y, AboveBar / _canvas.WindowSize.Y);
        }

        _evasion = float.Lerp(_evasion, LeavePlayerFree(place), MathF.Min(1, World.Clock.UnscaledDelta * EvasionRate));
        place.Y += _evasion;
        var point = _canvas.ScreenToCanvas(new Vector2(place.X, place.Y) * camera.PixelSize);
        _aside = float.Lerp(_aside, LeaveStoryFree(point), MathF.Min(1, World.Clock.UnscaledDelta * EvasionRate));
        Owner.Rect().AnchoredPosition = point + new Vector2(_aside, 0);
    }

    /// <summary>How far to the side the sign goes that would lie below the one which tells where the story goes on.</summary>
    private float LeaveStoryFree(Vector2 point)
    {
        if (Marker.IsNextOfStory || Marker.SignOfStory is not { _isOpen: true } story)
            return 0;
        var way = point - story.Owner.Rect().AnchoredPosition;
        var beside = (ReadSize.X + story.ReadSize.X) / 2 + BesideStory;
        var below = story.Distance.Owner.Active ? story.Distance.Owner.Rect().Height : 0;
        // Once it has gone to one side, it stays there.
        return MathF.Abs(way.X) > beside || way.Y > story.ReadSize.Y || way.Y < -ReadSize.Y - below ? 0 : (way.X + _aside < 0 ? -beside : beside) - way.X;
    }

    /// <summary>How far up or down the sign of what waits right before the player goes, whichever is nearer.</summary>
    private float LeavePlayerFree(Vector3 place)
    {
        var height = Sign.Rect().Height / _canvas.Rect.Height;
        var (feet, head) = _camera.Player;
        float up = head.Y - place.Y, down = place.Y + height - feet.Y;
        return up < 0 || down < 0 || MathF.Abs(place.X - feet.X) * _canvas.WindowSize.X > BesidePlayer ? 0 : up < down ? up : -down;
    }
}
