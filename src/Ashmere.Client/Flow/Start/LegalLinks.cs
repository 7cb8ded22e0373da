namespace Ashmere.UX.Popup;

/// <summary>Opens the makers' legal texts in the browser.</summary>
public static class LegalLinks
{
    public static void OpenTermsOfService() => Open("TermsOfService.Url", "The terms of service link from localization was empty");

    public static void OpenPrivacyPolicy() => Open("PrivacyPolicy.Url", "The privacy policy link from localization was empty");

    private static void Open(string textId, string ifEmpty)
    {
        var address = Localization.Instance.GetText(textId);
        if (address.Length == 0)
            throw new InvalidOperationException(ifEmpty);

        World.Current.Use<Device>().Open(address);
    }
}
