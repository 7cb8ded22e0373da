namespace Ashmere.UX.Popup;

/// <summary>Tells that a part of the game is closed, and whether a newer version opens it.</summary>
public sealed class FeatureDisabledPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Init(FeatureDisabledPopupMode mode, PlayerModel player, bool showContinueButton, Action? onCloseCallBack) =>
        Controller.Bind(new FeatureDisabledViewModel(mode, player, showContinueButton, onCloseCallBack));
}
