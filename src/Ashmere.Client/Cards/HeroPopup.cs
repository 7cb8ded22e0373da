namespace Ashmere.UX.Popup;

/// <summary>The smallest popup there can be, to try out how popups come and go.</summary>
public sealed class HeroPopup : PopupBase
{
    public void Close() => PopupManager.Instance.Close(this);
}
