namespace Ashmere.UX.ViewModel;

/// <summary>Counts, on each tab of the collection, the cards that can be upgraded: the way there counts them together.</summary>
public sealed class CollectionTabsViewModel(PlayerController playerController) : ViewModelBase
{
    public int Weapons => Count(ItemType.Weapon);

    public int Heroes => Count(ItemType.Hero);

    public int Perks => Count(ItemType.Perk);

    private int Count(ItemType type) => playerController.InventoryLookup.CachedUpgradableCollectibles.Count(item => Ged.Instance.Find<Item>(item.Id)?.Type == type);
}
