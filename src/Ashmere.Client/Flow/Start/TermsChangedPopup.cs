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

    public override void OnOpen()
    {
        base.OnOpen();
        Links.Init(s_pages.ToDictionary(page => page.Key, page => (Action<string>)OpenPage));
    }

    /// <summary>Makers without a website have the two documents that everybody accepts, and all is in those.</summary>
    private void OpenPage(string link)
    {
        if (Ged.Instance.GetConfig<string>("TermsOfService.Website") is { Length: > 0 } website)
            World.Use<Device>().Open(website + s_pages[link]);
        else if (link is "tos" or "fancontent")
            LegalLinks.OpenTermsOfService();
        else
            LegalLinks.OpenPrivacyPolicy();
    }
}
