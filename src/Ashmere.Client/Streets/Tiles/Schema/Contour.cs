/*
 * Views one contour table inside a FlatBuffers buffer, so each read looks its field up anew. The
 * writers number fields from 0 and the readers use slots, where slot = 4 + 2 * field: nodes are
 * field 1 and slot 6. The nodes vector must be finished before StartContour, as a builder can't
 * nest one in an open table.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>An outline, or a hole in one.</summary>
public struct Contour : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    public readonly bool Outer => _table.Byte(4) != 0;
    public readonly int NodesLength => _table.Length(6);

    public static Contour GetRootAsContour(ByteBuffer buffer) => TableReading.Root<Contour>(buffer);
    public static void StartContour(FlatBufferBuilder builder) => builder.StartTable(2);
    public static void AddOuter(FlatBufferBuilder builder, bool outer) => builder.AddBool(0, outer, false);
    public static void AddNodes(FlatBufferBuilder builder, VectorOffset nodes) => builder.AddOffset(1, nodes.Value, 0);
    public static VectorOffset CreateNodesVector(FlatBufferBuilder builder, short[] data) => builder.Shorts(data);
    public static void StartNodesVector(FlatBufferBuilder builder, int count) => builder.StartVector(2, count, 2);
    public static Offset<Contour> EndContour(FlatBufferBuilder builder) => new(builder.EndTable());

    public static Offset<Contour> CreateContour(FlatBufferBuilder builder, bool outer = false, VectorOffset nodes = default)
    {
        StartContour(builder);
        // The four-byte offset goes in before the one-byte flag, which keeps padding down.
        AddNodes(builder, nodes);
        AddOuter(builder, outer);
        return EndContour(builder);
    }

    /// <summary>
    /// A missing vector gives 0 for any j; otherwise j must lie within NodesLength.
    /// </summary>
    public readonly short Nodes(int j) => _table.Short(6, j);
    public readonly ArraySegment<byte>? GetNodesBytes() => _table.Bytes(6, sizeof(short));

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
