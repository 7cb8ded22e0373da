namespace Korvane.Sdk.ModelFramework;

using System.Buffers.Binary;

/// <summary>The frame that the backend may put around a message, with the message packed or as it is.</summary>
internal static class MessageFrame
{
    /// <summary>Game data, the largest thing that ever arrives in one message, stays well below this.</summary>
    public const int DefaultMaxSize = 64 * 1024 * 1024;

    private const byte Version2 = 1;
    private const byte GZip = 1;
    private const int HeaderSize = 6;

    /// <summary>No gzip stream can hold more than this many times its own size.</summary>
    private const int BestCompression = 1032;

    /// <summary>The message inside the received data, up to the end of its array. It is never larger than the given size.</summary>
    public static ArraySegment<byte> Unwrap(byte[] data, Func<Stream, Stream> decompress, int maxSize)
    {
        if (data.Length > maxSize)
            throw TooLarge(maxSize);

        if (data.Length == 0 || data[0] != Version2)
            return data;

        if (data.Length < HeaderSize)
            throw new FormatException($"Frame of {data.Length} bytes is cut off");

        return data[1] == GZip ? Unpack(data, decompress, maxSize) : new ArraySegment<byte>(data)[HeaderSize..];
    }

    private static ArraySegment<byte> Unpack(byte[] data, Func<Stream, Stream> decompress, int maxSize)
    {
        using var unpacked = decompress(new MemoryStream(data, HeaderSize, data.Length - HeaderSize, writable: false));
        var message = GC.AllocateUninitializedArray<byte>(GuessSize(data, maxSize));
        var length = 0;
        while (true)
        {
            length += unpacked.ReadAtLeast(message.AsSpan(length), message.Length - length, throwOnEndOfStream: false);
            var next = length < message.Length ? -1 : unpacked.ReadByte();
            if (next < 0)
            {
                // A stream that was cut off ends without an error. The message's own length tells, if nothing lies behind it.
                Array.Resize(ref message, length);
                return message;
            }

            if (length >= maxSize)
                throw TooLarge(maxSize);

            Array.Resize(ref message, (int)long.Min(maxSize, long.Max(1024, 2L * length)));
            message[length++] = (byte)next;
        }
    }

    /// <summary>A gzip stream ends with its unpacked size. It may lie, so it only decides how much room is made at first.</summary>
    private static int GuessSize(byte[] data, int maxSize)
    {
        var packed = data.Length - HeaderSize;
        var claimed = packed < sizeof(uint) ? 0 : BinaryPrimitives.ReadUInt32LittleEndian(data.AsSpan(data.Length - sizeof(uint)));
        return (int)long.Min(long.Min(claimed, (long)packed * BestCompression), maxSize);
    }

    private static FormatException TooLarge(int maxSize) => new($"Message is larger than {maxSize} bytes");
}
