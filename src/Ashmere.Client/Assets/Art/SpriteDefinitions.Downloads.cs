/*
 * Registers published pictures in the catalogue and drives their downloads through the states of
 * SpriteDownloader. No timer runs here: lookups through GetData, startup loading and
 * GiveLoaderPulse call StartLoad repeatedly, and it decides whether a fetch or retry is due.
 * EndLoad records the result; a picture without a category is then complete, while one with a
 * category waits until CheckDependencies finds the others arrived or failed for good.
 */
namespace Ashmere.Client.Services;

/// <summary>Pictures that the web publishes: news, promotions, products, mission icons, the loading screen.</summary>
public sealed partial class SpriteDefinitions
{
    private const string CacheType = "DownloadableIcons";

    private static readonly SpriteProvider s_spriteProvider = new(CacheType);
    /// <summary>
    /// Both settings are read at first use and then kept, so a later change to the configuration
    /// has no effect while the game runs.
    /// </summary>
    private static int? s_retryTimes;
    private static float? s_retryDelay;

    private static int RetryTimes => s_retryTimes ??= Ged.Instance.GetConfig<int>("ImageDownloadRetryTimes");
    private static float RetryDelay => s_retryDelay ??= Ged.Instance.GetConfig<int>("ImageDownloadRetryDelay");

    /// <summary>Registers a picture, anew if the id is known. It is fetched when a screen first asks for it.</summary>
    /// <param name="placeholderId">The entry whose icon shows until the picture has arrived.</param>
    public void AddDownloadableSprite(
        string spriteId, string url, IconType iconType = IconType.Icon, string category = "", string placeholderId = "", bool loadOnStartup = false,
        PictureSettings? settings = null)
    {
        if (string.IsNullOrEmpty(url))
            return;

        // The lookup skips loading so that it does not start the old downloads of an entry about
        // to get a new one. The normal and small pictures of one id share this entry.
        var data = GetData(spriteId, SpriteCategory.Downloaded, skipLoad: true);
        if (data == null)
            DownloadedSprites.Add(data = new SpriteData { Name = spriteId });
        var placeholder = string.IsNullOrEmpty(placeholderId) ? null : GetData(placeholderId, SpriteCategory.NonDownloaded);
        data.Category = category;
        data.LoadOnStartup = loadOnStartup;
        // Each registration starts with a fresh state and retry count. A fetch still running for
        // the old downloader writes its result to that old object only. The type in the id keeps
        // the two sizes apart on the device, as in "Icon-x" and "SmallIcon-x".
        var downloader = new SpriteDownloader { Id = $"{iconType}-{spriteId}", Url = url, Parent = data, Settings = settings ?? new PictureSettings() };
        if (iconType == IconType.SmallIcon)
        {
            data.SmallIcon = placeholder?.SmallIcon ?? data.SmallIcon;
            data.SmallDownloadedIcon = downloader;
        }
        else
        {
            data.Icon = placeholder?.Icon ?? data.Icon;
            data.DownloadedIcon = downloader;
        }
    }

    /// <summary>Lets the game's own entries show the pictures that were published under their names.</summary>
    public void LinkDownloadableContent()
    {
        foreach (var downloaded in DownloadedSprites)
        {
            if (downloaded.DownloadedIcon == null && downloaded.SmallDownloadedIcon == null)
                continue;
            foreach (var data in ItemSprites.Concat(UserDefinedSprites))
            {
                // Names are compared whole, even for entries that match by prefix. The downloaders
                // are shared, not copied, so one fetch serves both entries. Both slots are
                // replaced together: a missing small picture clears that slot.
                if (data.Name == downloaded.Name)
                    (data.DownloadedIcon, data.SmallDownloadedIcon) = (downloaded.DownloadedIcon, downloaded.SmallDownloadedIcon);
            }
        }
    }

    public void LoadOnStartup()
    {
        foreach (var data in DownloadedSprites)
        {
            if (data.LoadOnStartup)
                LoadDownloadableIcon(data);
        }
    }

    /// <summary>Begins and repeats the downloads of an entry. Whoever waits for its pictures calls this again and again.</summary>
    public static void LoadDownloadableIcon(SpriteData data)
    {
        StartLoad(data.DownloadedIcon);
        StartLoad(data.SmallDownloadedIcon);
    }

    public static void GiveLoaderPulse()
    {
        foreach (var data in Instance.DownloadedSprites)
            LoadDownloadableIcon(data);
    }

    public static IEnumerable<string> GetAllDependencyCategories() =>
        Instance.DownloadedSprites.Select(data => data.Category).Where(category => !string.IsNullOrEmpty(category)).Distinct();

    public static void CheckAllDependencies()
    {
        foreach (var category in GetAllDependencyCategories().ToList())
            CheckDependencies(category);
    }

    /// <summary>The picture of the loading screen, from the device if it was shown before. Gives null if there is none.</summary>
    public static void GetSpriteFromCache(string id, string url, Action<Sprite?> onLoaded) =>
        ClientContentService.LoadCdnContent(url, id, CacheType, data =>
            onLoaded(data == null ? null : World.Current.Use<PictureReader>().Read(data, id)));

    private static void StartLoad(SpriteDownloader? downloader)
    {
        var now = World.Current.Clock.Time;
        switch (downloader?.State)
        {
            case null or SpriteDataDownloadState.Downloading or SpriteDataDownloadState.Complete or SpriteDataDownloadState.Failure:
            // The time condition applies to this label only. With a delay of 10, a download that
            // failed at 100 is left alone at 105 and goes on from 110.
            case SpriteDataDownloadState.WaitingForDependency or SpriteDataDownloadState.PendingRetry when now - downloader.DownloadFailTime < RetryDelay:
                return;
            case SpriteDataDownloadState.WaitingForDependency:
                // This picture has already arrived, so it is not fetched again. The new time
                // limits these checks to one per delay. They also release it after another member
                // has failed for good, since that change triggers no check itself.
                downloader.DownloadFailTime = now;
                CheckDependencies(downloader.Parent.Category);
                return;
        }

        // With a limit of 3 the fourth failure raises the count to 4, and the next due call gives
        // up: one first attempt and three retries.
        if (downloader.RetryTimes > RetryTimes)
        {
            downloader.ChangeDownloadState(SpriteDataDownloadState.Failure);
            return;
        }

        // Set before the fetch, so that further calls return early and a callback that ran at once
        // would not have its state overwritten.
        downloader.ChangeDownloadState(SpriteDataDownloadState.Downloading);
        s_spriteProvider.LoadSprite(downloader.GetHashID(), downloader.Url, downloader.Settings, sprite => EndLoad(downloader, sprite));
    }

    private static void EndLoad(SpriteDownloader downloader, Sprite? sprite)
    {
        // Stored first, because CheckDependencies judges by the icon, not the state, whether a
        // picture has arrived.
        downloader.Icon = sprite;
        if (sprite != null && string.IsNullOrEmpty(downloader.Parent.Category))
        {
            downloader.ChangeDownloadState(SpriteDataDownloadState.Complete);
            return;
        }

        downloader.DownloadFailTime = World.Current.Clock.Time;
        if (sprite == null)
        {
            downloader.ChangeDownloadState(SpriteDataDownloadState.PendingRetry);
            downloader.RetryTimes++;
        }
        else
        {
            downloader.ChangeDownloadState(SpriteDataDownloadState.WaitingForDependency);
            CheckDependencies(downloader.Parent.Category);
        }
    }

    /// <summary>The pictures of a category are complete together, with the last one. None waits for one that has failed for good.</summary>
    private static void CheckDependencies(string category)
    {
        var members = Instance.DownloadedSprites.FindAll(data => data.Category == category);
        List<SpriteDownloader> downloads = [.. members.SelectMany(data => new[] { data.DownloadedIcon, data.SmallDownloadedIcon }).OfType<SpriteDownloader>()];
        downloads.RemoveAll(download => download.State == SpriteDataDownloadState.Failure);
        if (downloads.TrueForAll(download => download.IsDownloadComplete))
            downloads.ForEach(download => download.ChangeDownloadState(SpriteDataDownloadState.Complete));
        else
            downloads.FindAll(download => !download.IsDownloadComplete).ForEach(StartLoad);
    }
}
