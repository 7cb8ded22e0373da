namespace Ashmere.UX;

public sealed class ShopButtonViewModel : ViewModelBase
{
    public bool IsShopUnlocked => GameFeatureManager.Instance.IsEnabled(GameFeature.UnlockShop, true);

    public string ShopLockedText => StoryManager.Instance.HasOngoingFTUE()
        ? Localization.Instance.GetText("Shop.FTUELocked.Text")
        : Localization.Instance.GetText("Shop.Locked.Text");

    public int OffersAmount => ShopHelpers.GetShopOffersAmount();

    public bool OffersAvailable => IsShopUnlocked && OffersAmount > 0;
}
