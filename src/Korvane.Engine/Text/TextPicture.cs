using System.Numerics;

namespace Korvane.Engine;

/// <summary>Writes a few words into a picture of their own, for text that stands or lies in the 3D world.</summary>
public static class TextPicture
{
    private const float LineSpacing = 0.85f;

    /// <summary>White letters on nothing, as large as the text needs, its lines one below another.</summary>
    /// <param name="height">Of a line, in pixels, from the highest letter to the lowest.</param>
    public static Picture Write(string text, Font font, int height, float spacing = 0)
    {
        float size = height / (font.Ascent + font.Descent);
        (Glyph Glyph, float X)[][] lines = [.. text.Split('\n').Select(line => Set(line, font, size, spacing).ToArray())];
        float[] widths = [.. lines.Select(line => line.Length == 0 ? 0 : line[^1].X)];
        int step = (int)(height * LineSpacing);
        var picture = new Picture((int)MathF.Ceiling(widths.Max()) + 2, height + step * (lines.Length - 1));
        for (int i = 0; i < picture.Pixels.Length; i += 4)
            picture.Pixels[i] = picture.Pixels[i + 1] = picture.Pixels[i + 2] = 255;
        for (int line = 0; line < lines.Length; line++)
        {
            Vector2 pen = new((widths.Max() - widths[line]) / 2 + 1, font.Descent * size + step * (lines.Length - 1 - line));
            foreach ((Glyph glyph, float x) in lines[line])
                Draw(picture, glyph, pen + new Vector2(x, 0), size);
        }

        return picture;
    }

    /// <summary>Where each letter of a line goes, and at last where the line ends.</summary>
    private static IEnumerable<(Glyph Glyph, float X)> Set(string line, Font font, float size, float spacing)
    {
        float pen = 0;
        int last = 0;
        foreach (System.Text.Rune rune in line.EnumerateRunes())
        {
            if (last != 0)
                pen += (font.Kerning(last, rune.Value) + spacing) * size;
            yield return (font.Glyph(rune.Value, GlyphAtlas.LargeFrom), pen);
            pen += font.Advance(rune.Value) * size;
            last = rune.Value;
        }

        yield return (default, pen);
    }

    private static void Draw(Picture to, in Glyph glyph, Vector2 pen, float size)
    {
        if (glyph.Picture is not { } field)
            return;
        Vector2 low = pen + glyph.Offset * size, extent = glyph.Size * size;
        Vector4 source = glyph.Source * new Vector4(field.Width, field.Height, field.Width, field.Height);
        // How many pixels of the picture the field's values change over, from nothing to full.
        float slope = extent.X / (source.Z - source.X);
        int left = Math.Max((int)low.X, 0), right = Math.Min((int)(low.X + extent.X) + 1, to.Width);
        int bottom = Math.Max((int)low.Y, 0), top = Math.Min((int)(low.Y + extent.Y) + 1, to.Height);
        for (int y = bottom; y < top; y++)
        {
            for (int x = left; x < right; x++)
            {
                Vector2 share = (new Vector2(x + 0.5f, y + 0.5f) - low) / extent;
                if (share.X is < 0 or > 1 || share.Y is < 0 or > 1)
                    continue;
                float value = Sample(field, source.X + share.X * (source.Z - source.X) - 0.5f, source.W - share.Y * (source.W - source.Y) - 0.5f);
                float ink = Math.Clamp((value - 0.5f) * DistanceField.Reach * 2 * slope + 0.5f, 0, 1);
                ref byte alpha = ref to.Pixels[((to.Height - 1 - y) * to.Width + x) * 4 + 3];
                alpha = Math.Max(alpha, (byte)(ink * 255));
            }
        }
    }

    private static float Sample(Picture field, float x, float y)
    {
        int x0 = Math.Clamp((int)x, 0, field.Width - 2), y0 = Math.Clamp((int)y, 0, field.Height - 2);
        float fx = Math.Clamp(x - x0, 0, 1), fy = Math.Clamp(y - y0, 0, 1);
        return float.Lerp(float.Lerp(At(x0, y0), At(x0 + 1, y0), fx), float.Lerp(At(x0, y0 + 1), At(x0 + 1, y0 + 1), fx), fy);

        float At(int px, int py) => field.Pixels[(py * field.Width + px) * 4 + 3] / 255f;
    }
}
