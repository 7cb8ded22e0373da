/*
 * Works out from the catalogue and the bundle manager's cache what a mission lacks. The overloads
 * narrow from a mission type to its list of environments and on to one environment.
 * RequiresAssetBundleDownloads asks whether anything must still be downloaded, AssetsAvailableFor
 * whether the backdrops are already in place, and GetAssetBundleDownloads lists the tags to fetch.
 * These methods only read the catalogue; the loading routines fill it.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.AssetBundleManager;
using Korvane.Sdk.Logging;

// What a fight still has to download.
public sealed partial class CombatAssetHolder
{
    private static readonly ILog s_log = LogManager.GetLogger<CombatAssetHolder>();

    public bool RequiresAssetBundleDownloads(MissionType missionType, bool isTournamentMission) =>
        RequiresAssetBundleDownloads(isTournamentMission ? TournamentEnvironments : GetRequiredEnvironments(missionType));

    public bool RequiresAssetBundleDownloads(List<MissionEnvironment> environments) => environments.Exists(RequiresAssetBundleDownloads);

    /// <summary>
    /// Throws for an environment that lacks both a backdrop and one of its asset ids, as there is
    /// then nothing to ask the cache for.
    /// </summary>
    public bool RequiresAssetBundleDownloads(MissionEnvironment env)
    {
        ArgumentNullException.ThrowIfNull(env);
        if (env.HasCovers && CoversRequireAssetBundleDownloads())
            return true;
        // Asked before the ids are checked, so an environment that brings its own backdrops may
        // leave them empty.
        if (env.HasBackdrops)
            return false;
        if (Array.Exists(env.MaterialAssetIds, string.IsNullOrEmpty))
            throw new ArgumentException($"Environment {env.Name} does not have asset name defined to be downloaded from asset bundle.");
        return Array.Exists(env.MaterialAssetIds, id => !AssetBundleManager.Instance.HasCachedAssetBundlesForAsset(id));
    }

    public bool AssetsAvailableFor(MissionType missionType) => AssetsAvailableFor(GetRequiredEnvironments(missionType));

    public bool AssetsAvailableFor(List<MissionEnvironment> environments) => environments.TrueForAll(AssetsAvailableFor);

    /// <summary>
    /// A cached bundle is enough for covers here but not for backdrops, whose materials must
    /// already be set. An environment can therefore need no download and still not be available.
    /// </summary>
    public bool AssetsAvailableFor(MissionEnvironment env) => !(env.HasCovers && CoversRequireAssetBundleDownloads()) && env.HasBackdrops;

    /// <summary>
    /// Stricter than the check for a whole environment: this cover's template itself must be there.
    /// An unknown visual id gives false.
    /// </summary>
    public bool AssetsAvailableFor(CoverModel model) => GetCoverVisual(model.VisualId!)?.Template != null;

    public bool CoversRequireAssetBundleDownloads()
    {
        List<string> downloads = [];
        GetAssetBundleDownloadsForCovers(downloads);
        return downloads.Count > 0;
    }

    /// <summary>
    /// Appends without clearing the caller's list, so two environments with covers list each
    /// missing cover twice.
    /// </summary>
    public void GetAssetBundleDownloadsForCovers(List<string> downloads) => downloads.AddRange(CoverVisuals
        .Where(cover => cover.Template == null && !AssetBundleManager.Instance.HasCachedAssetBundlesForAsset(cover.TemplateAssetId))
        .Select(cover => cover.AssetBundleTag));

    public string[] GetAssetBundleDownloads(MissionType missionType) => GetAssetBundleDownloads(GetRequiredEnvironments(missionType));

    /// <summary>A bundle stands here once for each thing that is in it.</summary>
    public string[] GetAssetBundleDownloads(List<MissionEnvironment> environments)
    {
        List<string> downloads = [];
        foreach (var env in environments)
        {
            if (env.HasCovers)
                GetAssetBundleDownloadsForCovers(downloads);
            // Backdrops that a template lacks are fetched when the fight begins.
            if (env.Object3D != null)
                continue;
            // Skipped with a warning, where RequiresAssetBundleDownloads throws for the same data.
            // Tags already added for covers stay in the list.
            if (Array.Exists(env.MaterialAssetIds, string.IsNullOrEmpty))
            {
                s_log.Warn(() => $"Incomplete assetbundle data for {env.Name}. Asset name is missing.");
                continue;
            }

            try
            {
                // The ids only filter; what is added is the environment's tag, twice if two of the
                // three materials are not cached. The query runs while AddRange reads it, so a
                // failing lookup is caught by this try.
                downloads.AddRange(env.MaterialAssetIds.Where(id => !AssetBundleManager.Instance.HasCachedAssetBundlesForAsset(id)).Select(_ => env.AssetBundleTag));
            }
            catch (Exception problem) when (problem is KeyNotFoundException or InvalidOperationException)
            {
                s_log.Warn(() => $"Failed to determine status for assetbundle: {env.AssetBundleTag}");
            }
        }

        return [.. downloads];
    }

    public List<string> GetAssetBundleDownloadsForAllMissionTypes()
    {
        // Only types that GetRequiredEnvironments knows may stand here, as it throws for others.
        // Both kinds of infested site share one list, so its tags come out twice.
        List<MissionType> types =
        [
            MissionType.HumanRaiders, MissionType.RaiderBase, MissionType.DynamicEncounter, MissionType.Encounter, MissionType.DynamicInfestedSite,
            MissionType.InfestedSite, MissionType.HumanBoss, MissionType.Bait,
        ];
        if (Ged.Instance.GetConfig<bool>("Pvp.Enabled"))
            types.Add(MissionType.Pvp);
        // Tournaments are added by their list because no mission type leads to it.
        return [.. types.SelectMany(GetAssetBundleDownloads), .. GetAssetBundleDownloads(TournamentEnvironments)];
    }
}
