namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Unlocks what is new in the shop, and starts the day's limits afresh on a new day (UTC).</summary>
public sealed class RefreshShopModelCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public RefreshShopModelCommand() { }

    public RefreshShopModelCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var ged = context.GetGed();
        var time = context.Time;
        var shop = player.ShopModelRef!.Ref!;
        shop.ApplyUnlockedTimeLimitedProducts(player, ged, time, ged.GetShopSections(player, time));
        foreach (var record in shop.ItemDatas)
            if (record.LastBoughtDate / TimeSpan.MillisecondsPerDay != time / TimeSpan.MillisecondsPerDay)
                record.PurchaseTodayCount = 0;
    }
}
