namespace Korvane.Engine;

using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Fetches files from the web or from the game's own folders, and keeps those that have a version. At most five transfers
/// run at once for each server.
/// </summary>
public sealed class Downloads : WorldService
{
    /// <summary>Held by whoever works on the kept files: several may want the same one at once.</summary>
    private readonly Lock _cache = new();
    private readonly ConcurrentDictionary<string, Func<Uri, byte[]>> _ownAnswers = new();
    private MainThread _mainThread = null!;
    private HttpClient _client = MakeClient(new SocketsHttpHandler { MaxConnectionsPerServer = 5, ConnectTimeout = TimeSpan.FromSeconds(5) });

    /// <summary>What answers requests: a test puts its own server here.</summary>
    public HttpMessageHandler Handler
    {
        set => _client = MakeClient(value);
    }

    private string CacheFolder => Path.Combine(World.Use<Folders>().Persistent, "downloads");

    /// <summary>Makes the files of a scheme here, on worker threads, instead of asking anybody for them.</summary>
    public void Answer(string scheme, Func<Uri, byte[]> make) => _ownAnswers[scheme] = make;

    /// <summary>Whether the file is made here: then there is nobody who could fail to answer.</summary>
    public bool IsMadeHere(Uri address) => _ownAnswers.ContainsKey(address.Scheme);

    /// <summary>Whether the file can be had without a transfer.</summary>
    public bool IsCached(Uri address, string version) => address.IsFile || File.Exists(CachePath(address, version));

    /// <param name="version">With a version the file is kept, and taken from there the next time.</param>
    /// <param name="sum">Unless it is 0, what doesn't have this checksum (CRC-32) is refused.</param>
    public Download Fetch(Uri address, string version = "", uint sum = 0)
    {
        var download = new Download(address);
        var kept = version == "" || address.IsFile ? null : CachePath(address, version);
        _ = Task.Run(() => Run(download, kept, sum));
        return download;
    }

    protected internal override void OnAttach() => _mainThread = World.Use<MainThread>();

    private static HttpClient MakeClient(HttpMessageHandler handler) => new(handler) { Timeout = Timeout.InfiniteTimeSpan };

    private async Task Run(Download download, string? kept, uint sum)
    {
        byte[]? data = null;
        string? error = null;
        try
        {
            data = await Load(download, kept, sum).ConfigureAwait(false);
        }
        catch (Exception problem)
        {
            // Whatever it is: somebody waits for the end of the transfer.
            error = problem.Message;
        }

        _mainThread.Post(() => download.End(data, error));
    }

    private async Task<byte[]> Load(Download download, string? kept, uint sum)
    {
        if (_ownAnswers.TryGetValue(download.Address.Scheme, out var make))
            return Check(make(download.Address), sum);
        if (download.Address.IsFile)
            return Check(await File.ReadAllBytesAsync(download.Address.LocalPath, download.Aborted).ConfigureAwait(false), sum);
        if (kept != null && ReadKept(kept, sum) is { } known)
            return known;
        var data = Check(await Transfer(download).ConfigureAwait(false), sum);
        if (kept != null)
            Keep(kept, data);
        return data;
    }

    private byte[]? ReadKept(string path, uint sum)
    {
        lock (_cache)
        {
            if (!File.Exists(path))
                return null;
            var data = File.ReadAllBytes(path);
            if (sum == 0 || Crc32.Of(data) == sum)
                return data;
            // It was damaged on the disk: fetch it anew.
            File.Delete(path);
            return null;
        }
    }

    private void Keep(string path, byte[] data)
    {
        try
        {
            lock (_cache)
            {
                var folder = Path.GetDirectoryName(path)!;
                if (Directory.Exists(folder))
                    Directory.Delete(folder, recursive: true); // older versions
                SafeFile.Write(path, data);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It has arrived all the same, and is fetched again the next time.
            _mainThread.Post(() => World.Log.Warning($"A download can't be kept: {error.Message}"));
        }
    }

    private async Task<byte[]> Transfer(Download download)
    {
        using var answer = await _client.GetAsync(download.Address, HttpCompletionOption.ResponseHeadersRead, download.Aborted).ConfigureAwait(false);
        var status = (int)answer.StatusCode;
        _mainThread.Post(() => download.Status = status);
        if (!answer.IsSuccessStatusCode)
            throw new HttpRequestException(string.IsNullOrEmpty(answer.ReasonPhrase) ? $"status {status}" : answer.ReasonPhrase);
        var expected = answer.Content.Headers.ContentLength ?? 0;
        using var stream = await answer.Content.ReadAsStreamAsync(download.Aborted).ConfigureAwait(false);
        var data = new MemoryStream((int)Math.Min(expected, 1 << 28));
        var part = new byte[64 * 1024];
        for (int count; (count = await stream.ReadAsync(part, download.Aborted).ConfigureAwait(false)) > 0;)
        {
            data.Write(part, 0, count);
            var received = data.Length;
            _mainThread.Post(() => download.Report(received, expected));
        }

        return expected > 0 && data.Length != expected
            ? throw new InvalidDataException($"{data.Length} of {expected} bytes arrived.")
            : data.ToArray();
    }

    private static byte[] Check(byte[] data, uint sum) => sum == 0 || Crc32.Of(data) == sum
        ? data
        : throw new InvalidDataException("The file's checksum is wrong.");

    /// <summary>One folder for each address, so that a new version replaces the old one.</summary>
    private string CachePath(Uri address, string version) => Path.Combine(CacheFolder, Name(address.AbsoluteUri), Name(version));

    private static string Name(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 12);
}
