namespace Ashmere.UX;

using System.Globalization;
using Korvane.Sdk.UX.Globalization;

/// <summary>Something from player support: an answer, a lost item, a message.</summary>
/// <param name="supportType">Which of these.</param>
/// <param name="player">To whom it was sent.</param>
/// <param name="item">The message itself; none for an answer of the help desk.</param>
/// <param name="buttonActionCallback">What the button does.</param>
public sealed class PlayerSupportViewModel(NewsFeedPlayerSupportType supportType, PlayerModel player, object? item, Action? buttonActionCallback) : ViewModelBase
{
    public NewsFeedPlayerSupportType SupportType => supportType;

    /// <summary>The player has already gone to read it.</summary>
    public bool InboxShown { get; private set; }

    public string Message => item switch
    {
        GiveItemSupportMessageModel message => $"{GetText("InboxSupportMessage.ItemHasBeenSent")} {message.Amount} {GetText($"{message.ItemId}.Name")}",
        SupportCampaign campaign => GetText("InboxSupportMessage.CampaignHasBeenSent", campaign.Title ?? ""),
        _ when IsActive => GetText("NewsPlayerSupport.Message"),
        _ => GetText("NewsPlayerSupport.NoMessage"),
    };

    public bool IsActive => supportType != NewsFeedPlayerSupportType.Helpshift || (!InboxShown && HelpshiftManager.Instance.UnreadInboxMessagesCount > 0);

    public string MessageCount => (supportType switch
    {
        NewsFeedPlayerSupportType.GiveItem => player.GiveItemSupportMessages.Count,
        NewsFeedPlayerSupportType.Campaign => player.SupportCampaigns.Count,
        _ => HelpshiftManager.Instance.UnreadInboxMessagesCount,
    }).ToString(CultureInfo.InvariantCulture);

    public override void Event(string action, object? target, MviBindingBase? sender)
    {
        if (action != "OnButtonClick")
            return;
        InboxShown |= supportType == NewsFeedPlayerSupportType.Helpshift;
        MarkDirty();
        buttonActionCallback?.Invoke();
    }

    private static string GetText(string id, params object[] arguments) => Localization.Instance.GetText(id, arguments);
}
