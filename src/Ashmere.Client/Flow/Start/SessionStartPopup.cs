namespace Ashmere.UX.Popup;

/// <summary>Reminds whoever walks to look where he goes. It stays long enough to be read.</summary>
public sealed class SessionStartPopup : PopupBase
{
    private Action? _onClose;
    private float _timeOpen;

    public UiButton CloseButton { get; set; } = null!;

    /// <summary>Seconds until it can be closed.</summary>
    public float CloseDelay { get; set; } = 1.5f;

    public void Init(Action? onClose) => _onClose = onClose;

    public override void OnOpen()
    {
        base.OnOpen();
        _timeOpen = 0;
        CloseButton.Interactable = false;
    }

    public void OnCloseClicked()
    {
        var onClose = _onClose;
        _onClose = null;
        onClose?.Invoke();
        PopupManager.Instance.Close(this);
        StoryManager.Instance.Event(GameEvent.AcknowledgeWarningDisclaimer, null);
    }

    protected override void OnFrame()
    {
        _timeOpen += World.Clock.UnscaledDelta;
        if (!CloseButton.Interactable && _timeOpen >= CloseDelay)
            CloseButton.Interactable = true;
    }
}
