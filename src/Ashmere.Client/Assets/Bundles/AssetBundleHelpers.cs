namespace Ashmere.Client.Services;

using Korvane.Sdk.AssetBundleManager;

/// <summary>Decides which bundles a moment of the game needs, and gets them.</summary>
public static class AssetBundleHelpers
{
    public static readonly string[] HumanEnemiesIds = ["RaiderPistol", "RaiderShotgun", "RaiderMelee", "RaiderSMG", "RaiderAssault", "RaiderRifle"];
    public static readonly string[] HumanEnemiesMapCoverIds = ["MapRaiderCover1", "MapRaiderCover2", "MapRaiderCover3"];

    private static bool s_downloadChecked;

    /// <summary>Names the bundles that the places of fights still need.</summary>
    public static Func<IEnumerable<string>> GetPlaceDownloads { get; set; } = () => [];

    private static SpriteDefinitions Catalogue => SpriteDefinitions.Instance;

    public static bool NeedToLoadAtStart(Ged ged, PlayerModel player, PlayerInfoDiscovery? info)
    {
        // An unknown hero shows now, not only once the player has reached the level.
        var needsAvatar = info?.HeroId != null && Catalogue.RequiresAssetBundleDownloads(info.HeroId);
        return needsAvatar || player.Level >= ged.GetConfig<int>("RequireAssetBundleDownloadsAtPlayerLevel");
    }

    public static bool NeedToLoadHumanEnemies(Ged ged, PlayerModel player) =>
        FeatureUnlock.IsEnabled(player, ged, GameFeature.RaiderMissionsVisible) || FeatureUnlock.IsEnabled(player, ged, GameFeature.RaiderBaseMissionsVisible);

    /// <summary>The rotlings that the player may meet on the map by now.</summary>
    public static List<string> GetNeededMapRotlingIds(Ged ged, PlayerModel player, bool ignoreBait) =>
    [
        .. ged.Where<MissionFlavor>(flavor => flavor.MissionLevelMin <= player.Level && !(ignoreBait && flavor.MissionType == MissionType.Bait))
            .SelectMany(flavor => flavor.RotlingType).Select(rotling => $"Rotling{rotling.Type}").Distinct(),
    ];

    /// <summary>A frame routine after which everybody is there whom the player may meet on the map at his level.</summary>
    public static IEnumerator LoadMapFigures(CommandPipeline pipeline, PlayerModel player)
    {
        var needed = GetNeededMapRotlingIds(Ged.Instance, player, ignoreBait: true);
        if (NeedToLoadHumanEnemies(Ged.Instance, player))
            needed.AddRange([.. HumanEnemiesIds, .. HumanEnemiesMapCoverIds]);
        return RequestAndLoadAssetBundlesFor(pipeline, [.. needed]);
    }

    /// <summary>All bundles that the device doesn't have yet.</summary>
    public static List<string> GetMissingBundles() => [.. Catalogue.GetAssetBundleDownloads().Union(GetPlaceDownloads())];

    /// <summary>A frame routine that gets all bundles which the device doesn't have yet.</summary>
    /// <param name="downloadImmediately">Otherwise the player is asked first.</param>
    /// <param name="reason">For developers.</param>
    public static IEnumerator RequestDownloadWithPopup(CommandPipeline pipeline, bool downloadImmediately, string reason)
    {
        var bundles = AssetBundleManager.Instance;
        // To ask what places need is to make them all.
        if (bundles.GetDownloadSizeWhere(static _ => true) == 0)
            yield break;

        var missing = GetMissingBundles();
        // Nobody would answer if there were nothing to fetch.
        if (bundles.GetDownloadSizeWhere(IsMissing) == 0)
            yield break;

        var over = false;
        PopupManager.Instance.Open<ContentLoaderPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
            popup.RequestAssetBundleDownloads(reason, [.. missing], pipeline, () => over = true, downloadImmediately));
        // After a failure the error screen takes over, and whoever needed the content goes no further.
        while (!over)
            yield return null;

        bool IsMissing(AssetBundleHandler handler) => missing.Contains(handler.AssetBundleName);
    }

    /// <summary>A frame routine after which the 3D objects of these ids can be had, or the game is on its way to the error screen.</summary>
    public static IEnumerator RequestAndLoadAssetBundlesFor(CommandPipeline pipeline, params string[] ids)
    {
        if (RequiresBundleDownloadFor(ids))
            yield return RequestDownloadWithPopup(pipeline, false, $"AssetBundle downloads needed for {string.Join(", ", GetDownloadsFor(ids))}");
        yield return LoadAssetBundlesFor(ids);
    }

    /// <summary>True once at most: the player is asked one time for everything.</summary>
    public static bool RequiresBundleDownloadFor(IEnumerable<string> ids)
    {
        if (s_downloadChecked)
            return false;
        s_downloadChecked = true;
        return ids.Any(Catalogue.RequiresAssetBundleDownloads);
    }

    public static List<string> GetDownloadsFor(IEnumerable<string> ids) =>
        [.. ids.Where(Catalogue.RequiresAssetBundleDownloads).Select(id => $"{id} ({Catalogue.GetData(id, SpriteCategory.All)!.AssetBundleTag})")];

    /// <summary>Those that are there.</summary>
    public static List<SceneObject> LoadTemplatesFor(IEnumerable<string> ids) =>
        [.. ids.Select(id => Catalogue.GetData(id, SpriteCategory.All)?.Object3D).OfType<SceneObject>()];

    public static IEnumerator LoadAssetBundlesFor(IEnumerable<string> ids)
    {
        // Side by side. One that fails is over, too.
        List<FrameRoutine> loads = [.. ids.Select(id => AssetBundleManager.Instance.StartRoutine(Catalogue.LoadAssetBundlesFor(id)))];
        foreach (var load in loads)
            yield return load;
    }
}
