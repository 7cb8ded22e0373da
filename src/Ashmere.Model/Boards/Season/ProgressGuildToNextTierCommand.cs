namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>All three boards of the guild's tier are complete: asks for the next tier.</summary>
public sealed class ProgressGuildToNextTierCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public int TierLevel;
    public ModelRef<PlayerModel> Player = null!;

    public ProgressGuildToNextTierCommand() { }

    public ProgressGuildToNextTierCommand(PlayerModel player, Guid guildId, int tierLevel)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        TierLevel = tierLevel;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        if (!SocialHelpers.AreQuestBoardsEnabled(Player.Ref, ged))
            return;
        // The season may be over by now, and still pays what was reached in it.
        var week = Player.Ref.QuestBoardStatus.CurrentQuestBoardStartTime;
        var stack = QuestHelpers.GetCurrentStack(week, ged, QuestHelpers.GetClampedTier(TierLevel, ged, week))!;
        context.PublishCommand(GuildId, new StartVerifyTierCompleteSharedCommand
        {
            GuildId = GuildId,
            TierLevel = TierLevel,
            Progress = new ProgressGuildToNextTierSharedCommand
            {
                TierLevel = TierLevel,
                SeasonEndRewardName = stack.SeasonEndGachaName,
                SeasonEndRewardLevel = stack.SeasonEndGachaLevel,
                QuestStartTime = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, context.Time, false)!.StartTime,
            },
        });
    }
}
