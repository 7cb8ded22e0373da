namespace Ashmere.UX;

/// <summary>One of two colours, by which flags of an enumeration are set.</summary>
public sealed class MviColorEnum : FlagBinding
{
    public Color PositiveColor { get; set; } = Color.White;
    public Color NegativeColor { get; set; } = Color.White;

    protected override void Show(bool passes)
    {
        if (Get<UiGraphic>() is { } graphic)
            graphic.Color = passes ? PositiveColor : NegativeColor;
    }
}
