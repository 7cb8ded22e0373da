namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ReceiveConsumedQuestSeasonEndRewardCommand : TrustedCommand
{
    public QuestSeasonEndReward Reward = null!;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var seasonId = Reward.SeasonId ?? "";
        if (string.IsNullOrEmpty(Reward.GachaName) || Reward.GachaLevel == 0 || player.QuestBoardStatus.RewardedSeasonIds.Contains(seasonId))
            return;
        player.QuestBoardStatus.RewardedSeasonIds.Add(seasonId);
        player.AwardedRewards.Add(context
            .CreateGachaGenerator(player, Reward.GachaName, Reward.GachaLevel, (int)context.Time, GachaSource.ConsumeQuestSeasonEnd)
            .GetGacha());
    }
}
