namespace Ashmere.Map;

using Ashmere.Map.Decorators;
using Ashmere.Map.Features;
using ObjectPool;

// Buildings stand on a pooled object of their own, which can be lowered without moving what belongs to the place.
public sealed partial class MapView
{
    private const string DecorName = "Decor";
    private const string CombinedMeshName = "Combined Mesh";
    private readonly Dictionary<SceneObject, ITileTask> _decorTasks = [];
    private readonly HashSet<SceneObject> _preloadRoutineStarted = [];
    private SceneObject _combinedMeshTemplate = null!;
    private ExtrudedStructureDecorator? _extrudedStructureDecorator;

    public Material? DecorMaterial { get; set; }

    /// <summary>Fills a pool a few instances a frame, ahead of need.</summary>
    public static IEnumerator PreAllocate(SceneObject template, int initialHeadroom, int headroomNeeded, int maxTotal, int maxPreloadedPerFrame)
    {
        var frames = maxPreloadedPerFrame == 0 ? 0 : headroomNeeded / maxPreloadedPerFrame;
        PoolManager.Instance.EnsureCapacity(template, initialHeadroom, absolute: true);
        while (true)
        {
            yield return null;
            PoolManager.Instance.GetCount(template, out var leased, out var free);
            if (free >= headroomNeeded)
                continue;
            var more = frames == 0 ? 0 : (headroomNeeded - free + frames - 1) / frames;
            var target = Math.Min(free + leased + more, maxTotal);
            PoolManager.Instance.EnsureCapacity(template, target, absolute: true);
            if (target == maxTotal)
                yield break;
        }
    }

    private void PrepareBuildings()
    {
        if (Ged.Instance.GetConfig<bool>("Map.Decorators.ExtrudedStructure.Enabled"))
            _extrudedStructureDecorator = Get<ExtrudedStructureDecorator>();
        if (PoolManager.Instance.GetOrCreateTemplate(CombinedMeshName, out _combinedMeshTemplate))
        {
            _combinedMeshTemplate.Layer = Layers.Number("MapFeatures");
            _combinedMeshTemplate.Add(new MeshView { Still = true });
            _combinedMeshTemplate.Add<Squasher>();
            _combinedMeshTemplate.Add<BoxCollider>();
            var decor = _combinedMeshTemplate.AddChild(new SceneObject(DecorName) { Layer = Layers.Number("MapDecor") });
            decor.Add(new MeshView { Still = true, Material = DecorMaterial, CastsShadow = false, Enabled = false });
        }

        StartRoutine(PreAllocate(_combinedMeshTemplate, 128, 512, 4096, 8));
    }

    private void ShowBuilding(FeatureCreated building, float probability)
    {
        var own = building.Object.Get<MeshView>()!;
        var combined = PoolManager.PooledInstantiate(_combinedMeshTemplate, building.Object.Transform, Activation.ActivateSelf);
        combined.Name = CombinedMeshName;
        combined.Transform.LocalPosition = Vector3.Zero;
        combined.Transform.LocalRotation = Quaternion.Identity;
        var view = combined.Get<MeshView>()!;
        var mesh = own.Mesh!;
        (view.Mesh, view.Material) = (mesh, own.Material);
        own.Destroy();
        foreach (var part in building.Object.Transform.Children.ToArray())
        {
            // Windows are lowered with their house.
            if (part != combined.Transform)
                part.SetParent(combined.Transform, keepWorld: false);
        }

        var box = combined.Get<BoxCollider>()!;
        (box.Center, box.Size) = ((mesh.Min + mesh.Max) / 2, mesh.Max - mesh.Min);
        building.Object.Add(new MapStructure { Feature = building.Feature });
        building.Object.Active = true;
        if (_extrudedStructureDecorator == null)
            return;
        var decoration = new DecorateParams(combined, building.Feature, probability);
        _decorTasks[building.Object] = TileThreader.AddTask(DecoratorThreadTask, DecoratorCallback, decoration);
    }

    private void DecoratorThreadTask(object param)
    {
        var task = (DecorateParams)param;
        _extrudedStructureDecorator!.Decorate(task.Vertices, task.Structure, task.GeometryInstantiated, task.Probability);
    }

    private void DecoratorCallback(object param)
    {
        var task = (DecorateParams)param;
        if (task.Parent.Destroyed || task.Parent.Parent is not { } building)
            return;
        _decorTasks.Remove(building);
        var decor = task.Parent.Find(DecorName)!;
        var view = decor.Get<MeshView>()!;
        view.Enabled = task.Vertices.Count > 0;
        view.Mesh = view.Enabled ? new Mesh(DecorName, [.. task.Vertices]) : null;
        PoolManager.Instance.RecycleChildren(decor.Transform);
        foreach ((var template, var placements) in task.GeometryInstantiated)
        {
            foreach (var placement in placements)
            {
                var decal = PoolManager.PooledInstantiate(template, decor.Transform, Activation.ActivateSelf);
                decal.Transform.LocalPosition = placement.Position;
                decal.Transform.LocalRotation = placement.Rotation;
                decal.Transform.LocalScale = new Vector3(placement.Scale);
            }

            if (_preloadRoutineStarted.Add(template))
                StartRoutine(PreAllocate(template, 16, 512, 2048, 8));
        }
    }

    /// <summary>One building to be decorated: the worker fills it, and nobody else touches it meanwhile.</summary>
    private sealed record DecorateParams(SceneObject Parent, MapFeature Structure, float Probability)
    {
        public List<MeshVertex> Vertices { get; } = [];
        public Dictionary<SceneObject, List<ExtrudedStructureDecorator.GeometryInstantiated>> GeometryInstantiated { get; } = [];
    }
}
