namespace Ashmere.UX.Popup;

/// <summary>Lets banned players come back.</summary>
public sealed class UnbanPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Bind(GuildController controller, PlayerInfoController playerInfoController) =>
        Controller.Bind(new UnbanPlayersListViewModel(controller, playerInfoController));

    public void OnCloseClick() => PopupManager.Instance.Close(this);
}
