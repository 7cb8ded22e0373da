using System.Numerics;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>A sprite, shown while there is one.</summary>
public sealed class MviImage : ValueBinding<UiImage>
{
    private Sprite? _preserved;

    /// <summary>A missing value shows what the scene itself had there.</summary>
    public bool PreserveDefaultSprite { get; set; }

    public override void InitializeBinding()
    {
        base.InitializeBinding();
        _preserved ??= Target?.Sprite;
    }

    protected override void Show(UiImage target, object? value)
    {
        var sprite = (Sprite?)value;
        if (sprite == null && PreserveDefaultSprite)
        {
            target.Sprite = _preserved;
            return;
        }

        target.Enabled = sprite != null;
        target.Sprite = sprite;
    }
}

/// <summary>A picture as it is, shown while there is one.</summary>
public sealed class MviRawImage : ValueBinding<UiImage>
{
    protected override void Show(UiImage target, object? value)
    {
        target.Enabled = value != null;
        target.Sprite = (Picture?)value;
    }
}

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

public sealed class MviImageFill : ValueBinding<UiGraphic>
{
    protected override void Show(UiGraphic target, object? value) => target.FillAmount = value == null ? 0 : (float)value;
}
