namespace Ashmere.Model.Content.Data;

using Google.FlatBuffers;

internal static class VectorWriting
{
    public static VectorOffset CreateVectorOfOffsets(this FlatBufferBuilder builder, IReadOnlyList<int> offsets) =>
        builder.CreateVector(offsets, 4, builder.AddOffset);

    /// <summary>Writes the elements last to first, as a buffer grows from its end.</summary>
    public static VectorOffset CreateVector<T>(
        this FlatBufferBuilder builder, IReadOnlyList<T> elements, int elementSize, Action<T> add)
    {
        builder.StartVector(elementSize, elements.Count, elementSize);
        for (var i = elements.Count - 1; i >= 0; i--)
            add(elements[i]);
        return builder.EndVector();
    }
}
