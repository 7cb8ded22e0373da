/*
 * Reads and writes the outermost table, which holds the containers of the cells and a timestamp as
 * text. A writer builds locations, containers, their vector and the timestamp first, then this
 * list, and ends with FinishFBLocationContainerListBuffer. A reader starts at
 * GetRootAsFBLocationContainerList and goes down through Containers to the places.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>The places of many cells: the root of a buffer.</summary>
public struct FBLocationContainerList : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    public readonly int ContainersLength => _table.Length(4);
    public readonly string? Timestamp => _table.Text(6);

    /// <summary>
    /// Expects a finished buffer, as the root is found through the offset that Finish writes at its
    /// start.
    /// </summary>
    public static FBLocationContainerList GetRootAsFBLocationContainerList(ByteBuffer buffer) => TableReading.Root<FBLocationContainerList>(buffer);
    public static void StartFBLocationContainerList(FlatBufferBuilder builder) => builder.StartTable(2);
    public static void AddContainers(FlatBufferBuilder builder, VectorOffset containers) => builder.AddOffset(0, containers.Value, 0);
    /// <summary>
    /// Takes the offsets of containers that are already ended, and must itself run before
    /// StartFBLocationContainerList.
    /// </summary>
    public static VectorOffset CreateContainersVector(FlatBufferBuilder builder, Offset<FBLocationContainer>[] data) => builder.Tables(data);
    public static void StartContainersVector(FlatBufferBuilder builder, int count) => builder.StartVector(4, count, 4);
    public static void AddTimestamp(FlatBufferBuilder builder, StringOffset timestamp) => builder.AddOffset(1, timestamp.Value, 0);
    public static Offset<FBLocationContainerList> EndFBLocationContainerList(FlatBufferBuilder builder) => new(builder.EndTable());
    /// <summary>
    /// Comes last: after it the builder takes no more tables until it is cleared.
    /// </summary>
    public static void FinishFBLocationContainerListBuffer(FlatBufferBuilder builder, Offset<FBLocationContainerList> list) => builder.Finish(list.Value);

    public static Offset<FBLocationContainerList> CreateFBLocationContainerList(
        FlatBufferBuilder builder, VectorOffset containers = default, StringOffset timestamp = default)
    {
        StartFBLocationContainerList(builder);
        AddTimestamp(builder, timestamp);
        AddContainers(builder, containers);
        return EndFBLocationContainerList(builder);
    }

    /// <summary>
    /// Reads the field that ContainersLength counts, so j must stay below that length.
    /// </summary>
    public readonly FBLocationContainer? Containers(int j) => _table.Entry<FBLocationContainer>(4, j);
    public readonly ArraySegment<byte>? GetTimestampBytes() => _table.Bytes(6);

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
