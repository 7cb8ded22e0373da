namespace Ashmere;

using Ashmere.Content;
using Korvane.Engine;

/// <summary>What <see cref="NoticeWindow"/> shows, drawn without a window: a few lines, and a button below them.</summary>
internal sealed class NoticePicture
{
    private const string Close = "Close";

    private readonly (int X, int Y, int Width, int Height) _button;

    /// <param name="text">What it says.</param>
    /// <param name="size">Of the letters, in pixels.</param>
    public NoticePicture(string text, int size)
    {
        var font = Fonts.Text();
        int margin = size * 2, line = size * 3 / 2;
        Width = size * 34;
        List<string> lines = [.. text.TrimEnd().Split('\n').SelectMany(paragraph => Break(paragraph, font, (Width - 2 * margin) / (float)size))];
        _button = (Width - margin - size * 8, margin + lines.Count * line + size, size * 8, size * 5 / 2);
        Height = _button.Y + _button.Height + margin;
        Pixels = new uint[Width * Height];
        Array.Fill(Pixels, Pack(Colors.Bone));

        for (var i = 0; i < lines.Count; i++)
            Draw(TextPicture.Write(lines[i], font, (int)(size * (font.Ascent + font.Descent))), margin, margin + i * line, Colors.Ink);
        var footing = size / 3;
        DrawButton(Colors.EmberFoot, footing, size / 2);
        DrawButton(Colors.Ember, 0, size / 2);
        var word = TextPicture.Write(Close, Fonts.Title(700), size * 3 / 2);
        Draw(word, _button.X + (_button.Width - word.Width) / 2, _button.Y + (_button.Height - word.Height) / 2, Colors.Ink);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Rows from the top, with blue in the lowest byte.</summary>
    public uint[] Pixels { get; }

    public bool IsOnButton(int x, int y) => x >= _button.X && x < _button.X + _button.Width && y >= _button.Y && y < _button.Y + _button.Height;

    /// <summary>At spaces, and anywhere in a path that is wider than a line.</summary>
    private static List<string> Break(string text, Font font, float width)
    {
        List<string> lines = [];
        int first = 0, space = -1;
        var x = 0f;
        for (var i = 0; i < text.Length; i++)
        {
            x += font.Advance(text[i]);
            if (text[i] == ' ')
                space = i;
            if (x <= width || text[i] == ' ')
                continue;
            var end = space > first ? space : i;
            lines.Add(text[first..end]);
            first = end == space ? end + 1 : end;
            i = first - 1;
            x = 0;
        }

        lines.Add(text[first..]);
        return lines;
    }

    /// <summary>In the order of the display.</summary>
    private static uint Pack(Color color) => (uint)(color.R * 255 + 0.5f) << 16 | (uint)(color.G * 255 + 0.5f) << 8 | (uint)(color.B * 255 + 0.5f);

    private void Draw(Picture letters, int left, int top, Color color)
    {
        for (var y = 0; y < letters.Height; y++)
        {
            for (var x = 0; x < letters.Width; x++)
                Blend(left + x, top + y, color, letters.Pixels[(y * letters.Width + x) * 4 + 3] / 255f);
        }
    }

    /// <param name="color">Of its face or its footing.</param>
    /// <param name="down">How much lower that lies.</param>
    /// <param name="radius">Of its corners.</param>
    private void DrawButton(Color color, int down, int radius)
    {
        for (var y = 0; y < _button.Height; y++)
        {
            for (var x = 0; x < _button.Width; x++)
            {
                // From the middle of the nearest corner's round.
                float across = Beyond(x, _button.Width), along = Beyond(y, _button.Height);
                Blend(_button.X + x, _button.Y + y + down, color, Math.Clamp(radius + 0.5f - MathF.Sqrt(across * across + along * along), 0, 1));
            }
        }

        float Beyond(int at, int length) => Math.Max(Math.Max(radius - at - 0.5f, at + 0.5f - (length - radius)), 0);
    }

    private void Blend(int x, int y, Color color, float share)
    {
        ref var pixel = ref Pixels[y * Width + x];
        pixel = Pack(Color.Lerp(new Color((pixel >> 16 & 0xFF) / 255f, (pixel >> 8 & 0xFF) / 255f, (pixel & 0xFF) / 255f), color, share));
    }
}
