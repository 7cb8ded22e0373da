namespace Korvane.Sdk.Math;

using Korvane.Engine;

/// <summary>
/// A value on its way from a start to an end. Its clock moves only when it is read, at most once per frame, so an
/// animation that nobody looks at waits instead of jumping ahead.
/// </summary>
public abstract class AnimatedValue<T>(T startPos, T endPos, float duration)
{
    private float _lerpTime = duration;
    private float _currentLerpTime;
    private int _lastFrame = -1;
    private Func<float>? _movement;

    public T Start { get; set; } = startPos;

    public T End { get; set; } = endPos;

    /// <summary>The easing curve: one of this value's own, such as <see cref="EaseOut"/>, or any other.</summary>
    public Func<float> Movement
    {
        get => _movement ??= SmoothStep;
        set => _movement = value;
    }

    public bool IsFinished => _lerpTime <= _currentLerpTime;

    private float Progress => _currentLerpTime / _lerpTime;

    /// <summary>The current value. With no duration it stays at the start.</summary>
    public abstract T GetValue();

    /// <summary>Starts again, with the same duration as before when the given one is negative.</summary>
    public void ResetPositions(T startPos, T endPos, float duration)
    {
        Start = startPos;
        End = endPos;
        _currentLerpTime = 0;
        if (duration >= 0)
            _lerpTime = duration;
    }

    /// <summary>The eased share of the way that is done.</summary>
    public float GetPercentageValue()
    {
        if (_lerpTime <= 0)
            return 0;

        var clock = World.Current.Clock;
        if (_lastFrame != clock.Frame)
        {
            _lastFrame = clock.Frame;
            _currentLerpTime = float.Min(_currentLerpTime + clock.Delta, _lerpTime);
        }

        return Movement();
    }

    public float EaseIn() => 1 - MathF.Cos(Progress * MathF.PI * 0.5f);

    public float EaseOut() => MathF.Sin(Progress * MathF.PI * 0.5f);

    public float Exponential() => Progress * Progress;

    public float SmoothStep() => Progress * Progress * (3 - 2 * Progress);

    public float SmoothStep2() => Progress * Progress * Progress * (Progress * (6 * Progress - 15) + 10);

    protected float GetFraction() => float.Clamp(GetPercentageValue(), 0, 1);
}
