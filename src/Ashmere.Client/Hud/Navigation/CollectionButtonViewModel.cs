namespace Ashmere.UX;

public sealed class CollectionButtonViewModel(PlayerController playerController) : ViewModelBase
{
    public int UpgradeAmount => playerController.InventoryLookup.CachedUpgradableCollectibles.Count;

    /// <summary>Off: the coins are spent.</summary>
    public bool CanPay => UpgradeItemHelpers.FindBest(Ged.Instance, playerController.Player) != null;

    public bool UpgradesAvailable => UpgradeAmount > 0 && StoryManager.AreUpgradesOpen;
}
