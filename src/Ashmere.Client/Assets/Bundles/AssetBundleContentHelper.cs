namespace Ashmere.Content;

using Korvane.Sdk.AssetBundleManager;
using Newtonsoft.Json;
using BundleRow = Ashmere.Model.Content.AssetBundle;
using CollectionRow = Ashmere.Model.Content.AssetBundleCollection;

/// <summary>Finds the collection of asset bundles for this platform in the content, with an address for each bundle.</summary>
public static class AssetBundleContentHelper
{
    private static readonly string s_platform = OperatingSystem.IsAndroid() ? Platform.Android : Platform.IOS;

    public static string GetPlatform() => s_platform;

    /// <param name="onCollection">Gets null when there is none.</param>
    public static void LoadCollection(CommandPipeline pipeline, Action<AssetBundleCollection?> onCollection) =>
        GetCollectionUrl(pipeline, GetPlatform(), url =>
        {
            if (url == null)
                onCollection(null);
            else
                ClientContentService.LoadCdnContent(url, "", "AssetBundleManifest", data => OnCollectionFile(pipeline, Read(data), onCollection));
        });

    public static void GetCollectionUrl(CommandPipeline pipeline, string platform, Action<string?> onUrl) =>
        pipeline.LoadContent("AssetBundleCollection[]", "AssetBundleCollection", rows =>
            onUrl(pipeline.ResolveCdnUrl(((CollectionRow[]?)rows)?.FirstOrDefault(row => row.Platform == platform)?.CollectionUrl)));

    public static void GetAssetBundles(CommandPipeline pipeline, string platform, Action<List<BundleRow>> onContentBundles) =>
        pipeline.LoadContent("AssetBundle[]", "AssetBundle", rows =>
            onContentBundles([.. ((BundleRow[]?)rows ?? []).Where(row => row.Platform == platform)]));

    public static AssetBundleCollection InjectAssetBundleUrls(CommandPipeline pipeline, AssetBundleCollection collection, List<BundleRow> contentBundles)
    {
        foreach (var description in collection.Descriptions.Where(description => !description.InStreamingAssets))
        {
            if (contentBundles.Find(row => row.Name == description.Name) is { } bundle)
                description.Url = pipeline.ResolveCdnUrl(bundle.AssetBundleUrl) ?? "";
            else
                World.Current.Log.Error($"Missing asset bundle {description.Name}");
        }

        return collection;
    }

    private static AssetBundleCollection? Read(byte[]? data)
    {
        try
        {
            return data == null ? null : AssetBundleCollection.Read(data);
        }
        catch (JsonException damage)
        {
            World.Current.Log.Error(damage);
            return null;
        }
    }

    private static void OnCollectionFile(CommandPipeline pipeline, AssetBundleCollection? collection, Action<AssetBundleCollection?> onCollection)
    {
        if (collection == null)
        {
            onCollection(null);
            return;
        }

        GetAssetBundles(pipeline, GetPlatform(), rows =>
            onCollection(AssetBundleManager.Instance.LoadAllAssetBundlesFromStreamingAssets ? collection : InjectAssetBundleUrls(pipeline, collection, rows)));
    }

    public static class Platform
    {
        public const string Android = "Android";
        public const string IOS = "iOS";
    }
}
