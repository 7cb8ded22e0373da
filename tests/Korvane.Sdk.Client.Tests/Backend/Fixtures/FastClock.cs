using System.Diagnostics;

namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

/// <summary>A clock that runs faster than the machine's, so that minutes of waiting pass in seconds.</summary>
public sealed class FastClock(int speed) : TimeProvider
{
    private readonly DateTimeOffset _start = DateTimeOffset.UtcNow;
    private readonly Stopwatch _elapsed = Stopwatch.StartNew();

    public override DateTimeOffset GetUtcNow() => _start + _elapsed.Elapsed * speed;

    /// <summary>How long the machine takes for a span on this clock.</summary>
    public TimeSpan Real(TimeSpan span) => span / speed;
}
