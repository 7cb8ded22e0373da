using System.Numerics;

namespace Korvane.Engine;

/// <summary>Shows a picture in the whole rectangle, or an icon as large as fits into it.</summary>
public class UiImage : UiGraphic
{
    public Sprite? Sprite { get; set => Redraw(ref field, value); }

    public Corners Corners { get; set => Redraw(ref field, value); }

    /// <summary>On: the picture keeps its proportions and stands in the middle.</summary>
    public bool KeepProportions { get; set => Redraw(ref field, value); }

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

        Sprite.Paint(painter, (painter.Size - size) / 2, size, Color, Corners);
    }
}
