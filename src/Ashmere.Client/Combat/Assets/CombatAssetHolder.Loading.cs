/*
 * Brings missing covers and backdrops into the catalogue, one after another. The
 * LoadAssetBundlesFor overloads go from a mission type down to a single environment, and each
 * asset ends up in Load. That routine starts a download if the bundle is absent, waits frame by
 * frame and then runs a callback that writes the asset where it belongs. If the download fails, it
 * moves the game to the error state instead.
 */
namespace Ashmere.Combat;

using Ashmere.States;
using Korvane.Sdk.AssetBundleManager;

// Frame routines that bring what is missing into the catalogue, or the game to the error screen.
public sealed partial class CombatAssetHolder
{
    public IEnumerator LoadAssetBundlesFor(MissionType missionType)
    {
        yield return LoadAssetBundlesFor(GetRequiredEnvironments(missionType));
    }

    public IEnumerator LoadAssetBundlesFor(List<MissionEnvironment> environments)
    {
        foreach (var env in environments)
            yield return LoadAssetBundlesFor(env);
    }

    /// <summary>
    /// Being an iterator, it does nothing until it is stepped, and the exception below also comes
    /// only then, after the covers have been loaded.
    /// </summary>
    public IEnumerator LoadAssetBundlesFor(MissionEnvironment env)
    {
        if (env.HasCovers)
            yield return LoadAssetbundlesForCovers();
        if (env.HasBackdrops)
            yield break;
        if (Array.Exists(env.MaterialAssetIds, string.IsNullOrEmpty))
            throw new ArgumentException($"Item {env.Name} does not have asset name defined to be downloaded from asset bundle.");

        // An environment that gets here must have an Object3D with a CombatEnvironment, as
        // HasBackdrops is also false without one.
        var look = env.Settings!;
        // Each material goes to the fight's and the dialogue's settings of its hour. Once all
        // three are set, HasBackdrops is true and a later call stops before this point.
        yield return LoadBundleForMaterial(env, env.DayMaterialAssetId, material => Dress(material, look.DaySettings, look.DialogueDaySettings));
        yield return LoadBundleForMaterial(
            env, env.DuskOrDawnMaterialAssetId, material => Dress(material, look.DuskOrDawnSettings, look.DialogueDuskOrDawnSettings));
        yield return LoadBundleForMaterial(env, env.NightMaterialAssetId, material => Dress(material, look.NightSettings, look.DialogueNightSettings));

        static void Dress(Material material, params ReadOnlySpan<CombatTimeOfDayEnvironmentSettings> hours)
        {
            foreach (var hour in hours)
                hour.BackgroundMaterial = material;
        }
    }

    /// <summary>All of them, whichever the fight needs.</summary>
    public IEnumerator LoadAssetbundlesForCovers()
    {
        // The filter is applied as the walk reaches each cover, so one that got its template
        // during an earlier wait is passed over. CoverVisuals must not gain or lose entries
        // meanwhile, or the enumeration throws.
        foreach (var visual in CoverVisuals.Where(cover => cover.Template == null))
        {
            if (string.IsNullOrEmpty(visual.AssetBundleTag) || string.IsNullOrEmpty(visual.TemplateAssetId))
                throw new ArgumentException($"Cover {visual.Id} does not have AssetBundleTag/PrefabAssetId be downloaded from asset bundle.");
            yield return LoadBundleForCover(visual);
        }
    }

    /// <summary>
    /// Writing the template is what makes the cover count as present in the checks for downloads.
    /// </summary>
    public IEnumerator LoadBundleForCover(CoverVisual visual) => Load(
        visual.TemplateAssetId, visual.AssetBundleTag, $"Cover {visual.Id}", visual.AssetBundleTag,
        () => visual.Template = AssetBundleManager.Instance.LoadAsset<SceneObject>(visual.TemplateAssetId));

    /// <summary>
    /// The callback decides where the material goes. If loading fails, the error names the
    /// material, whereas covers are named by their bundle's tag.
    /// </summary>
    public IEnumerator LoadBundleForMaterial(MissionEnvironment env, string materialAssetId, Action<Material> materialLoaded) => Load(
        materialAssetId, env.AssetBundleTag, env.Name, materialAssetId,
        () => materialLoaded(AssetBundleManager.Instance.LoadAsset<Material>(materialAssetId)!));

    /// <summary>Only sees to it that the bundle is there.</summary>
    public IEnumerator LoadBundleForRotlingIntro(RotlingIntroductionAsset visual) => Load(
        visual.RotlingAssetBundleId, visual.AssetBundleTag, $"RotlingIntroduction {visual.RotlingType}", visual.AssetBundleTag, () => { });

    /// <summary>
    /// The asset's name alone chooses what is downloaded; the tag and the holder only serve the
    /// log. One of the two callbacks reports the outcome.
    /// </summary>
    public static void DownloadAssetBundle(string assetname, string assetbundletag, string assetholder, Action onComplete, Action onError)
    {
        AssetBundleManager.Instance.DownloadAssetBundlesForAsset(assetname, onComplete, problem =>
        {
            s_log.Error(() => $"Assetbundle load failed with error: {problem}");
            onError();
        });
        s_log.Info(() => $"Loading {assetholder} from assetbundle {assetbundletag}/{assetname} ..");
    }

    private static IEnumerator Load(string asset, string tag, string label, string subject, Action deliver)
    {
        // A bundle that is already there skips both the download and the waiting loop, so deliver
        // runs in the same step.
        bool loaded = AssetBundleManager.Instance.HasAssetBundlesForAsset(asset), failed = false;
        // The callbacks only set flags, which the loop below reads once a frame. The asset is thus
        // delivered from within this routine and not from the download's callback.
        if (!loaded)
            DownloadAssetBundle(asset, tag, label, () => loaded = true, () => failed = true);
        while (!loaded && !failed)
            yield return null;

        if (loaded)
        {
            deliver();
            yield break;
        }

        // The error screen doesn't come while other downloads are under way.
        while (AssetBundleManager.Instance.HasActiveHandlers)
            yield return Wait.Seconds(1);
        // Status and message are set before the transition, so they are in place when the error
        // state is entered. The routine then ends without throwing, and a caller that waits for it
        // carries on with its next step.
        ErrorState.ClientStatus = ClientStatus.LoadFailedAssetBundle;
        ErrorState.PushDebugMessageFormat("Failed to load Asset Bundle: {0}", subject);
        StateManager.Instance.ApplyStateTransition("error");
    }
}
