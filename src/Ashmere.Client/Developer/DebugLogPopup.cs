/*
 * Keeps a small draggable badge that counts new log entries and shows the frame rate. Whoever
 * reports new entries only leaves numbers here, and OnFrame writes them to the labels and turns
 * the background to AlertColor. OpenWindow and OnDrop switch between badge and window, and the
 * Active state of NewLogCountsParent and DropHereText records which of the two is shown. Fades and
 * moves run as frame routines, whose handles are kept so that a new one can stop the old.
 */
namespace Ashmere.Client.Services;

using System.Globalization;

/// <summary>
/// Stands for the log's window while that is closed: counts what it would tell, and how many frames a second has. It is
/// dragged to any edge of the screen, and a tap opens the window.
/// </summary>
public sealed class DebugLogPopup : SceneComponent, IPointerClick, IPointerDrag
{
    /// <summary>
    /// Marks a count with nothing to write. It is -1 because 0 is itself a count that can be shown.
    /// </summary>
    private const int None = -1;

    /// <summary>What fades or moves takes a quarter of a second.</summary>
    private const float Speed = 4;

    private int _newInfoCount = None, _newWarningCount = None, _newErrorCount = None;
    private bool _isPopupBeingDragged;
    /// <summary>
    /// In screen pixels, whereas AnchoredPosition is in canvas units.
    /// </summary>
    private Vector2 _place;
    private FrameRoutine? _fade, _move;

    /// <summary>Shows in place of the counts while the window is open.</summary>
    public SceneObject DropHereText { get; set; } = null!;

    public SceneObject NewLogCountsParent { get; set; } = null!;

    public UiText NewInfoCountText { get; set; } = null!;

    public UiText NewWarningCountText { get; set; } = null!;

    public UiText NewErrorCountText { get; set; } = null!;

    public UiText FpsText { get; set; } = null!;

    public Color NormalColor { get; set; }

    /// <summary>Once there is something new.</summary>
    public Color AlertColor { get; set; }

    public LogConsole DebugManager { get; set; } = null!;

    public UiShape Background { get; set; } = null!;

    public UiGroup Group { get; set; } = null!;

    public bool IsVisible => Owner.ActiveInHierarchy && Group.TakesInput && Group.Alpha > 0;

    private Canvas Canvas => Owner.GetAbove<Canvas>()!;

    public void NewInfoLogArrived(int count) => _newInfoCount = count;

    public void NewWarningLogArrived(int count) => _newWarningCount = count;

    public void NewErrorLogArrived(int count) => _newErrorCount = count;

    public void OnSetVisible()
    {
        Group.TakesInput = true;
        Background.Color = NormalColor;
        _fade?.Stop();
        _fade = StartRoutine(Fade(1));
    }

    public void OnSetInvisible(bool instantly)
    {
        // Input ends at once, even if the fade has yet to run, so IsVisible is false from here on.
        Group.TakesInput = false;
        // Two fades at a time would pull Alpha in opposite directions.
        _fade?.Stop();
        if (instantly)
            Group.Alpha = 0;
        else
            _fade = StartRoutine(Fade(0));
    }

    public void OnPointerClick(Pointer pointer)
    {
        if (!_isPopupBeingDragged)
            OpenWindow();
    }

    public void OpenWindow()
    {
        // While the counts are hidden the window is already open, so a second call changes
        // nothing.
        if (!NewLogCountsParent.Active)
            return;
        DropHereText.Active = true;
        NewLogCountsParent.Active = false;
        DebugManager.ShowLogWindow();
        OnSetInvisible(instantly: true);
    }

    /// <summary>The window goes back to where it came from.</summary>
    public void OnDrop()
    {
        if (!DropHereText.Active)
            return;
        DropHereText.Active = false;
        NewLogCountsParent.Active = true;
        DebugManager.HideLogWindow();
    }

    public void OnBeginDrag(Pointer pointer) => _isPopupBeingDragged = true;

    public void OnDrag(Pointer pointer) => Place(pointer.Position);

    /// <summary>Goes on to the nearest edge.</summary>
    public void OnEndDrag(Pointer pointer)
    {
        _move?.Stop();
        // The half size is scaled from canvas units to pixels, the unit of the other two
        // arguments.
        _move = StartRoutine(Move(SnapToEdge(_place, World.Use<Screen>().Size, Owner.Rect().Size / 2 * Canvas.ScaleFactor)));
        _isPopupBeingDragged = false;
    }

    internal static Vector2 SnapToEdge(Vector2 place, Vector2 screen, Vector2 halfSize)
    {
        // With place (100, 500) on a 1000 by 2000 screen the distances are 100, 900, 500 and 1500,
        // so a half size of 50 gives (50, 500). Only one coordinate changes. A tie between the two
        // pairs goes to bottom or top.
        float left = place.X, right = float.Abs(place.X - screen.X), bottom = float.Abs(place.Y), top = float.Abs(place.Y - screen.Y);
        return float.Min(left, right) < float.Min(bottom, top)
            ? place with { X = left < right ? halfSize.X : screen.X - halfSize.X }
            : place with { Y = bottom < top ? halfSize.Y : screen.Y - halfSize.Y };
    }

    /// <summary>
    /// The event is static and would hold on to a destroyed popup, hence the matching removal in
    /// OnDestroy.
    /// </summary>
    protected override void OnCreate() => FpsStatistics.FpsStatisticsUpdated += OnFpsStatisticsUpdated;

    protected override void OnDestroy() => FpsStatistics.FpsStatisticsUpdated -= OnFpsStatisticsUpdated;

    protected override void OnFrame()
    {
        Show(ref _newInfoCount, NewInfoCountText);
        Show(ref _newWarningCount, NewWarningCountText);
        Show(ref _newErrorCount, NewErrorCountText);
    }

    private void Show(ref int count, UiText text)
    {
        if (count == None)
            return;
        text.Text = count.ToString(CultureInfo.InvariantCulture);
        Background.Color = AlertColor;
        // Clearing the count keeps the text from being rebuilt each frame, and lets NormalColor
        // last after OnSetVisible until something new arrives.
        count = None;
    }

    private void OnFpsStatisticsUpdated(FpsStatistics statistics)
    {
        if (Owner.ActiveInHierarchy && Group.Alpha > 0)
            FpsText.Text = string.Format(CultureInfo.CurrentCulture, "{0:N0}", statistics.Fps);
    }

    private void Place(Vector2 pixel)
    {
        _place = pixel;
        Owner.Rect().AnchoredPosition = Canvas.ScreenToCanvas(pixel);
    }

    private IEnumerator Fade(float alpha)
    {
        while (Group.Alpha != alpha)
        {
            var step = Speed * World.Clock.Delta;
            // The clamp lands exactly on the goal, which lets the loop end on a plain comparison.
            // From 1 to 0 with frames of 0.1 s, Alpha goes 0.6, 0.2, 0.
            Group.Alpha = float.Clamp(alpha, Group.Alpha - step, Group.Alpha + step);
            yield return null;
        }
    }

    private IEnumerator Move(Vector2 target)
    {
        var start = _place;
        for (var t = 0f; t < 1;)
        {
            t += Speed * World.Clock.Delta;
            // Capping t at 1 puts the last step right on the target, however long the frame was.
            Place(Vector2.Lerp(start, target, float.Min(t, 1)));
            yield return null;
        }
    }
}
