namespace Korvane.Sdk.ModelFramework;

/// <summary>The device's own clock, which the player can set. Tests and scripts put theirs in its place.</summary>
public static class DeviceClock
{
    public static TimeProvider Source { get; set; } = TimeProvider.System;

    /// <summary>Unix milliseconds.</summary>
    public static long NowMs => Source.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Milliseconds since some moment. They go on evenly when the player sets the clock.</summary>
    public static long SteadyMs => Source.GetTimestamp() / (Source.TimestampFrequency / 1000);
}
