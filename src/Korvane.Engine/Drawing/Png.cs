namespace Korvane.Engine;

using System.Buffers.Binary;
using System.IO.Compression;

/// <summary>Writes pictures as PNG files.</summary>
public static class Png
{
    public static void Save(Picture picture, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        Write(picture, file);
    }

    public static byte[] Encode(Picture picture)
    {
        var memory = new MemoryStream();
        Write(picture, memory);
        return memory.ToArray();
    }

    private static void Write(Picture picture, Stream to)
    {
        to.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), picture.Height);
        header[8] = 8; // bits each channel
        header[9] = 6; // red, green, blue and opacity
        WriteChunk(to, "IHDR"u8, header);

        var rows = new MemoryStream();
        using (var packed = new ZLibStream(rows, CompressionLevel.Fastest, leaveOpen: true))
        {
            var stride = picture.Width * 4;
            for (var y = 0; y < picture.Height; y++)
            {
                packed.WriteByte(0); // this row is stored as it is
                packed.Write(picture.Pixels, y * stride, stride);
            }
        }

        WriteChunk(to, "IDAT"u8, rows.ToArray());
        WriteChunk(to, "IEND"u8, []);
    }

    private static void WriteChunk(Stream to, ReadOnlySpan<byte> kind, byte[] data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        to.Write(number);
        to.Write(kind);
        to.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, Crc32.Of(data, Crc32.Of(kind)));
        to.Write(number);
    }
}
