namespace Vexo.Sdk;

using System.Buffers.Binary;
using System.Text;

/// <summary>
/// Reads one binary message in place. Every length comes from outside, so none is believed before it is measured
/// against the bytes that are really there.
/// </summary>
public sealed class VexoMessageReader
{
    private static readonly UTF8Encoding s_encoding = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private readonly byte[] _message;
    private readonly int _offset;
    private readonly int _headerSize;
    private readonly int _end;
    private int _readOffset;

    public VexoMessageReader(byte[] message)
        : this(message, 0, 1)
    {
    }

    public VexoMessageReader(ArraySegment<byte> message)
        : this(message.Array!, message.Offset, 1)
    {
    }

    /// <summary>Without a header, or in an array too short to hold a length, the whole array is the body.</summary>
    public VexoMessageReader(byte[] message, int offset, int headerSize)
    {
        ArgumentNullException.ThrowIfNull(message);
        _message = message;
        _offset = offset;
        _headerSize = headerSize;
        _end = message.Length;
        if (headerSize == 0 || message.Length <= 3)
            return;

        var lengthOffset = (long)offset + headerSize;
        if (lengthOffset + sizeof(int) > message.Length)
            throw SizeError();

        var length = BinaryPrimitives.ReadInt32LittleEndian(message.AsSpan((int)lengthOffset));
        var end = lengthOffset + sizeof(int) + length;
        if (length < 0 || end > message.Length)
            throw SizeError();

        _readOffset = (int)lengthOffset + sizeof(int);
        _end = (int)end;
    }

    public ArraySegment<byte> Header => new(_message, _offset, _headerSize);

    public bool HasMoreData => _readOffset < _end;

    public byte[] GetRaw() => _message;

    /// <summary>Goes on to the message behind this one in the same array.</summary>
    public bool TryReadNextMessage([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out VexoMessageReader? reader)
    {
        reader = _end < _message.Length ? new VexoMessageReader(_message, _end, 1) : null;
        return reader != null;
    }

    public byte ReadByte() => Take(1)[0];

    public bool ReadBool() => ReadByte() != 0;

    public short ReadInt16() => BinaryPrimitives.ReadInt16LittleEndian(Take(sizeof(short)));

    public ushort ReadUInt16() => BinaryPrimitives.ReadUInt16LittleEndian(Take(sizeof(ushort)));

    public int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));

    public uint ReadUInt32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(sizeof(uint)));

    public long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));

    public ulong ReadUInt64() => BinaryPrimitives.ReadUInt64LittleEndian(Take(sizeof(ulong)));

    public Guid ReadGuid() => new(Take(16));

    /// <summary>A string that the sender left out at the end of the message reads as empty.</summary>
    public string ReadString() => s_encoding.GetString(ReadBytes());

    /// <summary>A view into the message, not a copy.</summary>
    public ArraySegment<byte> ReadBytes()
    {
        if (!HasMoreData)
            return new ArraySegment<byte>(_message, _readOffset, 0);

        var start = (long)_readOffset + sizeof(int);
        var count = start <= _end ? BinaryPrimitives.ReadInt32LittleEndian(_message.AsSpan(_readOffset)) : -1;
        if (count < 0 || start + count > _end)
            throw SizeError();

        _readOffset = (int)start + count;
        return new ArraySegment<byte>(_message, (int)start, count);
    }

    public byte[] ReadBytesCopy() => ReadBytes().AsSpan().ToArray();

    public byte[] ReadBytesCopy(int count) => Take(count).ToArray();

    public string[] ReadStringArray()
    {
        var count = ReadInt32();
        CheckCount(count);
        var values = new string[count];
        for (var i = 0; i < count; i++)
            values[i] = ReadString();

        return values;
    }

    public Dictionary<string, string> ReadDictionary()
    {
        var count = ReadUInt16();
        CheckCount(count);
        var pairs = new Dictionary<string, string>(count);
        for (var i = 0; i < count; i++)
            pairs.Add(ReadString(), ReadString());

        return pairs;
    }

    public TextReader ReadStream()
    {
        var bytes = ReadBytes();
        return new StreamReader(new MemoryStream(bytes.Array!, bytes.Offset, bytes.Count, writable: false), s_encoding);
    }

    private static FormatException SizeError() => new("Failed to read object. Size of an object exceeds size of remaining payload");

    private ReadOnlySpan<byte> Take(int count)
    {
        if ((uint)count > (uint)(_message.Length - _readOffset))
            throw SizeError();

        var bytes = _message.AsSpan(_readOffset, count);
        _readOffset += count;
        return bytes;
    }

    /// <summary>Each element has at least its own length, so a larger count is a lie that would only cost memory.</summary>
    private void CheckCount(int count)
    {
        if (count < 0 || count > (_end - _readOffset) / sizeof(int))
            throw SizeError();
    }
}
