/*
 * Colours a graphic by a bound bool; Negate swaps which of the two colours stands for true.
 */
namespace Ashmere.UX;

public sealed class MviColorBool : ValueBinding<UiGraphic>
{
    public Color PositiveColor { get; set; } = Color.White;
    public Color NegativeColor { get; set; } = Color.White;
    public bool Negate { get; set; }

    protected override void Show(UiGraphic target, object? value) => target.Color = (bool)value! != Negate ? PositiveColor : NegativeColor;
}
