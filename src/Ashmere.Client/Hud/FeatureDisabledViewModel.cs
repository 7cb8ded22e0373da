namespace Ashmere.UX.Popup;

using Ashmere.States;

public sealed class FeatureDisabledViewModel(FeatureDisabledPopupMode mode, PlayerModel player, bool showContinueButton, Action? onCloseCallBack) : ViewModelBase
{
    public string Description => (mode, IsUpdateAvailable) switch
    {
        (FeatureDisabledPopupMode.SharedRegion, true) => Localization.Instance.GetText("FeatureDisabledPopup.Description.SharedRegion"),
        (FeatureDisabledPopupMode.SharedRegion, false) => Localization.Instance.GetText("FeatureDisabledPopup.Description.SharedRegionNoUpdate"),
        (FeatureDisabledPopupMode.Social, true) or (FeatureDisabledPopupMode.MissingContent, _) =>
            Localization.Instance.GetText("FeatureDisabledPopup.Description.Generic"),
        _ => Localization.Instance.GetText("FeatureDisabledPopup.Description.SocialNoUpdate"),
    };

    public bool IsContinueButtonEnabled => showContinueButton;

    public bool IsUpdateAvailable { get; } =
        mode == FeatureDisabledPopupMode.MissingContent || Ged.Instance.GetConfig<bool>("SocialFeatureDisabledPopup.NewUpdateAvailable");

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "OpenUpdate":
                World.Current.Use<Device>().Open(ErrorState.StoreUrl);
                break;
            case "OpenUpdateInfo":
                HelpshiftManager.Instance.ShowFAQs(player);
                break;
            case "ContinuePlaying":
                onCloseCallBack?.Invoke();
                PopupManager.Instance.Close<FeatureDisabledPopup>();
                break;
        }
    }
}
