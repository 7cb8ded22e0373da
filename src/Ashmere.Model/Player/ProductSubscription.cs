namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Korvane.Sdk.Analytics.Model;

/// <summary>A product that runs for some days. Its item's amount counts the days still to be added.</summary>
public sealed class ProductSubscription : IdentifiableModel, IAnalyzable
{
    public static readonly string TolvarsBikeID = "TolvarsBike";

    public long ExpirationDate;
    public List<ProductSubscriptionHistoryItem> ProductSubscriptionHistoryItems = [];

    public ProductSubscription() { }

    public ProductSubscription(string itemId) => Id = itemId;

    public bool IsActive(long currentTime) => currentTime < ExpirationDate;

    /// <summary>Turns the whole stack of the subscription's item into days.</summary>
    public void AddProductSubscriptionTime(PlayerModel player, long time, bool isPlayerSupportGift)
    {
        var stack = player.GetItem(Id);
        if (stack == null)
            return;

        var days = stack.Amount;
        ExpirationDate = time + days * TimeSpan.MillisecondsPerDay + Math.Max(0, ExpirationDate - time);
        stack.Amount = 0;
        AddHistory(
            isPlayerSupportGift ? SubscriptionActionType.PlayerSupportGift : SubscriptionActionType.Purchase, time, days);
    }

    /// <param name="amount">Days.</param>
    public void ReduceProductSubscriptionTime(long time, int amount)
    {
        ExpirationDate = Math.Max(time, ExpirationDate - amount * TimeSpan.MillisecondsPerDay);
        AddHistory(SubscriptionActionType.Reduction, time, amount);
    }

    public void ClearProductSubscriptionTime(long time)
    {
        if (!IsActive(time))
            return;

        var days = (int)((ExpirationDate - time + TimeSpan.MillisecondsPerDay - 1) / TimeSpan.MillisecondsPerDay);
        ExpirationDate = time;
        AddHistory(SubscriptionActionType.Reduction, time, days);
    }

    public IEmitsRecords GetAnalyticsView() => new SubscriptionModelAnalytics(this);

    public void DeleteAnalyticsView() { }

    private void AddHistory(SubscriptionActionType type, long time, int days) =>
        ProductSubscriptionHistoryItems.Add(new ProductSubscriptionHistoryItem
        {
            ActionType = type,
            ActionDate = time,
            Amount = days,
            ExpirationDate = ExpirationDate,
        });
}
