namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>An officer says no.</summary>
public sealed class RejectJoinRequestCommand : ModelCommand, IReadOnlyModelCommand
{
    /// <summary>The officer.</summary>
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>Who asked.</summary>
    public Guid PlayerId;

    public Guid GuildId;
    public Guid InboxId;
    public PendingGuildJoinRequest Request = null!;

    public RejectJoinRequestCommand() { }

    public RejectJoinRequestCommand(PlayerModel player, Guid guildId, PlayerInbox requester, PendingGuildJoinRequest request)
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
        if (SocialHelpers.AreGuildsEnabled(Player.Ref, ged))
            context.PublishCommand(GuildId, new RejectJoinRequestSharedCommand
            {
                PlayerId = PlayerId, GuildRanks = ged.GuildRank!, InboxId = InboxId, Request = Request,
            });
    }
}
