namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks for a guild, to look at it or to join it.</summary>
public sealed class LoadGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>What made the search show this guild, for the reports.</summary>
    public string? GuildDiscoveryValues;

    public LoadGuildCommand() { }

    public LoadGuildCommand(PlayerModel player, Guid guildId, string? guildDiscoveryValues = null)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        GuildDiscoveryValues = guildDiscoveryValues;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (!SocialHelpers.AreGuildsEnabled(Player.Ref, context.GetGed()))
            return;
        if (!string.IsNullOrEmpty(GuildDiscoveryValues))
        {
            var analytics = context.AnalyticsManager.Analytics;
            analytics.RecordField("GuildId", GuildId);
            analytics.RecordField("GuildDiscoveryValuesJoin", GuildDiscoveryValues);
        }
        context.LoadSharedModel(GuildId);
    }
}
