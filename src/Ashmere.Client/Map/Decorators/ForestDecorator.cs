using System.Numerics;
using Ashmere.Map.Features;
using Ashmere.Model.Content;

namespace Ashmere.Map.Decorators;

/// <summary>Plants trees in parks and forests.</summary>
public sealed class ForestDecorator : DecoratorBase
{
    private const float LeastDistance = 30;

    /// <summary>Large woods come in a few large triangles, and would have as few trees.</summary>
    private const float LongestSide = 110;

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
        if (created.Feature.Kind != FeatureKind.Region || created.Feature.Usage is not ((byte)RegionUsage.Park or (byte)RegionUsage.Forest))
            return;
        Initialize(created.Object, created.Feature);
        var triangles = new List<Vector2>();
        Triangulator.Fill(created.Feature.Shape, triangles);
        Triangulator.Refine(triangles, LongestSide);
        var planted = new List<Vector2>();
        for (int i = 0; i + 2 < triangles.Count; i += 3)
        {
            Vector2 middle = (triangles[i] + triangles[i + 1] + triangles[i + 2]) / 3;
            if (planted.Exists(p => Vector2.DistanceSquared(p, middle) < LeastDistance * LeastDistance))
                continue;
            planted.Add(middle);
            CreateTree(new Vector3(middle.X, 0, middle.Y));
        }
    }
}
