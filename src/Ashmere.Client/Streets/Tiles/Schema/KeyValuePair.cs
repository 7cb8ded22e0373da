/*
 * Views one key and its text inside a FlatBuffers buffer, and writes such a pair. The text must be
 * created before StartKeyValuePair, because a builder can't write a string while a table is open;
 * CreateKeyValuePair therefore takes its offset.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>One property of a feature.</summary>
public struct KeyValuePair : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    /// <summary>
    /// Byte gives the stored bits unsigned, and the cast brings the sign back: 255 becomes -1.
    /// </summary>
    public readonly PropertyKey Key => (PropertyKey)(sbyte)_table.Byte(4);
    public readonly string? Value => _table.Text(6);

    public static KeyValuePair GetRootAsKeyValuePair(ByteBuffer buffer) => TableReading.Root<KeyValuePair>(buffer);
    public static void StartKeyValuePair(FlatBufferBuilder builder) => builder.StartTable(2);
    /// <summary>
    /// A key of 0 equals the default and is normally left out; it still reads as Unknown.
    /// </summary>
    public static void AddKey(FlatBufferBuilder builder, PropertyKey key) => builder.AddSbyte(0, (sbyte)key, 0);
    public static void AddValue(FlatBufferBuilder builder, StringOffset value) => builder.AddOffset(1, value.Value, 0);
    public static Offset<KeyValuePair> EndKeyValuePair(FlatBufferBuilder builder) => new(builder.EndTable());

    public static Offset<KeyValuePair> CreateKeyValuePair(FlatBufferBuilder builder, PropertyKey key = PropertyKey.Unknown, StringOffset value = default)
    {
        StartKeyValuePair(builder);
        AddValue(builder, value);
        AddKey(builder, key);
        return EndKeyValuePair(builder);
    }

    public readonly ArraySegment<byte>? GetValueBytes() => _table.Bytes(6);

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
