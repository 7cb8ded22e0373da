namespace Korvane.Engine;

/// <summary>Widens its rectangle by what a wide window shows on both sides of the canvas.</summary>
public sealed class WindowFitter : UiComponent, IUiLayout
{
    private float _shift;

    /// <summary>Ends where something is docked that reaches from the lower to the upper edge.</summary>
    public bool Yields { get; set => Relayout(ref field, value); }

    public void Arrange(int axis)
    {
        if (axis != 0 || Owner.GetAbove<Canvas>() is not { } canvas)
            return;
        float taken = Yields ? World.Use<WindowRoom>().TakenWhole : 0;
        Rect.Widen(2 * canvas.Beside - taken);
        // Where the rectangle stands otherwise is not this component's business.
        float shift = -canvas.Aside - taken / 2;
        Rect.AnchoredPosition += new System.Numerics.Vector2(shift - _shift, 0);
        _shift = shift;
    }

    internal void Refit() => Relayout();
}
