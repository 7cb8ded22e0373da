namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Buys a product with a currency of the game. Nobody pays for nothing, and nobody gets goods without paying.</summary>
public sealed class ShopTransactionCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ShopItemId = null!;

    public void Initialize(PlayerModel player, string shopItemId)
    {
        Player = new ModelRef<PlayerModel>(player);
        ShopItemId = shopItemId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.Scope.StartScope((ulong)context.Time);
        var player = Player.Ref;
        var ged = context.GetGed();
        var product = FindProduct(ged);
        var shop = player.ShopModelRef?.Ref;
        var record = shop?.GetShopItemModel(product.Id);
        if (IsPurchaseCountExceeded(record, product))
            throw new InvalidOperationException($"Purchase count exceeded for item {product.Id}");
        if (shop == null || product.HasExpired(player, context.Time))
            throw new InvalidOperationException($"Attempting to buy expired product, {product.Id}");
        if (product.PriceCurrency == ShopModelHelpers.Products.Iap)
            throw new InvalidOperationException($"Item {product.Id} is sold for real money only");
        if (!product.IsOfferedTo(player, ged, context.Time))
            throw new InvalidOperationException($"Item {product.Id} is not offered to the player");
        if (product.CostsInGameCurrency())
            player.GetStackToConsume(product.PriceCurrency, product.PriceAmount);

        var rewards = RollRewards(context, player, shop, product);
        ChargePlayer(context, player, product, record);
        // The player has everything before quests hear of it, as one of them might fail.
        player.AwardedRewards.AddRange(rewards);
        foreach (var reward in rewards)
            UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), Player, context);
    }

    public static bool IsPurchaseCountExceeded(ShopItemModel? record, ShopProduct product) =>
        record != null
        && ((product.MaxPurchaseTimesPerDay > 0 && record.PurchaseTodayCount >= product.MaxPurchaseTimesPerDay)
            || (product.MaxPurchaseTimesTotal > 0 && record.PurchaseTotalCount >= product.MaxPurchaseTimesTotal));

    /// <summary>Takes the price and counts the purchase.</summary>
    public static void ChargePlayer(ModelCommandContext context, PlayerModel player, ShopProduct product, ShopItemModel? record)
    {
        if (product.CostsInGameCurrency())
            player.ConsumeItem(new ItemModel { Id = product.PriceCurrency, Amount = product.PriceAmount });
        player.ShopModelRef!.Ref!.CountPurchase(product.Id, context.Time);
    }

    private ShopProduct FindProduct(Ged ged)
    {
        if (string.IsNullOrEmpty(ShopItemId))
            throw new InvalidOperationException("ShopTransaction with with invalid id");
        return ged.ShopProduct?.Find(row => row.Id == ShopItemId)
            ?? throw new InvalidOperationException($"ShopItemId {ShopItemId} did not translate to valid item.");
    }

    /// <summary>A product that lacks a part is refused, and leaves the player as is.</summary>
    private static List<GachaModel> RollRewards(ModelCommandContext context, PlayerModel player, ShopModel shop, ShopProduct product)
    {
        var returns = player.DiminishingReturns;
        player.DiminishingReturns = new DiminishingReturnsModel(returns);
        var random = shop.ShopGachaRandom is { } stream
            ? new RandomModel { InitialSeed = stream.InitialSeed, State = stream.State, CallCount = stream.CallCount }
            : new RandomModel((int)context.Time);
        var rewards = new List<GachaModel>();
        foreach (var content in product.Content ?? [])
        {
            var hasOwnLevel = context.GetGed().Gacha?.Exists(row => row.Name == content.GachaName && row.Level == player.Level) == true;
            var reward = context
                .CreateGachaGenerator(
                    player, content.GachaName, hasOwnLevel ? player.Level : 0, random.State, GachaSource.ShopTransaction)
                .GetGacha();
            random.Next();
            reward.AllowOverflow = true;
            rewards.Add(reward);
        }
        if (rewards.Count == 0 || rewards.Exists(reward => reward.IsEmpty()))
        {
            player.DiminishingReturns = returns;
            throw new InvalidOperationException($"Item {product.Id} has nothing to give.");
        }
        shop.ShopGachaRandom = random;
        return rewards;
    }
}
