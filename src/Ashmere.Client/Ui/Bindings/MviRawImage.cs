namespace Ashmere.UX;

/// <summary>A picture as it is, shown while there is one.</summary>
public sealed class MviRawImage : ValueBinding<UiImage>
{
    protected override void Show(UiImage target, object? value)
    {
        target.Enabled = value != null;
        target.Sprite = (Picture?)value;
    }
}
