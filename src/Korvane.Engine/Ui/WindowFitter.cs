namespace Korvane.Engine;

/// <summary>Widens its rectangle by what a wide window shows on both sides of the canvas.</summary>
public sealed class WindowFitter : UiComponent, IUiLayout
{
    public void Arrange(int axis)
    {
        if (axis == 0)
            Rect.Widen(2 * (Owner.GetAbove<Canvas>()?.Beside ?? 0));
    }

    internal void Refit() => Relayout();
}
