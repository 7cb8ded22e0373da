namespace Korvane.Sdk.Cache;

using System.Security.Cryptography;
using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Newtonsoft.Json;

/// <summary>
/// Keeps downloaded content of one type on the device, the newest first. Each content lies in a file named by its
/// checksum, which several entries may share. What can't be read unharmed is forgotten, so that it is fetched again.
/// </summary>
public sealed class ClientContentCache
{
    private const string IndexFile = "index";

    private static readonly ILog s_log = LogManager.GetLogger<ClientContentCache>();

    private readonly List<CacheFile> _files = [];
    private readonly string _cachePath;
    private readonly long _maxFiles;

    public ClientContentCache(string contentType, long maxFiles)
    {
        if (string.IsNullOrEmpty(contentType))
            throw new ArgumentException("contentType not defined");
        if (maxFiles <= 0)
            throw new ArgumentException("maxFiles must be greater than 0");

        _cachePath = $"{RootPath}/{contentType}";
        _maxFiles = maxFiles;
        try
        {
            Directory.CreateDirectory(_cachePath);
            if (File.Exists(GetFilePath(IndexFile)))
                _files = JsonConvert.DeserializeObject<List<CacheFile>>(File.ReadAllText(GetFilePath(IndexFile))) ?? [];
            s_log.Trace(() => $"Content {contentType} files {_files.Count}");
        }
        catch (Exception e)
        {
            s_log.Error(() => e.Message);
        }
    }

    public static string RootPath => $"{World.Current.Use<Folders>().Persistent}/ContentCache";

    /// <summary>Wipes every cache when it was filled by another version of the game.</summary>
    public static void CheckVersion(string gameVersion)
    {
        try
        {
            var versionFile = $"{RootPath}/version.txt";
            if (File.Exists(versionFile) && File.ReadAllText(versionFile).Trim() == gameVersion)
                return;

            World.Current.Log.Info("ClientContentCache.CheckVersion clearing cache");
            DeleteAll();
            SafeFile.MakeFolder(RootPath);
            File.WriteAllText(versionFile, gameVersion);
        }
        catch (Exception e)
        {
            World.Current.Log.Error($"ClientContentCache.CheckVersion {e.Message}");
        }
    }

    public static void DeleteAll()
    {
        try
        {
            if (Directory.Exists(RootPath))
                Directory.Delete(RootPath, recursive: true);
        }
        catch (Exception e)
        {
            World.Current.Log.Error($"ClientContentCache.DeleteAll {e.Message}");
        }
    }

    public static byte[] CalculateChecksum(byte[] content) => MD5.HashData(content);

    public static bool IsMatching(byte[] a, byte[] b) => a.AsSpan().SequenceEqual(b);

    public static string GetChecksumString(byte[] checksum) => Convert.ToHexStringLower(checksum);

    /// <summary>The checksums of all contents that came under this id, newest first.</summary>
    public List<byte[]> GetChecksums(string id) => [.. _files.Where(file => file.Id == id).Select(file => file.Checksum)];

    /// <summary>The unharmed content, or null.</summary>
    public byte[]? GetContent(byte[] checksum)
    {
        var path = GetFilePath(GetChecksumString(checksum));
        s_log.Trace(() => $"GetContent {path}");
        try
        {
            var content = File.ReadAllBytes(path);
            return IsMatching(CalculateChecksum(content), checksum) ? content : throw new IOException("Checksum mismatch");
        }
        catch (Exception e)
        {
            s_log.Error(() => $"GetContent {e.Message}");
            DeleteContent(checksum);
            return null;
        }
    }

    public byte[]? GetContentByUrl(string url) => GetContent(_files.Find(file => file.Url == url));

    public byte[]? GetContentById(string id) => GetContent(_files.Find(file => file.Id == id));

    /// <summary>Keeps the content as the newest entry and drops the oldest ones beyond the maximum.</summary>
    public void SetContent(string? id, string? url, byte[]? checksum, byte[] content)
    {
        if (checksum is not { Length: > 0 })
            checksum = CalculateChecksum(content);

        var isStored = IsUsed(checksum);
        var same = _files.FindIndex(file => file.Id == id && IsMatching(file.Checksum, checksum));
        if (same >= 0)
            _files.RemoveAt(same);

        _files.Insert(0, new CacheFile { Id = id, Url = url, Checksum = checksum });
        while (_files.Count > _maxFiles)
        {
            var oldest = _files[^1].Checksum;
            _files.RemoveAt(_files.Count - 1);
            if (!IsUsed(oldest))
                DeleteFile(GetChecksumString(oldest));
        }

        if (!isStored)
            WriteFile(GetChecksumString(checksum), content);
        WriteIndex();
    }

    public void DeleteContent(byte[] checksum)
    {
        if (_files.RemoveAll(file => IsMatching(file.Checksum, checksum)) > 0)
            DeleteFile(GetChecksumString(checksum));
        WriteIndex();
    }

    public void WriteFile(string filename, byte[] content)
    {
        var path = GetFilePath(filename);
        s_log.Trace(() => $"WriteFile {path}");
        try
        {
            File.WriteAllBytes(path, content);
        }
        catch (Exception e)
        {
            s_log.Error(() => $"WriteFile {e.Message}");
        }
    }

    public void DeleteFile(string filename)
    {
        var path = GetFilePath(filename);
        s_log.Trace(() => $"DeleteFile {path}");
        try
        {
            File.Delete(path);
        }
        catch (Exception e)
        {
            s_log.Error(() => $"DeleteFile {e.Message}");
        }
    }

    private byte[]? GetContent(CacheFile? file) => file == null ? null : GetContent(file.Checksum);

    private string GetFilePath(string filename) => $"{_cachePath}/{filename}.txt";

    private bool IsUsed(byte[] checksum) => _files.Exists(file => IsMatching(file.Checksum, checksum));

    private void WriteIndex() => WriteFile(IndexFile, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(_files)));
}
