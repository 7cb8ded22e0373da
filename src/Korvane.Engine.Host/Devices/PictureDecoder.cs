namespace Korvane.Engine.Host;

using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Raylib_cs;

internal static unsafe class PictureDecoder
{
    private static readonly byte[] s_png = [0x89, (byte)'P', (byte)'N', (byte)'G'], s_jpeg = [0xFF, 0xD8, 0xFF];

    /// <summary>The largest texture that every graphics card takes. A file of a few kilobytes can claim to hold gigabytes.</summary>
    private const ulong MostPixels = 4096 * 4096;

    /// <summary>Needs no window.</summary>
    public static Picture? Decode(byte[] content)
    {
        var kind = content.AsSpan().StartsWith(s_png) ? ".png" : content.AsSpan().StartsWith(s_jpeg) ? ".jpg" : null;
        if (kind == null || CountPixels(content) is 0 or > MostPixels)
            return null;
        var image = Raylib.LoadImageFromMemory(kind, content);
        if (image.Data == null)
            return null;
        Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
        var picture = new Picture(image.Width, image.Height);
        Marshal.Copy((nint)image.Data, picture.Pixels, 0, picture.Pixels.Length);
        Raylib.UnloadImage(image);
        return picture;
    }

    /// <summary>Without decoding it; 0 when it doesn't say so where it should.</summary>
    private static ulong CountPixels(ReadOnlySpan<byte> content)
    {
        if (content.StartsWith(s_png))
        {
            return content.Length >= 24 && content[12..16].SequenceEqual("IHDR"u8)
                ? (ulong)BinaryPrimitives.ReadUInt32BigEndian(content[16..]) * BinaryPrimitives.ReadUInt32BigEndian(content[20..])
                : 0;
        }

        // Segments follow each other, and the first that begins a frame has its size.
        for (var at = 2; at + 9 <= content.Length;)
        {
            if (content[at] != 0xFF || content[at + 1] == 0xFF)
                at++;
            else if (content[at + 1] is >= 0xC0 and <= 0xC2)
                return (ulong)BinaryPrimitives.ReadUInt16BigEndian(content[(at + 5)..]) * BinaryPrimitives.ReadUInt16BigEndian(content[(at + 7)..]);
            else
                at += 2 + BinaryPrimitives.ReadUInt16BigEndian(content[(at + 2)..]);
        }

        return 0;
    }
}
