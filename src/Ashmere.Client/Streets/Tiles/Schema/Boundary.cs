/*
 * Reads and writes the two corners inline, as 24 bytes: north-west at byte 0, south-east at byte
 * 12.
 */
namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>The north-west and south-east corners of a tile.</summary>
public struct Boundary : IFlatbufferObject
{
    private Struct _fields;

    public readonly ByteBuffer ByteBuffer => _fields.bb;
    public readonly Point Nw => TableReading.At<Point>(_fields.bb_pos, _fields.bb);
    public readonly Point Se => TableReading.At<Point>(_fields.bb_pos + 12, _fields.bb);

    public static Offset<Boundary> CreateBoundary(FlatBufferBuilder builder, int nwX, int nwY, int nwZ, int seX, int seY, int seZ)
    {
        builder.Prep(4, 24);
        // A builder fills its buffer from the back, so the corner written first ends up last, at
        // byte 12, where Se reads it.
        Point.CreatePoint(builder, seX, seY, seZ);
        Point.CreatePoint(builder, nwX, nwY, nwZ);
        return new Offset<Boundary>(builder.Offset);
    }

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _fields = new Struct(position, buffer);
}
