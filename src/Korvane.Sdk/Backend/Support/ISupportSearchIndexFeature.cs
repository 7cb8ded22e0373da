namespace Vexo.Sdk;

public interface ISupportSearchIndexFeature : IFeature
{
    /// <summary>The entries that are new or changed since <paramref name="previousIndex"/>; null when the game has none.</summary>
    byte[]? BuildSupportSearchIndex(byte[]? previousIndex);
}
