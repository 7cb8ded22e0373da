namespace Ashmere.Model.Content.Data;

using Google.FlatBuffers;

/// <summary>Writes a content root and every row that it reaches into one bundle. A serializer writes one bundle.</summary>
/// <param name="userName">Who writes the bundle.</param>
/// <param name="machineName">Where.</param>
/// <param name="timestamp">When, in Unix milliseconds.</param>
public sealed class FlatBuffersSerializer(string userName, string machineName, long timestamp)
{
    private readonly OffsetTracker _tracker = new();
    private readonly FlatBufferBuilder _builder = new(1);
    private readonly List<(string Key, string Value)> _metadata = [];

    public FlatBuffersSerializer WithMetadata(string key, string value)
    {
        _metadata.Add((key, value));
        return this;
    }

    public byte[] Serialize(IGedRoot source)
    {
        var user = _builder.CreateString(userName);
        var machine = _builder.CreateString(machineName);
        var root = _tracker.WriteItem(_builder, source);
        var rowNamespace = _builder.CreateString(source.GetType().Namespace);
        var pairs = _metadata.ConvertAll(pair => Fb.DataBundle.WriteMetadata(_builder, pair.Key, pair.Value));
        var metadata = _builder.CreateVectorOfOffsets(pairs);
        return Fb.DataBundle.Write(_builder, timestamp, user, machine, rowNamespace, root, metadata);
    }
}
