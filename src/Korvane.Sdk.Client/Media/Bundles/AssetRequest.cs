namespace Korvane.Sdk.AssetBundleManager;

using Korvane.Engine;

/// <summary>Assets on their way out of a bundle. Routines can wait for it.</summary>
public sealed class AssetRequest : EngineOperation
{
    private AssetRequest()
    {
    }

    public object? Asset => AllAssets.Length > 0 ? AllAssets[0] : null;
    public object[] AllAssets { get; private set; } = [];

    internal static AssetRequest Start(SceneComponent host, Func<object[]> load)
    {
        var request = new AssetRequest();
        host.StartRoutine(Run());
        return request;

        System.Collections.IEnumerator Run()
        {
            yield return null;
            request.AllAssets = load();
            request.Finish();
        }
    }
}
