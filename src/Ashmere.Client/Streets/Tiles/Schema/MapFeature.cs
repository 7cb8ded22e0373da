/*
 * Views one feature table inside a FlatBuffers buffer and offers the calls that write one. Reading
 * starts from the position set by __init and finds each field through its slot, which is 4 + 2 *
 * the field number used in writing, so tags are field 5 and slot 14. Writing runs from the inside
 * out: strings, contours, properties and vectors come first, then the table that holds their
 * offsets.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>A building, road, area or point. Its triangles and contours are indices into the vertices of its set.</summary>
public struct MapFeature : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    public readonly string? Id => _table.Text(4);
    public readonly string? Name => _table.Text(6);
    public readonly int TrianglesLength => _table.Length(8);
    public readonly int ContoursLength => _table.Length(10);
    public readonly int PropertiesLength => _table.Length(12);
    public readonly int TagsLength => _table.Length(14);
    public readonly byte LabelScore => _table.Byte(16);

    public static MapFeature GetRootAsMapFeature(ByteBuffer buffer) => TableReading.Root<MapFeature>(buffer);
    /// <summary>
    /// Seven fields, numbered 0 to 6. A new one has to go at the end and raise this count, or
    /// existing buffers would be read through the wrong slots.
    /// </summary>
    public static void StartMapFeature(FlatBufferBuilder builder) => builder.StartTable(7);
    public static void AddId(FlatBufferBuilder builder, StringOffset id) => builder.AddOffset(0, id.Value, 0);
    public static void AddName(FlatBufferBuilder builder, StringOffset name) => builder.AddOffset(1, name.Value, 0);
    public static void AddTriangles(FlatBufferBuilder builder, VectorOffset triangles) => builder.AddOffset(2, triangles.Value, 0);
    /// <summary>
    /// Indices are signed 16-bit numbers, so one above 32767 would read back negative.
    /// </summary>
    public static VectorOffset CreateTrianglesVector(FlatBufferBuilder builder, short[] data) => builder.Shorts(data);
    public static void StartTrianglesVector(FlatBufferBuilder builder, int count) => builder.StartVector(2, count, 2);
    public static void AddContours(FlatBufferBuilder builder, VectorOffset contours) => builder.AddOffset(3, contours.Value, 0);
    public static VectorOffset CreateContoursVector(FlatBufferBuilder builder, Offset<Contour>[] data) => builder.Tables(data);
    /// <summary>
    /// The caller then adds exactly count offsets, the last one first, and ends the vector on the
    /// builder.
    /// </summary>
    public static void StartContoursVector(FlatBufferBuilder builder, int count) => builder.StartVector(4, count, 4);
    public static void AddProperties(FlatBufferBuilder builder, VectorOffset properties) => builder.AddOffset(4, properties.Value, 0);
    public static VectorOffset CreatePropertiesVector(FlatBufferBuilder builder, Offset<KeyValuePair>[] data) => builder.Tables(data);
    public static void StartPropertiesVector(FlatBufferBuilder builder, int count) => builder.StartVector(4, count, 4);
    public static void AddTags(FlatBufferBuilder builder, VectorOffset tags) => builder.AddOffset(5, tags.Value, 0);

    public static VectorOffset CreateTagsVector(FlatBufferBuilder builder, Tag[] data)
    {
        StartTagsVector(builder, data.Length);
        // The builder grows towards the front, so tags go in backwards to read forwards: for three
        // tags, entry 2 is written first and entry 0 last.
        for (var i = data.Length - 1; i >= 0; i--)
            builder.AddSbyte((sbyte)data[i]);
        return builder.EndVector();
    }

    public static void StartTagsVector(FlatBufferBuilder builder, int count) => builder.StartVector(1, count, 1);
    public static void AddLabelScore(FlatBufferBuilder builder, byte labelScore) => builder.AddByte(6, labelScore, 0);
    public static Offset<MapFeature> EndMapFeature(FlatBufferBuilder builder) => new(builder.EndTable());

    public static Offset<MapFeature> CreateMapFeature(
        FlatBufferBuilder builder, StringOffset id = default, StringOffset name = default, VectorOffset triangles = default,
        VectorOffset contours = default, VectorOffset properties = default, VectorOffset tags = default, byte labelScore = 0)
    {
        StartMapFeature(builder);
        // Offsets of four bytes all precede the one-byte label score, so no padding is needed
        // between them. The order doesn't affect reading, which goes by slot.
        AddTags(builder, tags);
        AddProperties(builder, properties);
        AddContours(builder, contours);
        AddTriangles(builder, triangles);
        AddName(builder, name);
        AddId(builder, id);
        AddLabelScore(builder, labelScore);
        return EndMapFeature(builder);
    }

    public readonly ArraySegment<byte>? GetIdBytes() => _table.Bytes(4);
    public readonly ArraySegment<byte>? GetNameBytes() => _table.Bytes(6);
    public readonly short Triangles(int j) => _table.Short(8, j);
    public readonly ArraySegment<byte>? GetTrianglesBytes() => _table.Bytes(8, sizeof(short));
    /// <summary>
    /// The vector holds offsets to tables, which Entry follows. Null means the whole vector is
    /// missing, not that j is too high; j must lie within ContoursLength.
    /// </summary>
    public readonly Contour? Contours(int j) => _table.Entry<Contour>(10, j);
    public readonly KeyValuePair? Properties(int j) => _table.Entry<KeyValuePair>(12, j);
    public readonly Tag Tags(int j) => (Tag)_table.Sbyte(14, j);
    /// <summary>
    /// Tags take one byte each, so the default entry size of 1 fits, whereas triangles need
    /// sizeof(short).
    /// </summary>
    public readonly ArraySegment<byte>? GetTagsBytes() => _table.Bytes(14);

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
