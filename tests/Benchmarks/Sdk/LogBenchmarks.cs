/*
 * Sets a Debug call on the SDK's logger beside a call to an empty delegate. Both loops pass a
 * static lambda, which captures nothing and so needs no new closure per call. OperationsPerInvoke
 * divides the time by Count, so results are per call.
 */
namespace Benchmarks.Sdk;

using BenchmarkDotNet.Attributes;
using Korvane.Sdk.Logging;

/// <summary>A log call whose level is off against a delegate that does nothing.</summary>
[MemoryDiagnoser]
public class LogBenchmarks
{
    private const int Count = 1024;

    private readonly ILog _log = LogManager.GetLogger<LogBenchmarks>();
    private Action<LogEntryFactoryDelegate> _empty = _ => { };

    [Benchmark(Baseline = true, OperationsPerInvoke = Count)]
    public void EmptyDelegate()
    {
        for (var i = 0; i < Count; i++)
            _empty(static () => "never built");
    }

    [Benchmark(OperationsPerInvoke = Count)]
    public void DisabledLog()
    {
        for (var i = 0; i < Count; i++)
            _log.Debug(static () => "never built");
    }
}
