/*
 * Fills a graphic to the bound float; null empties it to 0.
 */
namespace Ashmere.UX;

public sealed class MviImageFill : ValueBinding<UiGraphic>
{
    protected override void Show(UiGraphic target, object? value) => target.FillAmount = value == null ? 0 : (float)value;
}
