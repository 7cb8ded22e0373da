namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player goes, or finds out that the guild has removed him.</summary>
public sealed class LeaveGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid GuildId;
    public Guid QuestModelId;

    /// <summary>What the others read in the chat.</summary>
    public string? LeaveMessage;

    public GuildMemberRemovalReason Reason;

    public LeaveGuildCommand() { }

    public LeaveGuildCommand(PlayerModel player, string? leaveMessage, GuildMemberRemovalReason reason)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = player.GuildId;
        QuestModelId = player.GuildQuestModelId;
        LeaveMessage = leaveMessage;
        Reason = reason;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!SocialHelpers.AreGuildsEnabled(player, context.GetGed()))
            return;
        player.ForceLeaveGuildId = Guid.Empty;
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        LeaveGuildSharedCommand.Publish(context, Player, GuildId, Reason, LeaveMessage);
        if (QuestModelId != Guid.Empty)
            context.PublishCommand(
                QuestModelId, new LeaveQuestBoardSharedCommand { PlayerId = context.PublicId, GuildQuestId = QuestModelId });
        GuildRewardClearNotificationsSharedCommand.PublishIfEnabled(context, player);
    }
}
