namespace Ashmere.Model;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>Reports where the player has come to, and how much of each kind lies around.</summary>
public sealed class LocationAnalyticsCommand
    : ModelCommand, IReadOnlyModelCommand, IOmitModelAnalyticsCommand, ILocationAwareCommand, IIgnoreMviUpdates
{
    public CommandLocationInfo? Location;

    /// <summary>How many places of each kind can be seen.</summary>
    public Dictionary<string, int> Visible = [];

    /// <summary>How many of them are within reach.</summary>
    public Dictionary<string, int> Interactible = [];

    public ModelRef<PlayerModel> Player = null!;

    public LocationAnalyticsCommand() { }

    public LocationAnalyticsCommand(Dictionary<string, int> visible, Dictionary<string, int> interactible, PlayerModel player)
    {
        Location = CommandLocationInfo.ProvideLocation();
        Visible = visible;
        Interactible = interactible;
        Player = new ModelRef<PlayerModel>(player);
    }

    public CommandLocationInfo? GetLocation() => Location;

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        Location?.SaveToAnalytics(analytics);
        Record(Visible, "visible");
        Record(Interactible, "interactible");
        if (!Player.Ref.IsVisitingRallyFlag())
            return;
        analytics.RecordField("GuildId", Player.Ref.GuildId);
        analytics.RecordField("RallyFlagId", Player.Ref.CurrentlyVisitedRallyFlagId);

        void Record(Dictionary<string, int> counts, string suffix)
        {
            foreach (var (kind, count) in counts)
                if (count > 0)
                    analytics.RecordField($"{kind}_{suffix}", count);
        }
    }
}
