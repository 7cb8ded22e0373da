namespace Ashmere.Client.Services;

using System.Collections.ObjectModel;

/// <summary>Finds the player's items by id, and keeps the lists that screens ask for again and again.</summary>
public sealed class InventoryLookup
{
    public const string FarhavenMapId = "FarhavenMap";
    public const string RallyFlagId = "RallyFlag";

    private readonly Dictionary<string, ItemModel> _items;
    private readonly List<ItemModel> _baits = [];
    private readonly HashSet<ItemModel> _guildRewardItems = [];
    private readonly HashSet<ItemModel> _tournamentTicketItems = [];
    private readonly Dictionary<FilterKey, FilteredItemsList> _cachedInventoryFilters = [];

    public InventoryLookup(PlayerModel player)
    {
        _items = new Dictionary<string, ItemModel>(player.Inventory.Count);
        player.Inventory.ForEach(OnItemAdded);
        player.ItemAdded += OnItemAdded;
        player.ItemRemoved += OnItemRemoved;
    }

    public event Action? OnGuildRewardItemsChanged;

    public event Action? OnTournamentTicketItemsChanged;

    public int FarhavenMapAmount => GetItemAmount(FarhavenMapId);

    public int RallyFlagAmount => GetItemAmount(RallyFlagId);

    /// <summary>Of all kinds together.</summary>
    public int BaitAmount
    {
        get
        {
            var amount = 0;
            foreach (var bait in _baits)
                amount += GetItemAmount(bait);
            return amount;
        }
    }

    /// <summary>The guild's rewards that the player has and can use.</summary>
    public ReadOnlyCollection<ItemModel> ConsumableGuildRewardItems { get; private set; } = new([]);

    public List<ItemModel> CachedUpgradableCollectibles { get; private set; } = [];

    public static int GetItemAmount(ItemModel? itemModel) => int.Max(itemModel?.Amount ?? 0, 0);

    public static FilterKey CreateFilterKey(params object?[] parameters)
    {
        int types = 0, rarities = 0, categories = 0;
        foreach (var parameter in parameters)
        {
            if (parameter == null)
                throw new InvalidOperationException("Null parameter is not allowed");

            var value = parameter is Enum ? Convert.ToInt32(parameter) : 0;
            if (value > 31)
                throw new NotImplementedException($"Cant create Inventory Filter key for parameter [{parameter.GetType()}] with Integer value: {value}");

            var bit = 1 << (value & 31);
            switch (parameter)
            {
                case ItemType:
                    types |= bit;
                    break;
                case ItemRarity:
                    rarities |= bit;
                    break;
                case ItemCategory:
                    categories |= bit;
                    break;
                default:
                    throw new NotImplementedException($"Type {parameter.GetType().Name} isn't supported");
            }
        }

        return new FilterKey(types, rarities, categories);
    }

    public ItemModel? GetItem(string itemId) => _items.GetValueOrDefault(itemId);

    public bool HasItem(string itemId) => _items.ContainsKey(itemId);

    public int GetItemAmount(string itemId) => GetItemAmount(GetItem(itemId));

    /// <summary>Takes over the list and keeps only what the player can upgrade now.</summary>
    public void UpdateUpgradeableCollectibles(List<ItemModel> allCollectibles, List<Item> allItems, List<Upgrade> allUpgrades)
    {
        allCollectibles.RemoveAll(item =>
        {
            var definition = allItems.Find(row => row.Id == item.Id);
            var upgrade = definition == null ? null : allUpgrades.Find(row => row.Rarity == definition.Rarity && row.Level == item.Level);
            return upgrade is not { CardGachaToUpgrade: > 0 } || item.Amount < upgrade.CardGachaToUpgrade;
        });
        CachedUpgradableCollectibles = allCollectibles;
    }

    /// <summary>The player's items of these types, rarities and categories, in a list of the caller's own.</summary>
    public List<ItemModel> FilterItemsWith(PlayerModel player, Ged ged, params object[] parameters)
    {
        var key = CreateFilterKey(parameters);
        if (!_cachedInventoryFilters.TryGetValue(key, out var cached))
            _cachedInventoryFilters[key] = cached = new FilteredItemsList { IsDirty = true };

        if (cached.IsDirty)
        {
            cached.FilteredInventoryItems = player.FilterItemsWith(ged, parameters);
            cached.IsDirty = false;
        }

        return [.. cached.FilteredInventoryItems];
    }

    /// <summary>The lists that may hold the item are made anew when somebody asks for them.</summary>
    public void UpdateFiltersForItem(Item item)
    {
        foreach (var (key, list) in _cachedInventoryFilters)
            list.IsDirty |= key.IsItemTypeFilter(item.Type) || key.IsItemRarityFilter(item.Rarity) || key.IsItemCategoryFilter(item.Category);
    }

    private static bool IsGuildReward(ItemModel item) => Ged.Instance.Find<GuildReward>(item.Id) != null;

    private static bool IsTournamentTicket(ItemModel item) =>
        Ged.Instance.TournamentLookup.Tournaments.Values.Any(tournament => tournament.RequiresTickets && tournament.TicketItemId == item.Id);

    private void OnItemAdded(ItemModel itemModel)
    {
        try
        {
            _items.Add(itemModel.Id, itemModel);
        }
        catch (ArgumentException error)
        {
            throw new ArgumentException("Duplicate item model id", error);
        }

        if (Ged.Instance.Find<Item>(itemModel.Id)?.Type == ItemType.Bait)
            _baits.Add(itemModel);
        if (IsTournamentTicket(itemModel) && _tournamentTicketItems.Add(itemModel))
        {
            itemModel.AmountChanged += OnTournamentTicketItemAmountChanged;
            OnTournamentTicketItemsChanged?.Invoke();
        }

        if (IsGuildReward(itemModel) && _guildRewardItems.Add(itemModel))
        {
            itemModel.AmountChanged += OnGuildRewardAmountChanged;
            OnGuildRewardAmountChanged(itemModel, 0);
        }
    }

    private void OnItemRemoved(ItemModel itemModel)
    {
        _items.Remove(itemModel.Id);
        _baits.Remove(itemModel);
        if (_guildRewardItems.Remove(itemModel))
        {
            itemModel.AmountChanged -= OnGuildRewardAmountChanged;
            OnGuildRewardAmountChanged(itemModel, 0);
        }

        if (_tournamentTicketItems.Remove(itemModel))
            itemModel.AmountChanged -= OnTournamentTicketItemAmountChanged;
    }

    private void OnGuildRewardAmountChanged(ItemModel itemModel, int amount)
    {
        ConsumableGuildRewardItems = new ReadOnlyCollection<ItemModel>([.. _guildRewardItems.Where(item => item.Amount > 0)]);
        OnGuildRewardItemsChanged?.Invoke();
    }

    private void OnTournamentTicketItemAmountChanged(ItemModel itemModel, int amount) => OnTournamentTicketItemsChanged?.Invoke();

    /// <summary>What a list holds: one bit for each value that was asked for.</summary>
    public readonly record struct FilterKey
    {
        private const int TypeBits = 20;
        private const int RarityBits = 6;
        private const int CategoryBits = 6;

        public FilterKey(int itemTypeHash, int itemRarityHash, int itemCategoryHash)
        {
            // Signed on purpose: the type "None" is the highest bit.
            if (itemTypeHash >= 1 << TypeBits)
                throw new NotSupportedException($"Cant create Inventory Filter key for ItemType: {itemTypeHash}");
            if (itemRarityHash >= 1 << RarityBits)
                throw new NotSupportedException($"Cant create Inventory Filter key for ItemRarity: {itemRarityHash}");
            if (itemCategoryHash >= 1 << CategoryBits)
                throw new NotSupportedException($"Cant create Inventory Filter key for ItemCategory: {itemCategoryHash}");

            ItemTypeHash = itemTypeHash;
            ItemRarityHash = itemRarityHash;
            ItemCategoryHash = itemCategoryHash;
        }

        public int ItemTypeHash { get; }

        public int ItemRarityHash { get; }

        public int ItemCategoryHash { get; }

        public bool IsItemTypeFilter(ItemType type) => (ItemTypeHash & (1 << ((int)type & 31))) != 0;

        public bool IsItemRarityFilter(ItemRarity rarity) => (ItemRarityHash & (1 << ((int)rarity & 31))) != 0;

        public bool IsItemCategoryFilter(ItemCategory category) => (ItemCategoryHash & (1 << ((int)category & 31))) != 0;

        public override int GetHashCode() => ItemTypeHash + (ItemRarityHash << TypeBits) + (ItemCategoryHash << (TypeBits + RarityBits));
    }

    private sealed class FilteredItemsList
    {
        public bool IsDirty;
        public List<ItemModel> FilteredInventoryItems = [];
    }
}
