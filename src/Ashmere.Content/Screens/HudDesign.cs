namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using Korvane.Sdk.UX.Popup;

/// <summary>The scene of a head-up display, which stands in no order with popups.</summary>
public abstract class HudDesign<T> : PopupDesign<T> where T : PopupBase
{
    protected override UISoundType Sound => UISoundType.None;

    public sealed override void OpenPreview(PopupManager.OpenFlags flags = PopupManager.OpenFlags.Default) => PopupManager.Instance.OpenHud<T>(flags, Preview);
}
