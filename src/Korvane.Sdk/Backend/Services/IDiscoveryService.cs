/*
 * Writes discoverable records under a Guid or string id. Only the TryCreate methods report an
 * outcome; the others return nothing.
 */
namespace Vexo.Sdk;

public interface IDiscoveryService
{
    bool TryCreateDiscoverable(DiscoverySink sink, Guid id, IDiscoverable discoverable);

    bool TryCreateDiscoverable(DiscoverySink sink, string id, IDiscoverable discoverable);

    void SaveDiscoverable(DiscoverySink sink, Guid id, IDiscoverable discoverable);

    void SaveDiscoverable(DiscoverySink sink, string id, IDiscoverable discoverable);

    void CreateIfNotExist(Guid id, IDiscoverable discoverable);

    void CreateIfNotExist(string id, IDiscoverable discoverable);

    void SaveDiscoverable(Guid id, IDiscoverable discoverable);

    void SaveDiscoverable(string id, IDiscoverable discoverable);
}

/// <summary>
/// Numbering starts at 1, so an unset value matches none of the named sinks.
/// </summary>
public enum DiscoverySink
{
    Player = 1,
    Shared = 2,
    World = 3,
}
