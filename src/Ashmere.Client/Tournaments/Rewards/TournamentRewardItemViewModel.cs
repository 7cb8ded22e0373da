namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>Something in a chest: a certain item, or any card of a rarity.</summary>
/// <param name="model">The item; for any card of a rarity one that stands for them.</param>
/// <param name="isGuaranteed">It is exactly this item.</param>
/// <param name="amount">How many.</param>
public sealed class TournamentRewardItemViewModel(ItemModel model, bool isGuaranteed, int amount) : ViewModelBase
{
    private readonly Item _item = Ged.Instance.Get<Item>(model.Id);

    public ItemModel ItemModel { get; } = model;
    public string UiTargetName => ItemModel.Id;
    public bool IsGuaranteed { get; } = isGuaranteed;

    /// <summary>Some things look like cards without being any.</summary>
    public bool IsCard => IsCollectible || TagHelpers.FitsTag(_item.Tags, "DisplayItemIconAsACard");

    public ItemRarity Rarity => _item.Rarity;
    public string Amount { get; } = $"x{amount}";

    public string Name => Ged.Instance.Find<GuildReward>(ItemModel.Id) != null ? GetText($"{ItemModel.Id}.TooltipText")
        : IsHidden ? GetText($"Any{Rarity}Card.Name")
        : GetText($"{ItemModel.Id}.Name");

    public Sprite? Middle => IsHidden ? SpriteDefinitions.Instance.GetSmallIcon($"CardBack{Rarity}") : SpriteDefinitions.Instance.Get(ItemModel.Id);

    /// <summary>The frame of a card.</summary>
    public Sprite? Front => IsCard ? SpriteDefinitions.Instance.GetSmallIcon($"CardFrame{Rarity}") : null;

    public WeaponClass? WeaponClass => _item.Type switch
    {
        ItemType.Weapon => Ged.Instance.Get<Weapon>(_item.Id).WeaponClass,
        ItemType.Hero => Ged.Instance.Get<Hero>(_item.Id).WeaponClass,
        _ => null,
    };

    public bool ShowClassIcon => IsGuaranteed && WeaponClass != null;
    public Sprite? ClassIcon => ClassSpriteDefinitions.Instance.Get(WeaponClass?.ToString() ?? "Empty");
    public bool ShowUpgradeProgress => IsGuaranteed && IsCollectible;

    /// <summary>How much of the next upgrade these cards are.</summary>
    public float UpgradeProgress => ItemViewModel.FindUpgrade(Rarity, ItemModel.Level) is { CardGachaToUpgrade: > 0 } row
        ? float.Clamp((float)ItemModel.Amount / row.CardGachaToUpgrade, 0, 1) : 0;

    private bool IsCollectible => _item.Category == ItemCategory.Collectible;

    /// <summary>Only the rarity is known.</summary>
    private bool IsHidden => IsCollectible && !IsGuaranteed;

    private static string GetText(string id) => Localization.Instance.GetUnformattedText(id);
}
