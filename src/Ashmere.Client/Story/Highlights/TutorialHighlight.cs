namespace Ashmere.StoryEngine;

/// <summary>
/// Points the player at something on the screen and follows it. Of several things it shows each for a second. While the
/// target is covered or gone there is nothing to see, and when it is back, so is the hand.
/// </summary>
public sealed class TutorialHighlight : UiComponent, IPointerClick
{
    /// <summary>For which a target may be gone unnoticed: some screens are built anew while they show.</summary>
    public const double SecondsOfGrace = 0.25;

    /// <summary>For which a tap counts that came while somebody still spoke.</summary>
    private const double SecondsToRemember = 1;

    private const float SecondsPerTarget = 1, HandAngle = 14, HandRoom = 224, TapWay = 16, FadeSeconds = 0.15f;

    /// <summary>How much wider than high a button is whose words need room, and the hand at the screen's foot.</summary>
    private const float LongButton = 3, SmallHand = 0.5f;

    /// <summary>How far rings stay away from what they surround, how far outside they begin, and how round they are there.</summary>
    private const float Gap = 14, Least = 100, Way = 26, Roundness = 56;

    /// <summary>Cards stand close together, and the next one isn't meant. Over their upper edge stands their power.</summary>
    private const float GapOfCard = 9, WayOfCard = 5, RoomForPower = 20;

    /// <summary>On the map nothing near a sign has to be read, and rings have to be seen from afar.</summary>
    private const float LeastOnMap = 180, WayOnMap = 80;

    private const int FramesBetweenSearches = 10;

    /// <summary>How the hand waves to whoever taps something else.</summary>
    private const float WaveSeconds = 1, WaveRate = 3, WaveWay = 64;

    private static readonly Vector2 s_handPlace = new(44, -76);

    private readonly List<ITrackable> _trackables = [];
    private TutorialHighlightDefinition? _currentHighlight;
    private ITrackable? _trackable;
    private Func<ITrackable?>? _find, _findWay;
    private bool _isOnWay;
    private Canvas? _canvas;
    private PressedBy _shortcut = null!;
    private double _lastTimeChangedTrackable, _start;
    private double _touched = double.NegativeInfinity;
    private (Vector2 Place, double Time)? _earlyTap;

    /// <summary>Those that there are.</summary>
    public List<TutorialHighlightDefinition> Highlights { get; set; } = [];

    /// <summary>The hand beside the rings. It stands at its finger's tip, and comes from where there is room.</summary>
    public UiRect? Hand { get; set; }

    /// <summary>Takes the finger that taps the highlight itself.</summary>
    public UiHitArea HitArea { get; set; } = null!;

    public CircularHighlightAnimator[] Rings { get; set; } = [];

    /// <summary>Of all of it.</summary>
    public UiGroup Look { get; set; } = null!;

    /// <summary>The player sees what it points at.</summary>
    public bool IsShown => AtWork && IsTargetInSight;

    /// <summary>The player is to tap something beside the map.</summary>
    public bool LeadsAway => IsShown && _trackable is not Map.MapMarkerTarget;

    /// <summary>When the player could last see the target, in real seconds, or should have begun to; null without a target so far.</summary>
    public double? LastSeen { get; private set; }

    /// <summary>What it pointed at has been covered, or is gone.</summary>
    public bool IsAway => AtWork && World.Clock.RealTime - LastSeen > SecondsOfGrace;

    /// <summary>Nothing covers the page with the target. Whoever doesn't see it has scrolled, or turned the map.</summary>
    public bool IsBesideTarget => _trackable is TrackableUIElement { AtWork: true } target && PopupManager.Instance.FindTopmostPopup() is var top
        && (top == null || target.Owner.GetAbove<PopupBase>() == top) && PopupManager.Instance.GetFromCache<TransitionHUD>() is not { Visible: true };

    /// <summary>While a fight rests, its menu has the player's eyes and keys.</summary>
    private bool IsTargetInSight => _trackable is { IsInSight: true } && PopupManager.Instance?.GetFromCache<CombatHUD>() is not { PauseIndicator.ActiveInHierarchy: true };

    /// <summary>Points at something that may come and go, or be another one after a while. False while it isn't there.</summary>
    /// <param name="find">Null while it isn't there.</param>
    /// <param name="type">How.</param>
    /// <param name="findWay">What leads there from where the player is; null where he needs none.</param>
    public bool Track(Func<ITrackable?> find, TutorialHighlightType type, Func<ITrackable?>? findWay = null)
    {
        Forget();
        Choose(type);
        (_find, _findWay) = (find, findWay);
        Search();
        return _trackable != null;
    }

    /// <param name="trackable">What to point at.</param>
    /// <param name="highLightType">How.</param>
    /// <param name="additional">In turns with what is shown already.</param>
    public void Track(ITrackable? trackable, TutorialHighlightType highLightType, bool additional)
    {
        if (!additional)
            Forget();
        if (trackable == null)
        {
            World.Log.Error("Tutorial is trying to track a null object!");
            Hide();
            return;
        }

        Choose(highLightType);
        _trackables.Add(trackable);
        Follow(trackable);
    }

    /// <summary>Points at each of them in turn.</summary>
    public void Track(IReadOnlyCollection<ITrackable>? trackables, TutorialHighlightType highLightType) => TrackWithDelay(trackables, 0, highLightType);

    /// <summary>The same, and there is nothing to see at first.</summary>
    public void TrackWithDelay(IReadOnlyCollection<ITrackable>? trackables, float seconds, TutorialHighlightType highLightType)
    {
        Forget();
        if (trackables is not { Count: > 0 })
        {
            World.Log.Error("Tutorial is trying to track a null object or empty list of trackables!");
            Hide();
            return;
        }

        Choose(highLightType);
        _trackables.AddRange(trackables);
        Follow(_trackables[0]);
        _start = World.Clock.Time + seconds;
    }

    public bool IsTrackingTarget(ITrackable target) => _trackables.Contains(target);

    public void SetInteractive() => HitArea.Enabled = true;

    public void Hide()
    {
        Forget();
        HitArea.Enabled = false;
        Owner.Active = false;
    }

    /// <summary>Whoever taps a button before words have ended that lead to it means the button.</summary>
    public void RememberTap(Vector2 pixel) => _earlyTap = (pixel, World.Clock.RealTime);

    void IPointerClick.OnPointerClick(Pointer pointer) => StoryManager.Instance.Event(GameEvent.HighlightTap, null);

    protected override void OnCreate()
    {
        _canvas = Owner.GetAbove<Canvas>();
        _shortcut = Owner.Add(new PressedBy { Keys = [Key.Enter], Points = true, Enabled = false });
    }

    protected override void OnEnable() => World.Use<InputService>().Touched += OnTouched;

    protected override void OnDisable() => World.Use<InputService>().Touched -= OnTouched;

    protected override void OnLateFrame()
    {
        if (World.Clock.Frame % FramesBetweenSearches == 0)
            Search();
        var isInSight = IsTargetInSight && World.Clock.Time >= _start;
        if (isInSight && !_isOnWay)
            LastSeen = World.Clock.RealTime;
        if (isInSight)
            TakeEarlyTap();
        Look.Alpha = isInSight ? MathF.Min(1, Look.Alpha + World.Clock.UnscaledDelta / FadeSeconds) : 0;
        Look.TakesInput = _shortcut.Enabled = isInSight;
        if (_trackable != null && _canvas != null)
        {
            _trackable.SetCanvasPos(Rect, _canvas);
            if (_currentHighlight?.ScaleToTarget == true)
                _trackable.ScaleTracker(Rect);
            else
                Surround(_trackable.Size);
            TurnHand(_canvas, _trackable.Size);
        }

        if (_trackables.Count > 0 && World.Clock.Time - _lastTimeChangedTrackable > SecondsPerTarget)
            Follow(_trackables[(_trackables.IndexOf(_trackable!) + 1) % _trackables.Count]);
    }

    private void TakeEarlyTap()
    {
        if (_earlyTap is not { } tap)
            return;
        _earlyTap = null;
        if (World.Clock.RealTime - tap.Time < SecondsToRemember && _trackable is TrackableUIElement target && target.FindHit(tap.Place) is { } hit)
            hit.GetAbove<UiButton>()?.Click();
    }

    /// <summary>Leaves free what the target says, and what stands beside it: the end of a long button is as good as its words.</summary>
    private void Surround(Vector2 target)
    {
        var (size, way) = (Vector2.Max(target + new Vector2(2 * Gap), new Vector2(Least)), Way);
        if (_findWay != null && !_isOnWay)
            (size, way) = (Vector2.Max(size, new Vector2(LeastOnMap)), WayOnMap);
        else if (IsLong(target))
            (size, way) = (new Vector2(target.Y / 2), target.Y / 8);
        else if (IsCard(target))
        {
            (size, way) = (target + new Vector2(2 * GapOfCard, 2 * GapOfCard + RoomForPower), WayOfCard);
            Rect.AnchoredPosition += new Vector2(0, RoomForPower / 2);
        }

        Rect.Size = size;
        if (IsLong(target))
            Rect.AnchoredPosition += new Vector2((target.X - target.Y) / 2, 0);
        foreach (var ring in Rings)
            ring.Surround(way, Math.Min(size.X, size.Y) > LeastOnMap ? Roundness : size.X);
    }

    private static bool IsLong(Vector2 target) => target.X > target.Y * LongButton;

    private static bool IsCard(Vector2 target) => Math.Min(target.X, target.Y) > LeastOnMap;

    /// <summary>The hand stands beside the target, and taps it once a second.</summary>
    private void TurnHand(Canvas canvas, Vector2 target)
    {
        if (Hand == null)
            return;
        var screen = canvas.Rect.Size;
        var place = Rect.AnchoredPosition + Rect.AnchorMin * screen;
        // In a wide window each page has its own column, and room beside it.
        var column = place.X + canvas.Aside - (_trackable is TrackableUIElement { AtWork: true } part && part.Owner.GetAbove<Canvas>() is { } page ? page.Aside : canvas.Aside);
        // Near the screen's foot only a small hand has room, and then none: it turns over.
        float below = place.Y - Math.Max(-s_handPlace.Y, target.Y / 2), need = HandRoom - s_handPlace.Y;
        var up = below < need * SmallHand ? -1 : 1;
        // The tabs at the screen's foot have their numbers at the right.
        float across = place.X > screen.X + canvas.Beside - canvas.Aside - HandRoom || (up < 0 && column > HandRoom) ? -1 : 1;
        var size = below < need ? SmallHand : 1;
        Hand.LocalScale = new Vector3(across * size, up * size, 1);
        Hand.LocalAngles = new Vector3(0, 0, HandAngle * across * up);
        var isWaving = World.Clock.RealTime - _touched < WaveSeconds;
        var away = (isWaving ? WaveWay : TapWay) * (0.5f + 0.5f * MathF.Cos((float)(World.Clock.RealTime * (isWaving ? WaveRate : 1) % 1) * MathF.Tau));
        if (up < 0 && IsLong(target) && target.X / 2 > HandRoom * 2)
        {
            // At the screen's foot it lies on the button itself, between the words and the end: above are cards to read.
            Hand.LocalScale = new Vector3(SmallHand, SmallHand, 1);
            Hand.LocalAngles = new Vector3(0, 0, -90);
            Hand.AnchoredPosition = new Vector2(-away, 0);
            return;
        }

        // From above it reaches into the target: there is more to read over it.
        var finger = s_handPlace with { Y = Math.Min(s_handPlace.Y * size, Rect.Size.Y / -2 * (up < 0 ? SmallHand : 1)) };
        Hand.AnchoredPosition = (finger + new Vector2(away / 2, -away)) * new Vector2(across, up);
    }

    private void OnTouched(Pointer pointer) => _touched = World.Clock.RealTime;

    private void Choose(TutorialHighlightType type)
    {
        foreach (var highlight in Highlights)
        {
            highlight.Owner.Active = highlight.Type == type;
            if (highlight.Type == type)
                _currentHighlight = highlight;
        }

        Owner.Active = true;
    }

    private void Search()
    {
        var way = _findWay?.Invoke();
        if (_isOnWay && way == null)
        {
            (_trackable, _isOnWay) = (null, false);
            _trackables.Clear();
        }

        if ((way ?? _find?.Invoke()) is not { } found || found == _trackable)
            return;
        _isOnWay = way != null;
        _trackables.Clear();
        _trackables.Add(found);
        Follow(found);
    }

    private void Forget()
    {
        (_trackable, _find, _findWay, _isOnWay, LastSeen, _start) = (null, null, null, false, null, 0);
        _trackables.Clear();
    }

    private void Follow(ITrackable trackable)
    {
        (_trackable, _lastTimeChangedTrackable) = (trackable, World.Clock.Time);
        LastSeen ??= World.Clock.RealTime;
    }
}
