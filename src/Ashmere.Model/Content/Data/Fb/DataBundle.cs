/*
 * Reads and writes the root table of a FlatBuffers bundle. The constructor decodes timestamp,
 * texts and metadata at once, but leaves the root row as a position from which Item reads in
 * Buffer. For writing, WriteMetadata makes each pair first, and Write then ties their vector, the
 * texts and the root row together and finishes the buffer.
 */
namespace Ashmere.Model.Content.Data.Fb;

using Google.FlatBuffers;

/// <summary>A bundle's root table: who wrote the bundle and when, and where its root row is.</summary>
public sealed class DataBundle
{
    private const string Identifier = "KVEL";

    public DataBundle(byte[] data)
    {
        Buffer = new ByteBuffer(data);
        var table = new Table(Buffer.GetInt(0), Buffer);
        // Slot n has its vtable entry at 4 + 2n, so 4 is slot 0. The builder leaves out a value
        // equal to its default, hence a missing entry means 0.
        var timestamp = table.__offset(4);
        Timestamp = timestamp == 0 ? 0 : Buffer.GetLong(table.bb_pos + timestamp);
        CreatedByUserName = table.GetText(1);
        CreatedByMachineName = table.GetText(2);
        Namespace = table.GetText(3);
        Root = table.GetPosition(4);

        // Several pairs may point to the same strings, so a small bundle could claim huge
        // metadata. A char takes at least one byte of UTF-8, so texts with bytes of their own stay
        // within this budget.
        var room = data.Length;
        var pairs = new Vector(table, 5, 4);
        for (var i = 0; i < pairs.Length; i++)
        {
            var pair = new Table(pairs.GetPosition(i), Buffer);
            var (key, value) = (pair.GetText(0), pair.GetText(1));
            room -= key.Length + value.Length;
            if (room < 0)
                throw new InvalidDataException("The bundle's metadata claim more than it has room for");
            Metadata.Add((key, value));
        }
    }

    public ByteBuffer Buffer { get; }

    /// <summary>Unix milliseconds.</summary>
    public long Timestamp { get; }

    public string CreatedByUserName { get; }

    public string CreatedByMachineName { get; }

    /// <summary>The namespace of the row types.</summary>
    public string Namespace { get; }

    /// <summary>The position of the root's <see cref="Item"/>.</summary>
    public int Root { get; }

    public List<(string Key, string Value)> Metadata { get; } = [];

    public static byte[] Write(
        FlatBufferBuilder builder, long timestamp, StringOffset userName, StringOffset machineName,
        StringOffset rowNamespace, int root, VectorOffset metadata)
    {
        builder.StartTable(6);
        builder.AddOffset(1, userName.Value, 0);
        builder.AddOffset(2, machineName.Value, 0);
        builder.AddOffset(3, rowNamespace.Value, 0);
        builder.AddLong(0, timestamp, 0);
        builder.AddOffset(4, root, 0);
        builder.AddOffset(5, metadata.Value, 0);
        var bundle = builder.EndTable();
        // Entry 12 is slot 4, the root row: 4 + 2 * 4.
        builder.Required(bundle, 12);
        builder.Finish(bundle, Identifier);
        return builder.SizedByteArray();
    }

    public static int WriteMetadata(FlatBufferBuilder builder, string key, string value)
    {
        // Both strings must exist before StartTable, as the builder can't create one inside an
        // open table.
        var keyText = builder.CreateString(key);
        var valueText = builder.CreateString(value);
        builder.StartTable(2);
        builder.AddOffset(0, keyText.Value, 0);
        builder.AddOffset(1, valueText.Value, 0);
        return builder.EndTable();
    }
}
