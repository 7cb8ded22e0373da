namespace Korvane.Sdk.ModelFramework;

/// <summary>A named view of a player for customer support.</summary>
public sealed class SupportViewDefinition
{
    public required string Name { get; init; }

    public required Func<IContentManager, IPrimaryModel, byte[]?> GetView { get; init; }
}
