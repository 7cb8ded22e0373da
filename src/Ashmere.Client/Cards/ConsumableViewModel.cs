namespace Ashmere.UX.Popup;

/// <summary>One thing in the backpack, or one that may get there.</summary>
public sealed class ConsumableViewModel(PlayerModel player, CommandPipeline pipeline, ItemModel item, EventCalendar? fair, bool available) : ViewModelBase
{
    /// <summary>None so far: everything is used where it is needed.</summary>
    private static readonly HashSet<ItemType> s_typesUsableFromBackpack = [];

    public ItemModel Item { get; } = item;

    public string Id => Item.Id;

    public Item ItemDef { get; } = Ged.Instance.Get<Item>(item.Id);

    public bool UsableFromBackpack => available && Item.Amount > 0 && s_typesUsableFromBackpack.Contains(ItemDef.Type);

    public bool ValueCapped => ItemDef.InitialAmountCap > 0;

    public string Amount => ValueCapped && Cap > 0 ? $"{Item.Amount}/{Cap}" : TextHelpers.Prettify(Item.Amount);

    public float AmountProgress => ValueCapped ? (float)Item.Amount / int.Max(Cap, 1) : 0;

    public Sprite? Icon => SpriteDefinitions.Instance.GetSmallIcon(Id);

    public Sprite? Icon3D => SpriteDefinitions.Instance.Get(Id);

    public string Title => Localization.Instance.GetText($"{Id}.Name");

    public string Description => Localization.Instance.GetText($"{Id}.Description");

    public bool ShowAvailable => available;

    public bool ShowUnavailable => !available;

    public string UnlocksAt => Localization.Instance.GetText("Consumable.UnlocksAt", ItemDef.UnlockLevel);

    public string UnlocksAtLong => Localization.Instance.GetText("Consumable.UnlocksAtLong", ItemDef.UnlockLevel);

    /// <summary>Tokens of a fair are worth something only as long as it lasts.</summary>
    public bool ShowEventTimer => fair != null;

    public string Timer => fair == null ? ""
        : fair.StartTime < pipeline.Time && pipeline.Time < GetEnd(fair) ? DateTimeHelpers.LocalizeTime(GetEnd(fair) - pipeline.Time)
        : Localization.Instance.GetText("EventExpired");

    private int Cap => player.GetItemCapWithOverflowCheck(Id, Ged.Instance, GachaSource.None);

    internal static long GetEnd(EventCalendar fair) => fair.StartTime + fair.ShopDuration * 1000;
}
