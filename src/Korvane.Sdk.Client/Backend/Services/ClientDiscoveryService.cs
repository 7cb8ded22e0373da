namespace Korvane.Sdk.ModelFramework;

using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>Keeps the discoverable records as files in offline use. Online the backend has them.</summary>
/// <param name="storage">Stores the records together with the models that they speak of; null online.</param>
public sealed class ClientDiscoveryService(ClientStorageService? storage) : IDiscoveryService
{
    internal const string FolderName = "Discovery";

    private static readonly ILog s_log = LogManager.GetLogger<ClientDiscoveryService>();

    private readonly JsonSerializer _serializer = new();

    private static string Folder => Path.Combine(World.Current.Use<Folders>().Persistent, FolderName);

    public static void ClearAllPlayerDiscoverables()
    {
        if (!Directory.Exists(Folder))
            return;

        foreach (var path in Directory.GetFiles(Folder))
        {
            s_log.Info(() => $"Deleting discoverable: {path}");
            File.Delete(path);
        }
    }

    /// <summary>A record's JSON, or null when it was never saved here or can't be read.</summary>
    public byte[]? LoadDiscoverable(string typeName, string id)
    {
        var name = GetFileName(typeName, id);
        s_log.Debug(() => $"Load discoverable: {name}");
        var record = storage?.ReadFile(name);
        if (record == null)
            s_log.Warn(() => $"No discovery at path: '{name}'");
        else if (FindType(typeName) is { } type && Read(record, type) == null)
            return null;

        return record;
    }

    /// <summary>The records that a named query finds, each as its JSON.</summary>
    public List<byte[]> Search(string typeName, string queryName, string[] parameters)
    {
        var type = FindType(typeName);
        return type == null || storage == null ? [] : [.. storage.FindFiles(FolderName, typeName + "_").Select(storage.ReadFile).OfType<byte[]>()
            .Where(record => Read(record, type) is ISearchable found && found.Matches(queryName, parameters))];
    }

    public void SaveDiscoverable(Guid id, IDiscoverable discoverable) => SaveDiscoverable(id.ToString(), discoverable);

    public void SaveDiscoverable(string id, IDiscoverable discoverable)
    {
        if (storage == null)
            return;

        var name = GetFileName(discoverable.GetType().Name, id);
        s_log.Debug(() => $"Save discoverable: {name}");
        storage.SaveFileWithNext(name, _serializer.Serialize(discoverable));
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

    private static Type? FindType(string typeName) => SdkTypeResolver.Types.FirstOrDefault(type => type.Name == typeName && type.IsAssignableTo(typeof(IDiscoverable)));

    /// <summary>Null for a damaged record: whoever asks goes on without it, and it is written anew with the next change.</summary>
    private object? Read(byte[] record, Type type)
    {
        try
        {
            return _serializer.DeserializeArray(record, type).FirstOrDefault();
        }
        catch (SdkSerializerException error)
        {
            s_log.Warn(() => $"A discovery can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Ids come from outside, and may lead nowhere but into the folder.</summary>
    private static string GetFileName(string typeName, string id) =>
        Path.Combine(FolderName, Path.GetRelativePath(Folder, Folders.PathBelow(Folder, $"{typeName}_{id}.txt")));
}
