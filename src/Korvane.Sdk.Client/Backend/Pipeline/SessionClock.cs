namespace Korvane.Sdk.ModelFramework;

/// <summary>
/// The session's time in Unix milliseconds. It follows the device's clock, which anybody may set at any moment, but never
/// back: much in a session waits for a time, or counts from one. Where that has to be, a new session begins.
/// </summary>
/// <param name="goesOnAsleep">Whether it has to keep up with a backend's.</param>
internal sealed class SessionClock(bool goesOnAsleep)
{
    /// <summary>The pipeline looks once a second. After a longer gap the device slept, and nothing went on meanwhile.</summary>
    private const long LongestGapMs = 3000;

    /// <summary>The device's clock minus the backend's.</summary>
    private long _utcDelta;
    private long _now;
    private long _lastLook;

    /// <summary>Whether it runs on evenly, whatever the device's clock says.</summary>
    public bool IsDetached { get; set; }

    public long Now
    {
        get
        {
            var look = DeviceClock.SteadyMs;
            _now += long.Clamp(look - _lastLook, 0, goesOnAsleep ? long.MaxValue : LongestGapMs);
            _lastLook = look;
            if (!IsDetached)
                _now = long.Max(_now, DeviceTime);
            return _now;
        }
    }

    /// <summary>How far the device's clock lies behind this one. Negative while it is ahead.</summary>
    public long Lead => Now - DeviceTime;

    private long DeviceTime => DeviceClock.NowMs - _utcDelta;

    /// <summary>Begins anew at the backend's time.</summary>
    public void Set(long time) => (_now, _lastLook, _utcDelta) = (time, DeviceClock.SteadyMs, DeviceClock.NowMs - time);
}
