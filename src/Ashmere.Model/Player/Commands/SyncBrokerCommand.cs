/*
 * Execute switches analytics tracking off and passes the broker's id and the range of sequence
 * numbers on to the context, without touching the player.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks the backend for messages once more.</summary>
public sealed class SyncBrokerCommand : ModelCommand, IReadOnlyModelCommand
{
    /// <summary>The broker.</summary>
    public Guid Guid;

    public long FromSequenceNumber;
    public long ToSequenceNumber;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        context.RequestMessages(Guid, FromSequenceNumber, ToSequenceNumber);
    }
}
