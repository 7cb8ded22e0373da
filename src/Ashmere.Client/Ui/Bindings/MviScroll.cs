/*
 * Turns the bound float into a scroll position. By default Show starts a transition from the
 * present position, which OnFrame writes to the view until it is finished; a new value replaces a
 * running one. With UseAbsoluteCoordinates the content moves at once instead. Null changes
 * nothing, so a running transition goes on.
 */
namespace Assets.Ashmere.UX.Mvi;

using Korvane.Sdk.Math;

/// <summary>Scrolls smoothly to a share of the way, or at once to a place in the world.</summary>
public sealed class MviScroll : ValueBinding<ScrollView>
{
    private const float TransitionSpeed = 0.5f;
    private AnimatedFloat? _position;

    public Orientation ScrollOrientation { get; set; }
    public bool UseAbsoluteCoordinates { get; set; }

    protected override void Show(ScrollView target, object? value)
    {
        if (value == null)
            return;
        if (UseAbsoluteCoordinates)
            ScrollToWorld(target, (float)value);
        else
            _position = new AnimatedFloat(Position, (float)value, TransitionSpeed);
    }

    protected override void OnFrame()
    {
        if (_position == null)
            return;
        Position = _position.GetValue();
        // Checked after the write, so that the last value reaches the view too.
        if (_position.IsFinished)
            _position = null;
    }

    private float Position
    {
        get => ScrollOrientation == Orientation.Horizontal ? Target!.HorizontalPosition : Target!.VerticalPosition;
        set
        {
            if (ScrollOrientation == Orientation.Horizontal)
                Target!.HorizontalPosition = value;
            else
                Target!.VerticalPosition = value;
        }
    }

    private void ScrollToWorld(ScrollView view, float value)
    {
        if (view.Content is not { } content)
            return;
        var horizontal = ScrollOrientation == Orientation.Horizontal;
        var goal = horizontal ? new Vector3(value, 0, 0) : new Vector3(0, value, 0);
        // Both places are taken into the view's space and subtracted: content at 100 and a goal at
        // 300 give -200. Only the scrolled axis is written.
        var way = view.Transform.ToLocal(content.Position) - view.Transform.ToLocal(goal);
        content.AnchoredPosition = horizontal ? content.AnchoredPosition with { X = way.X } : content.AnchoredPosition with { Y = way.Y };
    }

    public enum Orientation
    {
        Vertical = 0,
        Horizontal = 1,
    }
}
