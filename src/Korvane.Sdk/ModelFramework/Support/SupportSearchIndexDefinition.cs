namespace Korvane.Sdk.ModelFramework;

/// <summary>The values under which customer support finds a player.</summary>
public sealed class SupportSearchIndexDefinition
{
    public Func<IPrimaryModel, IReadOnlyDictionary<string, string>>? GetParameters { get; init; }
}
