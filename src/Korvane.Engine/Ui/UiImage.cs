namespace Korvane.Engine;

using System.Numerics;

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
        var size = painter.Size;
        if (KeepProportions)
        {
            var pixels = Sprite.Size;
            size = pixels * MathF.Min(size.X / pixels.X, size.Y / pixels.Y);
        }

        var shown = Covers && Sprite.Picture is { } picture ? Cut(Sprite, picture, size.X / size.Y) : Sprite;
        shown.Paint(painter, (painter.Size - size) / 2, size, Color, Corners);
    }

    private static Sprite Cut(Sprite sprite, Picture picture, float proportions)
    {
        var source = sprite.Source;
        var own = sprite.Size.X / sprite.Size.Y;
        var aside = own > proportions ? (source.Z - source.X) * (1 - proportions / own) / 2 : 0;
        var above = own < proportions ? (source.W - source.Y) * (1 - own / proportions) / 2 : 0;
        return new Sprite(picture, sprite.Name) { Source = source + new Vector4(aside, above, -aside, -above) };
    }
}
