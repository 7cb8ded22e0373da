namespace Korvane.Engine;

/// <summary>Something that a canvas draws inside a rectangle, and that stops fingers on their way to what lies behind.</summary>
public abstract class UiGraphic : UiComponent
{
    /// <summary>The colour of the whole, or what a picture is multiplied by.</summary>
    public Color Color { get; set => Redraw(ref field, value); } = Color.White;

    /// <summary>Off: fingers pass through.</summary>
    public bool TakesInput { get; set; } = true;

    /// <summary>Where a part of the graphic begins when <see cref="FillAmount"/> is below 1.</summary>
    public FillFrom FillFrom { get; set => Redraw(ref field, value); }

    /// <summary>How much of the graphic shows, from 0 to 1.</summary>
    public float FillAmount { get; set => Redraw(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Adds the elements to draw. Called when the canvas changed, not in every frame.</summary>
    protected internal abstract void Paint(UiPainter painter);
}

public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Round the middle, from the top.</summary>
    Clockwise,
}
