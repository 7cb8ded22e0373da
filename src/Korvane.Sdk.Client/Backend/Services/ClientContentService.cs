namespace Korvane.Sdk.ModelFramework;

using System.Text.RegularExpressions;
using Korvane.Engine;
using Korvane.Sdk.Cache;
using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>
/// Fetches content: from the reply itself, from the content server or from the device's cache. What arrives with an MD5
/// is only used if it matches. There is one instance for the whole process.
/// </summary>
public sealed partial class ClientContentService : IClientContentService, IContentService
{
    private const int ChecksumLength = 16;

    private static readonly ILog s_log = LogManager.GetLogger<ClientContentService>();
    private static readonly HttpClient s_http = new();

    /// <summary>The joined content of finished loads until somebody takes it.</summary>
    private readonly Dictionary<Guid, byte[]> _contents = [];
    private readonly Dictionary<string, Download> _downloads = [];
    private readonly Dictionary<string, ClientContentCache?> _caches = [];
    private readonly Dictionary<(string Type, string Path), List<byte[]>> _loadedChecksums = [];

    internal ClientContentService() => ClientContentCache.CheckVersion(World.Current.Use<Device>().AppVersion);

    public static ClientContentService Instance
    {
        get => field ??= new ClientContentService();
        internal set;
    } = null!;

    /// <summary>In offline use, the folder whose files may be read as content. Otherwise no address reaches a local file.</summary>
    public string? LocalFolder { get; set; }

    /// <summary>
    /// Fetches one file by its address, from the cache of its content type if it is there. The callback takes null when
    /// the download failed.
    /// </summary>
    public static void LoadCdnContent(string url, string id, string contentType, Action<byte[]?> onData)
    {
        var cache = Instance.GetCache(contentType);
        if (cache?.GetContentByUrl(url) is { } cached)
        {
            onData(cached);
            return;
        }

        var checksum = TryParseChecksum(url);
        Instance.DownloadItem(url, data =>
        {
            data = Check(url, data, checksum);
            if (data != null)
                cache?.SetContent(id, url, checksum, data);

            onData(data);
        });
    }

    /// <summary>The MD5 that an address may end with, as in "map.json.md5-…".</summary>
    public static byte[]? TryParseChecksum(string url) =>
        ChecksumPattern().Match(url) is { Success: true } match ? Convert.FromHexString(match.Groups[1].ValueSpan) : null;

    public void LoadContent(Guid transactionId, string definitionType, string path, List<ClientContentItem> items, Action<bool> onLoaded,
        Action? onRequest, Action<int>? onResponse)
    {
        var cache = GetCache(definitionType);
        var fresh = items.FindAll(item => item.Content != null);
        var remaining = items.Count(item => item.Content == null && item.Url != null);
        foreach (var item in items.FindAll(item => item.Content == null))
        {
            if (item.Url == null)
            {
                item.Content = cache?.GetContent(item.Checksum);
                continue;
            }

            onRequest?.Invoke();
            DownloadItem(item.Url, data =>
            {
                if (data != null)
                    onResponse?.Invoke(data.Length);

                item.Content = Check(item.Url, data, item.Checksum);
                // What lies on this device already needs no second copy.
                if (item.Content != null && LocalFolder == null)
                    fresh.Add(item);

                if (--remaining == 0)
                    Complete();
            });
        }

        if (remaining == 0)
            Complete();

        void Complete()
        {
            foreach (var item in fresh)
                cache?.SetContent(path, item.Url, item.Checksum, item.Content!);

            _loadedChecksums[(definitionType, path)] = [.. items.Select(item => item.Checksum)];
            var isComplete = items.TrueForAll(item => item.Content != null);
            if (isComplete)
                _contents.Add(transactionId, items.Count == 1 ? items[0].Content! : [.. items.SelectMany(item => item.Content!)]);

            onLoaded(isComplete);
        }
    }

    public byte[] GetContent(Guid transactionId) => _contents.Remove(transactionId, out var content)
        ? content
        : throw new KeyNotFoundException($"There is no content for transaction {transactionId}");

    public List<byte[]> GetCachedChecksums(string definitionType, string path) => GetCache(definitionType)?.GetChecksums(path) ?? [];

    public void AbortRequests()
    {
        foreach (var (url, download) in _downloads)
        {
            s_log.Warn(() => $"Aborting {url}");
            download.Cancellation.Cancel();
        }

        _downloads.Clear();
    }

    /// <summary>The checksums of the content that was loaded last for a type and path.</summary>
    public List<byte[]> GetLoadedChecksums(string definitionType, string path) =>
        _loadedChecksums.GetValueOrDefault((definitionType, path)) ?? [];

    /// <summary>The beginnings of those checksums, for the player to read out to support.</summary>
    public string GetLoadedChecksumsStringForUiDisplay(string definitionType, string path) => string.Join(' ',
        GetLoadedChecksums(definitionType, path).Select(checksum => Convert.ToHexStringLower(checksum.AsSpan(0, int.Min(3, checksum.Length)))));

    [GeneratedRegex(@"\.md5\-([0-9a-f]{32})$")]
    private static partial Regex ChecksumPattern();

    private static byte[]? Check(string url, byte[]? data, byte[]? checksum)
    {
        if (data == null || checksum is not { Length: ChecksumLength } || ClientContentCache.IsMatching(ClientContentCache.CalculateChecksum(data), checksum))
            return data;

        s_log.Error(() => $"Checksum mismatch {url}");
        return null;
    }

    private ClientContentCache? GetCache(string contentType)
    {
        if (_caches.TryGetValue(contentType, out var cache))
            return cache;

        var configuration = ContentCacheConfiguration.Instance?.ContentTypes.Find(type => type.ContentType == contentType);
        if (configuration == null)
            s_log.Warn(() => $"No ContentCacheConfiguration for {contentType}");
        else if (configuration.MaxCacheItems > 0)
            cache = new ClientContentCache(contentType, configuration.MaxCacheItems);

        return _caches[contentType] = cache;
    }

    /// <summary>Fetches an address once, however many wait for it.</summary>
    private void DownloadItem(string url, Action<byte[]?> onDownloaded)
    {
        if (_downloads.TryGetValue(url, out var download))
        {
            download.Waiting.Add(onDownloaded);
            return;
        }

        s_log.Trace(() => $"DownloadItem {url}");
        download = new Download();
        download.Waiting.Add(onDownloaded);
        _downloads.Add(url, download);
        var mainThread = World.Current.Use<MainThread>();
        Task.Run(() => Fetch(url, download.Cancellation.Token))
            .ContinueWith(fetch => mainThread.Post(() => Finish(url, download, fetch)), TaskScheduler.Default);
    }

    private async Task<byte[]> Fetch(string url, CancellationToken cancellation)
    {
        // Without its protocol an address would count as a file on this device.
        var address = new Uri(url.StartsWith("//", StringComparison.Ordinal) ? "https:" + url : url);
        if (!address.IsFile)
            return await s_http.GetByteArrayAsync(address, cancellation);

        return LocalFolder != null
            ? await File.ReadAllBytesAsync(Folders.PathBelow(LocalFolder, url), cancellation)
            : throw new UnauthorizedAccessException("Local files are no content");
    }

    private void Finish(string url, Download download, Task<byte[]> fetch)
    {
        if (!_downloads.TryGetValue(url, out var current) || current != download)
            return;

        _downloads.Remove(url);
        if (!fetch.IsCompletedSuccessfully)
            s_log.Warn(() => $"Download of {url} failed: {fetch.Exception?.InnerException?.Message}");

        var data = fetch.IsCompletedSuccessfully ? fetch.Result : null;
        foreach (var onDownloaded in download.Waiting)
            onDownloaded(data);
    }

    private sealed class Download
    {
        public CancellationTokenSource Cancellation { get; } = new();

        public List<Action<byte[]?>> Waiting { get; } = [];
    }
}
