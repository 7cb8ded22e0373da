namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>An officer lets somebody in who asked.</summary>
public sealed class AcceptJoinRequestCommand : ModelCommand, IReadOnlyModelCommand
{
    /// <summary>Who asked.</summary>
    public Guid PlayerId;

    public Guid GuildId;
    public Guid InboxId;
    public PendingGuildJoinRequest Request = null!;

    /// <summary>The officer.</summary>
    public ModelRef<PlayerModel> Player = null!;

    public AcceptJoinRequestCommand() { }

    public AcceptJoinRequestCommand(PlayerModel player, Guid guildId, PlayerInbox requester, PendingGuildJoinRequest request)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        PlayerId = requester.PlayerId;
        InboxId = requester.InboxId;
        Request = request;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        if (!SocialHelpers.AreGuildsEnabled(Player.Ref, ged))
            return;
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        context.PublishCommand(GuildId, new AcceptJoinRequestSharedCommand
        {
            PlayerId = PlayerId,
            GuildId = GuildId,
            InboxId = InboxId,
            MaxMembers = ged.GetConfig<int>("Guild.MemberCap"),
            Request = Request,
            JoinTime = context.Time,
            GuildRanks = ged.GuildRank!,
        });
    }
}
