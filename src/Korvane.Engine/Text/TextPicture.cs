namespace Korvane.Engine;

using System.Numerics;
using System.Runtime.CompilerServices;

/// <summary>Writes a few words, or an icon, into a picture of their own, for what stands or lies in the 3D world.</summary>
public static class TextPicture
{
    private const float LineSpacing = 0.85f;

    /// <summary>White letters on nothing, as large as the text needs, its lines one below another.</summary>
    /// <param name="height">Of a line, in pixels, from the highest letter to the lowest.</param>
    public static Picture Write(string text, Font font, int height, float spacing = 0)
    {
        var size = height / (font.Ascent + font.Descent);
        (Glyph Glyph, float X)[][] lines = [.. text.Split('\n').Select(line => Set(line, font, size, spacing).ToArray())];
        float[] widths = [.. lines.Select(line => line[^1].X)];
        var step = (int)(height * LineSpacing);
        var picture = Picture.Blank((int)MathF.Ceiling(widths.Max()) + 2, height + step * (lines.Length - 1));
        for (var line = 0; line < lines.Length; line++)
        {
            Vector2 pen = new((widths.Max() - widths[line]) / 2 + 1, font.Descent * size + step * (lines.Length - 1 - line));
            foreach ((var glyph, var x) in lines[line])
                Draw(picture, glyph, pen + new Vector2(x, 0), size);
        }

        return picture;
    }

    /// <summary>The same for an icon.</summary>
    /// <param name="size">Of the picture, in pixels.</param>
    public static Picture Write(VectorIcon icon, int size)
    {
        var picture = Picture.Blank(size, size);
        Draw(picture, icon.Glyph(size), Vector2.Zero, size);
        return picture;
    }

    /// <summary>Where each letter of a line goes, and at last where the line ends.</summary>
    private static IEnumerable<(Glyph Glyph, float X)> Set(string line, Font font, float size, float spacing)
    {
        float pen = 0;
        var last = 0;
        foreach (var rune in line.EnumerateRunes())
        {
            if (last != 0)
                pen += (font.Kerning(last, rune.Value) + spacing) * size;
            yield return (font.Glyph(rune.Value, GlyphAtlas.LargeFrom), pen);
            pen += font.Advance(rune.Value) * size;
            last = rune.Value;
        }

        yield return (default, pen);
    }

    [MethodImpl(Compile.AtOnce)]
    private static void Draw(Picture to, in Glyph glyph, Vector2 pen, float size)
    {
        if (glyph.Picture is not { } field)
            return;
        Fonts.Atlas.DrawAwaited();
        Vector2 low = pen + glyph.Offset * size, high = low + glyph.Size * size;
        var source = glyph.Source * new Vector4(field.Width, field.Height, field.Width, field.Height);
        var step = new Vector2(source.Z - source.X, source.W - source.Y) / (high - low);
        // How many pixels of the picture the field's values change over, from nothing to full.
        var slope = DistanceField.Reach * 2 / step.X;
        int left = Math.Max((int)MathF.Ceiling(low.X - 0.5f), 0), right = Math.Min((int)(high.X + 0.5f), to.Width);
        int bottom = Math.Max((int)MathF.Ceiling(low.Y - 0.5f), 0), top = Math.Min((int)(high.Y + 0.5f), to.Height);
        byte[] values = field.Pixels, pixels = to.Pixels;
        var row = field.Width * 4;
        for (var y = bottom; y < top; y++)
        {
            var fieldY = source.W - (y + 0.5f - low.Y) * step.Y - 0.5f;
            var y0 = Math.Clamp((int)fieldY, 0, field.Height - 2);
            for (var x = left; x < right; x++)
            {
                var fieldX = source.X + (x + 0.5f - low.X) * step.X - 0.5f;
                int x0 = Math.Clamp((int)fieldX, 0, field.Width - 2), at = y0 * row + x0 * 4 + 3;
                float above = float.Lerp(values[at], values[at + 4], fieldX - x0), below = float.Lerp(values[at + row], values[at + row + 4], fieldX - x0);
                var ink = Math.Clamp((float.Lerp(above, below, fieldY - y0) / 255 - 0.5f) * slope + 0.5f, 0, 1);
                ref var alpha = ref pixels[((to.Height - 1 - y) * to.Width + x) * 4 + 3];
                alpha = Math.Max(alpha, (byte)(ink * 255));
            }
        }
    }
}
