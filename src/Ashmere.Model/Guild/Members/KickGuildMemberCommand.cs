namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>An officer removes a member, for now or for good.</summary>
public sealed class KickGuildMemberCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid TargetId;
    public Guid TargetInboxId;

    /// <summary>What the others read in the chat.</summary>
    public string? Message;

    /// <summary>Whether the member may never come back.</summary>
    public bool Permanent;

    public KickGuildMemberCommand() { }

    public KickGuildMemberCommand(PlayerModel player, PlayerInbox target, string? message, bool permanent)
    {
        Player = new ModelRef<PlayerModel>(player);
        TargetId = target.PlayerId;
        TargetInboxId = target.InboxId;
        Message = message;
        Permanent = permanent;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreGuildsEnabled(player, ged))
            return;
        var reason = Permanent ? GuildMemberRemovalReason.BanRequest : GuildMemberRemovalReason.KickRequest;
        context.PublishCommand(player.GuildId, new KickGuildMemberSharedCommand
        {
            TargetId = TargetId,
            TargetInboxId = TargetInboxId,
            GuildRanks = ged.GuildRank!,
            Message = Message,
            Permanent = Permanent,
            Time = context.Time,
            RemovalInfo = new GuildModel.MemberRemovalInfo(TargetId, TargetInboxId, reason, context.Time, player, ged),
        });
        context.AnalyticsManager.Analytics.RecordField("kick_type", Permanent ? "ban" : "kick");
    }
}
