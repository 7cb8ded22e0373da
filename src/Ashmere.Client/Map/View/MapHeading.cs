namespace Ashmere.Map;

using Korvane.Sdk.Math;

/// <summary>Which way the map is turned, in degrees from north: by the player, by the device or by the story. It lasts as long as the session.</summary>
public sealed class MapHeading
{
    /// <summary>Degrees a second. Even after the wildest swipe the map runs out within half a turn.</summary>
    private const float FastestSpin = 720;

    /// <summary>What is left of a spin, or of the way to the goal, after a 60th of a second.</summary>
    private const float Rest = 0.93f;

    private float _wanted;
    private float _start;
    private float _eased;
    private bool _isOnItsWay;
    private bool _isHeld;

    /// <summary>Degrees a frame.</summary>
    private float _spin;
    private AnimatedFloat? _circle;

    public float Current { get; private set; }

    /// <summary>Where the device looks.</summary>
    public float OfDevice { get; set; }

    public MapHeadingMode Mode { get; private set; }

    /// <summary>Where the player looked when the game last chose his view. The sun stands there.</summary>
    public float Ahead { get; private set; }

    public bool IsCircling => _circle != null;

    public float Target => Mode == MapHeadingMode.RealWorldHeading ? OfDevice : _wanted;

    public void TurnTo(float heading, bool animate)
    {
        if (!animate)
            Ahead = heading;
        else if (Mode == MapHeadingMode.LookAround)
            (_start, _eased) = (Current, 0);
        (_wanted, _isOnItsWay, _spin) = (heading, animate, 0);
    }

    public void Switch(MapHeadingMode mode)
    {
        if (Mode != mode)
            (Mode, _wanted, _isOnItsWay) = (mode, Current, true);
    }

    /// <summary>Follows two fingers.</summary>
    public void Twist(float degrees)
    {
        // A finger stops the map where it is; only the way to the compass goes on.
        if (_isOnItsWay && Mode == MapHeadingMode.LookAround)
            (_isOnItsWay, _wanted) = (false, Current);
        (_spin, _isHeld) = (degrees, true);
        _wanted = (_wanted + degrees + 360) % 360;
    }

    /// <summary>The fingers let go: a fast spin goes on for a while.</summary>
    /// <param name="threshold">Degrees a frame, for each second that the frame took.</param>
    public void LetGo(float threshold, float seconds)
    {
        _isHeld = false;
        if (float.Abs(_spin) / 30 < threshold * seconds)
            _spin = 0;
        _spin = float.Clamp(_spin, -FastestSpin * seconds, FastestSpin * seconds);
    }

    /// <summary>Once all the way round.</summary>
    public void Circle(float seconds) => _circle = new AnimatedFloat(Current, Current + 360, seconds);

    /// <param name="easedSeconds">How long a turn takes that a lesson wants to be seen.</param>
    public void Advance(Clock clock, float easedSeconds)
    {
        var rest = float.Pow(Rest, clock.UnscaledDelta * 60);
        // Before the heading itself, so that the map doesn't halt for a frame when the finger lets go.
        if (!_isHeld)
        {
            _spin *= rest;
            _wanted = (_wanted + _spin + 360) % 360;
        }

        if (_circle != null)
        {
            Current = _circle.GetValue() % 360;
            if (_circle.IsFinished)
                _circle = null;
        }
        else if (!_isOnItsWay)
        {
            Current = Target;
        }
        else if (StoryManager.Instance.IsRigged(RiggedFeature.AnimateCameraHeadingWithEasing))
        {
            _eased = float.Min(_eased + clock.Delta / easedSeconds, 1);
            Current = _start + Angles.Difference(_start, Target) * Smooth.Ease(_eased);
            _isOnItsWay = _eased < 1;
        }
        else
        {
            Current = (Current + (1 - rest) * Angles.Difference(Current, Target) + 360) % 360;
            _isOnItsWay = float.Abs(Angles.Difference(Current, Target)) >= 0.01f;
        }
    }
}
