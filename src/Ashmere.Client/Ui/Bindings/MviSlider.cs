/*
 * Gives a slider its limits, then its value; null shows MinValue, and other values must be boxed
 * floats.
 */
namespace Ashmere.UX;

public sealed class MviSlider : ValueBinding<UiSlider>
{
    public float MinValue { get; set; }
    public float MaxValue { get; set; } = 1;

    protected override void Show(UiSlider target, object? value) =>
        (target.Max, target.Min, target.Value) = (MaxValue, MinValue, value == null ? MinValue : (float)value);
}
