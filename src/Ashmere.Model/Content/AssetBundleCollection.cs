namespace Ashmere.Model.Content;

/// <summary>Where a platform finds the list of its asset bundles.</summary>
public sealed class AssetBundleCollection
{
    /// <summary>"Android" or "iOS".</summary>
    public string Platform = null!;

    /// <summary>Absolute, or relative to the content address.</summary>
    public string CollectionUrl = null!;
}
