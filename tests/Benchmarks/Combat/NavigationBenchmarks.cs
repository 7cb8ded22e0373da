namespace Benchmarks.Combat;

using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Ashmere.Combat;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using BenchmarkDotNet.Attributes;
using Benchmarks.ModelFramework;
using Korvane.Sdk.Math;

/// <summary>
/// A tenth of a second of a hundred who cross a square with twenty covers, to and fro. DetourCrowd does the same beside
/// it; it needs a C++ compiler and Debian's librecast-dev.
/// </summary>
[Config(typeof(ComparisonConfig))]
public class NavigationBenchmarks
{
    private const int Agents = 100;
    private const float Size = 40, Radius = 0.3f, Speed = 2, CoverRadius = 0.5f;

    private readonly float[] _covers =
        [.. from i in Enumerable.Range(0, 20) from number in new[] { i % 5 * 6 - 12, i / 5 * 6 - 9, CoverRadius } select number];

    /// <summary>The two places of each, between which it walks: half of them ahead, half of them across.</summary>
    private readonly float[] _goals = GC.AllocateArray<float>(Agents * 4, pinned: true);

    private ActorNavigationModel[] _actors = [];
    private NavigationModel _navigation = null!;
    private Step _detourStep = null!;

    private delegate bool Start(float size, float radius, float speed, float[] obstacles, int obstacleCount, float[] goals, int agentCount);
    private delegate void Step(float seconds);

    [GlobalSetup(Target = nameof(Ours))]
    public void SetUpOurs()
    {
        SetGoals();
        var ged = new Ged { Id = "Benchmark" };
        ged.Initialize();
        Ged.Instance = ged;
        _actors = [.. Enumerable.Range(0, Agents).Select(i => new ActorNavigationModel(Goal(i, 0), Speed, Goal(i, 1), Radius))];
        _navigation = new NavigationModel(_actors, [new(-20, -20), new(-20, 20), new(20, 20), new(20, -20)], 0);
        foreach (var cover in _covers.Chunk(3))
            _navigation.AddCoverObstacle(new CoverModel(), new(cover[0], cover[1]), cover[2]);
        _navigation.Start();
    }

    [GlobalSetup(Target = nameof(DetourCrowd))]
    public void SetUpDetour()
    {
        SetGoals();
        var library = NativeLibrary.Load(Compile());
        _detourStep = Marshal.GetDelegateForFunctionPointer<Step>(NativeLibrary.GetExport(library, "step"));
        var start = Marshal.GetDelegateForFunctionPointer<Start>(NativeLibrary.GetExport(library, "start"));
        if (!start(Size, Radius, Speed, _covers, _covers.Length / 3, _goals, Agents))
            throw new InvalidOperationException("DetourCrowd has no ground to walk on.");
    }

    [Benchmark]
    public void Ours()
    {
        _navigation.StepSimulation(100);
        for (var i = 0; i < Agents; i++)
            if (FixedVec2.Distance(_actors[i].Position, _actors[i].Target) < 1)
                _actors[i].Target = _actors[i].Target == Goal(i, 1) ? Goal(i, 0) : Goal(i, 1);
    }

    [Benchmark(Baseline = true)]
    public void DetourCrowd() => _detourStep(0.1f);

    private static string Compile([CallerFilePath] string here = "")
    {
        var library = Path.Combine(Path.GetTempPath(), $"DetourCrowd{Environment.ProcessId}.so");
        var source = Path.Combine(Path.GetDirectoryName(here)!, "DetourCrowd.cpp");
        using var compiler = Process.Start("g++", ["-O2", "-shared", "-fPIC", source, "-lDetourCrowd", "-lDetour", "-lRecast", "-o", library]);
        compiler.WaitForExit();
        return compiler.ExitCode == 0 ? library : throw new InvalidOperationException("Install g++ and librecast-dev to compare with DetourCrowd.");
    }

    private void SetGoals()
    {
        for (var i = 0; i < Agents; i++)
        {
            var (along, side) = (i / 2 % 25 * 1.4f - 17, 15 + i / 50 * 2);
            float[] places = i % 2 == 0 ? [along, -side, along + 0.3f, side] : [-side, along, side, along + 0.3f];
            places.CopyTo(_goals, 4 * i);
        }
    }

    private FixedVec2 Goal(int agent, int which) => new(_goals[4 * agent + 2 * which], _goals[4 * agent + 2 * which + 1]);
}
