namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player belongs to the guild now.</summary>
public sealed class JoinOpenGuildSuccessfulCommand : TrustedCommand
{
    public Guid GuildId;
    public Guid GuildQuestId;
    public long QuestStartedTime;
    public int QuestTierLevel;
    public GuildJoinReason Reason;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.GuildId == GuildId)
            return;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        // Nobody has two guilds: he leaves the old one, and all that he asked, even if they have let him in meanwhile.
        foreach (var id in player.GuildJoinRequests.Keys.Append(player.GuildId).Distinct())
            if (id != Guid.Empty && id != GuildId)
                LeaveGuildSharedCommand.Publish(context, Player, id);
        player.GuildId = GuildId;
        player.GuildQuestModelId = Guid.Empty;
        player.GuildJoinRequests.Clear();
        player.CurrentGuildJoinTimestamp = context.Time;
        player.QuestBoardStatus.CurrentBoardTier = QuestTierLevel;
        if (Reason != GuildJoinReason.AutomaticRejoin
            && player.Level >= context.GetGed().GetConfig<int>("Guild.Join.CooldownMinimumPlayerLevel"))
            player.SocialCooldownStartTimestamp = context.Time;
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData { QuestHooks = [QuestHook.JoinGuild], Count = 1 }, Player, context);
    }
}
