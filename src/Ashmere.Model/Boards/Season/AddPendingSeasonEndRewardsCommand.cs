namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The season is over: asks the guild to reward its members.</summary>
public sealed class AddPendingSeasonEndRewardsCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int GuildBoardTier;

    public AddPendingSeasonEndRewardsCommand() { }

    public AddPendingSeasonEndRewardsCommand(PlayerModel player, int guildBoardTier)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildBoardTier = guildBoardTier;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreQuestBoardsEnabled(player, ged))
            return;
        var end = QuestHelpers.GetCurrentSeasonEndTime(ged, context.Time);
        if (context.Time < end)
            return;
        context.PublishCommand(player.GuildId, new AddPendingSeasonEndRewardsSharedCommand
        {
            CurrentSeasonStartTime = QuestHelpers.GetCurrentSeasonStartTime(ged, context.Time),
            CurrentSeasonEndTime = end,
            GuildBoardRewardTier = SocialHelpers.MustClampGuildBoardPendingRewardTier(player, ged)
                ? QuestHelpers.GetClampedTier(GuildBoardTier, ged, context.Time) : 0,
        });
    }
}
