namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Reports what the guild's value in search is made of.</summary>
public sealed class UpdateGuildDiscoverableValueTrustedCommand : TrustedCommand
{
    public Guid GuildId;
    public string? GuildDiscoveryValues;

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("GuildId", GuildId);
        analytics.RecordField("GuildDiscoveryValues", GuildDiscoveryValues);
    }
}
