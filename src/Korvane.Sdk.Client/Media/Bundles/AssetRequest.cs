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
            try
            {
                request.AllAssets = load();
            }
            finally
            {
                // The log has the error; whoever waits has to go on.
                request.Finish();
            }
        }
    }
}
