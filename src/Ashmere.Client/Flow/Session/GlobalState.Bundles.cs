namespace Ashmere.States;

using Ashmere.Combat;
using Ashmere.Content;
using Korvane.Sdk.AssetBundleManager;
using Ged = Ashmere.Model.Content.Ged;

/// <summary>The large assets that come apart from the program. Builds without them have everything in it.</summary>
public sealed partial class GlobalState
{
    private bool _usesAssetBundles;
    private bool _assetBundlesInitialized;

    private static AssetBundleManager Bundles => AssetBundleManager.Instance;

    private void StartAssetBundles(BuildConfiguration build)
    {
        AssetBundleHelpers.GetPlaceDownloads = () => CombatAssetHolder.Instance.GetAssetBundleDownloadsForAllMissionTypes();
        _usesAssetBundles = build.AssetBundleMode != AssetBundleBuildMode.Disabled;
        if (!_usesAssetBundles)
            s_log.Info(() => "AssetBundles have been disabled for this build. Skipping..");
        else if (build.OfflineMode || build.AssetBundleMode == AssetBundleBuildMode.Local)
            InitAssetBundlesOffline();
        else
            AssetBundleContentHelper.LoadCollection(Pipeline, OnCollection);
    }

    private void InitAssetBundlesOffline()
    {
        Bundles.LoadAllAssetBundlesFromStreamingAssets = true;
        var path = Path.Combine(World.Current.Use<Folders>().Packaged, "AssetBundles", "AssetBundleData.json");
        s_log.Info(() => $"Initializing assetbundles using: {path}");
        StateManager.Instance.StartRoutine(AssetBundleCollection.DownloadCollection(new Uri(path), OnCollection, error =>
        {
            s_log.Error(() => error);
            OnCollection(null);
        }));
    }

    private void OnCollection(AssetBundleCollection? collection)
    {
        if (_status != Status.Loading)
            return;

        if (collection == null)
        {
            ErrorState.PushDebugMessageFormat("AssetBundle data download failed");
            Fail(ErrorState.ClientStatus);
            return;
        }

        Bundles.LoadCollection(collection);
        _assetBundlesInitialized = true;
    }

    /// <summary>What the player needs at once and this device doesn't have yet.</summary>
    private IEnumerator LoadStartUpDownloads()
    {
        // A hero whom this version doesn't know must not keep the player out; the map shows another one.
        if (Player!.Info?.HeroId is not { } hero || SpriteDefinitions.Instance.GetData(hero, SpriteCategory.All) == null)
            yield break;

        if (AssetBundleHelpers.NeedToLoadAtStart(Ged.Instance, Player, Player.Info))
            yield return AssetBundleHelpers.RequestDownloadWithPopup(Pipeline, false, $"Level cap or player avatar {hero}");

        if (!SpriteDefinitions.Instance.AssetsAvailableFor(hero))
            yield return SpriteDefinitions.Instance.LoadAssetBundlesFor(hero);
    }

    private IEnumerator EndAssetBundles()
    {
        if (!_assetBundlesInitialized)
            yield break;

        Bundles.CancelAllAssetBundleDownloads();
        while (Bundles.HasActiveHandlers)
            yield return null;

        Bundles.UnloadAllAssetBundles(false, () =>
        {
            Bundles.UnloadCollection();
            _assetBundlesInitialized = false;
        });
        while (_assetBundlesInitialized)
            yield return null;
    }
}
