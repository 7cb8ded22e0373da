namespace Ashmere.UX.Popup;

/// <summary>Opens the makers' legal texts: in the browser where they have an address, else those that the game brings along.</summary>
public static class LegalLinks
{
    public static void OpenTermsOfService() => Open("TermsOfService", "The terms of service link from localization was empty");

    public static void OpenPrivacyPolicy() => Open("PrivacyPolicy", "The privacy policy link from localization was empty");

    private static void Open(string document, string ifEmpty)
    {
        var texts = Localization.Instance;
        var address = texts.GetText(document + ".Url");
        if (address.Length == 0)
            throw new InvalidOperationException(ifEmpty);

        if (address.Contains("://"))
            World.Current.Use<Device>().Open(address);
        else
            PopupManager.Instance.Open<MessagePopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
            {
                popup.Initialize(texts.GetText("PlayerSettings." + document), texts.GetText(address, World.Current.Use<Folders>().Persistent), showCloseButton: true);
                CloseByEscape(popup);
            });
    }

    /// <summary>At the first start there is no map yet whose controls would do it.</summary>
    private static void CloseByEscape(PopupBase page)
    {
        var closers = World.Current.Use<InputService>().Closers;
        closers.Add(Close);
        page.Closed += Forget;

        void Close() => PopupManager.Instance.Close(page);

        void Forget()
        {
            closers.Remove(Close);
            page.Closed -= Forget;
        }
    }
}
