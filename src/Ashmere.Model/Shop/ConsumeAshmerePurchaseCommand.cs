namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Puts the goods of a paid purchase where the player can collect them.</summary>
public sealed class ConsumeAshmerePurchaseCommand : ConsumePurchaseCommand
{
    private const int MaxDeliveredTransactions = 100;

    public ModelRef<PlayerModel> PlayerModel = null!;

    public ConsumeAshmerePurchaseCommand() { }

    public ConsumeAshmerePurchaseCommand(Guid transactionId, Guid productId, PlayerModel player)
        : base(transactionId, productId) => PlayerModel = new ModelRef<PlayerModel>(player);

    protected override void GiveProduct(ModelCommandContext context, Purchase purchase)
    {
        if (purchase?.Product is not { } storeProduct || storeProduct.ProductId == Guid.Empty)
            throw new InvalidOperationException("No Product associated to this purchase");

        var player = PlayerModel.Ref;
        var log = context.VexoContext.LoggingService;
        log.Info(() => $"Trying to give IAP product with Transaction Id {purchase.TransactionId}");
        var pending = player.PendingIAPList.Find(item => item.TransactionId == purchase.TransactionId);
        if (player.DeliveredTransactions.Contains(purchase.TransactionId))
        {
            log.Error(() => $"A transaction with Id:{purchase.TransactionId} has been delivered to the player already.");
            player.PendingIAPList.Remove(pending!);
            return;
        }

        // Nothing changes before all goods are there: who tries again gets everything, and once.
        var ged = context.GetGed();
        var product = FindProduct(ged, storeProduct.ProductId, pending, log);
        var rewards = RollRewards(context, ged, product);

        if (pending != null)
            player.PendingIAPList.Remove(pending);
        player.DeliveredTransactions.Add(TransactionId);
        if (player.DeliveredTransactions.Count > MaxDeliveredTransactions)
            player.DeliveredTransactions.RemoveAt(0);
        foreach (var reward in rewards)
        {
            log.Info(() => $"Adding UncollectedIAP Gacha: TransactionId {reward.TransactionID} "
                + $"StoreProductId {storeProduct.ProductId} GachaId {reward.ID} ");
            player.UncollectedIAPs.Add(reward);
        }
        player.ShopModelRef?.Ref?.CountPurchase(product.Id, context.Time);
        foreach (var reward in rewards)
            UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), PlayerModel, context);
    }

    /// <summary>Several of the game's products may share one of the store; the pending entry knows which was bought.</summary>
    private static ShopProduct FindProduct(Ged ged, Guid storeProductId, PendingIapItem? pending, ILoggingService log)
    {
        ShopProduct? product = null;
        if (pending != null)
        {
            log.Info(() => $"Found PendingIapItem with TransActionId {pending.TransactionId}. "
                + $"ShopProductId is {pending.ShopProductId} Removing PendingIAPs entry from PlayerModel");
            product = ged.ShopProduct?.Find(row => row.Id == pending.ShopProductId && row.IapId == storeProductId);
        }
        if (product != null)
            return product;

        log.Warn(() => "Could not find GED item based on PendingIapItem. "
            + $"Using IAP fallback for giving StoreProductId {storeProductId}");
        return ged.ShopProduct?.Find(row => row.IapId == storeProductId)
            ?? throw new InvalidOperationException($"StoreProductId {storeProductId} did not translate to valid item.");
    }

    private List<GachaModel> RollRewards(ModelCommandContext context, Ged ged, ShopProduct product)
    {
        var player = PlayerModel.Ref;
        var seed = (int)context.Time;
        var rewards = new List<GachaModel>();
        foreach (var content in product.Content ?? [])
        {
            var definition = ged.Gacha?.Find(
                row => row.Name == content.GachaName && (row.Level == player.Level || row.Level == 0))
                ?? throw new InvalidOperationException($"Could not find gacha definition with gacha name {content.GachaName}.");
            var reward = context
                .CreateGachaGenerator(player, definition.Name, definition.Level, seed++, GachaSource.ConsumeAshmerePurchase)
                .GetGacha();
            if (reward.IsEmpty())
                throw new InvalidOperationException($"The purchased gacha {definition.Name} is empty.");
            reward.AllowOverflow = true;
            reward.TransactionID = TransactionId.ToString();
            rewards.Add(reward);
        }
        return rewards;
    }
}
