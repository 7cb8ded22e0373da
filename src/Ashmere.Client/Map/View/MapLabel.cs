namespace Ashmere.Map;

using Ashmere.Map.Data;

/// <summary>
/// The name of a place, upright before the camera and with a shadow. It shows at a middle distance only, and grows with it.
/// </summary>
public sealed class MapLabel : MapLabelBase
{
    private const float Nearest = 80, Farthest = 750, LineHeight = 4;
    private static readonly Color s_transparent = Color.White.WithAlpha(0);
    private static readonly Vector3 s_shadowPlace = new(0.08f, -0.08f, 0.16f);

    private PictureView? _text, _shadow;
    private bool _descends, _visible = true;
    private double _lastVisibleCheck = double.MinValue;
    private float _currentAlpha = 1;

    public MapTile Tile { get; private set; }
    public string FeatureId { get; private set; } = "";
    public Vector3 OriginalPosition { get; private set; }

    public void Initialize(MapTile tile, SceneObject root, Vector3 pos, string featureId, string name, int score, bool descends)
    {
        (Tile, FeatureId, Score, OriginalPosition, _descends) = (tile, featureId, score, pos, descends);
        Text = ApplyWordWrap(name);
        Transform.SetParent(root.Transform, keepWorld: false);
        Transform.LocalPosition = pos;
        Owner.Name = "Label for " + name;
        // One from the pool has them already.
        _text ??= Owner.Add(new PictureView { CastsShadow = false });
        _shadow ??= Owner.AddChild(new SceneObject()).Add(new PictureView { Color = Color.Black, CastsShadow = false });
        _shadow.Owner.Name = "Shadow for " + name;
        _shadow.Transform.LocalPosition = s_shadowPlace;
        Write(_shadow, Text, LineHeight);
        Write(_text, Text, LineHeight);
    }

    public void DestroyLabel() => Enabled = false;

    protected override void OnLateFrame()
    {
        if (!_visible && World.Clock.Time - _lastVisibleCheck < 1)
            return;
        if (World.Use<DrawingService>().MainCamera is not { } camera)
            return;
        var distance = Vector3.Distance(Transform.Position, camera.Transform.Position);
        var seen = camera.WorldToViewport(Transform.Position);
        _visible = distance is >= Nearest and <= Farthest && seen.Z > 0 && seen.X is >= -0.3f and <= 1.3f && seen.Y is >= -0.3f and <= 1.3f;
        _text!.Enabled = _shadow!.Enabled = _visible;
        if (!_visible)
        {
            (_lastVisibleCheck, _currentAlpha) = (World.Clock.Time, 0);
            return;
        }

        _currentAlpha = Smooth.Approach(_currentAlpha, 1, 0.25f, World.Clock.Delta);
        var alpha = _currentAlpha < 0.95f ? _currentAlpha : 1;
        _text.Color = Color.White.WithAlpha(alpha);
        _shadow.Color = Color.Lerp(s_transparent, Color.Black, alpha);
        Transform.Rotation = camera.Transform.Rotation;
        var far = Math.Clamp((distance - 200) / 200, 0, 1);
        if (_descends)
            Transform.LocalPosition = OriginalPosition with { Z = OriginalPosition.Z * far - 2.5f };
        Transform.LocalScale = new Vector3(1.5f + 0.5f * far);
    }
}
