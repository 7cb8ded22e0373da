namespace Ashmere.Model;

/// <summary>A rolled reward: the items that a player gets.</summary>
public sealed class GachaModel
{
    /// <summary>The name of the reward definition that was rolled.</summary>
    public string? ID;

    public List<ItemModel> Items = [];

    /// <summary>Goes with <see cref="Items"/> as far as it reaches.</summary>
    public List<ItemMetadata> ItemsMetadata = [];

    public int Level;
    public GachaSource Source;

    /// <summary>From when the life of the items is counted.</summary>
    public long IntendedGivenTime;

    /// <summary>Whether the items are added past their caps.</summary>
    public bool AllowOverflow;

    /// <summary>The store's transaction that paid for the reward.</summary>
    public string? TransactionID;

    private readonly HashSet<string> _maxedOutItemIds = [];

    public GachaModel() { }

    public GachaModel(string? id, int level, GachaSource source, long intendedGivenTime, bool forceOverflowAllowance)
    {
        ID = id;
        Level = level;
        Source = source;
        IntendedGivenTime = intendedGivenTime;
        AllowOverflow = forceOverflowAllowance;
    }

    /// <summary>
    /// Whether it came by itself at the end of a pass, or later than the player left his guild's screens. All else is shown by the
    /// screen where it was won.
    /// </summary>
    public bool IsLatecomer() => Source
        is GachaSource.InitBattlePass or GachaSource.GuildReward or GachaSource.ClaimQuestBoardTask or GachaSource.ClaimQuestBoard
        or GachaSource.ConsumeQuestSeasonEnd;

    public bool IsEmpty() => string.IsNullOrEmpty(ID) || Items is not { Count: > 0 };

    public ItemModel? GetItem(string id) => Items.Find(item => item.Id == id);

    /// <summary>Adds to the item of the same id, or takes the given one as it is.</summary>
    public void ApplyItem(ItemModel item)
    {
        if (GetItem(item.Id) is { } present)
            present.AddAmount(item.Amount);
        else
            Items.Add(item);
    }

    public void ApplyGacha(GachaModel other)
    {
        foreach (var item in other.Items)
            ApplyItem(new ItemModel { Id = item.Id, Amount = item.Amount, Level = item.Level });
    }

    /// <summary>Leaves each item once, at its first place and with the level it has there.</summary>
    public void CombineSameItems() => Combine(keepDropItems: false);

    /// <summary>The same, but items that the reward always holds stay apart from those drawn by chance.</summary>
    public void CombineSameItemsExceptGuranteedItems() => Combine(keepDropItems: true);

    /// <summary>The cards of which the player needs no more, or fewer than were drawn.</summary>
    public HashSet<string> GetMaxedOutItemIds() => _maxedOutItemIds;

    public void AddMaxedOutItemId(string id) => _maxedOutItemIds.Add(id);

    internal void RemoveItemAt(int index)
    {
        Items.RemoveAt(index);
        if (index < ItemsMetadata.Count)
            ItemsMetadata.RemoveAt(index);
    }

    private void Combine(bool keepDropItems)
    {
        for (var first = 0; first < Items.Count; first++)
            for (var second = first + 1; second < Items.Count; second++)
                if (Items[first].Id == Items[second].Id && !(keepDropItems && (IsDropItem(first) || IsDropItem(second))))
                {
                    Items[first].AddAmount(Items[second].Amount);
                    RemoveItemAt(second--);
                }
    }

    private bool IsDropItem(int index) => ItemsMetadata.Count >= Items.Count && ItemsMetadata[index].IsDropItem;
}
