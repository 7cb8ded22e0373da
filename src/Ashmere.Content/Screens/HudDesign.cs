using Korvane.Sdk.UX.Popup;

namespace Ashmere.Content.Screens;

/// <summary>The scene of a head-up display, which stands in no order with popups.</summary>
public abstract class HudDesign<T> : PopupDesign<T> where T : PopupBase
{
    public sealed override void OpenPreview(PopupManager.OpenFlags flags = PopupManager.OpenFlags.Default) => PopupManager.Instance.OpenHud<T>(flags, Preview);
}
