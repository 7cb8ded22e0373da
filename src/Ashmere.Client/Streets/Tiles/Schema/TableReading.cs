namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>Reads the fields of a table by their slot. What a buffer leaves out reads as its default.</summary>
internal static class TableReading
{
    public static string? Text(this Table table, int slot) => table.__offset(slot) is not 0 and var at ? table.__string(at + table.bb_pos) : null;
    public static byte Byte(this Table table, int slot) => table.__offset(slot) is not 0 and var at ? table.bb.Get(at + table.bb_pos) : (byte)0;
    public static ulong Ulong(this Table table, int slot) => table.__offset(slot) is not 0 and var at ? table.bb.GetUlong(at + table.bb_pos) : 0;
    public static double Double(this Table table, int slot) => table.__offset(slot) is not 0 and var at ? table.bb.GetDouble(at + table.bb_pos) : 0;
    public static int Length(this Table table, int slot) => table.__offset(slot) is not 0 and var at ? table.__vector_len(at) : 0;

    public static short Short(this Table table, int slot, int index) =>
        table.__offset(slot) is not 0 and var at ? table.bb.GetShort(table.__vector(at) + index * sizeof(short)) : (short)0;

    public static sbyte Sbyte(this Table table, int slot, int index) =>
        table.__offset(slot) is not 0 and var at ? table.bb.GetSbyte(table.__vector(at) + index) : (sbyte)0;

    /// <summary>A string or a vector as it stands in the buffer, with the size of its entries.</summary>
    public static ArraySegment<byte>? Bytes(this Table table, int slot, int size = 1) =>
        table.__offset(slot) is not 0 and var at ? table.bb.ToArraySegment(table.__vector(at), table.__vector_len(at) * size) : default(ArraySegment<byte>?);

    /// <summary>A table of a vector of tables.</summary>
    public static T? Entry<T>(this Table table, int slot, int index) where T : struct, IFlatbufferObject =>
        table.__offset(slot) is not 0 and var at ? At<T>(table.__indirect(table.__vector(at) + index * sizeof(int)), table.bb) : null;

    public static T Root<T>(ByteBuffer buffer) where T : struct, IFlatbufferObject => At<T>(buffer.GetInt(buffer.Position) + buffer.Position, buffer);

    public static T At<T>(int position, ByteBuffer buffer) where T : struct, IFlatbufferObject
    {
        var read = default(T);
        read.__init(position, buffer);
        return read;
    }
}
