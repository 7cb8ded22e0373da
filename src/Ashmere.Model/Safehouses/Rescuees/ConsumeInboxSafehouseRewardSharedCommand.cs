namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ConsumeInboxSafehouseRewardSharedCommand : SharedCommand
{
    public string RewardId = null!;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(SharedCommandContext context)
    {
        // Anybody can name an inbox, but only its owner may take something out.
        if (context.GetModel<InboxModel>(nameof(ConsumeInboxSafehouseRewardSharedCommand)) is not { } inbox
            || context.SenderId != inbox.OwnerId
            || inbox.SafehouseRewards.Find(reward => reward.Id == RewardId) is not { } origin)
            return;
        var reward = inbox.RemoveSafehouseReward(RewardId)!;
        reward.SafehouseId = origin.SafehouseId;
        reward.SafehouseRegionId = origin.SafehouseRegionId;
        context.SendTrustedCommand(
            new ReceiveConsumedInboxSafehouseRewardCommand { Reward = reward, Player = Player }, false);
    }
}
