namespace Ashmere.UX;

/// <summary>Which part of a picture shows: x, y, width and height from 0 to 1.</summary>
public sealed class MviRawImageUV : ValueBinding<UiImage>
{
    protected override void Show(UiImage target, object? value)
    {
        var part = (Vector4)value!;
        if (target.Sprite?.Picture is { } picture)
            target.Sprite = new Sprite(picture) { Source = new Vector4(part.X, 1 - part.Y - part.W, part.X + part.Z, 1 - part.Y) };
    }
}
