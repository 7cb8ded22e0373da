namespace Ashmere.UX.Popup;

/// <summary>
/// A sheet that slides in from the lower or upper edge of the screen. The player scrolls it, draws it back to where it
/// came from, or flings it away. It stands beside its scroll view, whose content is the sheet.
/// </summary>
public sealed class ShelfBehaviour : SceneComponent, IPointerDrag, IPopupMotion
{
    private const float ShareOfWay = 0.3f, LeaveSeconds = 0.2f, Shadow = 52, Near = 0.5f, NearlyThere = 24, BackgroundFade = 5, RulerFade = 8, FullDismissPx = 250;

    private UiGroup? _group;
    private float _rulerOffset, _tabsOffset;
    private float _shelfTargetY;
    private float _leavesFrom, _leaving;
    private bool _animate, _dismiss, _wasBeginning, _wasEnd;

    public enum ScreenEdge
    {
        Bottom = 0,
        Top = 1,
    }

    public ScreenEdge DockedTo { get; set; }

    /// <summary>By default the popup closes.</summary>
    [NotCopied]
    public Action? CloseListener { get; set; }

    [NotCopied]
    public Action? HideListener { get; set; }

    [NotCopied]
    public Action? ScrollListener { get; set; }

    public ScrollView ScrollRect { get; set; } = null!;

    /// <summary>Dims what lies behind.</summary>
    public UiGroup? Background { get; set; }

    /// <summary>Ride on the sheet.</summary>
    public UiGroup? Ruler { get; set; }

    public UiGroup? Tabs { get; set; }

    /// <summary>How far outside the sheet begins and ends.</summary>
    public float MinimizedHeightPx { get; set; }

    public float GestureTresholdPxPerSec { get; set; } = 100;
    public float DismissTresholdPx { get; set; } = 20;
    public float RulerOverScroll { get; set; }

    /// <summary>Off: the sheet hides and stays open.</summary>
    public bool AllowDismiss { get; set; } = true;

    /// <summary>Off for a sheet with a rule of its own about when it may go.</summary>
    public bool StaysForLessons { get; set; } = true;

    /// <summary>For sheets at the upper edge: when let go they go on to the next place of rest.</summary>
    public bool SnapToTarget { get; set; }

    public bool Closed { get; private set; }

    public bool Moves => AtWork && (_dismiss ? !Closed : _animate && MathF.Abs(Y - _shelfTargetY) > NearlyThere);

    private UiRect Sheet => ScrollRect.Content!;

    private float Y
    {
        get => Sheet.AnchoredPosition.Y;
        set => Sheet.AnchoredPosition = Sheet.AnchoredPosition with { Y = value };
    }

    public bool IsBeginning() => ScrollRect.VerticalPosition >= 1;
    public bool IsEnd() => ScrollRect.VerticalPosition <= float.Epsilon;
    public bool IsOpen() => !_dismiss;

    /// <summary>How far the sheet was drawn down, from 0 to 1.</summary>
    public float DismissFloat() => Y >= 0 ? 0 : float.Min(-Y, FullDismissPx) / FullDismissPx;

    public void OpenMinimized()
    {
        (Closed, _dismiss) = (false, false);
        SetAnimation();
        ScrollRect.Velocity = default;
        if (DockedTo == ScreenEdge.Bottom)
            _shelfTargetY = 0;
        Y = DockedTo == ScreenEdge.Bottom ? -MinimizedHeightPx : MinimizedHeightPx;
        SetClickable(true);
    }

    public void SetOff(bool shown)
    {
        if (shown)
            OpenMinimized();
        else if (!_dismiss)
            Hide(DockedTo == ScreenEdge.Bottom ? -Sheet.Height : Sheet.Height);
    }

    /// <summary>Tells the owner once in each opening.</summary>
    public void OnClose()
    {
        if (Closed)
            return;
        Closed = true;
        if (CloseListener != null)
            CloseListener();
        else
            PopupManager.Instance.Close(Owner.GetAbove<PopupBase>()!);
    }

    public void AnimateScrollPos(float y)
    {
        SetAnimation();
        _shelfTargetY = y;
    }

    public void SetScrollPos(float y)
    {
        Y = _shelfTargetY = y;
        SetManual();
    }

    public void HideUpwards() => Hide(MinimizedHeightPx);
    public void ResetToBegining() => Hide(0);

    /// <summary>Unless a lesson needs the sheet. Then it says again what to do.</summary>
    public void HideDownwards()
    {
        if (StaysForLessons && !GameFeatureManager.Instance.IsEnabled(GameFeature.ShelfViewIsCloseable, tutorialOverrides: true))
            StoryManager.Instance.Guide.Repeat();
        else
            Hide(-MinimizedHeightPx);
    }

    /// <summary>The player moves the sheet.</summary>
    public void SetManual()
    {
        _animate = false;
        ScrollRect.Elastic = ScrollRect.Inertia = true;
    }

    /// <summary>The sheet moves by itself.</summary>
    public void SetAnimation()
    {
        _animate = true;
        ScrollRect.Elastic = ScrollRect.Inertia = false;
    }

    public void PreventClicks() => SetClickable(false);

    public void OnBeginDrag(Pointer pointer)
    {
        (_wasBeginning, _wasEnd) = (IsBeginning(), IsEnd());
        ScrollListener?.Invoke();
    }

    public void OnDrag(Pointer pointer)
    {
        if (!_dismiss)
            SetManual();
    }

    public void OnEndDrag(Pointer pointer)
    {
        var speed = ScrollRect.Velocity.Y;
        var flung = MathF.Abs(speed) > GestureTresholdPxPerSec;
        if (DockedTo == ScreenEdge.Bottom)
        {
            if (AllowDismiss && ((flung && speed < 0 && _wasBeginning) || Y < -DismissTresholdPx))
                HideDownwards();
        }
        else if (!SnapToTarget)
        {
            if ((flung && speed > 0 && _wasEnd) || Y > DismissTresholdPx)
                HideUpwards();
        }
        else if (flung ? speed <= 0 : Y <= -MinimizedHeightPx / 2)
        {
            HideDownwards();
        }
        else if (AllowDismiss)
        {
            HideUpwards();
        }
        else if (flung ? !_wasEnd : Y <= 0)
        {
            ResetToBegining();
        }
    }

    protected override void OnCreate()
    {
        _group = Get<UiGroup>();
        _rulerOffset = Ruler?.Rect.AnchoredPosition.Y ?? 0;
        _tabsOffset = Tabs?.Rect.AnchoredPosition.Y ?? 0;
    }

    protected override void OnStart() => OpenMinimized();

    protected override void OnLateFrame()
    {
        if (_animate)
            Animate();
        float shown = _dismiss ? 0 : 1, time = World.Clock.Delta;
        Fade(Background, shown, BackgroundFade * time);
        Fade(Ruler, shown, RulerFade * time);
        if (Ruler != null)
            SetY(Ruler, DockedTo == ScreenEdge.Bottom ? float.Min(Y + _rulerOffset, RulerOverScroll) : float.Max(Y + _rulerOffset, -RulerOverScroll));
        if (Tabs != null)
            SetY(Tabs, float.Max(Y + _tabsOffset, 0));
    }

    private static void Fade(UiGroup? group, float goal, float step)
    {
        if (group != null)
            group.Alpha = group.Alpha < goal ? float.Min(group.Alpha + step, goal) : float.Max(group.Alpha - step, goal);
    }

    private static void SetY(UiGroup item, float y) => item.Rect.AnchoredPosition = item.Rect.AnchoredPosition with { Y = y };

    private void Animate()
    {
        if (_dismiss)
        {
            Leave();
            return;
        }

        var y = Smooth.Approach(Y, _shelfTargetY, ShareOfWay, World.Clock.UnscaledDelta);
        if (MathF.Abs(y - _shelfTargetY) < Near)
        {
            y = _shelfTargetY;
            SetManual();
        }

        Y = y;
    }

    /// <summary>Ends as soon as nothing is left in sight: nobody should look at an empty place.</summary>
    private void Leave()
    {
        _leaving += World.Clock.UnscaledDelta / LeaveSeconds;
        Y = _leaving < 1 ? float.Lerp(_leavesFrom, MathF.Sign(_shelfTargetY) * (ScrollRect.Rect.Height + Shadow), _leaving * _leaving * _leaving) : _shelfTargetY;
        if (_leaving >= 1)
            OnClose();
    }

    private void Hide(float goal)
    {
        // Who presses again and again doesn't hold up a sheet that already leaves.
        if (_dismiss && !Closed)
            return;
        HideListener?.Invoke();
        SetAnimation();
        PreventClicks();
        _dismiss = AllowDismiss;
        (_shelfTargetY, _leavesFrom, _leaving) = (goal, Y, 0);
    }

    private void SetClickable(bool clickable)
    {
        if (Background != null)
            Background.TakesInput = clickable;
        foreach (var group in (ReadOnlySpan<UiGroup?>)[Background, Ruler, Tabs, _group])
        {
            if (group != null)
                group.Interactable = clickable;
        }
    }
}
