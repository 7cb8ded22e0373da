namespace Vexo.Sdk;

/// <summary>Marks a record that the backend's discovery service can store and find.</summary>
public interface IDiscoverable;
