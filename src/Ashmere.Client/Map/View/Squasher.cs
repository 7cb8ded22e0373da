namespace Ashmere.Map;

using System.Runtime.CompilerServices;
using Ashmere.Map.Features;
using ObjectPool;

/// <summary>
/// Lowers a building as the player comes near, and lays it flat when the player stands in it, so that houses never hide
/// the way.
/// </summary>
public sealed class Squasher : PoolableBehaviour
{
    private const float Threshold = 1f / 256, FlattenedHeight = 0.1f, RadarRadius = 10;
    private static float s_squashedHeight = 0.5f, s_far = 300, s_near = 100;
    private static Vector3 s_target;

    private MeshView? _view;
    private MapStructure? _structure;
    private float _radius, _squashedScale, _flattenedScale, _currentScale;
    private int _firstFrame;
    private bool _animates, _flattened;

    public static void Configure(float farDistance, float nearDistance, float squashedHeight) =>
        (s_far, s_near, s_squashedHeight) = (farDistance, nearDistance, squashedHeight);

    /// <summary>In every frame, with the place of the player's figure.</summary>
    [MethodImpl(Compile.AtOnce)]
    public static void OnMapViewUpdate(Vector3 target)
    {
        s_target = target;
        var buildings = World.Current.Use<Town>().Buildings;
        if (buildings.Count == 0)
            return;
        var active = GameFeatureManager.Instance.IsEnabled(GameFeature.BuildingFlatteningActive, true);
        foreach (var building in buildings)
            building.Follow(active);
    }

    /// <summary>Moves a part of the way that depends on the time alone and not on the number of frames.</summary>
    public static float Damp(float a, float b, float lambda, float dt) => a + (b - a) * (1 - MathF.Exp(-lambda * dt));

    /// <param name="height">Half the building's height.</param>
    public void Init(float height)
    {
        height = MathF.Max(height, 1);
        // What is low anyway is left as it is.
        _squashedScale = MathF.Min(s_squashedHeight / height, 1);
        _flattenedScale = FlattenedHeight / height;
        var size = _view?.Mesh is { } mesh ? mesh.Max - mesh.Min : Vector3.Zero;
        _radius = new Vector2(size.X, size.Z).Length() / 2;
    }

    public override void Resurrect(bool newInstance) => _view ??= Get<MeshView>();

    public override void Restart()
    {
        Init(_view?.Mesh is { } mesh ? (mesh.Max.Y - mesh.Min.Y) / 2 : 0);
        _structure = Owner.GetAbove<MapStructure>();
        // Landmarks stand until one walks into them.
        if (_structure?.Feature is { } feature && Landmark.Is(feature.Shape))
            _squashedScale = 1;
        (_flattened, _animates, _currentScale, _firstFrame) = (false, true, 0, World.Clock.Frame);
        Follow(GameFeatureManager.Instance.IsEnabled(GameFeature.BuildingFlatteningActive, true));
    }

    public override void Recycle() => _structure = null;

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Use<Town>().Buildings.Add(this);
    }

    protected override void OnDisable() => World.Use<Town>().Buildings.Remove(this);

    private void Follow(bool active)
    {
        if (!active)
        {
            Apply(1);
            return;
        }

        var middle = Transform.Position;
        var distance = Vector2.Distance(new Vector2(middle.X, middle.Z), new Vector2(s_target.X, s_target.Z));
        float wanted = 1;
        var flattened = false;
        if (distance < s_far)
        {
            flattened = Holds(s_target, RadarRadius);
            foreach (var ground in World.Use<Town>().Grounds)
                flattened = flattened || Holds(ground.Transform.Position, ground.Radius);
            wanted = flattened ? _flattenedScale : float.Lerp(_squashedScale, 1, Math.Clamp((distance - s_near) / (s_far - s_near), 0, 1));
        }

        if (flattened != _flattened)
            (_flattened, _animates) = (flattened, true);
        // New houses rise from the ground, but only before the player's eyes.
        else if (World.Clock.Frame == _firstFrame + 2 && _view is not { Seen: true })
            _animates = false;
        if (_animates)
        {
            var next = Damp(_currentScale, wanted, 10, World.Clock.Delta);
            _animates = MathF.Abs(next - wanted) > Threshold;
            Apply(_animates ? next : wanted);
        }
        else if (MathF.Abs(_currentScale - wanted) > Threshold)
        {
            Apply(wanted);
        }
    }

    private bool Holds(Vector3 place, float around)
    {
        var way = Transform.Position - place;
        return new Vector2(way.X, way.Z).Length() < _radius + around
            && (_structure?.Feature is not { } feature || feature.IsInside(_structure.Transform.Position, place, around));
    }

    private void Apply(float scale)
    {
        if (_currentScale == scale)
            return;
        _currentScale = scale;
        Transform.LocalScale = new Vector3(1, scale, 1);
        // What belongs to a flat house would lie around it like paper, and its shadow would darken the player's mark.
        var stands = scale > 2 * _flattenedScale;
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.Children[i].Owner.Active = stands;
        _view?.CastsShadow = stands;
    }

    internal sealed class Town : WorldService
    {
        public HashSet<Squasher> Buildings { get; } = [];

        public List<FreeGround> Grounds { get; } = [];
    }
}
