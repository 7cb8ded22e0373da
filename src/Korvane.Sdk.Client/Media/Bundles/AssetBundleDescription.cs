namespace Korvane.Sdk.AssetBundleManager;

using Newtonsoft.Json;

/// <summary>One bundle of the collection file.</summary>
public sealed class AssetBundleDescription
{
    /// <summary>CRC-32 of the file; 0 isn't checked.</summary>
    [JsonProperty("_bundleCrc")]
    public uint BundleCrc { get; set; }

    /// <summary>Under which the device keeps the file.</summary>
    [JsonProperty("_versionHash")]
    public string VersionHash { get; set; } = "";

    [JsonProperty("_assetsHash")]
    public string? AssetsHash { get; set; }

    [JsonProperty("_name")]
    public string Name { get; set; } = "";

    /// <summary>Go with <see cref="AssetNames"/>.</summary>
    [JsonProperty("_objectIds")]
    public List<string> ObjectIds { get; set; } = [];

    [JsonProperty("_assetNames")]
    public List<string> AssetNames { get; set; } = [];

    /// <summary>Empty if there are none.</summary>
    [JsonProperty("_variant")]
    public string Variant { get; set; } = "";

    [JsonProperty("_scenes")]
    public List<string> Scenes { get; set; } = [];

    /// <summary>All bundles that this one needs, also those that its dependencies need.</summary>
    [JsonProperty("_dependencies")]
    public string[] Dependencies { get; set; } = [];

    [JsonProperty("_priority")]
    public int Priority { get; set; }

    [JsonProperty("_streamingAssets")]
    public BundleStreamingAssets StreamingAssets { get; set; }

    /// <summary>In bytes.</summary>
    [JsonProperty("_size")]
    public long Size { get; set; }

    /// <summary>Came with the game.</summary>
    [JsonProperty("_inStreamingAssets")]
    public bool InStreamingAssets { get; set; }

    [JsonProperty("_url")]
    public string Url { get; set; } = "";

    [JsonIgnore]
    public string FullName => Variant == "" ? Name : $"{Name}.{Variant}";

    public AssetBundleDescription DeepCopy()
    {
        var copy = (AssetBundleDescription)MemberwiseClone();
        (copy.ObjectIds, copy.AssetNames, copy.Scenes, copy.Dependencies) = ([.. ObjectIds], [.. AssetNames], [.. Scenes], [.. Dependencies]);
        return copy;
    }

    public bool FindAssetName(string guid, out string? assetName)
    {
        var index = ObjectIds.IndexOf(guid);
        assetName = index >= 0 && index < AssetNames.Count ? AssetNames[index] : null;
        return assetName != null;
    }
}
