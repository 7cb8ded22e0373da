namespace Ashmere.UX.Popup;

/// <summary>Invites the player to tie his game to an account, so that it survives the device.</summary>
public sealed class AccountLinkPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Init(PlayerModel player, Action? onSignInClicked, Action? onDeclineClicked) =>
        Controller.Bind(new AccountLinkViewModel(player, () => Answer(onSignInClicked), () => Answer(onDeclineClicked)));

    private void Answer(Action? action)
    {
        action?.Invoke();
        PopupManager.Instance.Close(this);
    }
}
