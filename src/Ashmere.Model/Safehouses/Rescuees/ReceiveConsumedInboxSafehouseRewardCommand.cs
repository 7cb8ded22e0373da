namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ReceiveConsumedInboxSafehouseRewardCommand : TrustedCommand
{
    public InboxModel.ItemReward Reward = null!;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        player.AddItem(
            context.ModelService,
            new ItemModel { Id = Reward.ItemId, Amount = Reward.Amount },
            context.GetGed(),
            context.AnalyticsManager,
            context.Time,
            ItemAdditionFlags.AllowOverflow,
            null,
            0);
        player.SafehouseContributions.RefreshExpiration(Reward.SafehouseId, Reward.SafehouseRegionId, context.Time);
    }
}
