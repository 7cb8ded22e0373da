using System.Numerics;

namespace Korvane.Engine;

/// <summary>Writes a line of text into a picture of its own, for text that lies in the 3D world.</summary>
public static class TextPicture
{
    /// <summary>White letters on nothing, as large as the text needs.</summary>
    /// <param name="height">In pixels, from the highest letter to the lowest.</param>
    public static Picture Write(string text, Font font, int height, float spacing = 0)
    {
        float size = height / (font.Ascent + font.Descent);
        var letters = new List<(Glyph Glyph, float X)>();
        float pen = 0;
        int last = 0;
        foreach (System.Text.Rune rune in text.EnumerateRunes())
        {
            if (last != 0)
                pen += (font.Kerning(last, rune.Value) + spacing) * size;
            letters.Add((font.Glyph(rune.Value, GlyphAtlas.LargeFrom), pen));
            pen += font.Advance(rune.Value) * size;
            last = rune.Value;
        }

        var picture = new Picture(Math.Max((int)MathF.Ceiling(pen) + 2, 1), height);
        for (int i = 0; i < picture.Pixels.Length; i += 4)
            picture.Pixels[i] = picture.Pixels[i + 1] = picture.Pixels[i + 2] = 255;
        foreach ((Glyph glyph, float x) in letters)
            Draw(picture, glyph, new Vector2(x + 1, font.Descent * size), size);
        return picture;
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
