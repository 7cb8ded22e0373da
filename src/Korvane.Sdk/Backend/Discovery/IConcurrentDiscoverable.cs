namespace Vexo.Sdk;

/// <summary>A discoverable record whose writes are checked for concurrent change.</summary>
public interface IConcurrentDiscoverable : IDiscoverable
{
    string? Etag { get; set; }
}
