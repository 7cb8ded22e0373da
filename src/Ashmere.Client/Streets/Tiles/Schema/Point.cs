namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>A place on earth: x is the longitude and y the latitude, in hundred-thousandths of a degree.</summary>
public struct Point : IFlatbufferObject
{
    private Struct _fields;

    public readonly ByteBuffer ByteBuffer => _fields.bb;
    public readonly int X => _fields.bb.GetInt(_fields.bb_pos);
    public readonly int Y => _fields.bb.GetInt(_fields.bb_pos + 4);
    public readonly int Z => _fields.bb.GetInt(_fields.bb_pos + 8);

    public static Offset<Point> CreatePoint(FlatBufferBuilder builder, int x, int y, int z)
    {
        builder.Prep(4, 12);
        builder.PutInt(z);
        builder.PutInt(y);
        builder.PutInt(x);
        return new Offset<Point>(builder.Offset);
    }

    void IFlatbufferObject.__init(int position, ByteBuffer buffer) => _fields = new Struct(position, buffer);
}
