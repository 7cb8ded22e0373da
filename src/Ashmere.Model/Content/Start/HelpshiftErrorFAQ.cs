namespace Ashmere.Model.Content;

/// <summary>The help-desk page for one error.</summary>
public sealed class HelpshiftErrorFAQ : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Hide the help-desk button on that error popup.</summary>
    public bool HideHelpshiftButton { get; set; }

    /// <summary>The FAQ section to open on every platform.</summary>
    public string HelpshiftFaqId { get; set; } = null!;

    /// <summary>Each platform's FAQ section, used when HelpshiftFaqId is empty.</summary>
    public string HelpshiftFaqIdIOS { get; set; } = null!;
    public string HelpshiftFaqIdAndroid { get; set; } = null!;

    /// <summary>FAQ tags, trimmed and split at single spaces.</summary>
    public string HelpshiftTag { get; set; } = null!;
}
