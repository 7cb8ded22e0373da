namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks a guild to take the player in.</summary>
public sealed class RequestJoinGuildCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid GuildId;
    public Guid RequestId;

    /// <summary>What made the search show this guild, for the reports.</summary>
    public string? GuildDiscoveryValues;

    public RequestJoinGuildCommand() { }

    public RequestJoinGuildCommand(PlayerModel player, Guid guildId, Guid requestId, string? guildDiscoveryValues = null)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        RequestId = requestId;
        GuildDiscoveryValues = guildDiscoveryValues;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.IsGuildJoinEnabled(player, ged) || player.GuildId != Guid.Empty)
            return;
        var request = new PendingGuildJoinRequest { RequestId = RequestId, Time = context.Time };
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("GuildId", GuildId);
        if (!string.IsNullOrEmpty(GuildDiscoveryValues))
            analytics.RecordField("GuildDiscoveryValuesJoin", GuildDiscoveryValues);
        context.PublishCommand(GuildId, new RequestJoinGuildSharedCommand
        {
            Request = request,
            GuildId = GuildId,
            InboxId = player.InboxId,
            MaxMembers = ged.GetConfig<int>("Guild.MemberCap"),
            BannedFromGuilds = player.BannedFromGuilds,
        });
        player.GuildJoinRequests[GuildId] = request;
    }
}
