namespace Ashmere.Map;

using Korvane.Sdk.Math;

/// <summary>Takes the map's camera to a marker, keeps it there and brings it home.</summary>
public sealed class CameraFlight(Transform camera)
{
    private const float Distance = 60, Height = 40;

    /// <summary>How much of the ground before the marker comes into sight, in metres, because sheets cover the lower half.</summary>
    private const float Foreground = 28;

    /// <summary>In degrees: from so near, the map's own view would show a roof and no street.</summary>
    private const float WideView = 78;

    /// <summary>In metres. Only the whole world moves so far at once, when the player has gone far.</summary>
    private const float Leap = 500;

    private AnimatedVector3? _place;
    private AnimatedQuaternion? _turn;
    private Transform? _target;
    private Vector3 _fromTarget;
    private Vector3 _stay;

    public bool IsAway => _target != null || _place != null;

    public bool HasTarget => _target != null;

    /// <summary>From 1, at home, to 0, at a marker.</summary>
    public float AtHome { get; private set; } = 1;

    /// <param name="home">The view from home, in degrees.</param>
    public float GetView(float home) => float.Lerp(WideView, home, AtHome);

    /// <param name="isBesideSheet">Nothing covers the lower half.</param>
    public void GoTo(Transform target, float seconds, bool isBesideSheet)
    {
        _target = target;
        _fromTarget = Vector3.Normalize(camera.Position - target.Position);
        _stay = PlaceAt(target);
        Begin(_stay, Angles.Look(target.Position + _fromTarget with { Y = 0 } * (isBesideSheet ? 0 : Foreground) - _stay), seconds);
    }

    public void GoHome(float seconds)
    {
        _target = null;
        Begin(camera.Position, camera.Rotation, seconds);
    }

    /// <summary>Home is where the view is by now: the player walks on, turns and zooms meanwhile.</summary>
    public void LeadHome(Vector3 place, Quaternion turn) => (_place!.End, _turn!.End) = (place, turn);

    public void Advance()
    {
        if (_target != null && PlaceAt(_target) is var place && Vector3.Distance(_stay, place) > Leap)
            _stay = place;
        if (_place == null)
        {
            camera.Position = _stay;
            return;
        }

        (camera.Position, camera.Rotation) = (_place.GetValue(), _turn!.GetValue());
        var progress = _place.GetPercentageValue();
        AtHome = _target != null ? 1 - progress : progress;
        if (_place.IsFinished)
            (_place, _turn) = (null, null);
    }

    private void Begin(Vector3 place, Quaternion turn, float seconds) =>
        (_place, _turn) = (new(camera.Position, place, seconds), new(camera.Rotation, turn, seconds));

    private Vector3 PlaceAt(Transform target) => (target.Position + _fromTarget * Distance) with { Y = Height };
}
