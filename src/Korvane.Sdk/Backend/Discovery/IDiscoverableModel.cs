namespace Vexo.Sdk;

/// <summary>
/// A shared model that others look for under an id they know, such as a place on the map. Its own id is only given when
/// it is founded, so the backend writes the record that leads to it then.
/// </summary>
public interface IDiscoverableModel
{
    /// <summary>The id under which others look for the model, and the record that they find there.</summary>
    (string Id, IDiscoverable Record) Announce(Guid sharedModelId);
}
