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

    /// <summary>The joined content of finished loads until somebody takes it.</summary>
    private readonly Dictionary<Guid, byte[]> _contents = [];
    private readonly Dictionary<string, Request> _requests = [];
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
        var remaining = 1;
        foreach (var item in items.FindAll(item => item.Content == null))
        {
            if (item.Url == null)
            {
                item.Content = cache?.GetContent(item.Checksum);
                continue;
            }

            remaining++;
            onRequest?.Invoke();
            DownloadItem(item.Url, data =>
            {
                if (data != null)
                    onResponse?.Invoke(data.Length);

                item.Content = Check(item.Url, data, item.Checksum);
                if (item.Content != null)
                    fresh.Add(item);

                CompleteWithTheLast();
            });
        }

        CompleteWithTheLast();

        void CompleteWithTheLast()
        {
            if (--remaining > 0)
                return;

            foreach (var item in fresh)
                cache?.SetContent(path, item.Url, item.Checksum, item.Content!);

            // Files that came with the game are named without one.
            _loadedChecksums[(definitionType, path)] =
                [.. items.Select(item => item is { Checksum.Length: 0, Content: { } content } ? ClientContentCache.CalculateChecksum(content) : item.Checksum)];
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
        var aborted = _requests.ToList();
        _requests.Clear();
        foreach (var (url, request) in aborted)
        {
            s_log.Warn(() => $"Aborting {url}");
            request.Download.Abort();
        }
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
        // What lies on this device already needs no second copy.
        if (LocalFolder != null)
            return null;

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
        if (_requests.TryGetValue(url, out var request))
        {
            request.Waiting.Add(onDownloaded);
            return;
        }

        if (FindAddress(url) is not { } address)
        {
            s_log.Warn(() => $"{url} is no address of content");
            onDownloaded(null);
            return;
        }

        s_log.Trace(() => $"DownloadItem {url}");
        var download = World.Current.Use<Downloads>().Fetch(address);
        _requests.Add(url, new Request(download, [onDownloaded]));
        download.Completed += _ =>
        {
            // After an abort nobody waits any more.
            if (!_requests.Remove(url, out var finished))
                return;

            if (download.Error != null)
                s_log.Warn(() => $"Download of {url} failed: {download.Error}");

            finished.Waiting.ForEach(waiting => waiting(download.Data));
        };
    }

    private Uri? FindAddress(string url)
    {
        // Without its protocol an address would count as a file on this device.
        if (!Uri.TryCreate(url.StartsWith("//", StringComparison.Ordinal) ? "https:" + url : url, UriKind.Absolute, out var address))
            return null;

        var isAllowed = address.IsFile ? LocalFolder != null && Folders.IsBelow(LocalFolder, url) : address.Scheme is "https" or "http";
        return isAllowed ? address : null;
    }

    private sealed record Request(Download Download, List<Action<byte[]?>> Waiting);
}
