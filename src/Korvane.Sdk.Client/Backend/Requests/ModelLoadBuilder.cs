namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk.Communication;

/// <summary>The request for a stored model.</summary>
public sealed class ModelLoadBuilder(long sequenceNumber, long time, string modelId, byte[]? checksum)
    : CommandPipelineBuilderBase(sequenceNumber, time)
{
    /// <summary>Empty for the primary model.</summary>
    public string ModelId { get; set; } = modelId;

    /// <summary>The checksum of the client's own copy; the backend sends no data when that copy is current.</summary>
    public byte[]? Checksum { get; set; } = checksum;

    public override void Build(CommandWrapper wrapper)
    {
        var message = Start(PlatformCommand.LoadModel).Write(ModelId);
        if (Checksum != null)
            message.Write(Checksum);

        wrapper.Payload = message.BuildCopy();
    }
}
