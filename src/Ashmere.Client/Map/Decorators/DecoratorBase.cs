namespace Ashmere.Map.Decorators;

using Ashmere.Map.Features;
using Korvane.Sdk.Math;
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>Dresses features of the map, each in the same way at every visit.</summary>
public abstract class DecoratorBase : SceneComponent
{
    private int _treeCounter;

    protected RandomModel Rnd { get; private set; } = new(0);
    protected SceneObject Target { get; private set; } = null!;

    public void Initialize(SceneObject target, MapFeature feature)
    {
        Target = target;
        var seed = feature.PlaceId.GetFnv1aHashCode();
        Rnd = new RandomModel(seed);
        // Features come in any order: a count over all of them would plant other kinds at each visit.
        _treeCounter = seed & 0xFFFF;
    }

    /// <summary>Plants the next kind of tree, turned and sized by chance.</summary>
    public SceneObject CreateTree(Vector3 localPosition)
    {
        var yaw = Rnd.Next(360);
        var scale = Rnd.Next(40) * 0.01f + 0.8f;
        var trees = MapAssetHolder.Instance.Trees;
        var tree = trees[_treeCounter++ % trees.Length].Copy(Target.Transform);
        tree.Transform.LocalPosition = localPosition;
        tree.Transform.LocalRotation = Angles.ToRotation(0, yaw);
        tree.Transform.LocalScale = new Vector3(scale);
        return tree;
    }
}
