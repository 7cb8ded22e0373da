namespace Ashmere.Client.Services;

using Korvane.Sdk.Logging;

/// <summary>Loads pictures from the web and keeps them until the game ends.</summary>
/// <param name="cacheType">The type of content under which the device keeps the files.</param>
public sealed class SpriteProvider(string cacheType)
{
    private static readonly ILog s_log = LogManager.GetLogger<SpriteProvider>();
    private readonly Dictionary<string, Sprite> _cache = [];

    public Sprite? GetCachedSprite(string id) => _cache.GetValueOrDefault(id);

    /// <param name="onLoaded">Gets null when there is no such picture; called at once if the picture is at hand.</param>
    public void LoadSprite(string id, string url, PictureSettings settings, Action<Sprite?> onLoaded)
    {
        if (GetCachedSprite(id) is { } known)
        {
            onLoaded(known);
            return;
        }

        s_log.Debug(() => $"Loading image {id} from {url}");
        ClientContentService.LoadCdnContent(url, id, cacheType, data =>
        {
            var sprite = Read(id, data, settings);
            if (sprite == null)
                s_log.Error(() => $"Failed to load image: {id} from {url}");
            onLoaded(sprite);
        });
    }

    private Sprite? Read(string id, byte[]? data, PictureSettings settings)
    {
        if (data == null)
            return null;
        s_log.Debug(() => $"Loaded image {id} ({data.Length / 1024}kB)");
        if (World.Current.Use<PictureReader>().Read(data, id) is not { } picture)
            return null;
        return _cache[id] = settings.Apply(picture, id);
    }
}
