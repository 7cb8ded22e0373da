/*
 * Matches Direction and the type of the value together, then writes the scroll view's position
 * with no transition. A single axis takes a float; both axes take a Vector2 or one float. Other
 * pairs throw, such as null or a Vector2 for one axis.
 */
namespace Ashmere.UX.Mvi;

/// <summary>Puts the content at once where it shows this share: a number, or one for each axis.</summary>
public sealed class MviScrollNormalized : ValueBinding<ScrollView>
{
    public ScrollDirection Direction { get; set; } = ScrollDirection.Vertical;

    protected override void Show(ScrollView target, object? value)
    {
        switch (Direction, value)
        {
            case (ScrollDirection.Vertical, float position):
                target.VerticalPosition = position;
                break;
            case (ScrollDirection.Horizontal, float position):
                target.HorizontalPosition = position;
                break;
            case (ScrollDirection.Horizontal | ScrollDirection.Vertical, float position):
                // The one number goes to both axes: 0.25 becomes (0.25, 0.25).
                target.Position = new Vector2(position);
                break;
            case (ScrollDirection.Horizontal | ScrollDirection.Vertical, Vector2 position):
                target.Position = position;
                break;
            default:
                throw new NotImplementedException($"{value} can't scroll {Direction}.");
        }
    }

    [Flags]
    public enum ScrollDirection : byte
    {
        None = 0,
        Horizontal = 1,
        Vertical = 2,
    }
}
