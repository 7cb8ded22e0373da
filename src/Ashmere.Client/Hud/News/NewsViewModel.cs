namespace Ashmere.UX;

/// <summary>A piece of news on the map. One without published pictures bears those of the game: the sender's face, and the fair.</summary>
public sealed class NewsViewModel(NewsItem newsItem, PlayerModel player) : ViewModelBase
{
    /// <summary>Stands for their number in the words.</summary>
    private const string Tokens = "{1}";

    /// <summary>Tells by which signs the story goes on.</summary>
    private const string WayToStory = "GoodEvening";

    private static readonly Color s_linkColor = Color.Hex("#0000FF");

    private string? _description;
    private int _describedTokens;

    public NewsItem NewsItem { get; } = newsItem;

    public bool IsSeen => player.HasSeenNews(NewsItem.Id);

    /// <summary>News of what is to come name its day, and those of a fair's end the tokens that the player still has.</summary>
    public string Description
    {
        get
        {
            var tokens = CountTokens(NewsItem, player);
            if (_description != null && tokens == _describedTokens)
                return _description;
            _describedTokens = tokens;
            var text = NewsItem.Abstract?.Replace("{0}", DateTimeHelpers.PrettyDay(NewsItem.DisplayDate)).Replace(Tokens, TextHelpers.Prettify(tokens));
            return _description = TextHelpers.Linkify(text, s_linkColor, needProtocol: false);
        }
    }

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

    /// <summary>Whether the news are about tokens, of which the player has none, or about a story that he has played to its end.</summary>
    public static bool IsPointless(NewsItem newsItem, PlayerModel player) => newsItem.Id == WayToStory
        ? player.StorylineProgress is { CurrentMission: null }
        : newsItem.Abstract?.Contains(Tokens) == true && CountTokens(newsItem, player) == 0;

    /// <summary>Heroes are called as everywhere else.</summary>
    public static string GetSenderName(NewsItem newsItem) => Ged.Instance.Find<Hero>("Hero" + newsItem.SenderName) is { } hero
        ? Localization.Instance.GetText(hero.Id + ".Name")
        : newsItem.SenderName ?? "";

    public void TakeLargeImage() => LargeImage = FindLargeImage();

    public Sprite? GetSenderImage() =>
        FindImage("SenderImageUrl", NewsItem.SenderImageUrl) ?? SpriteDefinitions.Instance.GetData("Hero" + NewsItem.SenderName, SpriteCategory.Items)?.PortraitIcon;

    private static int CountTokens(NewsItem newsItem, PlayerModel player) =>
        Ged.Instance.Find<EventCalendar>(newsItem.EventId ?? "") is { } fair ? player.GetItemAmount(fair.RewardItem) : 0;

    private Sprite? FindLargeImage() => FindImage("ImageUrl", NewsItem.ImageUrl) ?? (string.IsNullOrEmpty(NewsItem.EventId)
        ? null
        : SpriteDefinitions.Instance.GetSpriteFromCategory(IsInSummer ? "NewsSummerFair" : "NewsFair", SpriteCategory.UserDefined));

    private Sprite? FindImage(string name, string? url) =>
        string.IsNullOrEmpty(url) ? null : SpriteDefinitions.Instance.GetSpriteFromCategory($"{NewsItem.Title}-{name}", SpriteCategory.Downloaded);
}
