/*
 * Counts frames and tracks the slowest and fastest one, then publishes the figures through a
 * static event once the interval has passed. DebugLogPopup listens to show the rate.
 */
namespace Ashmere.Client.Services;

/// <summary>Measures how fluent the game is, in intervals.</summary>
public sealed class FpsStatistics : SceneComponent
{
    private double _lastInterval;
    private int _frames;
    private float _slowestFrameSeconds;
    private float _fastestFrameSeconds = float.MaxValue;

    public static event Action<FpsStatistics>? FpsStatisticsUpdated;

    /// <summary>For all that measure.</summary>
    public static float UpdateIntervalSeconds { get; set; } = 5;

    /// <summary>Frames in a second of the last interval.</summary>
    public float Fps { get; private set; }

    public float SlowestFrameMs { get; private set; }

    public float FastestFrameMs { get; private set; }

    protected override void OnStart() => _lastInterval = World.Clock.RealTime;

    protected override void OnLateFrame()
    {
        var now = World.Clock.RealTime;
        var seconds = World.Clock.UnscaledDelta;
        _frames++;
        _slowestFrameSeconds = float.Max(_slowestFrameSeconds, seconds);
        // A frame of zero length would otherwise count as the fastest.
        if (seconds > 0)
            _fastestFrameSeconds = float.Min(_fastestFrameSeconds, seconds);
        if (now <= _lastInterval + UpdateIntervalSeconds)
            return;

        // Divides by the time really passed, not by the nominal interval: 303 frames in 5.05 s
        // give 60. The check above keeps the divisor over zero for intervals of zero or more.
        Fps = (float)(_frames / (now - _lastInterval));
        SlowestFrameMs = _slowestFrameSeconds * 1000;
        FastestFrameMs = _fastestFrameSeconds * 1000;
        // Listeners read the finished properties, and the counters start afresh only after they
        // return.
        FpsStatisticsUpdated?.Invoke(this);
        (_frames, _lastInterval, _slowestFrameSeconds, _fastestFrameSeconds) = (0, now, 0, float.MaxValue);
    }
}
