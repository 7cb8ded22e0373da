namespace Ashmere.UX.Popup;

/// <summary>Reminds the player that the world is larger than his street.</summary>
public sealed class WalkingPopup : PopupBase
{
    private Action? _onClose;

    public UiButton ClosePopup { get; set; } = null!;

    public void Init(CommandPipeline pipeline, Action onClose) => _onClose = onClose;

    /// <summary>The lesson waits for it, however the player leaves.</summary>
    public override void OnClose()
    {
        base.OnClose();
        _onClose?.Invoke();
    }

    protected override void OnStart()
    {
        base.OnStart();
        ClosePopup.Clicked.Listen(OnClosePopupClick);
    }

    private void OnClosePopupClick() => PopupManager.Instance.Close(this);
}
