namespace Ashmere.Model.Content.Data.Fb;

using Google.FlatBuffers;

/// <summary>One row: its type, its id, and one vector of values for each kind of member.</summary>
public readonly struct Item(int position, ByteBuffer buffer)
{
    private const int FirstVector = 3;

    private readonly Table _table = new(position, buffer);

    /// <summary>The position of the row's <see cref="Fb.Type"/>.</summary>
    public int Type => _table.GetPosition(0);

    /// <summary>The position of the row's id.</summary>
    public int Id => _table.GetPosition(1);

    public bool Active => _table.__offset(8) is var offset and not 0 && _table.bb.Get(_table.bb_pos + offset) != 0;

    public Vector GetValues(TypeOrder kind) => new(_table, FirstVector + (int)kind, GetSize(kind));

    /// <summary>Writes a row; an unset vector stands for a kind of which the row has no members.</summary>
    public static int Write(
        FlatBufferBuilder builder, int type, StringOffset id, bool active, ReadOnlySpan<VectorOffset> valuesByKind)
    {
        builder.StartTable(FirstVector + valuesByKind.Length);
        builder.AddOffset(0, type, 0);
        builder.AddOffset(1, id.Value, 0);
        builder.AddBool(2, active, false);
        for (var kind = 0; kind < valuesByKind.Length; kind++)
            builder.AddOffset(FirstVector + kind, valuesByKind[kind].Value, 0);
        var item = builder.EndTable();
        builder.Required(item, 4);
        builder.Required(item, 6);
        return item;
    }

    private static int GetSize(TypeOrder kind) => kind switch
    {
        TypeOrder.Long or TypeOrder.FixedPoint => 8,
        TypeOrder.Bool or TypeOrder.Byte => 1,
        _ => 4,
    };
}
