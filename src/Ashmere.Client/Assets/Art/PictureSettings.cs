namespace Ashmere.Client.Services;

/// <summary>How a published picture is to be kept and laid out.</summary>
public sealed record PictureSettings
{
    public TextureFormat Format { get; init; }
    public PictureWrap WrapU { get; init; } = PictureWrap.Repeat;
    public PictureWrap WrapV { get; init; } = PictureWrap.Repeat;
    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>The engine keeps four bytes of every pixel. What the format has no room for is lost all the same.</summary>
    internal Sprite Apply(Picture picture, string name)
    {
        if (Format is not (TextureFormat.RGBA32 or TextureFormat.ARGB32))
            Reduce(picture.Pixels);
        (picture.WrapX, picture.WrapY) = (WrapU, WrapV);
        return new Sprite(picture, name) { PixelsPerUnit = PixelsPerUnit };
    }

    private void Reduce(Span<byte> pixels)
    {
        for (; pixels.Length > 0; pixels = pixels[4..])
        {
            if (Format == TextureFormat.Alpha8)
                pixels[..3].Fill(byte.MaxValue);
            else
                pixels[3] = byte.MaxValue;
            if (Format != TextureFormat.RGB565)
                continue;
            // Five, six and five bits, spread over the whole range again.
            pixels[0] = (byte)(pixels[0] & 0xF8 | pixels[0] >> 5);
            pixels[1] = (byte)(pixels[1] & 0xFC | pixels[1] >> 6);
            pixels[2] = (byte)(pixels[2] & 0xF8 | pixels[2] >> 5);
        }
    }
}

public enum TextureFormat
{
    RGBA32,
    RGB24,
    ARGB32,
    RGB565,

    /// <summary>White, with nothing but its opacity.</summary>
    Alpha8,
}
