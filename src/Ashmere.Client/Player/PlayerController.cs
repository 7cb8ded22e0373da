namespace Ashmere.Client.Services;

/// <summary>What screens ask about the player again and again, kept up to date with the inventory.</summary>
public sealed class PlayerController
{
    public PlayerController(PlayerModel player)
    {
        Player = player;
        InventoryLookup = new InventoryLookup(player);
        UpdateInventoryValues();
        player.ItemAdded += PlayerOnItemAdded;
        player.ItemRemoved += PlayerOnItemAdded;
        player.ItemUpgraded += PlayerOnItemAdded;
        player.Inventory.ForEach(Follow);
    }

    public PlayerModel Player { get; }

    public int CachedPowerLevel { get; private set; } = -1;

    public InventoryLookup InventoryLookup { get; }

    public List<ItemModel> FilterItemsWith(Ged ged, params object[] parameters) => InventoryLookup.FilterItemsWith(Player, ged, parameters);

    public List<ItemModel> FilterItemsWith(Ged ged, ItemType itemType) => InventoryLookup.FilterItemsWith(Player, ged, itemType);

    public List<ItemModel> FilterItemsWith(Ged ged, ItemRarity itemRarity) => InventoryLookup.FilterItemsWith(Player, ged, itemRarity);

    public List<ItemModel> FilterItemsWith(Ged ged, ItemCategory itemCategory) => InventoryLookup.FilterItemsWith(Player, ged, itemCategory);

    public bool IsFarhavenMapActive(Ged ged) =>
        FeatureUnlock.IsEnabled(Player, ged, GameFeature.FarhavenMap)
        && (FeatureUnlock.IsEnabled(Player, ged, GameFeature.FarhavenMapAvailability) || InventoryLookup.FarhavenMapAmount > 0);

    /// <summary>What a perk adds to the speed of free roam: 0.1 for a tenth.</summary>
    public float GetFreeRoamExtraSpeedMultiplierByTalent() =>
        Player.CurrentPerkTalents.Find(talent => talent.Definition.Id == "FreeRoamSpeed") is FreeRoamSpeed talent
            ? (float)talent.GetKilometersPerHourSpeedMultiplier()
            : 0;

    /// <summary>Upgrades take coins and copies of cards, and a chest brings both.</summary>
    private void Follow(ItemModel item)
    {
        if (Ged.Instance.Find<Item>(item.Id)?.Category is not (ItemCategory.Currency or ItemCategory.Collectible))
            return;
        item.AmountChanged -= OnAmountChanged;
        item.AmountChanged += OnAmountChanged;
    }

    private void OnAmountChanged(ItemModel item, int amount) => UpdateInventoryValues();

    private void PlayerOnItemAdded(ItemModel item)
    {
        Follow(item);
        UpdateInventoryValues();
        InventoryLookup.UpdateFiltersForItem(Ged.Instance.Get<Item>(item.Id));
    }

    private void UpdateInventoryValues()
    {
        var ged = Ged.Instance;
        CachedPowerLevel = PlayerModelHelpers.GetPowerLevel(Player, ged);
        InventoryLookup.UpdateUpgradeableCollectibles(Player.FilterItemsWith(ged, ItemCategory.Collectible), ged.Item ?? [], ged.Upgrade ?? []);
    }
}
