namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk.Communication;

/// <summary>The request for the content of a definition type and path.</summary>
public sealed class ContentLoadBuilder(
    long sequenceNumber, long time, PlatformCommand loadType, Guid transactionId, ContentRequest request,
    List<byte[]> checksums, int maxCount)
    : CommandPipelineBuilderBase(sequenceNumber, time)
{
    public PlatformCommand LoadType { get; set; } = loadType;

    public Guid TransactionId { get; set; } = transactionId;

    public ContentRequest Request { get; set; } = request;

    /// <summary>What the client's cache holds already, so that the backend needn't send it again.</summary>
    public List<byte[]> Checksums { get; set; } = checksums;

    /// <summary>The most items that the backend should return; 0 leaves it to the backend.</summary>
    public int MaxCount { get; set; } = maxCount;

    public override void Build(CommandWrapper wrapper)
    {
        var message = Start(LoadType).Write(TransactionId).Write(Request.Type).Write(Request.Path).Write(Checksums.Count);
        foreach (var checksum in Checksums)
            message.Write(checksum);

        if (MaxCount > 0)
            message.Write(MaxCount);

        wrapper.Payload = message.BuildCopy();
    }
}
