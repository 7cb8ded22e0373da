/*
 * Casts the bound value to a colour and gives it to the graphic.
 */
namespace Ashmere.UX;

public sealed class MviColor : ValueBinding<UiGraphic>
{
    protected override void Show(UiGraphic target, object? value) => target.Color = (Color)value!;
}
