namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

// Items with a limited life. Spending uses up first what expires first.
public sealed partial class PlayerModel
{
    /// <summary>0 for an item that never expires.</summary>
    public long GetItemExpirationTime(Ged ged, long itemIntendedGivenTime, long itemLifespan) =>
        itemLifespan > 0 && FeatureUnlock.IsEnabled(this, ged, GameFeature.ItemExpiration)
            ? itemIntendedGivenTime + itemLifespan : 0;

    public void AddItemExpiration(string itemId, long itemExpirationTime, int itemAmountAdded)
    {
        ArgumentOutOfRangeException.ThrowIfZero(itemExpirationTime);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(itemAmountAdded);
        ItemExpirations ??= [];
        if (!ItemExpirations.TryGetValue(itemId, out var expirations))
            ItemExpirations.Add(itemId, expirations = []);
        if (expirations.TryGetValue(itemExpirationTime, out var expiration))
            expiration.Amount = MathHelper.SafeSum(expiration.Amount, itemAmountAdded);
        else
            expirations.Add(itemExpirationTime, new ItemExpirationEvent(itemAmountAdded));
    }

    /// <summary>Called when some of the item is gone: as much less is left to expire.</summary>
    public void TryReduceItemExpirationAmounts(string itemId, int itemExpirationAmountReduction)
    {
        if (ItemExpirations?.TryGetValue(itemId, out var expirations) != true)
            return;

        while (expirations!.Count > 0)
        {
            var (time, expiration) = expirations.First();
            if (itemExpirationAmountReduction < expiration.Amount)
            {
                expiration.Amount -= itemExpirationAmountReduction;
                return;
            }
            itemExpirationAmountReduction -= expiration.Amount;
            expirations.Remove(time);
        }
        ItemExpirations.Remove(itemId);
    }

    /// <summary>Sees to it that no more expires than the player has, whatever was spent past the rules above.</summary>
    public void PerformItemExpirationCleanup()
    {
        ItemExpirations ??= [];
        foreach (var itemId in ItemExpirations.Keys.ToArray())
        {
            var expirations = ItemExpirations[itemId];
            foreach (var (time, expiration) in expirations.ToArray())
                if (expiration is not { Amount: > 0 })
                    expirations.Remove(time);

            var expiringAmount = expirations.Values.Aggregate(0, (sum, next) => MathHelper.SafeSum(sum, next.Amount));
            var heldAmount = Math.Max(0, PlayerModelHelpers.GetItemAmount(this, itemId));
            if (expiringAmount > heldAmount)
                TryReduceItemExpirationAmounts(itemId, expiringAmount - heldAmount);
            if (expirations.Count == 0)
                ItemExpirations.Remove(itemId);
        }
    }

    /// <summary>Takes away what has expired by then.</summary>
    public void ApplyItemExpirations(long time)
    {
        foreach (var (itemId, expirations) in ItemExpirations?.ToArray() ?? [])
        {
            while (expirations.Count > 0 && expirations.First() is var (expirationTime, expiration) && expirationTime <= time)
            {
                var itemExpirationAmount = expiration.Amount;
                var stack = this.GetItem(itemId);
                ArgumentOutOfRangeException.ThrowIfGreaterThan(itemExpirationAmount, stack?.Amount ?? 0);
                stack?.ConsumeAmount(itemExpirationAmount);
                expirations.Remove(expirationTime);
            }
            if (expirations.Count == 0)
                ItemExpirations!.Remove(itemId);
        }
    }

    /// <summary>Remembers that the whole stack expired, in place of what expired of that item before.</summary>
    public void AddExpiredItem(ItemModel item, long utcNow, IAnalyticsManager analytics, IModelManager modelManager)
    {
        var expiredItem = ExpiredInventory.Find(expired => expired.Id == item.Id);
        if (expiredItem == null)
            ExpiredInventory.Add(expiredItem = new ExpiredItemModel { Id = item.Id });
        analytics.RegisterAnalyzable(expiredItem, null);
        expiredItem.ExpirationTime = utcNow;
        expiredItem.Amount = item.Amount;
    }
}
