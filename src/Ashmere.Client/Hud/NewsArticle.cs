namespace Ashmere.UX.Popup;

/// <summary>A piece of news in full.</summary>
public sealed class NewsArticle : PopupBase
{
    public UiText TitleLabel { get; set; } = null!;
    public UiText MessageLabel { get; set; } = null!;
    public UiText SenderNameLabel { get; set; } = null!;

    /// <summary>Hidden for those who don't show their face.</summary>
    public UiImage SenderImage { get; set; } = null!;

    public Color LinkColor { get; set; }

    public void Init(string title, string senderName, string text, Sprite? senderIcon)
    {
        (TitleLabel.Text, SenderNameLabel.Text) = (title, senderName);
        MessageLabel.Text = TextHelpers.Linkify(text, LinkColor, needProtocol: false);
        SenderImage.Sprite = senderIcon;
        SenderImage.Owner.Parent!.Active = senderIcon != null;
    }

    /// <summary>Whoever is on the air is known by face.</summary>
    public void InitEvent(NewsItem newsItem) => Init(
        newsItem.Title ?? "", NewsViewModel.GetSenderName(newsItem), newsItem.Content ?? "",
        SpriteDefinitions.Instance.GetData("Hero" + newsItem.SenderName, SpriteCategory.Items)?.PortraitIcon);

    public void OnClickClose() => PopupManager.Instance.Close(this);
}
