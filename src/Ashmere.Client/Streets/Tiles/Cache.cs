namespace Ashmere.Map.Data;

using System.Security.Cryptography;
using System.Text;
using Korvane.Sdk.Logging;

/// <summary>
/// Fetches files of the map once, turns them into values and keeps these until the game ends. Failures end in the
/// provider's own data, never in an error for the caller.
/// </summary>
public sealed class Cache<T>(DefaultTileDataProviderBase? defaultTileDataProvider)
{
    private const int NotFound = 404, NotModified = 304;
    private const double MostSeconds = 10;
    private static readonly ILog s_log = LogManager.GetLogger<Cache<T>>();
    private readonly Dictionary<string, T?> _cache = [];

    /// <summary>Makes a value of a file; of nothing, when there was neither a file nor data to stand in for it.</summary>
    public delegate T? OnDataDelegate(byte[]? data);

    public delegate void OnGetDelegate(ulong cellId, MapTile tile, T? value);

    public delegate void OnErrorDelegate();

    /// <summary>Deletes what was downloaded into the temporary folder; values already read stay.</summary>
    public static void Purge()
    {
        var folder = Path.Combine(World.Current.Use<Folders>().Temporary, "http");
        if (Directory.Exists(folder))
        {
            foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
                File.Delete(file);
        }

        World.Current.Log.Info("Cache purged");
    }

    public static bool IsDefaultValue(T? item) => EqualityComparer<T>.Default.Equals(item, default);

    /// <summary>Calls <paramref name="onGet"/> once: now, if the value is known, and else when it has come.</summary>
    /// <param name="host">Runs the request. When it is switched off, nobody is called.</param>
    /// <param name="onError">Never called.</param>
    public void Get(ulong cellId, MapTile tile, OnDataDelegate onData, OnGetDelegate onGet, OnErrorDelegate? onError, SceneComponent host, string? urlOverride = null)
    {
        var address = urlOverride ?? defaultTileDataProvider?.GetTileUrl(tile);
        if (string.IsNullOrEmpty(address))
            throw new InvalidOperationException($"Got null or empty url from tile data provider ({defaultTileDataProvider?.GetType().FullName})");
        var key = Convert.ToHexString(SHA1.HashData(Encoding.Unicode.GetBytes(address)));
        if (_cache.TryGetValue(key, out var known) && !IsDefaultValue(known))
            onGet(cellId, tile, known);
        else
            host.StartRoutine(Request(address, key, tile, onData, value => onGet(cellId, tile, value)));
    }

    private IEnumerator Request(string address, string key, MapTile tile, OnDataDelegate onData, Action<T?> onGet)
    {
        var ged = Ged.Instance;
        var retries = ged.GetConfig<int>("Map.PlayableLocations.Retries");
        var increase = ged.GetConfig<int>("Map.PlayableLocations.IncreaseWaitPerRetryMilliseconds");
        var longest = ged.GetConfig<int>("Map.PlayableLocations.MaxWaitMilliseconds");
        // Another request may have brought it meanwhile, or found out that there is nothing.
        if (_cache.TryGetValue(key, out var result))
        {
            onGet(result);
            yield break;
        }

        var cacheable = true;
        for (int attempts = 0, emptyAnswers = 0; ;)
        {
            var file = new Uri(address);
            var downloads = World.Current.Use<Downloads>();
            var download = downloads.Fetch(file);
            // A slow machine would only begin the same work once more.
            var end = downloads.IsMadeHere(file) ? double.PositiveInfinity : World.Current.Clock.RealTime + MostSeconds;
            while (!download.Done)
            {
                yield return null;
                if (World.Current.Clock.RealTime > end)
                    download.Abort();
            }

            if (download.Error == null || download.Status == NotModified)
            {
                result = onData(download.Data ?? []);
                cacheable = download.Status != NotModified && !IsDefaultValue(result);
                // What can't be read may have been cut short on its way.
                if (!IsDefaultValue(result) || ++emptyAnswers > retries)
                    break;
            }
            else if (download.Status is 0 or (>= 200 and < 300))
            {
                attempts++;
                var wait = Math.Min(increase * attempts, longest);
                var retry = attempts;
                s_log.Warn(() => $"GET {address} failed with no response. This was retry {retry}/{retries}. Waiting for {wait}\u00A0ms.");
                yield return Wait.RealSeconds(wait / 1000f);
                if (attempts < retries)
                    continue;
                result = defaultTileDataProvider == null ? default : onData(defaultTileDataProvider.GetDefaultData(tile, 0));
                cacheable = false;
                break;
            }
            else
            {
                if (download.Status != NotFound || defaultTileDataProvider == null)
                    s_log.Error(() => $"GET {address} failed with status code {download.Status}: {download.Error}");
                result = defaultTileDataProvider == null ? default : onData(defaultTileDataProvider.GetDefaultData(tile, download.Status));
                cacheable = download.Status == NotFound;
                break;
            }
        }

        if (cacheable)
            _cache[key] = result;
        onGet(result);
    }
}
