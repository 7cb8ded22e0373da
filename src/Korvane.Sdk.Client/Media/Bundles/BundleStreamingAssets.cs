namespace Korvane.Sdk.AssetBundleManager;

/// <summary>What the build of the game took along.</summary>
public enum BundleStreamingAssets
{
    None = 0,
    OnlyAssetBundle = 1,
    AlsoDependencies = 2,
}
