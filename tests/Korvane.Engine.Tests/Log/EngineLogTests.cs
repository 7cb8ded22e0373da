/*
 * Logs 300 different texts three times per round from parallel threads, for 100 rounds, and
 * expects Written once for each text.
 */
namespace Korvane.Engine.Tests.Log;

public sealed class EngineLogTests
{
    [Fact]
    public void Errors_come_from_any_thread_and_each_is_told_once()
    {
        var log = new EngineLog();
        var told = 0;
        log.Written += (_, _, _) => Interlocked.Increment(ref told);
        for (var round = 0; round < 100; round++)
            Parallel.For(0, 900, i => log.Error($"Tile {i % 300}"));
        Assert.Equal(300, told);
    }
}
