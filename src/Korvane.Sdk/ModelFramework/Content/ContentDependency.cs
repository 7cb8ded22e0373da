/*
 * Names content that must be loaded first; ContentManager looks up its hash by Path.
 */
namespace Korvane.Sdk.ModelFramework;

public sealed class ContentDependency
{
    public required ContentDefinition Definition { get; init; }

    public required string Path { get; init; }
}
