/*
 * Names streets and paved squares as their features are created. CreateLabel picks the stretch,
 * and Write takes a label from the pool, lays it out and keeps it only if it fits and meets none
 * of those kept. The list of kept labels serves both that test and the search for the same name
 * nearby.
 */
namespace Ashmere.Map.Decorators;

using Ashmere.Map.Features;
using ObjectPool;

/// <summary>Lays the name of a street along its longest straight stretch, and that of a square across it.</summary>
public sealed class RoadLabelDecorator : SceneComponent
{
    /// <summary>In square metres.</summary>
    private const float ShortestStretch = 1000;

    private const float LeastDistance = 170;

    /// <summary>In metres. Near the player houses are no higher, and in narrow streets they would hide the names.</summary>
    private const float LowHouse = 4;

    private const int Score = 3;
    /// <summary>
    /// Labels now on the map; those destroyed or without text are dropped at the next Write.
    /// </summary>
    private readonly List<RoadLabel> _labels = [];
    private SceneObject? _roadLabelTemplate;

    /// <summary>Colours the names.</summary>
    public Material? Ink { get; set; }

    protected override void OnStart()
    {
        // Switched off, nothing subscribes, so Write never meets the missing template.
        if (!Ged.Instance.GetConfig<bool>("Map.Decorators.RoadLabel.Enabled"))
            return;
        Get<MapFeatureService>()!.Created += CreateLabel;
        if (PoolManager.Instance.GetOrCreateTemplate(nameof(RoadLabel), out _roadLabelTemplate))
        {
            _roadLabelTemplate.Add(new PictureView { Material = Ink, CastsShadow = false, ShowsOver = LowHouse });
            _roadLabelTemplate.Add<RoadLabel>();
            _roadLabelTemplate.Layer = Layers.Number("RoadLabels");
        }
    }

    protected override void OnDestroy()
    {
        if (Get<MapFeatureService>() is { } service)
            service.Created -= CreateLabel;
    }

    private void CreateLabel(FeatureCreated created)
    {
        var name = created.Feature.Name;
        if (name.Length == 0)
            return;
        // Squares have no least length; whether the name fits is left to the label.
        if (created.Feature is { Kind: FeatureKind.Region, Usage: (byte)RegionUsage.Paved })
        {
            (var from, var to) = Outline.Stretch(created.Feature.Shape);
            Write(created.Object, name, from, to);
            return;
        }

        if (created.Feature.Kind != FeatureKind.Segment)
            return;
        var line = created.Feature.Shape.Points;
        var best = 0;
        float longest = 0;
        for (var i = 0; i + 1 < line.Length; i++)
        {
            // Squared lengths order the same as lengths. Of equal stretches the first wins, and a
            // line of fewer than two points leaves zero, which is too short below.
            if (Vector2.DistanceSquared(line[i], line[i + 1]) is var length && length > longest)
                (best, longest) = (i, length);
        }

        // Both sides are squares: 1000 means a stretch of about 31.6 metres.
        if (longest >= ShortestStretch)
            Write(created.Object, name, line[best], line[best + 1]);
    }

    private void Write(SceneObject place, string name, Vector2 from, Vector2 to)
    {
        // Measured from the feature's object, not from the stretch, and done first so that no
        // label is taken from the pool in vain.
        if (IsNamedNearby(name, place.Transform.Position))
            return;
        var label = PoolManager.PooledInstantiate(_roadLabelTemplate!, Activation.KeepDisabled).Get<RoadLabel>()!;
        label.Initialize(place, from, to, name, Score);
        // Fits and Meets are asked only after Initialize has given the label its place and text.
        if (label.Fits && !_labels.Exists(label.Meets))
            _labels.Add(label);
        else
            PoolManager.RecycleInstance(label.Owner);
    }

    /// <summary>Streets come in many pieces, and one name is enough for the eye.</summary>
    private bool IsNamedNearby(string name, Vector3 place)
    {
        _labels.RemoveAll(l => l.Destroyed || l.Text.Length == 0);
        return _labels.Exists(l => l.Text == name && Vector3.DistanceSquared(l.Transform.Position, place) < LeastDistance * LeastDistance);
    }
}
