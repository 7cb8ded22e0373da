namespace Benchmarks.Ux;

using BenchmarkDotNet.Attributes;
using Benchmarks.ModelFramework;
using Korvane.Sdk.UX.Mvi;

/// <summary>Looks for changes among 500 members that a screen shows, while nothing changed, as it is nearly always.</summary>
[Config(typeof(ComparisonConfig))]
public class BindingBenchmarks
{
    private static readonly string[] s_members = [nameof(Row.Name), nameof(Row.Amount), nameof(Row.Share), nameof(Row.Locked)];
    private readonly Screen _screen = new();
    private readonly (string Name, int Amount, float Share, bool Locked)[] _shown;
    private int _changes;

    public BindingBenchmarks()
    {
        var handler = new Handler();
        foreach (var row in _screen.Rows)
        {
            foreach (var member in s_members)
                _screen.Watcher.Watch(row, member, handler);
        }

        _shown = [.. _screen.Rows.Select(row => (row.Name, row.Amount, row.Share, row.Locked))];
    }

    [Benchmark]
    public void Bindings() => _screen.CheckInternal();

    /// <summary>What a screen without bindings would have to write.</summary>
    [Benchmark(Baseline = true)]
    public int ByHand()
    {
        for (var i = 0; i < _screen.Rows.Length; i++)
        {
            var row = _screen.Rows[i];
            ref var shown = ref _shown[i];
            if (row.Name != shown.Name || row.Amount != shown.Amount || row.Share != shown.Share || row.Locked != shown.Locked)
                _changes++;
        }

        return _changes;
    }

    private sealed class Screen : ViewModelBase
    {
        public Row[] Rows { get; } = [.. Enumerable.Range(0, 125).Select(i => new Row { Name = $"Row {i}", Amount = i, Share = i / 125f })];
    }

    public sealed class Row
    {
        public string Name { get; set; } = "";
        public int Amount { get; set; }
        public float Share { get; set; }
        public bool Locked { get; set; }
    }

    private sealed class Handler : IValueChangeHandler
    {
        public bool IsDestroyed => false;

        public void ChangeValue(object? oldValue, object? newValue)
        {
        }
    }
}
