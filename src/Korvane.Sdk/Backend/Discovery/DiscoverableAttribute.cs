/*
 * Attaches a query name and its template to a class, which may carry several.
 */
namespace Vexo.Sdk;

[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class DiscoverableAttribute(string queryName, string queryTemplate) : Attribute
{
    public string Name { get; } = queryName;

    public string Query { get; } = queryTemplate;
}
