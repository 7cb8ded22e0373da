using Ashmere.Client.Services;
using Korvane.Sdk.UX.Popup;

/// <summary>Asks who moves faster than a walker to look at the road. Only a passenger may go on.</summary>
public sealed class SpeedWarningPopup : PopupBase
{
    private PlayerSpeedController? _playerSpeedController;

    public bool IsPassenger { get; private set; }

    public void Initialize(PlayerSpeedController playerSpeedController) => _playerSpeedController = playerSpeedController;

    public void OnCloseWarningClick()
    {
        PopupManager.Instance.Close(this);
        UpdateIsPassenger(true);
    }

    public void UpdateIsPassenger(bool isPassenger)
    {
        _playerSpeedController?.IsPassenger = isPassenger;
        IsPassenger = isPassenger;
    }

    protected override void OnStart() => UpdateIsPassenger(false);
}
