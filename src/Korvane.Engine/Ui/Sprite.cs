namespace Korvane.Engine;

using System.Diagnostics.CodeAnalysis;
using System.Numerics;

/// <summary>What a <see cref="UiImage"/> or a text shows: a picture, a part of one, or an icon.</summary>
public sealed class Sprite
{
    public Sprite(Picture picture, string name = "")
    {
        Picture = picture;
        Name = name;
    }

    public Sprite(VectorIcon icon)
    {
        Icon = icon;
        Name = icon.Name;
    }

    public string Name { get; }
    public Picture? Picture { get; }
    public VectorIcon? Icon { get; }

    /// <summary>The part of the picture: left, top, right, bottom from 0 to 1.</summary>
    public Vector4 Source { get; init; } = new(0, 0, 1, 1);

    /// <summary>
    /// The edges that keep their size while the middle stretches, in pixels of the picture: left, top, right, bottom.
    /// </summary>
    public Vector4 Slices { get; init; }

    /// <summary>How many pixels of the picture make a hundred units of a canvas: with 200 it is twice as sharp, not twice as large.</summary>
    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>In units of a canvas; icons are square.</summary>
    public Vector2 Size => Picture == null ? new Vector2(24) : Pixels * 100 / PixelsPerUnit;

    private Vector2 Pixels => new(Picture!.Width * (Source.Z - Source.X), Picture.Height * (Source.W - Source.Y));

    [return: NotNullIfNotNull(nameof(icon))]
    public static implicit operator Sprite?(VectorIcon? icon) => icon == null ? null : new Sprite(icon);

    [return: NotNullIfNotNull(nameof(picture))]
    public static implicit operator Sprite?(Picture? picture) => picture == null ? null : new Sprite(picture);

    /// <summary>Draws it into a part of the painter's rectangle.</summary>
    internal void Paint(UiPainter painter, Vector2 corner, Vector2 size, Color color, Corners corners = default)
    {
        if (Icon != null)
        {
            var side = MathF.Min(size.X, size.Y);
            painter.AddGlyph(Icon.Glyph(side), corner + (size - new Vector2(side)) / 2, side, color);
        }
        else if (Slices == Vector4.Zero)
        {
            Add(painter, corner, size, Source, color).Radii = corners.Fit(size);
        }
        else
        {
            PaintSlices(painter, corner, size, color);
        }
    }

    private void PaintSlices(UiPainter painter, Vector2 corner, Vector2 size, Color color)
    {
        // Where each of the three columns and rows begins, here and in the picture, counted from the upper left.
        var pixels = Pixels;
        var edges = Slices * MathF.Min(100 / PixelsPerUnit, MathF.Min(size.X / (Slices.X + Slices.Z), size.Y / (Slices.Y + Slices.W)));
        Span<float> x = [0, edges.X, size.X - edges.Z, size.X];
        Span<float> y = [0, edges.Y, size.Y - edges.W, size.Y];
        Span<float> u = [0, Slices.X / pixels.X, 1 - Slices.Z / pixels.X, 1];
        Span<float> v = [0, Slices.Y / pixels.Y, 1 - Slices.W / pixels.Y, 1];
        var part = new Vector2(Source.Z - Source.X, Source.W - Source.Y);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var piece = new Vector2(x[column + 1] - x[column], y[row + 1] - y[row]);
                if (piece.X <= 0 || piece.Y <= 0)
                    continue;
                var source = new Vector4(u[column] * part.X, v[row] * part.Y, u[column + 1] * part.X, v[row + 1] * part.Y);
                Add(painter, corner + new Vector2(x[column], size.Y - y[row + 1]), piece, source + new Vector4(Source.X, Source.Y, Source.X, Source.Y), color);
            }
        }
    }

    private ref UiElement Add(UiPainter painter, Vector2 corner, Vector2 size, Vector4 source, Color color)
    {
        ref var element = ref painter.Add(UiElementKind.Picture, corner, size);
        element.Picture = Picture;
        element.Source = source;
        element.Top = element.Bottom = color;
        return ref element;
    }
}
