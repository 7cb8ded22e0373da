namespace Ashmere.Client.Services;

using Ashmere.States;
using Korvane.Sdk.AssetBundleManager;

/// <summary>3D objects that may still lie in an asset bundle.</summary>
public sealed partial class SpriteDefinitions
{
    /// <summary>Whether the 3D object is there. Throws for an unknown id, as the next one does.</summary>
    public bool AssetsAvailableFor(string id) => Find(id).Object3D != null;

    /// <summary>Whether the 3D object has to be downloaded first.</summary>
    public bool RequiresAssetBundleDownloads(string id) => RequiresAssetBundleDownloads(Find(id));

    public static bool RequiresAssetBundleDownloads(SpriteData data) =>
        IsInBundle(data) && !AssetBundleManager.Instance.HasCachedAssetBundlesForAsset(AssetNameOf(data));

    /// <summary>The bundles that still have to be downloaded, one for each 3D object in them.</summary>
    public List<string> GetAssetBundleDownloads()
    {
        List<string> bundles = [];
        foreach (var data in ItemSprites.Concat(UserDefinedSprites).Where(IsInBundle))
        {
            if (string.IsNullOrEmpty(data.Object3dAssetBundleId))
            {
                s_log.Warn(() => $"Incomplete assetbundle data for {data.Name}. Asset name is missing.");
                continue;
            }

            try
            {
                if (!AssetBundleManager.Instance.HasCachedAssetBundlesForAsset(data.Object3dAssetBundleId))
                    bundles.Add(data.AssetBundleTag);
            }
            catch (Exception problem) when (problem is KeyNotFoundException or InvalidOperationException)
            {
                s_log.Warn(() => $"Failed to determine status for assetbundle: {data.AssetBundleTag}");
            }
        }

        return bundles;
    }

    /// <summary>A frame routine that gets the 3D object, from the web if need be.</summary>
    /// <param name="completed">
    /// Called with the id in the end, also when the game is on its way to the error screen: others wait for it.
    /// </param>
    public IEnumerator LoadAssetBundlesFor(string id, Action<string>? completed = null) => LoadAssetBundlesFor(Find(id), id, completed);

    public static IEnumerator LoadAssetBundlesFor(SpriteData data, string id, Action<string>? completed)
    {
        if (IsInBundle(data))
        {
            var asset = AssetNameOf(data);
            bool loaded = AssetBundleManager.Instance.HasAssetBundlesForAsset(asset), failed = false;
            if (!loaded)
            {
                DownloadAssetBundle(asset, data.AssetBundleTag, id, () => loaded = true, () => failed = true);
                while (!loaded && !failed)
                    yield return null;
            }

            if (loaded)
                data.Object3D = AssetBundleManager.Instance.LoadAsset<SceneObject>(asset);
            else
                yield return ReportFailure(asset);
        }

        completed?.Invoke(id);
    }

    public static void DownloadAssetBundle(string assetName, string bundleTag, string objectId, Action onComplete, Action onError)
    {
        s_log.Info(() => $"Loading {objectId} from assetbundle {bundleTag}/{assetName} ..");
        AssetBundleManager.Instance.DownloadAssetBundlesForAsset(assetName, onComplete, message =>
        {
            s_log.Error(() => $"Assetbundle load failed with error: {message}");
            onError();
        });
    }

    /// <summary>A frame routine that gets the chest of a reward.</summary>
    /// <param name="callback">Called in the end with the id of the chest's 3D object; empty for a reward without a chest.</param>
    public IEnumerator LoadBundleForGacha(GachaModel? gachaModel, CommandPipeline pipeline, Action<string>? callback)
    {
        var chest = gachaModel == null ? null : Ged.Instance.FindGacha(gachaModel.ID, gachaModel.Level)?.ChestObject;
        if (string.IsNullOrEmpty(chest))
        {
            callback?.Invoke("");
            yield break;
        }

        if (!AssetsAvailableFor(chest) && RequiresAssetBundleDownloads(chest))
            yield return AssetBundleHelpers.RequestDownloadWithPopup(pipeline, false, $"Gacha chest object needs assets for {chest}");
        yield return LoadAssetBundlesFor(chest, callback);
    }

    public IEnumerator LoadAssetBundlesForGachas(IEnumerable<GachaModel> gachaModels, CommandPipeline pipeline)
    {
        foreach (var gachaModel in gachaModels.ToList())
            yield return LoadBundleForGacha(gachaModel, pipeline, null);
    }

    private static bool IsInBundle(SpriteData data) => !string.IsNullOrEmpty(data.AssetBundleTag) && data.Object3D == null;

    private static string AssetNameOf(SpriteData data) => !string.IsNullOrEmpty(data.Object3dAssetBundleId)
        ? data.Object3dAssetBundleId
        : throw new ArgumentException($"Item {data.Name} does not have asset name defined to be downloaded from asset bundle.");

    private static IEnumerator ReportFailure(string asset)
    {
        while (AssetBundleManager.Instance.HasActiveHandlers)
            yield return Wait.Seconds(1);
        ErrorState.ClientStatus = ClientStatus.LoadFailedAssetBundle;
        ErrorState.PushDebugMessageFormat("Failed to load Asset Bundle: {0}", asset);
        StateManager.Instance.ApplyStateTransition("error");
    }

    private SpriteData Find(string id) =>
        GetData(id, SpriteCategory.All) ?? throw new ArgumentException($"Item with id {id} does not exist in SpriteDefinitions!");
}
