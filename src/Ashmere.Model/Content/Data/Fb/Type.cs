namespace Ashmere.Model.Content.Data.Fb;

using Google.FlatBuffers;

/// <summary>A row type as one bundle knows it: its short name and its members' names, kind by kind.</summary>
public readonly struct Type(int position, ByteBuffer buffer)
{
    private readonly Table _table = new(position, buffer);

    public string Name => _table.GetText(0);

    public Vector Fields => new(_table, 1, 4);

    public static int Write(FlatBufferBuilder builder, StringOffset name, VectorOffset fields)
    {
        builder.StartTable(2);
        builder.AddOffset(0, name.Value, 0);
        builder.AddOffset(1, fields.Value, 0);
        return builder.EndTable();
    }
}
