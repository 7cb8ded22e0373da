/*
 * Opens a finished buffer at its root tile and leads from there to the feature sets, their
 * features and vertices, all read in place. Writing goes the other way: the sets and the id come
 * first, then the tile between StartMapTile and EndMapTile, and FinishMapTileBuffer last.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>One tile of map data: the root of a buffer.</summary>
public struct MapTile : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    public readonly string? Id => _table.Text(4);
    /// <summary>
    /// A struct lies within the table itself, so the field's own position is the boundary's, with
    /// no offset to follow.
    /// </summary>
    public readonly Boundary? Boundary => _table.__offset(6) is not 0 and var at ? TableReading.At<Boundary>(at + _table.bb_pos, _table.bb) : null;
    public readonly int FeatureSetsLength => _table.Length(8);
    public readonly Content Content => (Content)_table.Byte(10);

    public static MapTile GetRootAsMapTile(ByteBuffer buffer) => TableReading.Root<MapTile>(buffer);
    public static void StartMapTile(FlatBufferBuilder builder) => builder.StartTable(4);
    public static void AddId(FlatBufferBuilder builder, StringOffset id) => builder.AddOffset(0, id.Value, 0);
    /// <summary>
    /// The boundary must be created while the tile's table is open and directly before this call,
    /// since the builder accepts a struct only where it has just been written.
    /// </summary>
    public static void AddBoundary(FlatBufferBuilder builder, Offset<Boundary> boundary) => builder.AddStruct(1, boundary.Value, 0);
    public static void AddFeatureSets(FlatBufferBuilder builder, VectorOffset featureSets) => builder.AddOffset(2, featureSets.Value, 0);
    public static VectorOffset CreateFeatureSetsVector(FlatBufferBuilder builder, Offset<MapFeatureSet>[] data) => builder.Tables(data);
    public static void StartFeatureSetsVector(FlatBufferBuilder builder, int count) => builder.StartVector(4, count, 4);
    public static void AddContent(FlatBufferBuilder builder, Content content) => builder.AddByte(3, (byte)content, 0);
    public static Offset<MapTile> EndMapTile(FlatBufferBuilder builder) => new(builder.EndTable());
    /// <summary>
    /// Writes the offset of the root, which GetRootAsMapTile reads first.
    /// </summary>
    public static void FinishMapTileBuffer(FlatBufferBuilder builder, Offset<MapTile> tile) => builder.Finish(tile.Value);

    public readonly ArraySegment<byte>? GetIdBytes() => _table.Bytes(4);
    public readonly MapFeatureSet? FeatureSets(int j) => _table.Entry<MapFeatureSet>(8, j);

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
