namespace Ashmere.Tests;

using Korvane.Engine;

/// <summary>The device's clock, going with the game however fast its frames pass.</summary>
internal sealed class GameClock(Clock clock) : TimeProvider
{
    private readonly DateTimeOffset _start = DateTimeOffset.UtcNow;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => _start.AddSeconds(clock.RealTime);

    public override long GetTimestamp() => (long)(clock.RealTime * TimeSpan.TicksPerSecond);
}
