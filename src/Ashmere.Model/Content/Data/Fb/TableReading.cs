namespace Ashmere.Model.Content.Data.Fb;

using Google.FlatBuffers;

internal static class TableReading
{
    /// <summary>The position of the string or table that a required slot points to.</summary>
    public static int GetPosition(this Table table, int slot)
    {
        var offset = table.__offset(4 + 2 * slot);
        return offset != 0
            ? table.__indirect(table.bb_pos + offset)
            : throw new InvalidDataException($"The bundle lacks slot {slot} of a table at {table.bb_pos}");
    }

    public static string GetText(this Table table, int slot) => table.bb.GetText(table.GetPosition(slot));

    /// <summary>The string at that position: its length in bytes, then its UTF-8 text.</summary>
    public static string GetText(this ByteBuffer buffer, int position) =>
        buffer.GetStringUTF8(position + 4, buffer.GetInt(position));
}
