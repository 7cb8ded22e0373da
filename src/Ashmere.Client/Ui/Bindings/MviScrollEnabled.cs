/*
 * Sets the scroll view's switch for each axis in Direction from a bool, and leaves an axis outside
 * it as it was. A value that isn't a bool throws, null too.
 */
namespace Ashmere.UX.Mvi;

/// <summary>Whether the player can scroll.</summary>
public sealed class MviScrollEnabled : ValueBinding<ScrollView>
{
    public ScrollDirection Direction { get; set; } = ScrollDirection.Vertical;

    protected override void Show(ScrollView target, object? value)
    {
        // Both flags together make 3, so None and numbers above 3 name no axis to switch.
        if (Direction is ScrollDirection.None or > (ScrollDirection.Horizontal | ScrollDirection.Vertical) || value is not bool enabled)
            throw new NotImplementedException($"{value} can't switch the scrolling of {Direction}.");
        if (Direction.HasFlag(ScrollDirection.Horizontal))
            target.Horizontal = enabled;
        if (Direction.HasFlag(ScrollDirection.Vertical))
            target.Vertical = enabled;
    }

    [Flags]
    public enum ScrollDirection : byte
    {
        None = 0,
        Horizontal = 1,
        Vertical = 2,
    }
}
