namespace Ashmere.Client.Services;

using Korvane.Sdk.UX.Globalization;

/// <summary>The news in the player's language, and which of them he has read.</summary>
public sealed class NewsItemController
{
    private const string DefaultLocalizationPath = "en";

    /// <summary>By language, null while they are on their way: a session loads each content only once.</summary>
    private readonly Dictionary<string, NewsItem[]?> _loaded = [];

    private PlayerModel _player = null!;
    private CommandPipeline _pipeline = null!;
    private string _localizationPath = "";

    public event Action<NewsItem[]>? NewsItemsLoaded;

    public NewsItem[] NewsItems { get; private set; } = [];

    public void Initialize(CommandPipeline pipeline, PlayerModel player)
    {
        (_pipeline, _player) = (pipeline, player);
        Load(Localization.Instance.CurrentLanguage ?? DefaultLocalizationPath);
    }

    public void OnNewsItemsLoaded(NewsItem[] items)
    {
        if (items.Length == 0 && _localizationPath != DefaultLocalizationPath)
        {
            Load(DefaultLocalizationPath);
            return;
        }

        NewsItems = Array.FindAll(items, item =>
            (string.IsNullOrEmpty(item.FeatureUnlockId) || FeatureUnlock.IsCustomFeatureEnabled(_player, Ged.Instance, item.FeatureUnlockId))
            && (string.IsNullOrEmpty(item.FeatureLockId) || !FeatureUnlock.IsCustomFeatureEnabled(_player, Ged.Instance, item.FeatureLockId)));
        NewsItemsLoaded?.Invoke(NewsItems);
    }

    /// <summary>What is worth telling now, the most important first.</summary>
    public List<NewsItem> GetCurrentNews()
    {
        var now = _pipeline.Time;
        return
        [
            .. NewsItems.Where(item => item.startUnixTime <= now && now < item.endUnixTime && ShopGedExtensions.IsValidNewsItem(item, now, _player, Ged.Instance))
                .OrderByDescending(item => item.SortingPriority).ThenByDescending(item => item.DisplayDate),
        ];
    }

    public bool HasSeenNews(string newsItemId) => _player.HasSeenNews(newsItemId);

    public void MarkAsSeen(string newsItemId)
    {
        if (!string.IsNullOrEmpty(newsItemId) && !HasSeenNews(newsItemId))
            _pipeline.ExecuteCommand(new NewsSeenCommand(_player, newsItemId));
    }

    private void Load(string language)
    {
        _localizationPath = language;
        if (!_loaded.TryAdd(language, null))
        {
            if (_loaded[language] is { } known)
                OnNewsItemsLoaded(known);
            return;
        }

        _pipeline.LoadContent<NewsItem[]>("NewsItem/" + language, items =>
        {
            _loaded[language] = items;
            if (language == _localizationPath)
                OnNewsItemsLoaded(items);
        });
    }
}
