namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Reports how many players a guild removed and demoted because they don't come any more.</summary>
public sealed class HandleInactivityAnalyticsCommand : TrustedCommand, IReadOnlyModelCommand
{
    public int KickedPlayers;
    public int DemotedPlayers;

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("autokicked_players", KickedPlayers);
        analytics.RecordField("demoted_players", DemotedPlayers);
    }
}
