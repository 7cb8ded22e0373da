namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ReceiveInboxRewardSharedCommand : InboxSharedCommand
{
    public InboxModel.ItemReward Reward = null!;

    protected override void Execute(InboxModel inbox, SharedCommandContext context) => inbox.AddSafehouseReward(Reward);
}
