/*
 * Views one set of features inside a FlatBuffers buffer, and writes such sets. The features are
 * separate tables reached through offsets, while the vertices lie side by side in their vector.
 * Both vectors must be finished before StartMapFeatureSet, and the indices in each feature count
 * from the start of this set's vertices.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>Features of one type, which share a list of vertices.</summary>
public struct MapFeatureSet : IFlatbufferObject
{
    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;
    public readonly FeatureSetType SetType => (FeatureSetType)_table.Byte(4);
    public readonly int FeaturesLength => _table.Length(6);
    public readonly int VerticesLength => _table.Length(8);

    public static MapFeatureSet GetRootAsMapFeatureSet(ByteBuffer buffer) => TableReading.Root<MapFeatureSet>(buffer);
    public static void StartMapFeatureSet(FlatBufferBuilder builder) => builder.StartTable(3);
    public static void AddSetType(FlatBufferBuilder builder, FeatureSetType setType) => builder.AddByte(0, (byte)setType, 0);
    public static void AddFeatures(FlatBufferBuilder builder, VectorOffset features) => builder.AddOffset(1, features.Value, 0);
    public static VectorOffset CreateFeaturesVector(FlatBufferBuilder builder, Offset<MapFeature>[] data) => builder.Tables(data);
    public static void StartFeaturesVector(FlatBufferBuilder builder, int count) => builder.StartVector(4, count, 4);
    public static void AddVertices(FlatBufferBuilder builder, VectorOffset vertices) => builder.AddOffset(2, vertices.Value, 0);
    /// <summary>
    /// Points are written in place, so there are no offsets to collect: between this call and
    /// EndVector the caller runs Point.CreatePoint count times, last vertex first. Each takes 12
    /// bytes, aligned to 4.
    /// </summary>
    public static void StartVerticesVector(FlatBufferBuilder builder, int count) => builder.StartVector(12, count, 4);
    public static Offset<MapFeatureSet> EndMapFeatureSet(FlatBufferBuilder builder) => new(builder.EndTable());

    public static Offset<MapFeatureSet> CreateMapFeatureSet(
        FlatBufferBuilder builder, FeatureSetType setType = FeatureSetType.Unknown, VectorOffset features = default, VectorOffset vertices = default)
    {
        StartMapFeatureSet(builder);
        AddVertices(builder, vertices);
        AddFeatures(builder, features);
        AddSetType(builder, setType);
        return EndMapFeatureSet(builder);
    }

    public readonly MapFeature? Features(int j) => _table.Entry<MapFeature>(6, j);
    /// <summary>
    /// No offset is followed here, unlike in Entry: vertex 2 simply starts 24 bytes into the
    /// vector. Null means that the vector is missing; j must lie within VerticesLength.
    /// </summary>
    public readonly Point? Vertices(int j) => _table.__offset(8) is not 0 and var at ? TableReading.At<Point>(_table.__vector(at) + j * 12, _table.bb) : null;

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);
}
