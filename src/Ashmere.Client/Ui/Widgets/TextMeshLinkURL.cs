namespace Ashmere.UX.Popup;

/// <summary>Opens the web addresses in a text that players wrote, once the player has agreed.</summary>
public sealed class TextMeshLinkURL : SceneComponent, IPointerClick
{
    private static readonly string[] s_schemes = ["http://", "https://", "ftp://"];

    /// <summary>The text with the links; without one, that beside this component.</summary>
    public UiText? EventTarget { get; set; }

    public void OnPointerClick(Pointer pointer)
    {
        if ((EventTarget ??= Get<UiText>())?.LinkAt(pointer.Position, pointer.Camera) is not { } link)
            return;
        var address = Array.Exists(s_schemes, scheme => link.StartsWith(scheme, StringComparison.OrdinalIgnoreCase)) ? link : "http://" + link;
        var device = World.Use<Device>();
        PopupManager.Instance.Open<WarningPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Initialize(
            Localization.Instance.GetText("OpenUrlDialog.Title"),
            Localization.Instance.GetText("OpenUrlDialog.Message", address),
            Localization.Instance.GetText("OpenUrlDialog.Ok"),
            () => device.Open(address),
            Localization.Instance.GetText("OpenUrlDialog.Cancel"),
            () => PopupManager.Instance.Close<WarningPopup>(),
            showCloseButton: true,
            onResumeFromPause: null));
    }
}
