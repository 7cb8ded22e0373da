namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ReceiveInboxRewardSharedCommand : SharedCommand
{
    public InboxModel.ItemReward Reward = null!;

    public override void Execute(SharedCommandContext context) =>
        context.GetModel<InboxModel>(nameof(ReceiveInboxRewardSharedCommand))?.AddSafehouseReward(Reward);
}
