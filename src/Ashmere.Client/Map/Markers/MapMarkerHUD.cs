using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>The sign of a marker: it floats above what stands there, as large near by as far away.</summary>
public abstract class MapMarkerHUD : SceneComponent
{
    private const float c_height = 20, c_heightFarAway = 20, c_heightAtRest = 5;
    private const float c_nearDistance = 45, c_horizonDistance = 300;
    private const float c_highestInHorizon = 0.85f;
    private const float c_fadeSeconds = 0.25f, c_spinSeconds = 1;
    private const float c_outOfReachAlpha = 0.6f;

    private MapCamera _camera = null!;
    private Canvas _canvas = null!;
    private bool _isOpen;
    private float _spin = 1, _size = 1;

    // Parts of the template.
    public UiGroup Group { get; set; } = null!;
    public SceneObject Sign { get; set; } = null!;
    public UiText Distance { get; set; } = null!;

    /// <summary>For who points at the sign.</summary>
    public UX.ITrackable? HighlightTarget => _isOpen ? Sign.Get<UX.TrackableUIElement>() : null;

    /// <summary>Nearer signs come before those further away.</summary>
    public float Depth => Marker.DistanceFromPlayer;

    protected MapMarker Marker { get; private set; } = null!;

    /// <summary>Whether the mission rests: its sign lies low then.</summary>
    protected virtual bool IsInCooldown => false;

    public void Init(MapMarker marker, MapCamera camera)
    {
        (Marker, _camera, _canvas) = (marker, camera, Owner.GetAbove<Canvas>()!);
        Group.Alpha = 0;
    }

    public virtual void RefreshContent(bool isOpen)
    {
        _isOpen = isOpen;
        Sign.Active = isOpen || Group.Alpha > 0;
        UpdateTexts();
    }

    /// <summary>Once a second: times and distances.</summary>
    public virtual void UpdateTexts()
    {
        bool tellsWay = Marker is { IsSelected: true, IsInRange: false, OnScreen: true };
        Distance.Owner.Active = tellsWay;
        if (tellsWay)
            Distance.Text = Korvane.Sdk.UX.Globalization.Localization.Instance.GetText("Map.DistanceMeters", Marker.DistanceFromPlayer);
    }

    /// <summary>Turns once round: something has changed.</summary>
    public void ActivateSpinAnimation()
    {
        if (_spin >= 1)
            _spin = 0;
    }

    /// <summary>Whether a finger on that pixel touches the sign.</summary>
    public bool IsUnder(Vector2 pixel)
    {
        if (!_isOpen)
            return false;
        Vector2 way = (_canvas.ScreenToCanvas(pixel) - Owner.Rect().AnchoredPosition) / Sign.Rect().Size;
        return way is { X: > -0.5f and < 0.5f, Y: > -0.1f and < 1.1f };
    }

    /// <summary>After the camera has moved.</summary>
    protected override void OnLateFrame()
    {
        float delta = World.Clock.UnscaledDelta;
        float alpha = !_isOpen && !Distance.Owner.Active ? 0 : Marker.IsInReachOfFlare == false ? c_outOfReachAlpha : 1;
        Group.Alpha += Math.Clamp(alpha - Group.Alpha, -delta / c_fadeSeconds, delta / c_fadeSeconds);
        if (_spin < 1 || _size != Marker.Button.Scale)
        {
            _spin = MathF.Min(_spin + delta / c_spinSeconds, 1);
            _size = Marker.Button.Scale;
            Sign.Transform.LocalScale = new Vector3(MathF.Max(MathF.Abs(MathF.Cos(_spin * MathF.Tau)), 0.05f), 1, 1) * _size;
        }

        if (Group.Alpha > 0)
            Follow();
    }

    private void Follow()
    {
        float zoom = MapCamera.Zoom;
        float far = MathF.Max(0, (Marker.DistanceFromPlayer - c_nearDistance) / (c_horizonDistance - c_nearDistance));
        float height = IsInCooldown ? c_heightAtRest : c_height + c_heightFarAway * MathF.Min(zoom, _camera.ZoomToTarget) * far;
        Camera camera = _camera.GetCamera();
        Vector3 foot = camera.WorldToViewport(Marker.Transform.Position), head = camera.WorldToViewport(Marker.Transform.Position + new Vector3(0, height, 0));

        // Near the horizon signs bow their heads, so that they stay below the bars; from above there is room.
        float highest = float.Lerp(c_highestInHorizon, 10, (1 - zoom) * (1 - zoom));
        Vector3 place = foot + (head - foot) * MathF.Min(1, (highest - foot.Y) / (head.Y - foot.Y));
        Owner.Rect().AnchoredPosition = _canvas.ScreenToCanvas(new Vector2(place.X, place.Y) * camera.PixelSize);
    }
}
