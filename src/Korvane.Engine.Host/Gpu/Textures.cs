namespace Korvane.Engine.Host;

using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Color = Korvane.Engine.Color;

/// <summary>Keeps a copy of each picture in use in the graphics memory, and drops it when nobody draws it any longer.</summary>
internal sealed unsafe class Textures
{
    public const int Smaller = 0x2801, Larger = 0x2800, WrapX = 0x2802, WrapY = 0x2803;
    public const int Linear = 0x2601, NearestSmallerCopy = 0x2701, LinearSmallerCopies = 0x2703;
    public const int Clamp = 0x812F, Repeat = 0x2901, Mirror = 0x8370, MirrorOnce = 0x8743;

    /// <summary>In hundredths of a halving.</summary>
    private const int CopyBias = 0x4000;

    /// <summary>Frames after which an unused texture goes, and the grounds of portraits.</summary>
    private const int Patience = 600;

    /// <summary>A shelf full of them would stop the game, so that the others follow in the next frames.</summary>
    private const int PortraitsInAFrame = 3;

    private static readonly Picture s_nothing = new(1, 1);

    private readonly Dictionary<Picture, Entry> _entries = new(ReferenceEqualityComparer.Instance);
    private readonly List<Picture> _leaving = [];

    /// <summary>Where portraits are taken, by their size: so much fresh memory for each would take longer than to draw it.</summary>
    private readonly Dictionary<Vector2, RenderTarget> _studios = [];
    private int _frame, _portraits;

    // For pictures on their way to the graphics card: an array of this size would soon call for a full collection.
    private void* _scratch;
    private int _scratchLength;

    /// <summary>Whether portraits may come a few frames late. Not where the picture is kept.</summary>
    public bool Patient { get; set; }

    /// <param name="shrinks">Also keeps smaller copies, so that the picture stays calm when it is drawn much smaller.</param>
    public uint Of(Picture picture, bool shrinks)
    {
        shrinks &= !picture.Moves;
        if (picture.Drawn)
        {
            // Nothing was drawn into it yet. To make its target here would end the drawing that is under way.
            if (!_entries.TryGetValue(picture, out var drawn))
            {
                picture.Missed = true;
                return Of(s_nothing, shrinks: false);
            }

            drawn.LastUse = _frame;
            return drawn.Target!.Texture;
        }

        if (!_entries.TryGetValue(picture, out var entry))
            _entries.Add(picture, entry = new Entry());
        if (Patient && picture.Settled && entry is { Version: 0, Target: null } && ++_portraits > PortraitsInAFrame)
            return Of(s_nothing, shrinks: false);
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

    /// <summary>Where a picture that repeats is drawn once, no edge takes in colour from the other side.</summary>
    public static Vector4 Within(Picture picture, Vector4 source)
    {
        if (picture is { WrapX: PictureWrap.Clamp, WrapY: PictureWrap.Clamp } || source != Vector4.Clamp(source, Vector4.Zero, Vector4.One))
            return source;
        var edge = new Vector4(0.5f / picture.Width, 0.5f / picture.Height, 0.5f / picture.Width, 0.5f / picture.Height);
        return Vector4.Clamp(source, edge, Vector4.One - edge);
    }

    /// <summary>Where a camera draws the picture, as finely as it likes.</summary>
    public RenderTarget TargetOf(Picture picture, Vector2 size)
    {
        if (!_entries.TryGetValue(picture, out var entry))
        {
            _entries.Add(picture, entry = new Entry { Target = new RenderTarget() });
            entry.Target.Resize((int)size.X, (int)size.Y);
            entry.Target.Begin(Color.Clear);
            Rlgl.DisableFramebuffer();
        }

        entry.LastUse = _frame;
        entry.Target!.Resize((int)size.X, (int)size.Y);
        return entry.Target;
    }

    /// <summary>Where a camera takes a picture of that size, whose pixels go elsewhere at once.</summary>
    public RenderTarget Studio(Vector2 size)
    {
        if (!_studios.TryGetValue(size, out var studio))
            _studios.Add(size, studio = new RenderTarget());
        studio.Resize((int)size.X, (int)size.Y);
        return studio;
    }

    public void EndFrame()
    {
        _portraits = 0;
        if (++_frame % 60 != 0)
            return;
        foreach ((var picture, var entry) in _entries)
        {
            if (picture.Released || _frame - entry.LastUse > Patience)
                _leaving.Add(picture);
        }

        foreach (var picture in _leaving)
        {
            _entries.Remove(picture, out var entry);
            entry!.Target?.Dispose();
            if (entry.Texture != 0)
                Rlgl.UnloadTexture(entry.Texture);
        }

        _leaving.Clear();
        if (_frame % Patience == 0)
        {
            foreach (var studio in _studios.Values)
                studio.Dispose();
            _studios.Clear();
        }

        Raylib.MemFree(_scratch);
        _scratch = null;
        _scratchLength = 0;
    }

    private uint Load(Picture picture, bool shrinks)
    {
        uint texture;
        var copies = 1;
        if (shrinks)
        {
            var all = WithSmallerCopies(picture, out copies);
            fixed (uint* pixels = all)
                texture = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, copies);
        }
        else
        {
            fixed (byte* pixels = picture.Pixels)
                texture = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        }

        Rlgl.TextureParameters(texture, Larger, Linear);
        Rlgl.TextureParameters(texture, Smaller, copies > 1 ? NearestSmallerCopy : Linear);
        // The copy that is at least as large as what is drawn: a smaller one would be blurred.
        Rlgl.TextureParameters(texture, CopyBias, copies > 1 ? -50 : 0);
        SetWrap(texture, WrapX, picture.WrapX);
        SetWrap(texture, WrapY, picture.WrapY);
        return texture;
    }

    private static void SetWrap(uint texture, int direction, PictureWrap wrap)
    {
        // First of all, as not every card knows all others.
        Rlgl.TextureParameters(texture, direction, Clamp);
        if (wrap != PictureWrap.Clamp)
            Rlgl.TextureParameters(texture, direction, wrap switch { PictureWrap.Repeat => Repeat, PictureWrap.Mirror => Mirror, _ => MirrorOnce });
    }

    /// <summary>
    /// The picture, and after it copies of half the size down to one pixel, until the next call. Software drivers need a tenth of
    /// a second to begin making them, in the middle of the game.
    /// </summary>
    [MethodImpl(Compile.AtOnce)]
    private Span<uint> WithSmallerCopies(Picture picture, out int copies)
    {
        int width = picture.Width, height = picture.Height, length = width * height;
        copies = 1;
        for (int w = width, h = height; w > 1 || h > 1; copies++)
        {
            (w, h) = (Math.Max(w / 2, 1), Math.Max(h / 2, 1));
            length += w * h;
        }

        if (length > _scratchLength)
        {
            _scratch = Raylib.MemRealloc(_scratch, (uint)length * sizeof(uint));
            _scratchLength = length;
        }

        var all = new Span<uint>(_scratch, length);
        picture.CopyTo(all);
        for (int from = 0, copy = 1; copy < copies; copy++)
        {
            int to = from + width * height, w = Math.Max(width / 2, 1), h = Math.Max(height / 2, 1);
            int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
            for (var y = 0; y < h; y++)
            {
                for (var x = 0; x < w; x++)
                {
                    var at = from + 2 * y * below + 2 * x * right;
                    all[to + y * w + x] = Blend(all[at], all[at + right], all[at + below], all[at + right + below]);
                }
            }

            (from, width, height) = (to, w, h);
        }

        return all;
    }

    /// <summary>Four pixels become one, in which clear ones lend no colour.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Blend(uint a, uint b, uint c, uint d)
    {
        // Every other channel, which leaves room for sums.
        const uint channels = 0x00FF00FF;
        var opacity = (a >> 24) + (b >> 24) + (c >> 24) + (d >> 24);
        // Nearly all of a picture is either clear or solid, and divisions take their time.
        if (opacity is 0 or 4 * byte.MaxValue)
        {
            var even = (a & channels) + (b & channels) + (c & channels) + (d & channels);
            var odd = (a >> 8 & channels) + (b >> 8 & channels) + (c >> 8 & channels) + (d >> 8 & channels);
            return (even >> 2 & channels) | (odd >> 2 & channels) << 8;
        }

        var result = opacity / 4 << 24;
        for (var channel = 0; channel < 24; channel += 8)
        {
            var sum = (a >> channel & 255) * (a >> 24) + (b >> channel & 255) * (b >> 24) + (c >> channel & 255) * (c >> 24) + (d >> channel & 255) * (d >> 24);
            result |= sum / opacity << channel;
        }

        return result;
    }

    private sealed class Entry
    {
        public uint Texture;
        public RenderTarget? Target;
        public int Version;
        public int LastUse;
    }
}
