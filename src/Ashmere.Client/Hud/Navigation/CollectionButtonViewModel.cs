namespace Ashmere.UX;

public sealed class CollectionButtonViewModel(PlayerController playerController) : ViewModelBase
{
    public int UpgradeAmount => playerController.InventoryLookup.CachedUpgradableCollectibles.Count;

    public bool UpgradesAvailable => UpgradeAmount > 0 && StoryManager.AreUpgradesOpen;
}
