namespace Ashmere.Model.Content.Data.Fb;

using Google.FlatBuffers;

/// <summary>The rows that one member refers to: one, or those of a list.</summary>
public readonly struct ReferenceList(int position, ByteBuffer buffer)
{
    public Vector References { get; } = new(new Table(position, buffer), 0, 4);

    public static int Write(FlatBufferBuilder builder, VectorOffset references)
    {
        builder.StartTable(1);
        builder.AddOffset(0, references.Value, 0);
        return builder.EndTable();
    }
}
