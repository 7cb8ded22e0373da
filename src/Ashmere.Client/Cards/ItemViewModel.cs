/*
 * Works out the texts, numbers and flags that one card shows for an item of the player. The
 * constructor looks up the game data by the item's id once, while the displayed values are
 * computed on each read from Item, the player and the upgrade row for the present rarity and
 * level. UpdateState fits the card to a screen and may be called again for another one. Refresh
 * takes the player's present item and rebuilds the stats. The static helpers for upgrade rows and
 * amounts need no instance, so lean cards use them as well.
 */
namespace Ashmere.UX.ViewModel;

using System.Globalization;
using Ashmere.Model.Map;
using Ashmere.UX.MVI;

/// <summary>One card of the player, on whatever screen it lies. Everything is read anew from the player and the game data.</summary>
public partial class ItemViewModel : ViewModelBase
{
    private readonly PlayerModel _player;
    private readonly CommandPipeline _pipeline;
    private readonly ICardQuests? _guildQuestController, _questsAndBattlePassController;
    private readonly bool _isForceEquippedItem;
    /// <summary>
    /// Stays null unless the player has a hero with the id of this card.
    /// </summary>
    private readonly MviFatigueDisplay.FatigueInfo? _fatigue;

    public ItemViewModel(
        CommandPipeline pipeline,
        ItemModel item,
        PlayerModel player,
        ICardQuests? guildQuestController,
        ICardQuests? questsAndBattlePassController,
        bool isForcedEquippedItem,
        bool isDisplayedInLockedMission,
        bool isSmallCard)
    {
        (_pipeline, Item, _player) = (pipeline, item, player);
        (_guildQuestController, _questsAndBattlePassController) = (guildQuestController, questsAndBattlePassController);
        (_isForceEquippedItem, IsLocked, IsSmallCard) = (isForcedEquippedItem, isDisplayedInLockedMission, isSmallCard);
        // Weapons and heroes have rows of their own under the id of the item. A card that is
        // neither has null in WeaponDef and HeroDef, so whatever reads them must allow for it.
        ItemDef = Ged.Get<Item>(item.Id);
        WeaponDef = Ged.Find<Weapon>(item.Id);
        HeroDef = Ged.Find<Hero>(item.Id);
        if (player.GetHero(item.Id) is { } hero)
            _fatigue = new MviFatigueDisplay.FatigueInfo(hero, pipeline);
        CreateStats();
    }

    public ItemModel Item { get; private set; }
    public Item ItemDef { get; }
    public Weapon? WeaponDef { get; }
    public Hero? HeroDef { get; }
    public string Id => Item.Id;
    public ItemRarity Rarity => ItemDef.Rarity;
    public bool IsCollectable => ItemDef.Category == ItemCategory.Collectible;
    public bool IsConsumable => ItemDef.Category == ItemCategory.Consumable;
    /// <summary>
    /// Only a hero asks the hero row; other types ask the weapon row, which gives null where the
    /// card is no weapon.
    /// </summary>
    public string? WeaponClass => (ItemDef.Type == ItemType.Hero ? HeroDef?.WeaponClass : WeaponDef?.WeaponClass)?.ToString();

    /// <summary>
    /// A text with ### in it counts as no description, so that mark must not occur in a real one.
    /// </summary>
    public bool HasDescription => !GetText(Id + ".Description").Contains("###", StringComparison.Ordinal);
    public bool ShowItemDescription => HasDescription && ItemDef.Type != ItemType.Perk;
    public bool ShowPerkDescription => HasDescription && ItemDef.Type == ItemType.Perk;

    /// <summary>In three words, what a weapon is good at; empty for other cards.</summary>
    public string Strength => WeaponDef == null ? "" : GetText($"{WeaponDef.WeaponClass}.Strength");

    /// <summary>In a team, whoever only fights once somebody else has fallen.</summary>
    public bool IsInReserve { get; init; }

    /// <summary>Below the name on a card.</summary>
    public string Caption => IsInReserve ? GetText("Item.Reserve") : Strength;

    /// <summary>In a few words, what a thing is good for. Cards show it themselves.</summary>
    public string Use => IsCollectable ? "" : _player.HasUseFor(Id) ? GetText(Id + ".Use") : GetText("Level.Highest");

    public string NoUpgradeText => IsMaxLevel ? GetText("Item.MaxLevel") : GetText("Item.CollectMore");
    public string LevelRarityTypeLabel => GetText("Item.LabelInInventory", Item.Level, GetText($"Items.Rarity.{Rarity}"), GetText($"Items.Type.{ItemDef.Type}"));
    public string ItemLevelLabel => HasPower ? GetText("Item.PowerLevel") : GetText("Item.Level");
    public string ItemLevel => DisplayedLevel.ToString(CultureInfo.InvariantCulture);
    /// <summary>
    /// Pads to two digits: 7 becomes 07, while 12 and 123 stay as they are.
    /// </summary>
    public string ItemLevelDoubleDigit => DisplayedLevel.ToString("D2", CultureInfo.InvariantCulture);

    /// <summary>Where or when the player can get the card.</summary>
    public string UnlockLevelText
    {
        get
        {
            // A custom level of 0 means that there is none. Otherwise it replaces the usual level,
            // even where it is higher: with a custom level of 5 and a usual one of 3, a player of
            // level 4 still reads that the card unlocks at 5. Once the level is reached, such a
            // card shows its own message instead of the general one.
            var custom = ItemDef.CustomUnlockLevel != 0;
            var customKey = Id + ".CustomUnlockMessage";
            var level = custom ? ItemDef.CustomUnlockLevel : ItemDef.UnlockLevel;
            return _player.Level < level ? GetText("Item.UnlocksAt", level) : custom ? GetText(customKey) : GetText("Item.CanFind");
        }
    }

    /// <summary>
    /// Names the required rarity whether or not the card falls short of it; IsRarityTooLow holds
    /// that answer. Empty without a mission, or for a card that is neither hero nor weapon.
    /// </summary>
    public string RarityTooLowText => MissionPoint == null || (HeroDef == null && WeaponDef == null)
        ? ""
        : GetText(
            "Item.Rarity.Required", GetText($"Items.Rarity.{GetRequiredRarity()}"),
            (HeroDef != null ? GetText("Items.Type.Hero") : GetText("Items.Type.Weapon")).ToLowerInvariant());

    public bool IsMaxLevel => SolveIsMaxLevel(CurrentUpgrade);
    public bool ProgressVisible => !DoNotShowProgressOverride && InInventory && !IsMaxLevel;
    /// <summary>
    /// A missing row or a count of 0 gives 0 and so avoids a division by zero. The clamp keeps a
    /// surplus at a full bar: 30 copies where 20 are needed give 1, not 1.5. A negative count also
    /// ends at 0, so such a row never makes a card ready.
    /// </summary>
    public float UpgradeProgress => CurrentUpgrade is { CardGachaToUpgrade: not 0 } row ? float.Clamp((float)Item.Amount / row.CardGachaToUpgrade, 0, 1) : 0;

    public int NextLevel => Item.Level + 1;

    /// <summary>Below 0 where no bar belongs.</summary>
    public float ShownProgress => ProgressVisible ? UpgradeProgress : -1;

    /// <summary>
    /// Progress is clamped, so it reaches 1 only when the copies cover the whole count. Coins are
    /// left out here on purpose of LacksCoins, which builds on this flag.
    /// </summary>
    public bool ReadyForUpgrade => IsCollectable && _upgrade != null && UpgradeProgress >= 1;

    /// <summary>The copies are there, but not the coins.</summary>
    public bool LacksCoins => ReadyForUpgrade && _player.GetItemAmount(CurrencyHelpers.SoftCurrency) < UpgradeCostAsInt;

    public Color UpgradeColor => ReadyForUpgrade ? Map.MapAssetHolder.Instance.UpgradeColor : Map.MapAssetHolder.Instance.UnavailableColor;
    public string UpgradeCost => TextHelpers.Prettify(UpgradeCostAsInt);
    public int UpgradeCostAsInt => CurrentUpgrade?.SoftCurrencyToUpgrade ?? 0;
    /// <summary>
    /// Empty when no row fits the level, or when the player has no more use for XP.
    /// </summary>
    public string UpgradeXPGain => CurrentUpgrade is { } row && _player.HasUseFor(CurrencyHelpers.XP) ? "+" + TextHelpers.Prettify(row.XPGainWhenUpgraded) : "";
    /// <summary>
    /// With 3 copies and a row that asks for 10 this reads 3/10. A negative count shows the copies
    /// alone, and a row with 0 or no row at all shows nothing.
    /// </summary>
    public string Amount => AmountText(CurrentUpgrade, Item.Amount);
    public float AmountProgress => (float)Item.Amount / _player.GetItemCap(Id, Ged, GachaSource.None, bypassAmountOverflowAllowance: false);
    public string CurrencyAmount => $"{Item.Amount}/{_player.GetItemCap(Id, Ged, GachaSource.None, bypassAmountOverflowAllowance: false)}";
    public string ConsumableAmount => $"{Item.Amount}/{ConsumableCap}";
    /// <summary>
    /// The cast comes before the division, since two integers would give 0 for 3 of 4 instead of
    /// 0.75. Nothing is clamped: 12 of 10 gives 1.2.
    /// </summary>
    public float ConsumableAmountProgress => (float)Item.Amount / ConsumableCap;
    public bool HasAmountReachedMaximum => Item.Amount >= ConsumableCap;
    public string ShopItemAmount => ShopItem == null ? "" : $"x{ShopItem.Amount}";
    public bool ShowItemInfo => !IsCollectable && PreferCardAppearance && ShowCollectedAmounts;
    public bool ShowCardInfo => IsCollectable && PreferCardAppearance && ShowCollectedAmounts;

    public bool DoNotShowProgressOverride { get; set; }

    /// <summary>The player has the card: what an upgrade brings can show.</summary>
    public bool InInventory { get; set; } = true;

    public bool AllowOpenDetails { get; set; } = true;
    public bool Unavailable { get; set; }
    public bool ShowCollectedAmounts { get; set; } = true;
    public bool CanBeRemovedInShop { get; set; }
    public ItemModel? ShopItem { get; set; }

    private static Ged Ged => Ged.Instance;

    /// <summary>
    /// Searched anew on each read, so it follows Item as soon as Refresh replaces it.
    /// </summary>
    private Upgrade? CurrentUpgrade => FindUpgrade(Rarity, Item.Level);
    private int ConsumableCap => _player.GetItemCapWithOverflowCheck(Id, Ged, GachaSource.None);
    private bool HasPower => ItemDef.Type is ItemType.Weapon or ItemType.Hero;
    /// <summary>
    /// Weapons and heroes show a power computed from the level; other cards show the level itself.
    /// </summary>
    private int DisplayedLevel => HasPower ? PowerCurveHelpers.GetPowerDisplayValue(Item.Level, ItemDef, Ged) : Item.Level;

    /// <summary>What the power of a card or a team is good for.</summary>
    public static string PowerExplanation => GetText("MapEncounterPopup.Power");

    /// <summary>What it takes to raise a card of that rarity from that level.</summary>
    public static Upgrade? FindUpgrade(ItemRarity rarity, int level) => Ged.Upgrade?.Find(row => row.Rarity == rarity && row.Level == level);

    /// <summary>
    /// A level without a row counts as the highest, and so does a row that asks for 0 copies. While
    /// no upgrade table is loaded, FindUpgrade gives null and every card counts as finished.
    /// </summary>
    public static bool SolveIsMaxLevel(Upgrade? row) => row is null or { CardGachaToUpgrade: 0 };

    /// <summary>Lays the card on a screen.</summary>
    public void UpdateState(MissionPoint? missionPoint, bool inInventory, bool allowOpenDetails)
    {
        (MissionPoint, InInventory) = (missionPoint, inInventory);
        // A lesson can keep the details shut, but the next line looks only at what the screen
        // allows. A card held back by a lesson is therefore not marked as unavailable.
        AllowOpenDetails = allowOpenDetails && AllowedByTutorial();
        Unavailable = !allowOpenDetails;
        // Relies on the rarities being declared from lowest to highest. A card of just the
        // required rarity is not too low.
        IsRarityTooLow = Rarity < GetRequiredRarity();
    }

    /// <summary>The player may have had nothing of it before.</summary>
    public void Refresh()
    {
        // Keeps the old item when the player has none, so Item and Id never become null. The id is
        // the same either way, which is why the definitions need no new lookup.
        Item = _player.GetItem(Id) ?? Item;
        CreateStats();
    }

    /// <summary>A lesson may ask for one card only.</summary>
    public bool AllowedByTutorial() =>
        StoryManager.Instance.GetRigParameter(RiggedFeature.OnlyAllowItemWithId) is not { } allowed || allowed.ToString() == Id;

    public long GetTime() => _pipeline.Time;

    /// <summary>How many copies the player has of those that the next level takes.</summary>
    internal static string AmountText(Upgrade? row, int amount) => row switch
    {
        null or { CardGachaToUpgrade: 0 } => "",
        { CardGachaToUpgrade: < 0 } => TextHelpers.Prettify(amount),
        _ => $"{amount}/{row.CardGachaToUpgrade}",
    };

    private static string GetText(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
