using Raylib_cs;

namespace Korvane.Engine.Host;

/// <summary>Keeps a copy of each picture in use in the graphics memory, and drops it when nobody draws it any longer.</summary>
internal sealed unsafe class Textures
{
    public const int Smaller = 0x2801, Larger = 0x2800, WrapX = 0x2802, WrapY = 0x2803;
    public const int Linear = 0x2601, NearestSmallerCopy = 0x2701, Clamp = 0x812F;

    /// <summary>In hundredths of a halving.</summary>
    private const int CopyBias = 0x4000;

    /// <summary>Frames after which an unused texture goes.</summary>
    private const int Patience = 600;

    private static readonly Picture s_nothing = new(1, 1);

    private readonly Dictionary<Picture, Entry> _entries = new(ReferenceEqualityComparer.Instance);
    private readonly List<Picture> _leaving = [];
    private int _frame;

    /// <param name="shrinks">Also keeps smaller copies, so that the picture stays calm when it is drawn much smaller.</param>
    public uint Of(Picture picture, bool shrinks)
    {
        shrinks &= !picture.Moves;
        if (picture.Drawn)
        {
            // Nothing was drawn into it yet. To make its target here would end the drawing that is under way.
            if (!_entries.TryGetValue(picture, out Entry? drawn))
            {
                picture.Missed = true;
                return Of(s_nothing, shrinks: false);
            }

            drawn.LastUse = _frame;
            return drawn.Target!.Texture;
        }

        if (!_entries.TryGetValue(picture, out Entry? entry))
            _entries.Add(picture, entry = new Entry());
        entry.Target?.Dispose();
        entry.Target = null;
        entry.LastUse = _frame;
        if (entry.Version == picture.Version)
            return entry.Texture;
        if (entry.Version > 0 && !shrinks)
        {
            fixed (byte* pixels = picture.Pixels)
                Rlgl.UpdateTexture(entry.Texture, 0, 0, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, pixels);
        }
        else
        {
            if (entry.Version > 0)
                Rlgl.UnloadTexture(entry.Texture);
            entry.Texture = Load(picture, shrinks);
        }

        entry.Version = picture.Version;
        return entry.Texture;
    }

    public RenderTarget TargetOf(Picture picture)
    {
        if (!_entries.TryGetValue(picture, out Entry? entry))
        {
            _entries.Add(picture, entry = new Entry { Target = new RenderTarget() });
            entry.Target.Resize(picture.Width, picture.Height);
            entry.Target.Begin(Color.Clear);
            Rlgl.DisableFramebuffer();
        }

        entry.LastUse = _frame;
        return entry.Target!;
    }

    public void EndFrame()
    {
        if (++_frame % 60 != 0)
            return;
        foreach ((Picture picture, Entry entry) in _entries)
        {
            if (picture.Released || _frame - entry.LastUse > Patience)
                _leaving.Add(picture);
        }

        foreach (Picture picture in _leaving)
        {
            _entries.Remove(picture, out Entry? entry);
            entry!.Target?.Dispose();
            if (entry.Texture != 0)
                Rlgl.UnloadTexture(entry.Texture);
        }

        _leaving.Clear();
    }

    private static uint Load(Picture picture, bool shrinks)
    {
        uint texture;
        int copies = 1;
        byte[] all = shrinks ? WithSmallerCopies(picture, out copies) : picture.Pixels;
        fixed (byte* pixels = all)
            texture = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, copies);
        Rlgl.TextureParameters(texture, Larger, Linear);
        Rlgl.TextureParameters(texture, Smaller, shrinks ? NearestSmallerCopy : Linear);
        // The copy that is at least as large as what is drawn: a smaller one would be blurred.
        Rlgl.TextureParameters(texture, CopyBias, shrinks ? -50 : 0);
        Rlgl.TextureParameters(texture, WrapX, Clamp);
        Rlgl.TextureParameters(texture, WrapY, Clamp);
        return texture;
    }

    /// <summary>
    /// The picture, and after it copies of half the size down to one pixel. Software drivers need a tenth of a second to
    /// begin making them, in the middle of the game.
    /// </summary>
    private static byte[] WithSmallerCopies(Picture picture, out int copies)
    {
        int width = picture.Width, height = picture.Height, length = 4 * width * height;
        copies = 1;
        for (int w = width, h = height; w > 1 || h > 1; copies++)
        {
            (w, h) = (Math.Max(w / 2, 1), Math.Max(h / 2, 1));
            length += 4 * w * h;
        }

        byte[] all = new byte[length];
        picture.Pixels.CopyTo(all, 0);
        for (int from = 0, copy = 1; copy < copies; copy++)
        {
            int to = from + 4 * width * height, w = Math.Max(width / 2, 1), h = Math.Max(height / 2, 1);
            int right = width > 1 ? 4 : 0, below = height > 1 ? 4 * width : 0;
            for (int y = 0; y < h; y++)
            {
                for (int x = 0; x < w; x++)
                    Blend(all, from + 4 * (2 * y * (height > 1 ? width : 0) + (width > 1 ? 2 * x : 0)), right, below, to + 4 * (y * w + x));
            }

            (from, width, height) = (to, w, h);
        }

        return all;
    }

    /// <summary>Four pixels become one, in which clear ones lend no colour.</summary>
    private static void Blend(byte[] pixels, int at, int right, int below, int to)
    {
        int a = pixels[at + 3], b = pixels[at + right + 3], c = pixels[at + below + 3], d = pixels[at + right + below + 3], opacity = a + b + c + d;
        // Nearly all of a picture is either clear or solid, and divisions take their time.
        bool even = opacity is 0 or 4 * byte.MaxValue;
        for (int channel = 0; channel < 3; channel++)
        {
            int i = pixels[at + channel], j = pixels[at + right + channel], k = pixels[at + below + channel], l = pixels[at + right + below + channel];
            pixels[to + channel] = (byte)(even ? (i + j + k + l) / 4 : (i * a + j * b + k * c + l * d) / opacity);
        }

        pixels[to + 3] = (byte)(opacity / 4);
    }

    private sealed class Entry
    {
        public uint Texture;
        public RenderTarget? Target;
        public int Version;
        public int LastUse;
    }
}
