namespace Ashmere.Model.Content;

/// <summary>Where a platform finds one asset bundle.</summary>
public sealed class AssetBundle
{
    /// <summary>"Android" or "iOS".</summary>
    public string Platform = null!;

    /// <summary>The bundle's name in the collection.</summary>
    public string Name = null!;

    /// <summary>Absolute, or relative to the content address.</summary>
    public string AssetBundleUrl = null!;
}
