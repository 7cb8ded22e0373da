namespace Vexo.Sdk;

/// <summary>A discoverable record that others find without knowing its id.</summary>
public interface ISearchable : IDiscoverable
{
    /// <summary>Whether the named query finds the record.</summary>
    bool Matches(string queryName, string[] parameters);
}
