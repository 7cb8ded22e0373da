/*
 * Ties a class to a discovery database by name.
 */
namespace Vexo.Sdk;

[AttributeUsage(AttributeTargets.Class)]
public sealed class DiscoveryDatabaseAttribute : Attribute
{
    public DiscoveryDatabaseAttribute(string databaseName)
    {
        // Runs when reflection creates the attribute, so a blank name compiles.
        if (string.IsNullOrWhiteSpace(databaseName))
            throw new ArgumentException("Discovery database name cannot be null, empty or consist of whitespaces");
        Name = databaseName;
    }

    public string Name { get; }
}
