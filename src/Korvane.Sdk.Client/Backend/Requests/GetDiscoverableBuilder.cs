/*
 * Builds the GetDiscoverableV3 message that asks for records by id. After the common fields come
 * the transaction id, the type and the ids, in an order that is part of the message format. The
 * type is read from Request, whose path isn't sent.
 */
namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk.Communication;

/// <summary>The request for the records with the given ids.</summary>
public sealed class GetDiscoverableBuilder(long sequenceNumber, long time, string[] ids, Guid transactionId, ContentRequest request)
    : CommandPipelineBuilderBase(sequenceNumber, time)
{
    public Guid TransactionId { get; set; } = transactionId;

    public ContentRequest Request { get; set; } = request;

    public string[] Ids { get; set; } = ids;

    public override void Build(CommandWrapper wrapper) => wrapper.Payload =
        Start(PlatformCommand.GetDiscoverableV3).Write(TransactionId).Write(Request.Type).Write(Ids).BuildCopy();
}
