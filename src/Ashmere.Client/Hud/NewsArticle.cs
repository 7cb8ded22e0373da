namespace Ashmere.UX.Popup;

/// <summary>A piece of news in full.</summary>
public sealed class NewsArticle : PopupBase
{
    private WayTo? _way;

    public UiText TitleLabel { get; set; } = null!;
    public UiText MessageLabel { get; set; } = null!;
    public UiText SenderNameLabel { get; set; } = null!;

    /// <summary>Hidden for those who don't show their face.</summary>
    public UiImage SenderImage { get; set; } = null!;

    /// <summary>Leads to the stalls of a fair that still take tokens.</summary>
    public SceneObject ShopButton { get; set; } = null!;

    public Color LinkColor { get; set; }

    /// <param name="title">What has happened.</param>
    /// <param name="senderName">Who tells of it.</param>
    /// <param name="text">All of it.</param>
    /// <param name="senderIcon">His face.</param>
    /// <param name="way">To what it is about.</param>
    public void Init(string title, string senderName, string text, Sprite? senderIcon, WayTo? way = null)
    {
        (TitleLabel.Text, SenderNameLabel.Text) = (title, senderName);
        MessageLabel.Text = TextHelpers.Linkify(text, LinkColor, needProtocol: false);
        SenderImage.Sprite = senderIcon;
        SenderImage.Owner.Parent!.Active = senderIcon != null;
        _way = way;
        ShopButton.Active = way != null;
    }

    /// <summary>Whoever is on the air is known by face.</summary>
    public void InitEvent(NewsItem newsItem) => Init(
        newsItem.Title ?? "", NewsViewModel.GetSenderName(newsItem), newsItem.Content ?? "",
        SpriteDefinitions.Instance.GetData("Hero" + newsItem.SenderName, SpriteCategory.Items)?.PortraitIcon);

    public void OnClickShop()
    {
        OnClickClose();
        _way?.Go();
    }

    public void OnClickClose() => PopupManager.Instance.Close(this);
}
