namespace Ashmere.UX;

public sealed class ShopButtonViewModel : ViewModelBase
{
    public bool IsShopUnlocked => GameFeatureManager.Instance.IsEnabled(GameFeature.UnlockShop, true);

    public string ShopLockedText => StoryManager.Instance.HasOngoingFTUE()
        ? Localization.Instance.GetText("Shop.FTUELocked.Text")
        : Localization.Instance.GetText("Shop.Locked.Text");

    public int OffersAmount => ShopHelpers.GetShopOffersAmount();

    /// <summary>Nobody is called to a place that a lesson keeps closed.</summary>
    public bool OffersAvailable => IsShopUnlocked && GameFeatureManager.Instance.IsEnabled(GameFeature.NavigateToShop, true) && OffersAmount > 0;
}
