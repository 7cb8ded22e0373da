/*
 * Builds the DiscoverV3 message of a named query. Start writes the common fields, then Build
 * appends the transaction id, type name, query name and parameters, in an order that is part of
 * the message format. Changes to the properties count only until Build copies them into the
 * payload.
 */
namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk.Communication;

/// <summary>The request for the records that a named query finds.</summary>
public sealed class DiscoveryBuilder(
    long sequenceNumber, long time, string queryName, string[] parameters, Guid transactionId, string typeName, ContentRequest request)
    : CommandPipelineBuilderBase(sequenceNumber, time)
{
    public Guid TransactionId { get; set; } = transactionId;

    public string TypeName { get; set; } = typeName;

    public string QueryName { get; set; } = queryName;

    public string[] Parameters { get; set; } = parameters;

    /// <summary>
    /// Isn't part of the message: Build sends TypeName, so a filter that changes the type must set
    /// that.
    /// </summary>
    public ContentRequest Request { get; set; } = request;

    public override void Build(CommandWrapper wrapper) => wrapper.Payload =
        Start(PlatformCommand.DiscoverV3).Write(TransactionId).Write(TypeName).Write(QueryName).Write(Parameters).BuildCopy();
}
