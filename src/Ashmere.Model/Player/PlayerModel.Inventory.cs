namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

// Every grant, spend and removal of an item goes through here.
public sealed partial class PlayerModel
{
    public void AddItems(
        IModelManager modelManager,
        GachaModel gacha,
        Ged ged,
        IAnalyticsManager analytics,
        long time,
        ItemAdditionFlags additionFlags)
    {
        // All or nothing: who tries again would get the first items twice.
        foreach (var item in gacha.Items)
            FindItem(item.Id, ged);
        foreach (var item in gacha.Items)
            AddItem(modelManager, item, ged, analytics, time, additionFlags, gacha, gacha.IntendedGivenTime);
    }

    /// <summary>Adds as much as the item's caps allow and returns how much that was.</summary>
    /// <param name="newItem">Its level only counts for an item that the player never had.</param>
    /// <param name="intendedGivenTime">From when the item's life is counted; 0 for now.</param>
    public int AddItem(
        IModelManager modelManager,
        ItemModel newItem,
        Ged ged,
        IAnalyticsManager analytics,
        long time,
        ItemAdditionFlags additionFlags,
        GachaModel? gacha,
        long intendedGivenTime)
    {
        var item = FindItem(newItem.Id, ged);
        if (gacha?.AllowOverflow == true)
            additionFlags |= ItemAdditionFlags.AllowOverflow;
        var cap = GetCap(newItem.Id, ged, additionFlags, gacha?.Source ?? GachaSource.None);
        var expiration = GetItemExpirationTime(ged, intendedGivenTime == 0 ? time : intendedGivenTime, item.Lifespan);

        var stack = this.GetItem(newItem.Id);
        var isNew = stack == null;
        var heldAmount = stack?.Amount ?? 0;
        var overflow = 0L;
        var addedAmount = expiration != 0 && time >= expiration ? 0 : newItem.Amount;
        if (cap >= 1)
        {
            addedAmount = Math.Min(cap - heldAmount, newItem.Amount);
            overflow = (long)heldAmount + newItem.Amount - cap;
        }
        addedAmount = Math.Max(0, addedAmount);

        if (addedAmount > 0 && expiration != 0)
            AddItemExpiration(newItem.Id, expiration, addedAmount);
        if (stack == null)
        {
            stack = new ItemModel { Id = newItem.Id, Amount = addedAmount, Level = newItem.Level, RefId = ++RunningRefId };
            Inventory.Add(stack);
            ItemAdded?.Invoke(stack);
        }
        else if (addedAmount > 0)
        {
            stack.AddAmount(addedAmount);
            RefreshLevel(ged, time);
        }

        analytics.RegisterAnalyzable(stack, DescribeAddition(stack, ged, overflow, gacha));
        if (item.Type == ItemType.Perk)
            InitPerkTalents(ged);
        if (item.Type is ItemType.Perk or ItemType.Weapon or ItemType.Hero)
            Blackboard.IncreaseCounter(BlackboardModel.CounterCardsCollected, addedAmount);
        if (item.Type == ItemType.ExpiringEventToken)
            TokenEvents[item.Id] = ExpiredItemCleanupCommand.FindOpenEvent(ged, item.Id, time)?.Id ?? TokenEvents.GetValueOrDefault(item.Id, "");
        if (item.Type == ItemType.Subscription)
            AddSubscriptionTime(item.Id, modelManager, analytics, time, additionFlags.HasFlag(ItemAdditionFlags.GivenBySupport));
        return addedAmount;
    }

    public void ConsumeItems(List<ItemModel> consumedItems)
    {
        foreach (var item in consumedItems)
            ConsumeItem(item);
    }

    public void ConsumeItem(ItemModel consumedItem)
    {
        var (id, amount) = (consumedItem.Id, consumedItem.Amount);
        GetStackToConsume(id, amount).ConsumeAmount(amount);
        TryReduceItemExpirationAmounts(id, amount);
    }

    /// <summary>Refuses what <see cref="ConsumeItem"/> would refuse, for commands that still have to check something else.</summary>
    public ItemModel GetStackToConsume(string id, int amount)
    {
        if (amount < 1)
            throw new InvalidOperationException("Consumed value needs to be positive!");
        var stack = this.GetItem(id)
            ?? throw new InvalidOperationException($"Trying to consume item ({id}) that is not owned!");
        return stack.Amount >= amount
            ? stack : throw new InvalidOperationException($"Insufficient count of {id} ({stack.Amount}) trying to reduce {amount}");
    }

    /// <summary>Takes a whole stack away. What was equipped is replaced at random.</summary>
    public void RemoveItem(Ged ged, string itemId)
    {
        var stack = this.GetItem(itemId)
            ?? throw new InvalidOperationException("Cant RemoveItem if its not in the inventory");
        stack.ConsumeAmount(stack.Amount);
        Inventory.Remove(stack);

        var random = new RandomModel(itemId.GetFnv1aHashCode());
        if (itemId == CurrentWeaponId)
            EquipRandomWeapon(ged, random);
        if (itemId == CurrentCompanionId)
            EquipRandomCompanion(ged, random);
        if (AttackTeam.Remove(itemId))
            TopUpAttackTeamWithRandoms(ged, random, 1);

        if (this.GetHero(itemId) is { } hero)
            Heroes.Remove(hero);
        ItemRemoved?.Invoke(stack);
        ItemExpirations?.Remove(itemId);
    }

    public void UpgradeItem(ItemModel item, Ged ged)
    {
        item.Level++;
        if (ged.Get<Item>(item.Id).Type == ItemType.Perk)
            InitPerkTalents(ged);
        ItemUpgraded?.Invoke(item);
    }

    private static Item FindItem(string id, Ged ged) =>
        ged.Find<Item>(id) ?? throw new Exception($"Trying to add unknown item {id}");

    private int GetCap(string itemId, Ged ged, ItemAdditionFlags flags, GachaSource source)
    {
        if (flags.HasFlag(ItemAdditionFlags.AllowOverflow))
            return 0;
        if (flags.HasFlag(ItemAdditionFlags.UseSoftAndHardCaps))
            return PlayerModelHelpers.GetItemCap(this, itemId, ged, source, false);
        return flags.HasFlag(ItemAdditionFlags.UseSoftCapOnly)
            ? PlayerModelHelpers.GetItemSoftCap(this, itemId, ged, source) : 0;
    }

    private static Recordable DescribeAddition(ItemModel stack, Ged ged, long overflow, GachaModel? gacha)
    {
        var record = new Recordable();
        record.RecordField("item_powerlevel", PlayerModelHelpers.GetPowerLevel(stack, ged));
        if (overflow >= 1)
            record.RecordField("amount_overflow", overflow);
        if (gacha != null)
        {
            record.RecordField("gacha_id", gacha.ID);
            record.RecordField("gacha_level", gacha.Level);
        }
        return record;
    }

    private void AddSubscriptionTime(
        string itemId, IModelManager modelManager, IAnalyticsManager analytics, long time, bool isGivenBySupport)
    {
        var subscription = ProductSubscriptions.Find(subscription => subscription.Id == itemId);
        if (subscription == null)
        {
            subscription = modelManager.Create<ProductSubscription>();
            subscription.Id = itemId;
            ProductSubscriptions.Add(subscription);
        }
        analytics.RegisterAnalyzable(subscription, null);
        subscription.AddProductSubscriptionTime(this, time, isGivenBySupport);
    }
}
