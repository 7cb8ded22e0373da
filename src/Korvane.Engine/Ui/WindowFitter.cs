namespace Korvane.Engine;

/// <summary>Widens its rectangle by what a wide window shows on both sides of the canvas.</summary>
public sealed class WindowFitter : UiComponent, IUiLayout
{
    public Yielding Yields { get; set => Relayout(ref field, value); }

    /// <summary>Only where the window has room for two columns.</summary>
    public bool OnlyWide { get; set => Relayout(ref field, value); }

    public void Arrange(int axis)
    {
        if (axis != 0 || Owner.GetAbove<Canvas>() is not { } canvas)
            return;
        var room = World.Use<WindowRoom>();
        if (room.IsWide ? Yields == Yielding.Whole : OnlyWide)
        {
            Rect.Widen(0, 0);
            return;
        }

        var taken = Yields switch { Yielding.AtTop => room.TakenWhole, Yielding.AtFoot => room.Taken, _ => 0 };
        Rect.Widen(2 * canvas.Beside - taken, -canvas.Aside - taken / 2);
    }

    internal void Refit() => Relayout();
}

/// <summary>Whether something ends where screens are docked.</summary>
public enum Yielding
{
    Never,

    /// <summary>It stands at the upper edge, where only whole pages reach.</summary>
    AtTop,

    /// <summary>It stands at the lower edge, where every docked screen begins.</summary>
    AtFoot,

    /// <summary>It belongs to a docked page, and stays in its column where the window has two.</summary>
    Whole,
}
