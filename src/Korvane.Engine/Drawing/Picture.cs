namespace Korvane.Engine;

using System.Runtime.InteropServices;

/// <summary>An image in memory: rows from the top, four bytes each pixel, red first.</summary>
public sealed class Picture
{
    private byte[]? _pixels;
    private uint[]? _packed;

    public Picture(int width, int height, byte[]? pixels = null)
    {
        if (width <= 0 || height <= 0 || (pixels != null && pixels.Length != width * height * 4))
            throw new ArgumentException($"{pixels?.Length} bytes are not {width} × {height} pixels.");
        Width = width;
        Height = height;
        _pixels = pixels;
    }

    private Picture(int width, int height, bool drawn)
        : this(width, height) => Drawn = drawn;

    /// <summary>
    /// A picture that a camera draws each frame. Its pixels stay in the graphics memory until somebody asks for them by
    /// setting <see cref="WantsPixels"/>.
    /// </summary>
    public static Picture ForCamera(int width, int height) => new(width, height, drawn: true);

    /// <summary>White, and not there: for what is drawn by its alpha alone.</summary>
    internal static Picture Blank(int width, int height)
    {
        var picture = new Picture(width, height);
        MemoryMarshal.Cast<byte, uint>(picture.Pixels.AsSpan()).Fill(BitConverter.IsLittleEndian ? 0x00FFFFFF : 0xFFFFFF00);
        return picture;
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Takes room only once somebody asks: most pictures of cameras never leave the graphics memory.</summary>
    public byte[] Pixels
    {
        get
        {
            if (_pixels != null)
                return _pixels;
            _pixels = new byte[Width * Height * 4];
            if (_packed != null)
                PixelRuns.Unpack(_packed, MemoryMarshal.Cast<byte, uint>(_pixels.AsSpan()));
            _packed = null;
            return _pixels;
        }
    }

    /// <summary>Filled by a camera, not from memory.</summary>
    public bool Drawn { get; private set; }

    /// <summary>A camera has filled it, and will not do so again.</summary>
    public bool Settled { get; private set; }

    /// <summary>What shows beyond the left and right edge, where more than the whole picture is drawn.</summary>
    public PictureWrap WrapX { get; set; }

    /// <summary>The same beyond the upper and lower edge.</summary>
    public PictureWrap WrapY { get; set; }

    /// <summary>Changes all the time, as a film does: nobody should make smaller copies of it each time.</summary>
    public bool Moves { get; init; }

    /// <summary>Somebody wanted to see it before any camera had drawn it.</summary>
    public bool Missed { get; set; }

    /// <summary>Set it to have <see cref="Pixels"/> filled in the next frame that draws the picture; it is false again then.</summary>
    public bool WantsPixels { get; set; }

    /// <summary>Grows with each <see cref="Changed"/>, so that the renderer knows when to upload again.</summary>
    public int Version { get; private set; } = 1;

    public bool Released { get; private set; }

    public void Changed() => Version++;

    /// <summary>
    /// No camera draws it any more: from now on it consists of its <see cref="Pixels"/>, which take little room until somebody
    /// asks for them, and is smooth when it is drawn much smaller.
    /// </summary>
    public void Settle()
    {
        (Drawn, Settled) = (false, true);
        Changed();
    }

    /// <summary>Takes in what a camera has drawn: packed, as most of these pictures never change again.</summary>
    public void Take(ReadOnlySpan<uint> pixels) => (_packed, _pixels) = (PixelRuns.Pack(pixels), null);

    /// <summary>For who needs the pixels but once.</summary>
    public void CopyTo(Span<uint> into)
    {
        if (_packed != null)
            PixelRuns.Unpack(_packed, into);
        else
            MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan()).CopyTo(into);
    }

    public void Release() => Released = true;
}
