namespace Ashmere.UX;

using Ashmere.UX.ViewModel;
using Korvane.Sdk.UX.Globalization;

/// <summary>A product with all that is certainly, and all that may be in it.</summary>
public sealed class ShopConfirmationViewModel : ViewModelBase
{
    private static readonly string[] s_accumulated = [CurrencyHelpers.HardCurrency, CurrencyHelpers.SoftCurrency, CurrencyHelpers.XP];

    private readonly PlayerModel _player;

    public ShopConfirmationViewModel(ShopProductViewModel product, PlayerModel player)
    {
        _player = player;
        Product = product;
        // Offers may be older than the player's level.
        product.RefreshShopProductData(ShopModelHelpers.GetGachas(Ged.Instance, product.Definition, player.Level));
        var cards = GetCards(player);
        if (cards.Count > 0)
            product.ShowDropRates = cards.Exists(row => row.IsOnlyCards);
        Rows = [.. GetItems(player), .. cards];
    }

    public ShopProductViewModel Product { get; }

    /// <summary>Money first, each kind once, then the rest, and last what is drawn by chance.</summary>
    public List<ShopConfirmationItem> Rows { get; }

    public string Name => ShopUtil.GetConfirmationName(Product.TextId);
    public string Description => ShopUtil.GetConfirmationDetail(Product.TextId);

    /// <summary>A voucher is called by its name: nobody has seen its sign before, and it could be money.</summary>
    public string Price => CostsVoucher ? $"{Product.ItemPriceInConfirmationView} {VoucherName}" : Product.ItemPriceInConfirmationView;

    /// <summary>Nothing else tells of the voucher that the player already has.</summary>
    public string Purse => CostsVoucher ? $"{VoucherName} · {GetText("Shop.YouHaveInInventory", _player.GetItemAmount(CurrencyHelpers.TutorialCompletionToken))}" : "";

    public bool CostsVoucher => Product.Definition.PriceCurrency == CurrencyHelpers.TutorialCompletionToken;

    /// <summary>Nor gems, nor real money.</summary>
    public bool CostsNoCoins => Product.Definition.PriceCurrency == ShopModelHelpers.Products.Free || CostsVoucher;

    public Sprite? CurrencyIcon => Product.ItemCurrencyIcon;
    public bool HasCurrencyIcon => Product.Definition.CostsInGameCurrency() && Product.HasCurrencyIcon;
    public bool ShowDropRates => Product.ShowDropRates;
    public bool CanBuy => Product.IsOnOffer;
    public bool ShowTimer => Product.ShowTimer;
    public string Timer => Product.AvailabilityTimer;

    /// <summary>One that designers have made or published for this product, in place of the trader's counter.</summary>
    public SpriteData? Background => Product.ProductConfirmationBackgroundImage is { Name: not ShopProductViewModel.DefaultBackground } own ? own : null;

    public bool HasBackground => Background != null;
    public SpriteData? Image => Product.ConfirmationImage;

    /// <summary>Whether the product's own picture shows. Otherwise the thing itself stands on the counter.</summary>
    public bool ShowsImage => HasBackground || Image is { DownloadedIcon: not null };

    /// <summary>A product without a picture shows the best that is certainly in it.</summary>
    public string? SpriteId => ShowsImage ? null
        : Product.Definition.SpriteId is { Length: > 0 } own ? own
        : Product.Gachas.SelectMany(gacha => gacha.DropItem ?? []).CalculateBestItem()?.Item.Id;

    /// <summary>Above the name: a word of the product's own, or that it costs less now.</summary>
    public string Header => Product.ItemHeader is { Length: > 0 } own ? own : Product.ShowOldPrice ? Product.ProductSaleTitle : "";

    public bool HasHeader => Header.Length > 0;
    public string Worth => Product.ValueProposition;
    public bool ShowWorth => Product.ShowValueProposition;
    public string LimitInfo => Product.OfferLimitInfo;
    public bool ShowLimitInfo => Product.IsLast;

    private static string VoucherName => GetText($"{CurrencyHelpers.TutorialCompletionToken}.Name");

    private List<ShopConfirmationItem> GetItems(PlayerModel player)
    {
        var items = new List<ShopConfirmationItem>();
        var sums = new Dictionary<string, (int Amount, string? Title, string? Note)>();
        foreach (var drop in Product.Gachas.SelectMany(gacha => gacha.DropItem ?? []))
        {
            var id = drop.Item.Id;
            if (!s_accumulated.Contains(id))
            {
                items.Add(GetItem(id, drop.Amount, player, drop.TitleOverrideLocalizationKey, drop.CardAmountOverrideLocalizationKey));
                continue;
            }

            (var amount, var title, var note) = sums.GetValueOrDefault(id);
            sums[id] = (amount + drop.Amount, NotEmpty(drop.TitleOverrideLocalizationKey) ?? title, NotEmpty(drop.CardAmountOverrideLocalizationKey) ?? note);
        }

        foreach ((var place, var id) in s_accumulated.Index())
        {
            if (sums.TryGetValue(id, out var sum))
                items.Insert(Math.Min(place, items.Count), GetItem(id, sum.Amount, player, sum.Title, sum.Note));
        }

        return items;
    }

    private ShopConfirmationItem GetItem(string id, int amount, PlayerModel player, string? titleOverride, string? noteOverride)
    {
        ItemViewModel? card = Product.CollectableCards.Find(card => card.Id == id);
        var tellsOwn = string.IsNullOrEmpty(noteOverride);
        return new ShopConfirmationItem
        {
            Icon = SpriteDefinitions.Instance.GetIcon(id),
            Name = GetText($"{id}.Name"),
            Amount = string.IsNullOrEmpty(titleOverride) ? GetText("GenericAmount", amount) : GetText(titleOverride),
            Note = !tellsOwn ? GetText(noteOverride!)
                : Ged.Instance.Get<Item>(id).Type == ItemType.Subscription ? TellTimeLeft(id)
                : GetText("Shop.YouHaveInInventory", card?.Amount ?? TextHelpers.Prettify(player.GetItemAmount(id))),
            Progress = tellsOwn && card != null ? card.UpgradeProgress : -1,
        };
    }

    /// <summary>Days that were bought aren't kept as items, but run. Whoever has just bought seven has seven.</summary>
    private string TellTimeLeft(string subscriptionId)
    {
        var left = TimeSpan.FromMilliseconds(_player.GetSubscriptionTimeLeft(subscriptionId, Product.Now));
        if (left.TotalDays > 1)
            left = TimeSpan.FromHours(Math.Ceiling(left.TotalHours));
        return left > TimeSpan.Zero ? GetText($"{subscriptionId}.TimeLeft", DateTimeHelpers.LocalizeTime((long)left.TotalMilliseconds)) : "";
    }

    private List<ShopConfirmationItem> GetCards(PlayerModel player)
    {
        var groups = new List<AmountAndGuaranteesPerTag>();
        var cap = Ged.Instance.GetConfig<int>("PlayerLevelCap");
        foreach (var gacha in Product.Gachas)
        {
            var known = groups.FindIndex(group => group.Tag == (gacha.Tags ?? ""));
            var group = known < 0 ? new(gacha.Tags ?? "", gacha.Amount) : groups[known] with { Amount = groups[known].Amount + gacha.Amount };
            group.HasOnlyCollectibles = GachaGenerator.GetItemsOfTags(gacha.Tags ?? "", cap, Ged.Instance, player).TrueForAll(item => item.Category == ItemCategory.Collectible);
            if (group.HasOnlyCollectibles)
            {
                foreach (var rarity in (ReadOnlySpan<ItemRarity>)[ItemRarity.Legendary, ItemRarity.Epic, ItemRarity.Rare])
                {
                    if (GachaGenerator.GetGuaranteedAmount(gacha, rarity) is > 0 and var certain)
                        group.Guarantees[rarity] = group.Guarantees.GetValueOrDefault(rarity) + certain;
                }
            }

            if (known < 0)
                groups.Add(group);
            else
                groups[known] = group;
        }

        // The same cards as on the counter.
        var pile = Product.Definition.SpriteId is { } own && own.StartsWith("ShopCardIcon", StringComparison.Ordinal) ? own : ShopModelHelpers.Sprites.ShopCardIconRare;
        return groups.FindAll(group => group.Amount >= 1).ConvertAll(group => new ShopConfirmationItem
        {
            Icon = SpriteDefinitions.Instance.GetIcon(group.Tag) ?? SpriteDefinitions.Instance.GetIcon(pile),
            Name = group.Describe(player),
            Amount = GetText("GenericAmount", group.Amount),
            Note = TextHelpers.Enumerate(group.Guarantees.Select(certain => GetText($"Shop.RarityAmount.{certain.Key}", certain.Value))),
            Progress = -1,
            IsOnlyCards = group.HasOnlyCollectibles,
        });
    }

    private static string? NotEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;

    private static string GetText(string id, params object[] arguments) => Localization.Instance.GetText(id, arguments);
}

/// <summary>One line of what a product holds.</summary>
public sealed record ShopConfirmationItem
{
    public required Sprite? Icon { get; init; }
    public required string Name { get; init; }
    public required string Amount { get; init; }

    /// <summary>What the player has of it, or what is certain.</summary>
    public required string Note { get; init; }

    /// <summary>Towards the next level of a card; −1 for what has none.</summary>
    public required float Progress { get; init; }

    public bool HasNote => Note.Length > 0;
    public bool IsOnlyCards { get; init; }
}
