using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvane.Engine.Host;

internal static unsafe class PictureDecoder
{
    private static readonly byte[] s_png = [0x89, (byte)'P', (byte)'N', (byte)'G'], s_jpeg = [0xFF, 0xD8, 0xFF];

    /// <summary>Needs no window.</summary>
    public static Picture? Decode(byte[] content)
    {
        string? kind = content.AsSpan().StartsWith(s_png) ? ".png" : content.AsSpan().StartsWith(s_jpeg) ? ".jpg" : null;
        if (kind == null)
            return null;
        Image image = Raylib.LoadImageFromMemory(kind, content);
        if (image.Data == null)
            return null;
        Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
        var picture = new Picture(image.Width, image.Height);
        Marshal.Copy((nint)image.Data, picture.Pixels, 0, picture.Pixels.Length);
        Raylib.UnloadImage(image);
        return picture;
    }
}
