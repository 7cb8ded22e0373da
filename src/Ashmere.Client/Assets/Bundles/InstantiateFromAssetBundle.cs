namespace Ashmere.Model.Content;

using Korvane.Sdk.Core;
using ObjectPool;

/// <summary>Shows the 3D object of an id below itself, after getting the bundles that it needs.</summary>
public sealed class InstantiateFromAssetBundle : SceneComponent
{
    private string _assetId = "";
    private Action<SceneObject>? _onInstantiated;

    public bool Loading { get; private set; }

    public void SetAssetId(string assetId) => _assetId = assetId;

    public void InstantiateAsset(CommandPipeline pipeline, Action<SceneObject>? onInstantiated) => Start(pipeline, onInstantiated, pooled: false);

    public void PooledInstantiateAsset(CommandPipeline pipeline, Action<SceneObject>? onInstantiated) => Start(pipeline, onInstantiated, pooled: true);

    private void Start(CommandPipeline pipeline, Action<SceneObject>? onInstantiated, bool pooled)
    {
        _onInstantiated = onInstantiated;
        FrameRoutineRunner.Instance.StartRoutine(Instantiate(pipeline, pooled));
    }

    private IEnumerator Instantiate(CommandPipeline pipeline, bool pooled)
    {
        Loading = true;
        yield return AssetBundleHelpers.RequestAndLoadAssetBundlesFor(pipeline, _assetId);
        Loading = false;
        // The screen may be gone by now.
        if (Destroyed)
            yield break;
        var template = SpriteDefinitions.Instance.GetObject3D(_assetId);
        var made = pooled ? PoolManager.PooledInstantiate(template, Transform, Activation.TemplateState) : World.Copy(template, Transform);
        made.MoveToLayer(Owner.Layer);
        _onInstantiated?.Invoke(made);
    }
}
