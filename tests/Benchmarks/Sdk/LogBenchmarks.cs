using BenchmarkDotNet.Attributes;
using Korvane.Sdk.Logging;

namespace Benchmarks.Sdk;

/// <summary>A log call whose level is off against a delegate that does nothing.</summary>
[MemoryDiagnoser]
public class LogBenchmarks
{
    private const int c_Count = 1024;

    private readonly ILog _log = LogManager.GetLogger<LogBenchmarks>();
    private Action<LogEntryFactoryDelegate> _empty = _ => { };

    [Benchmark(Baseline = true, OperationsPerInvoke = c_Count)]
    public void EmptyDelegate()
    {
        for (var i = 0; i < c_Count; i++)
            _empty(static () => "never built");
    }

    [Benchmark(OperationsPerInvoke = c_Count)]
    public void DisabledLog()
    {
        for (var i = 0; i < c_Count; i++)
            _log.Debug(static () => "never built");
    }
}
