namespace Ashmere.UX;

using System.Text.RegularExpressions;
using Korvane.Sdk.UX.Globalization;

/// <summary>A message of player support, and the items that come with it.</summary>
public sealed partial class SupportCampaignViewModel(SupportCampaign message, Action<string>? onCopyClick, Action<bool>? onCloseClick) : ViewModelBase
{
    public string Title { get; } = message.Title ?? "";

    public string Message { get; } = EscapeSequence().Replace(message.Message ?? "", sequence => Regex.Unescape(sequence.Value));

    public bool HasItems { get; } = message.Items.Count > 0;

    public string Items { get; } = string.Join('\n', message.Items.Select(item => $"{item.Value}x {Localization.Instance.GetText($"{item.Key}.Name")}"));

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "OnCopyClick":
                onCopyClick?.Invoke($"{Title}\n\n{Message}");
                break;
            case "OnCloseClick":
                onCloseClick?.Invoke(HasItems);
                break;
        }
    }

    /// <summary>A backslash before anything else is one that somebody wrote.</summary>
    [GeneratedRegex(@"\\(?:[nrt]|u[0-9A-Fa-f]{4}|x[0-9A-Fa-f]{2}|\W)")]
    private static partial Regex EscapeSequence();
}
