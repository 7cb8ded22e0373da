namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

/// <summary>A device clock that goes only when a test says so.</summary>
public sealed class TestClock : TimeProvider
{
    public long NowMs { get; set; } = 1_700_000_000_000;

    /// <summary>How far the player has turned the clock.</summary>
    public long TurnedMs { get; set; }

    public override long TimestampFrequency => 1000;

    public override long GetTimestamp() => NowMs;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeMilliseconds(NowMs + TurnedMs);
}
