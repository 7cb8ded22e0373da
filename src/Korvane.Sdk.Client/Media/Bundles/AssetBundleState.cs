namespace Korvane.Sdk.AssetBundleManager;

public enum AssetBundleState
{
    /// <summary>Nothing is held and nothing runs.</summary>
    Empty = 0,
    Downloading = 1,

    /// <summary>Its assets can be loaded.</summary>
    Downloaded = 2,

    /// <summary>Was cancelled, which the download hasn't noticed yet.</summary>
    Aborting = 3,
    Unloading = 4,

    /// <summary>The last download failed for good.</summary>
    Error = 5,
}
