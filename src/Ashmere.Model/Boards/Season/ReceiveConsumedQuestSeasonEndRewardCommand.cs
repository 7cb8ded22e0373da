namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ReceiveConsumedQuestSeasonEndRewardCommand : TrustedCommand
{
    public QuestSeasonEndReward Reward = null!;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(ModelCommandContext context)
    {
        if (!string.IsNullOrEmpty(Reward.GachaName) && Reward.GachaLevel != 0)
            Player.Ref.AwardedRewards.Add(context
                .CreateGachaGenerator(Player.Ref, Reward.GachaName, Reward.GachaLevel, (int)context.Time, GachaSource.ConsumeQuestSeasonEnd)
                .GetGacha());
    }
}
