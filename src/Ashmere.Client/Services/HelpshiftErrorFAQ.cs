namespace Ashmere.Client.Services;

/// <summary>The help desk's page for one error.</summary>
public sealed class HelpshiftErrorFAQ
{
    public bool Active;
    public string Id = "";
    public bool HideHelpshiftButton;
    public string HelpshiftFaqId = "";
    public string HelpshiftFaqIdIOS = "";
    public string HelpshiftFaqIdAndroid = "";
    public List<string> HelpshiftTag = [];
}
