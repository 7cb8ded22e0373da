namespace Ashmere.Dialogue.Visual;

using Ashmere.Combat;
using Korvane.Sdk.Logging;

/// <summary>The place behind those who talk: one of those where fights happen, or one made for it.</summary>
public sealed class DialogueEnvironmentManager
{
    private const string DefaultEnvironment = "UrbanAlley";

    private static readonly ILog s_log = LogManager.GetLogger<DialogueEnvironmentManager>();

    private CombatEnvironment? _environment;
    private string _environmentId = "";

    /// <summary>A frame routine that ends when the place is there.</summary>
    public IEnumerator Show(string environmentId)
    {
        var catalogue = CombatAssetHolder.Instance;
        if (environmentId != _environmentId && catalogue.GetMissionEnvironment(environmentId) == null)
        {
            var missing = environmentId;
            s_log.Warn(() => $"[Dialogue] Environment {missing} could not be found! Using default instead...");
            environmentId = DefaultEnvironment;
        }

        if (environmentId == _environmentId)
            yield break;
        if (catalogue.GetMissionEnvironment(environmentId) is not { } environment)
        {
            s_log.Warn(() => $"[Dialogue] Default environment {DefaultEnvironment} could not be found!");
            yield break;
        }

        if (!catalogue.AssetsAvailableFor(environment))
        {
            if (catalogue.RequiresAssetBundleDownloads(environment))
                yield return AssetBundleHelpers.RequestDownloadWithPopup(
                    StoryManager.Instance.Pipeline!, false, $"[Dialogue] CombatAssetHolder needs assets for environment {environmentId}");
            yield return catalogue.LoadAssetBundlesFor(environment);
        }

        Reset();
        _environment = World.Current.Copy(environment.Object3D!).Get<CombatEnvironment>();
        _environmentId = environmentId;
        // It would hang over the head of whoever speaks.
        _environment?.Owner.GetBelow<CombatHangingRotlingView>(includeInactive: true)?.Owner.Destroy();
    }

    public void Reset()
    {
        if (_environment.Alive() is { } environment)
        {
            environment.Cleanup();
            environment.Owner.Destroy();
        }

        (_environment, _environmentId) = (null, "");
    }
}
