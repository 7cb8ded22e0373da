/*
 * Fixes the byte layout of messages and the limits the reader keeps. A message is one leading
 * byte, a four-byte length of the payload, and the payload itself, with numbers in little-endian
 * order. VexoMessageBuilder writes fields one after another, and VexoMessageReader must read them
 * in the same order. The tests compare exact bytes, read fields back, walk through adjoining
 * messages, and feed in wrong lengths and broken text.
 */
namespace Korvane.Sdk.Tests.Backend;

using System.Buffers.Binary;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

public sealed class VexoMessageTests
{
    private const string TooLarge = "Failed to read object. Size of an object exceeds size of remaining payload";

    /// <summary>
    /// Spaces are only for reading and are removed before comparing. In the third case the length
    /// 0x17 is 23: 1 for the command, 8 + 8 for the two longs, 4 for the array's length and 2 for
    /// its bytes. A dictionary has a two-byte count. The response copies its segment, 7 and 8,
    /// without a length.
    /// </summary>
    public static TheoryData<string, byte[]> KnownMessages => new()
    {
        { "00 00000000", VexoMessageBuilder.Command().BuildCopy() },
        { "00 01000000 01", VexoMessageBuilder.Command().Write(PlatformCommand.Heartbeat).BuildCopy() },
        {
            "00 17000000 03 0700000000000000 E803000000000000 02000000 0A0B",
            VexoMessageBuilder.Command().Write(PlatformCommand.ModelCommand).Write(7L).Write(1000L).Write([10, 11]).BuildCopy()
        },
        { "00 07000000 03000000 616263", VexoMessageBuilder.Command().Write("abc").BuildCopy() },
        {
            "00 0C000000 0100 01000000 61 01000000 62",
            VexoMessageBuilder.Command().Write(new Dictionary<string, string> { ["a"] = "b" }).BuildCopy()
        },
        {
            "00 10000000 33221100 5544 7766 8899AABBCCDDEEFF",
            VexoMessageBuilder.Command().Write(new Guid("00112233-4455-6677-8899-aabbccddeeff")).BuildCopy()
        },
        {
            "00 0A000000 0500000000000000 0708",
            VexoMessageBuilder.CommandResponse(5, new ArraySegment<byte>([6, 7, 8], 1, 2)).BuildCopy()
        },
    };

    [Theory]
    [MemberData(nameof(KnownMessages))]
    public void Messages_have_the_bytes_that_peers_expect(string expected, byte[] message) =>
        Assert.Equal(expected.Replace(" ", ""), Convert.ToHexString(message));

    [Fact]
    public void Every_field_comes_back_as_it_was_written()
    {
        var id = Guid.NewGuid();
        var message = VexoMessageBuilder.Package(1000)
            .Write((byte)200).Write(true).Write(short.MinValue).Write(ushort.MaxValue).Write(int.MinValue).Write(uint.MaxValue)
            .Write(long.MinValue).Write(ulong.MaxValue).Write(id).Write("Grüße 🧟").Write(["", "b"])
            .Write(new Dictionary<string, string> { ["x"] = "1", ["y"] = "" }).Write([1, 2, 3], 1, 2)
            .WriteRaw([4, 5, 6], 0, 2).Write("a stream").BuildCopy();

        // Fields carry no names or types, so each read below must match the write at the same
        // place.
        var reader = new VexoMessageReader(message);

        Assert.Equal(200, reader.ReadByte());
        Assert.True(reader.ReadBool());
        Assert.Equal(short.MinValue, reader.ReadInt16());
        Assert.Equal(ushort.MaxValue, reader.ReadUInt16());
        Assert.Equal(int.MinValue, reader.ReadInt32());
        Assert.Equal(uint.MaxValue, reader.ReadUInt32());
        Assert.Equal(long.MinValue, reader.ReadInt64());
        Assert.Equal(ulong.MaxValue, reader.ReadUInt64());
        Assert.Equal(id, reader.ReadGuid());
        Assert.Equal("Grüße 🧟", reader.ReadString());
        Assert.Equal(["", "b"], reader.ReadStringArray());
        Assert.Equal(new Dictionary<string, string> { ["x"] = "1", ["y"] = "" }, reader.ReadDictionary());
        // The range from index 1 with count 2 was written with its length. The raw bytes after it
        // have none, so the reader must be told to take 2.
        Assert.Equal([2, 3], reader.ReadBytesCopy());
        Assert.Equal([4, 5], reader.ReadBytesCopy(2));
        Assert.Equal("a stream", reader.ReadStream().ReadToEnd());
        Assert.False(reader.HasMoreData);
        // At the end of the payload, a string or byte array reads as empty instead of failing.
        Assert.Equal("", reader.ReadString());
        Assert.Empty(reader.ReadBytesCopy());
    }

    [Fact]
    public void Messages_lie_back_to_back_in_one_array()
    {
        byte[] both = [.. VexoMessageBuilder.Command().Write(1).BuildCopy(), .. VexoMessageBuilder.Command().Write(2).BuildCopy()];

        var first = new VexoMessageReader(both);
        // The first message's number is still unread: the next message is found from the header,
        // not from the reading position.
        Assert.True(first.TryReadNextMessage(out var second));
        Assert.Equal(2, second.ReadInt32());
        Assert.False(second.HasMoreData);
        Assert.False(second.TryReadNextMessage(out _));
    }

    [Fact]
    public void A_string_may_not_reach_into_the_next_message()
    {
        // The 3 is read as a string length, but only the two bytes of the short are left in this
        // message. The third would come from the zeros behind it.
        byte[] both = [.. VexoMessageBuilder.Command().Write(3).Write((short)0).BuildCopy(), .. new byte[20]];

        var reader = new VexoMessageReader(both);

        Assert.Equal(TooLarge, Assert.Throws<FormatException>(reader.ReadString).Message);
        // The failed read didn't move the position, so the same four bytes can be read again as a
        // number.
        Assert.Equal(3, reader.ReadInt32());
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(2)]
    [InlineData(int.MaxValue)]
    [InlineData(int.MinValue)]
    public void Lengths_and_counts_are_not_believed(int lie)
    {
        var body = VexoMessageBuilder.Command().Write(lie).Write(0).BuildCopy();
        Assert.Throws<FormatException>(() => new VexoMessageReader(body).ReadStringArray());
        // For 2, the byte array is valid, since four bytes follow the length.
        if (lie != 2)
            Assert.Throws<FormatException>(() => new VexoMessageReader(body).ReadBytes());

        // Overwrites the payload length after the leading byte. As 2 would fit, that case uses the
        // whole message size: 13 bytes, where only 8 follow the header.
        BinaryPrimitives.WriteInt32LittleEndian(body.AsSpan(1), lie == 2 ? body.Length : lie);
        Assert.Equal(TooLarge, Assert.Throws<FormatException>(() => new VexoMessageReader(body)).Message);
    }

    [Fact]
    public void Text_that_is_no_text_is_refused_on_both_sides()
    {
        // A lone surrogate has no UTF-8 form, so writing must fail instead of putting a
        // replacement character in its place.
        Assert.ThrowsAny<ArgumentException>(() => VexoMessageBuilder.Command().Write("\ud800"));
        Assert.ThrowsAny<ArgumentException>(() => VexoMessageBuilder.Command().Write((string)null!));
        // Written as a byte array, these bytes get the same length prefix as a string, but 0xff
        // and 0xfe never occur in UTF-8.
        var message = VexoMessageBuilder.Command().Write([0xff, 0xfe]).BuildCopy();
        Assert.ThrowsAny<ArgumentException>(() => new VexoMessageReader(message).ReadString());
    }

    [Fact]
    public void Writing_past_the_buffer_fails()
    {
        // Two arrays of this size would fill the requested space exactly, so their four-byte
        // lengths alone make the second write too large.
        var half = new byte[10 * VexoMessageBuilder.DefaultBufferSize];
        var builder = VexoMessageBuilder.Package(2 * half.Length).Write(half);

        Assert.ThrowsAny<ArgumentException>(() => builder.Write(half));
        // A builder made after the failure must start clean: byte 1 is the low byte of the length,
        // 2 for one short.
        Assert.Equal(2, VexoMessageBuilder.Command().Write((short)0).BuildCopy()[1]);
        Assert.Throws<ArgumentException>(() => new VexoMessageBuilder([0], 0));
    }
}
