using System.Numerics;

namespace Korvane.Engine;

/// <summary>Shows a picture in the whole rectangle, or an icon as large as fits into it.</summary>
public class UiImage : UiGraphic
{
    public Sprite? Sprite { get; set => Redraw(ref field, value); }

    public Corners Corners { get; set => Redraw(ref field, value); }

    /// <summary>On: the picture keeps its proportions and stands in the middle.</summary>
    public bool KeepProportions { get; set => Redraw(ref field, value); }

    /// <summary>On: the picture keeps its proportions and fills everything. What is too much of it is cut off on both sides.</summary>
    public bool Covers { get; set => Redraw(ref field, value); }

    protected internal override void Paint(UiPainter painter)
    {
        if (Sprite == null)
            return;
        Vector2 size = painter.Size;
        if (KeepProportions)
        {
            Vector2 pixels = Sprite.Size;
            size = pixels * MathF.Min(size.X / pixels.X, size.Y / pixels.Y);
        }

        Sprite shown = Covers && Sprite.Picture is { } picture ? Cut(Sprite, picture, size.X / size.Y) : Sprite;
        shown.Paint(painter, (painter.Size - size) / 2, size, Color, Corners);
    }

    private static Sprite Cut(Sprite sprite, Picture picture, float proportions)
    {
        Vector4 source = sprite.Source;
        float own = sprite.Size.X / sprite.Size.Y;
        float aside = own > proportions ? (source.Z - source.X) * (1 - proportions / own) / 2 : 0;
        float above = own < proportions ? (source.W - source.Y) * (1 - own / proportions) / 2 : 0;
        return new Sprite(picture, sprite.Name) { Source = source + new Vector4(aside, above, -aside, -above) };
    }
}
