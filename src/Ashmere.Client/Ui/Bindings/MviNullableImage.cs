/*
 * Shows the bound sprite; null hides the image but leaves its old sprite set.
 */
namespace Ashmere.UX.MVI;

public sealed class MviNullableImage : ValueBinding<UiImage>
{
    protected override void Show(UiImage target, object? value)
    {
        target.Enabled = value != null;
        if (value != null)
            target.Sprite = (Sprite)value;
    }
}
