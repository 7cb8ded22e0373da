namespace Ashmere.UX;

/// <summary>A piece of news on the map. One without published pictures bears those of the game: the sender's face, and the fair.</summary>
public sealed class NewsViewModel(NewsItem newsItem, PlayerModel player) : ViewModelBase
{
    private static readonly Color s_linkColor = Color.Hex("#0000FF");

    public NewsItem NewsItem { get; } = newsItem;

    public bool IsSeen => player.HasSeenNews(NewsItem.Id);

    /// <summary>News of what is to come name its day.</summary>
    public string Description { get; } = TextHelpers.Linkify(
        newsItem.Abstract?.Replace("{0}", DateTimeHelpers.PrettyDay(newsItem.DisplayDate)), s_linkColor, needProtocol: false);

    public string SenderName => GetSenderName(NewsItem);

    public string TimeSinceText => DateTimeHelpers.PrettyDay(NewsItem.DisplayDate);

    public bool HasTimerText => TimerText.Length > 0;

    public string TimerText => NewsItem.Category ?? "";

    public Sprite? ThumbnailImage => FindImage("ThumbnailUrl", NewsItem.ThumbnailUrl) ?? FindLargeImage() ?? GetSenderImage();

    /// <summary>As <see cref="TakeLargeImage"/> found it. Who reads keeps it: the words would jump if one arrived above them.</summary>
    public Sprite? LargeImage { get; private set; }

    public bool HasLargeImage => LargeImage != null;

    public Sprite? SenderImage => GetSenderImage();

    private bool IsInSummer => DateTime.UnixEpoch.AddMilliseconds(NewsItem.DisplayDate).Month is >= 4 and <= 9;

    /// <summary>Heroes are called as everywhere else.</summary>
    public static string GetSenderName(NewsItem newsItem) => Ged.Instance.Find<Hero>("Hero" + newsItem.SenderName) is { } hero
        ? Localization.Instance.GetText(hero.Id + ".Name")
        : newsItem.SenderName ?? "";

    public void TakeLargeImage() => LargeImage = FindLargeImage();

    public Sprite? GetSenderImage() =>
        FindImage("SenderImageUrl", NewsItem.SenderImageUrl) ?? SpriteDefinitions.Instance.GetData("Hero" + NewsItem.SenderName, SpriteCategory.Items)?.PortraitIcon;

    private Sprite? FindLargeImage() => FindImage("ImageUrl", NewsItem.ImageUrl) ?? (string.IsNullOrEmpty(NewsItem.EventId)
        ? null
        : SpriteDefinitions.Instance.GetSpriteFromCategory(IsInSummer ? "NewsSummerFair" : "NewsFair", SpriteCategory.UserDefined));

    private Sprite? FindImage(string name, string? url) =>
        string.IsNullOrEmpty(url) ? null : SpriteDefinitions.Instance.GetSpriteFromCategory($"{NewsItem.Title}-{name}", SpriteCategory.Downloaded);
}
