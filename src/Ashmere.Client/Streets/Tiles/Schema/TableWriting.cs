namespace Ashmere.Model.Map.Schema;

using Google.FlatBuffers;

/// <summary>Writes vectors, the last entry first, so that they read in the order of the array.</summary>
internal static class TableWriting
{
    public static VectorOffset Shorts(this FlatBufferBuilder builder, short[] data)
    {
        builder.StartVector(sizeof(short), data.Length, sizeof(short));
        for (var i = data.Length - 1; i >= 0; i--)
            builder.AddShort(data[i]);
        return builder.EndVector();
    }

    public static VectorOffset Tables<T>(this FlatBufferBuilder builder, Offset<T>[] data) where T : struct
    {
        builder.StartVector(sizeof(int), data.Length, sizeof(int));
        for (var i = data.Length - 1; i >= 0; i--)
            builder.AddOffset(data[i].Value);
        return builder.EndVector();
    }
}
