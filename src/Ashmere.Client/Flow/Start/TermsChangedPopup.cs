namespace Ashmere.UX.Popup;

/// <summary>Tells a player that the terms or the privacy policy changed.</summary>
public sealed class TermsChangedPopup : MessagePopup
{
    private static readonly Dictionary<string, string> s_pages = new()
    {
        ["tos"] = "/terms-use/",
        ["privacy"] = "/privacy-policy/",
        ["fancontent"] = "/fan-content-policy/",
        ["ccpa"] = "/california-notice",
    };

    public TermsChangedPopup() => CloseOnClick = false;

    public TextMeshLink Links { get; set; } = null!;

    /// <summary>The makers' website, to which the four pages belong.</summary>
    public string Website { get; set; } = "";

    public override void OnOpen()
    {
        base.OnOpen();
        Links.Init(s_pages.ToDictionary(page => page.Key, page => (Action<string>)OpenPage));
    }

    private void OpenPage(string link) => World.Use<Device>().Open(Website + s_pages[link]);
}
