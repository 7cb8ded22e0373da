namespace Ashmere;

using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

/// <summary>The device's clock while a script plays: it goes with the game, and can be set to any day and hour.</summary>
internal sealed class ScriptClock(Clock clock) : TimeProvider
{
    private DateTimeOffset _start = DeviceClock.Source.GetUtcNow();

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => _start.AddSeconds(clock.RealTime);

    public override long GetTimestamp() => (long)(clock.RealTime * TimeSpan.TicksPerSecond);

    public void Set(DateTimeOffset time) => _start = time.AddSeconds(-clock.RealTime);
}
