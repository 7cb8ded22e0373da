using System.Numerics;

namespace Korvane.Engine;

/// <summary>Shows a picture, or a part of it, in the whole rectangle.</summary>
public sealed class UiPicture : UiGraphic
{
    public Picture? Picture { get; set => Redraw(ref field, value); }

    /// <summary>The part to show: left, top, right, bottom from 0 to 1.</summary>
    public Vector4 Source { get; set => Redraw(ref field, value); } = new(0, 0, 1, 1);

    public Corners Corners { get; set => Redraw(ref field, value); }

    /// <summary>
    /// The edges that keep their size while the middle stretches, in pixels of the picture: left, top, right, bottom.
    /// </summary>
    public Vector4 Slices { get; set => Redraw(ref field, value); }

    /// <summary>On: the picture keeps its proportions and stands in the middle.</summary>
    public bool KeepProportions { get; set => Redraw(ref field, value); }

    protected internal override void Paint(UiPainter painter)
    {
        if (Picture == null)
            return;
        var pixels = new Vector2(Picture.Width * (Source.Z - Source.X), Picture.Height * (Source.W - Source.Y));
        if (Slices != Vector4.Zero)
        {
            PaintSlices(painter, pixels);
            return;
        }

        Vector2 size = painter.Size;
        if (KeepProportions)
            size = pixels * MathF.Min(size.X / pixels.X, size.Y / pixels.Y);
        Add(painter, (painter.Size - size) / 2, size, Source).Radii = Corners.Fit(size);
    }

    private void PaintSlices(UiPainter painter, Vector2 pixels)
    {
        // From the left and from the top: where each of the three columns and rows begins, here and in the picture.
        Vector2 size = painter.Size;
        Vector4 edges = Slices * MathF.Min(1, MathF.Min(size.X / (Slices.X + Slices.Z), size.Y / (Slices.Y + Slices.W)));
        Span<float> x = [0, edges.X, size.X - edges.Z, size.X];
        Span<float> y = [0, edges.Y, size.Y - edges.W, size.Y];
        Span<float> u = [0, Slices.X / pixels.X, 1 - Slices.Z / pixels.X, 1];
        Span<float> v = [0, Slices.Y / pixels.Y, 1 - Slices.W / pixels.Y, 1];
        var part = new Vector2(Source.Z - Source.X, Source.W - Source.Y);
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var piece = new Vector2(x[column + 1] - x[column], y[row + 1] - y[row]);
                if (piece.X <= 0 || piece.Y <= 0)
                    continue;
                Add(painter, new Vector2(x[column], size.Y - y[row + 1]), piece, new Vector4(
                    Source.X + u[column] * part.X, Source.Y + v[row] * part.Y, Source.X + u[column + 1] * part.X, Source.Y + v[row + 1] * part.Y));
            }
        }
    }

    private ref UiElement Add(UiPainter painter, Vector2 corner, Vector2 size, Vector4 source)
    {
        ref UiElement element = ref painter.Add(UiElementKind.Picture, corner, size);
        element.Picture = Picture;
        element.Source = source;
        element.Top = element.Bottom = Color;
        return ref element;
    }
}
