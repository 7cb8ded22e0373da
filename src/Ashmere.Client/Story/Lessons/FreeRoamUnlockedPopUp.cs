namespace Ashmere.UX.Popup;

/// <summary>Tells that the player can walk without getting up. Whoever opened it closes it.</summary>
public sealed class FreeRoamUnlockedPopUp : PopupBase
{
    private Action? _callback;

    public UiButton OkButton { get; set; } = null!;

    public void Initialize(Action callback)
    {
        _callback = callback;
        OkButton.Clicked.Clear();
        OkButton.Clicked.Listen(OnOkClick);
    }

    /// <summary>Whoever leaves it without the button has read it, too.</summary>
    public override void OnClose()
    {
        base.OnClose();
        OnOkClick();
    }

    private void OnOkClick()
    {
        var callback = _callback;
        _callback = null;
        callback?.Invoke();
    }
}
