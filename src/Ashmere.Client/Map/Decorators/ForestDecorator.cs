/*
 * Plants a tree at each grove point of a wooded feature once the map reports it created, if the
 * configuration allows.
 */
namespace Ashmere.Map.Decorators;

using Ashmere.Map.Features;

/// <summary>Plants trees in parks and forests.</summary>
public sealed class ForestDecorator : DecoratorBase
{
    protected override void OnStart()
    {
        if (Ged.Instance.GetConfig<bool>("Map.Decorators.Forest.Enabled"))
            Get<MapFeatureService>()!.Created += CreateForest;
    }

    protected override void OnDestroy()
    {
        if (Get<MapFeatureService>() is { } service)
            service.Created -= CreateForest;
    }

    private void CreateForest(FeatureCreated created)
    {
        if (!created.Feature.IsWooded)
            return;
        // Has to come before CreateTree: it sets the parent and restarts the draws and the tree
        // count for this feature.
        Initialize(created.Object, created.Feature);
        foreach (var place in created.Feature.Groves)
            CreateTree(new Vector3(place.X, 0, place.Y));
    }
}
