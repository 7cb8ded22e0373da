/*
 * Gives a card its picture, frame, power, health and amount without the stats and upgrade flags of
 * the full card. The constructor looks up the item's definition once and the rest is read on
 * demand. Player and pipeline may be missing, in which case there is no fatigue. The places and
 * the collection of the team popup derive from it.
 */
namespace Ashmere.UX.ViewModel;

using System.Globalization;
using Ashmere.Map;
using Ashmere.UX.MVI;

/// <summary>A card where many lie at once, or where it isn't the player's own.</summary>
public class LeanItemViewModel : ViewModelBase
{
    private readonly Item _itemDef;
    private readonly PlayerModel? _player;

    public LeanItemViewModel(ItemModel item, bool showFatigue, PlayerModel? player, CommandPipeline? pipeline, float healthLeft)
    {
        (Item, _player, HealthProgress) = (item, player, healthLeft);
        _itemDef = Ged.Instance.Get<Item>(item.Id);
        // Fatigue needs the wish to show it, a pipeline and a hero whom the player has; if one is
        // missing it stays null.
        if (showFatigue && pipeline != null && player?.GetHero(item.Id) is { } hero)
            Fatigue = new MviFatigueDisplay.FatigueInfo(hero, pipeline);
    }

    /// <summary>
    /// A replacement must have the same id, because _itemDef is not looked up again.
    /// </summary>
    public ItemModel Item { get; set; }
    public string PowerLevel => PowerCurveHelpers.GetPowerDisplayValue(Item.Level, _itemDef, Ged.Instance).ToString(CultureInfo.InvariantCulture);
    /// <summary>
    /// Health is a share with 1 as full. At 0.7 the bar shows and the overlay has an alpha of 0.3.
    /// </summary>
    public bool ShowHealth => HealthProgress < 1;
    public string HealthLabel => Localization.Instance.GetText("Card.Health");
    public float HealthProgress { get; }
    public float HealthOverlayAlpha => 1 - HealthProgress;
    public ItemRarity Rarity => _itemDef.Rarity;

    public Sprite? ClassIcon => _itemDef.Type switch
    {
        ItemType.Hero => ClassSpriteDefinitions.Instance.Get(Ged.Instance.Get<Hero>(Item.Id).WeaponClass.ToString()),
        ItemType.Weapon => ClassSpriteDefinitions.Instance.Get(Ged.Instance.Get<Weapon>(Item.Id).WeaponClass.ToString()),
        _ => null,
    };

    public Sprite? CardArt => SpriteDefinitions.Instance.Get(Item.Id);
    public Sprite? Frame => MapAssetHolder.Instance.GetCardVisuals(_itemDef.Category, Rarity).Border;
    public string Amount => ItemViewModel.AmountText(ItemViewModel.FindUpgrade(Rarity, Item.Level), Item.Amount);
    /// <summary>
    /// Needs the player, so it must not be read on a card made without one.
    /// </summary>
    public float AmountProgress => (float)Item.Amount / _player!.GetItemCap(Item.Id, Ged.Instance, GachaSource.None, bypassAmountOverflowAllowance: false);
    /// <summary>
    /// Being selected outweighs being dimmed for the size only: a card that is both is drawn at 1.1
    /// but still with an alpha of 0.8.
    /// </summary>
    public Vector3 SelectedCardScale => new(IsCardSelected ? 1.1f : IsDimmed ? 0.95f : 1);
    public float SelectedCardAlpha => IsDimmed ? 0.8f : 1;

    public MviFatigueDisplay.FatigueInfo? Fatigue { get; set; }
    public bool CanInspect { get; set; }
    public bool IsDimmed { get; set; }
    public bool IsCardSelected { get; set; }
    public bool CanBeRemoved { get; set; }

    /// <summary>Whatever the screen attaches, such as the slot of a team.</summary>
    public object? Payload { get; set; }
}
