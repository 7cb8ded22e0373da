using System.Numerics;
using System.Runtime.CompilerServices;

namespace Korvane.Engine;

/// <summary>What one camera sees in a frame, in the order in which it is drawn.</summary>
public sealed class Sight
{
    private static readonly Comparison<Entry> s_byKey = static (a, b) => a.Key.CompareTo(b.Key);
    /// <summary>The share of the way through the air after which nobody misses a shadow.</summary>
    private const float VisibleShadows = 0.75f;

    private readonly List<Entry> _ground = [], _solid = [], _seeThrough = [], _words = [], _shadows = [];
    private float _farthestShadow;

    /// <summary>Flat things on the ground, the lowest first.</summary>
    public IReadOnlyList<Entry> Ground => _ground;

    /// <summary>The nearest first, so that they spare the drawing of what they hide.</summary>
    public IReadOnlyList<Entry> Solid => _solid;

    /// <summary>By their material's order, then the farthest first.</summary>
    public IReadOnlyList<Entry> SeeThrough => _seeThrough;

    /// <summary>Pictures that show over low things.</summary>
    public IReadOnlyList<Entry> Words => _words;

    /// <summary>What throws a shadow into the view, perhaps from outside.</summary>
    public IReadOnlyList<Entry> Shadows => _shadows;

    public bool Empty => _ground.Count + _solid.Count + _seeThrough.Count + _words.Count == 0;

    [MethodImpl(Compile.AtOnce)]
    internal void Look(Camera camera, LiveList<Drawable> drawables, IReadOnlyList<StillGroup> still, WorldLight light, int frame)
    {
        _ground.Clear();
        _solid.Clear();
        _seeThrough.Clear();
        _words.Clear();
        _shadows.Clear();
        var view = new ViewVolume(camera, light.Palette.ToSun);
        _farthestShadow = camera.Fog && !camera.Orthographic ? float.Lerp(light.FogStart, light.FogEnd, VisibleShadows) : float.MaxValue;
        foreach (Drawable drawable in drawables)
        {
            try
            {
                Look(drawable, camera, in view, frame);
            }
            catch (Exception error)
            {
                // One that lost its bones must not hide all others.
                camera.World.Log.Error(error, drawable);
            }
        }

        for (int i = 0; i < still.Count; i++)
            Look(still[i].View, camera, in view, frame);
        _ground.Sort(s_byKey);
        _solid.Sort(s_byKey);
        _seeThrough.Sort(s_byKey);
    }

    [MethodImpl(Compile.AtOnce)]
    private void Look(Drawable drawable, Camera camera, in ViewVolume view, int frame)
    {
        int layer = drawable.Owner.Layer;
        if (!camera.Sees(layer))
            return;
        float opacity = drawable.Color.A * (drawable.Material?.Color.A ?? 1);
        (Vector3 centre, float radius) = drawable.Bounds;
        if (opacity <= 0 || radius < 0)
            return;

        float limit = camera.LayerDistances[layer] == 0 ? float.MaxValue : camera.LayerDistances[layer];
        float distance = view.DistanceTo(centre, radius);
        if (distance >= 0 && distance < limit)
        {
            drawable.See(frame);
            if (drawable.GroundOrder > 0)
                _ground.Add(new Entry(drawable, drawable.GroundOrder));
            else if (drawable is PictureView { ShowsOver: > 0 })
                _words.Add(new Entry(drawable, -distance));
            else if (opacity < 1 || drawable is PictureView)
                _seeThrough.Add(new Entry(drawable, (drawable.Material?.Order ?? 0) * 1e5f - distance));
            else
                _solid.Add(new Entry(drawable, distance));
        }

        if (!drawable.CastsShadow || drawable.GroundOrder > 0 || opacity < 1)
            return;
        distance = view.DistanceToShadow(centre, radius);
        if (distance >= 0 && distance - radius < MathF.Min(limit, _farthestShadow))
            _shadows.Add(new Entry(drawable, distance));
    }

    public readonly record struct Entry(Drawable Drawable, float Key);

    /// <summary>The space before a camera, to test spheres against.</summary>
    private readonly struct ViewVolume
    {
        private readonly Matrix4x4 _toView;
        private readonly float _near, _far, _slopeX, _slopeY, _edgeX, _edgeY;
        private readonly Vector3 _shadowWay;
        private readonly bool _flat;

        public ViewVolume(Camera camera, Vector3 toSun)
        {
            _shadowWay = toSun / MathF.Max(toSun.Y, 0.1f);
            Vector2 pixels = camera.PixelSize;
            _toView = camera.View;
            (_near, _far) = (camera.Near, camera.Far);
            _flat = camera.Orthographic;
            _slopeY = camera.HeightAt(1) / 2;
            _slopeX = _slopeY * pixels.X / pixels.Y;
            // A sphere sticks out farther than its radius along a slanting side.
            _edgeX = _flat ? 1 : MathF.Sqrt(1 + _slopeX * _slopeX);
            _edgeY = _flat ? 1 : MathF.Sqrt(1 + _slopeY * _slopeY);
        }

        /// <summary>How far ahead the sphere's centre is, at least 0; below 0 if it is out of sight.</summary>
        public float DistanceTo(Vector3 centre, float radius)
        {
            Vector3 seen = Vector3.Transform(centre, _toView);
            if (seen.Z < _near - radius || seen.Z > _far + radius)
                return -1;
            float depth = _flat ? 1 : seen.Z;
            return MathF.Abs(seen.X) > _slopeX * depth + radius * _edgeX || MathF.Abs(seen.Y) > _slopeY * depth + radius * _edgeY
                ? -1
                : MathF.Max(seen.Z, 0);
        }

        public float DistanceToShadow(Vector3 centre, float radius) =>
            DistanceTo(centre - _shadowWay * MathF.Max(centre.Y, 0), radius * _shadowWay.Length());
    }
}
