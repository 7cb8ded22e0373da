namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ConsumeQuestSeasonEndRewardSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(SharedCommandContext context)
    {
        if (((GuildModel)context.SharedModel).TryConsumePendingSeasonEndReward(context.SenderId, out var reward))
            context.SendTrustedCommand(new ReceiveConsumedQuestSeasonEndRewardCommand { Reward = reward!, Player = Player }, false);
    }
}
