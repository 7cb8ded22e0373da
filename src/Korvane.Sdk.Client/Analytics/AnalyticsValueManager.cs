namespace Korvane.Sdk.Analytics.Callback;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks at a steady pace for some time after the game's first launch, and soon after each milestone.</summary>
public abstract class AnalyticsValueManager : IAnalyticsValueManager
{
    private readonly long _activeUntilTimestamp;
    private readonly long _queryIntervalMilliseconds;
    private readonly long _delayMilliseconds;
    private long _nextQueryTimestamp;

    protected AnalyticsValueManager(int activeMinutesSinceFirstLaunch, int queryIntervalMinutes, int queryDelaySeconds)
    {
        _activeUntilTimestamp = GetFirstLaunchUtcTimestamp() + activeMinutesSinceFirstLaunch * 60000L;
        _queryIntervalMilliseconds = queryIntervalMinutes * 60000L;
        _delayMilliseconds = queryDelaySeconds * 1000L;
        _nextQueryTimestamp = DeviceClock.NowMs + _queryIntervalMilliseconds;
    }

    public bool ScheduleQuery()
    {
        var now = DeviceClock.NowMs;
        if (now > _activeUntilTimestamp)
            return false;

        _nextQueryTimestamp = now + _delayMilliseconds;
        return true;
    }

    public bool ShouldQuery()
    {
        var now = DeviceClock.NowMs;
        if (now > _activeUntilTimestamp || now < _nextQueryTimestamp)
            return false;

        _nextQueryTimestamp = now + _queryIntervalMilliseconds;
        return true;
    }

    /// <summary>In Unix milliseconds. The constructor asks for it.</summary>
    protected abstract long GetFirstLaunchUtcTimestamp();
}
