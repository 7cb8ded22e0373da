namespace Korvane.Sdk.ModelFramework;

using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>Keeps the player's discoverable records as files in offline use. Online the backend has them.</summary>
public sealed class ClientDiscoveryService : IDiscoveryService
{
    private static readonly ILog s_log = LogManager.GetLogger<ClientDiscoveryService>();

    /// <summary>One for the process, because the offline transport reads the records without knowing the service.</summary>
    private static bool s_offline;

    private readonly JsonSerializer _serializer = new();

    public ClientDiscoveryService(bool offline) => s_offline = offline;

    public static string GetDiscoveryBasePath() => Path.Combine(World.Current.Use<Folders>().Persistent, "Discovery");

    public static string GetDiscoveryPath(string typeName, string id) => Folders.PathBelow(GetDiscoveryBasePath(), $"{typeName}_{id}.txt");

    /// <summary>A record's JSON, or null when it was never saved here.</summary>
    public static byte[]? LoadDiscoverable(string typeName, string id)
    {
        if (!s_offline)
            return null;

        var path = GetDiscoveryPath(typeName, id);
        s_log.Debug(() => $"Load discoverable: {path}");
        if (File.Exists(path))
            return File.ReadAllBytes(path);

        s_log.Warn(() => $"No discovery at path: '{path}'");
        return null;
    }

    public static void ClearAllPlayerDiscoverables()
    {
        if (!Directory.Exists(GetDiscoveryBasePath()))
            return;

        foreach (var path in Directory.GetFiles(GetDiscoveryBasePath()))
        {
            s_log.Info(() => $"Deleting discoverable: {path}");
            File.Delete(path);
        }
    }

    public void SaveDiscoverable(Guid id, IDiscoverable discoverable) => SaveDiscoverable(id.ToString(), discoverable);

    public void SaveDiscoverable(string id, IDiscoverable discoverable)
    {
        if (!s_offline)
            return;

        var path = GetDiscoveryPath(discoverable.GetType().Name, id);
        s_log.Debug(() => $"Save discoverable: {path}");
        var data = _serializer.Serialize(discoverable);
        try
        {
            SafeFile.Write(path, data);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next change writes it again. Failing the player's command would end his session, on a full disk each time.
            s_log.Error(() => $"Failed to save discoverable: {error.Message}");
        }
    }

    public bool TryCreateDiscoverable(DiscoverySink sink, Guid id, IDiscoverable discoverable) => false;

    public bool TryCreateDiscoverable(DiscoverySink sink, string id, IDiscoverable discoverable) => false;

    public void SaveDiscoverable(DiscoverySink sink, Guid id, IDiscoverable discoverable)
    {
    }

    public void SaveDiscoverable(DiscoverySink sink, string id, IDiscoverable discoverable)
    {
    }

    public void CreateIfNotExist(Guid id, IDiscoverable discoverable)
    {
    }

    public void CreateIfNotExist(string id, IDiscoverable discoverable)
    {
    }
}
