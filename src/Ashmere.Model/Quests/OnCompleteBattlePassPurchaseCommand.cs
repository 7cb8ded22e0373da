namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Opens the premium rewards of a pass with the item that was bought for it.</summary>
public sealed class OnCompleteBattlePassPurchaseCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ItemId = null!;
    public string ProgressItem = null!;

    public OnCompleteBattlePassPurchaseCommand() { }

    public OnCompleteBattlePassPurchaseCommand(PlayerModel player, string itemId, string progressItem)
    {
        Player = new ModelRef<PlayerModel>(player);
        ItemId = itemId;
        ProgressItem = progressItem;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.BattlePass))
            return;
        if (player.BattlePassModel == null)
        {
            context.VexoContext.LoggingService.Error(() => "OnCompleteBattlePassPurchaseCommand: BattlePassModel is NULL");
            return;
        }
        if (!player.BattlePassModel.BattlePassProgressItemIdToBattlePassProgressMap.TryGetValue(ProgressItem, out var pass))
            throw new InvalidOperationException("OnCompleteBattlePassPurchaseCommand: Trying to claim a battle pass unlock item "
                + $"for the progress item: {ProgressItem} which does not exist for the player.");
        if (!pass.TryUnlockPremium(player, ItemId))
            return;
        context.AnalyticsManager.Analytics.RecordField("pass_progress_item", ProgressItem);
        context.AnalyticsManager.Analytics.RecordField("pass_progress_item_count", player.GetItemAmount(ProgressItem));
    }
}
