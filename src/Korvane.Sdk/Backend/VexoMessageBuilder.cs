/*
 * Builds binary messages as a header, a four-byte body length and the body, with numbers in
 * little-endian order. Start picks the thread's buffer and leaves a gap for the length, the Write
 * methods append at _offset, and Build fills the gap last, when the size is known. Command,
 * Package and CommandResponse reuse one builder object per thread, so a reference kept from an
 * earlier message would write into the new one.
 */
namespace Vexo.Sdk;

using System.Buffers.Binary;
using System.Text;

/// <summary>
/// Writes one binary message into the thread's reusable buffer. Only one builder can be in progress on a thread:
/// the next one starts over in the same buffer, so whoever keeps the bytes takes <see cref="BuildCopy"/>.
/// </summary>
public sealed class VexoMessageBuilder : IDisposable
{
    public static readonly byte[] CommandHeader = [0];
    public static readonly byte[] ZeroHeader = [0];

    public const int MessageLengthSize = 4;
    public const int DefaultBufferSize = 1048576;

    private const int ResponseSize = 5 * DefaultBufferSize;
    /// <summary>
    /// The length sits right behind a header of one byte, as both headers above are.
    /// </summary>
    private const int LengthPosition = 1;

    /// <summary>
    /// Text with an unpaired surrogate throws instead of being altered silently.
    /// </summary>
    private static readonly UTF8Encoding s_encoding = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    /// <summary>
    /// Has no initializer, because that would run for one thread only; Start creates the buffer on
    /// a thread's first use.
    /// </summary>
    [ThreadStatic] private static byte[]? s_threadBuffer;
    [ThreadStatic] private static VexoMessageBuilder? s_threadBuilder;

    private byte[] _buffer = [];
    private int _offset;

    public VexoMessageBuilder(byte[] header, int maxSize) => Start(header, maxSize);

    private VexoMessageBuilder()
    {
    }

    /// <summary>Starts a message from the client to the backend.</summary>
    public static VexoMessageBuilder Command() => Restart(CommandHeader, DefaultBufferSize);

    /// <summary>Starts a message that is stored or nested rather than sent.</summary>
    public static VexoMessageBuilder Package(int size) => Restart(ZeroHeader, size);

    /// <summary>Starts a message as the backend sends it; 0 stands for one outside the ordered stream.</summary>
    public static VexoMessageBuilder CommandResponse(long sequence) => Restart(ZeroHeader, ResponseSize).Write(sequence);

    /// <summary>
    /// The response must not lie in this thread's buffer, since the header and sequence are written
    /// there before it is copied. It gets no count of its own.
    /// </summary>
    public static VexoMessageBuilder CommandResponse(long sequence, ArraySegment<byte> response) =>
        CommandResponse(sequence).WriteRaw(response);

    public VexoMessageBuilder Write(byte value)
    {
        _buffer[_offset++] = value;
        return this;
    }

    public VexoMessageBuilder Write(bool value) => Write(value ? (byte)1 : (byte)0);

    public VexoMessageBuilder Write(short value) => Write((ushort)value);

    public VexoMessageBuilder Write(ushort value)
    {
        BinaryPrimitives.WriteUInt16LittleEndian(_buffer.AsSpan(_offset), value);
        _offset += sizeof(ushort);
        return this;
    }

    public VexoMessageBuilder Write(int value) => Write((uint)value);

    public VexoMessageBuilder Write(uint value)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(_buffer.AsSpan(_offset), value);
        _offset += sizeof(uint);
        return this;
    }

    public VexoMessageBuilder Write(long value) => Write((ulong)value);

    public VexoMessageBuilder Write(ulong value)
    {
        BinaryPrimitives.WriteUInt64LittleEndian(_buffer.AsSpan(_offset), value);
        _offset += sizeof(ulong);
        return this;
    }

    public VexoMessageBuilder Write(Guid value)
    {
        if (!value.TryWriteBytes(_buffer.AsSpan(_offset)))
            throw new ArgumentException("The message buffer is full", nameof(value));

        _offset += 16;
        return this;
    }

    public VexoMessageBuilder Write(byte[] value)
    {
        ArgumentNullException.ThrowIfNull(value);
        return Write(value, 0, value.Length);
    }

    public VexoMessageBuilder Write(byte[] value, int index, int count)
    {
        var bytes = value.AsSpan(index, count);
        // Copied behind the space for the count first, so bytes that don't fit throw before
        // _offset moves.
        bytes.CopyTo(_buffer.AsSpan(_offset + sizeof(int)));
        return WriteCountBefore(count);
    }

    public VexoMessageBuilder Write(string value)
    {
        ArgumentNullException.ThrowIfNull(value);
        // The count is in bytes, not characters, and known only after encoding. With _offset at 5,
        // "abc" goes to 9 through 11, the count 3 to 5 through 8, and _offset becomes 12.
        return WriteCountBefore(s_encoding.GetBytes(value, _buffer.AsSpan(_offset + sizeof(int))));
    }

    public VexoMessageBuilder Write(string[] values)
    {
        Write(values.Length);
        foreach (var value in values)
            Write(value);

        return this;
    }

    public VexoMessageBuilder Write(IReadOnlyDictionary<string, string> pairs)
    {
        // Two bytes here, against four for a string array; more than 65535 pairs throw an
        // OverflowException.
        Write(checked((ushort)pairs.Count));
        foreach (var (key, value) in pairs)
            Write(key).Write(value);

        return this;
    }

    public VexoMessageBuilder WriteRaw(byte[] value, int index, int count) => WriteRaw(value.AsSpan(index, count));

    /// <summary>The finished message in the thread's buffer, valid until the next builder starts.</summary>
    public ArraySegment<byte> Build()
    {
        // Leaves out the header and the length field itself: a response with just its sequence
        // ends at 13, so the length is 13 - 1 - 4 = 8.
        BinaryPrimitives.WriteInt32LittleEndian(_buffer.AsSpan(LengthPosition), _offset - LengthPosition - MessageLengthSize);
        return new ArraySegment<byte>(_buffer, 0, _offset);
    }

    public byte[] BuildCopy() => Build().AsSpan().ToArray();

    /// <summary>Nothing to free: the buffer stays with its thread.</summary>
    public void Dispose()
    {
    }

    private static VexoMessageBuilder Restart(byte[] header, int maxSize)
    {
        var builder = s_threadBuilder ??= new VexoMessageBuilder();
        builder.Start(header, maxSize);
        return builder;
    }

    private void Start(byte[] header, int maxSize)
    {
        if (maxSize < header.Length)
            throw new ArgumentException("Message header size exceeds maximum message size");

        s_threadBuffer ??= new byte[DefaultBufferSize];
        // Grows but never shrinks, so maxSize is a guaranteed minimum and a message may run on to
        // the buffer's real end.
        if (s_threadBuffer.Length < maxSize)
            s_threadBuffer = new byte[maxSize];

        _buffer = s_threadBuffer;
        header.CopyTo(_buffer, 0);
        _offset = header.Length + MessageLengthSize;
    }

    private VexoMessageBuilder WriteRaw(ReadOnlySpan<byte> bytes)
    {
        bytes.CopyTo(_buffer.AsSpan(_offset));
        _offset += bytes.Length;
        return this;
    }

    private VexoMessageBuilder WriteCountBefore(int count)
    {
        // Moves _offset past the count; the next line skips the content already in place.
        Write(count);
        _offset += count;
        return this;
    }
}
