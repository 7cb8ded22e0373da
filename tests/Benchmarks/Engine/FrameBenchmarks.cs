namespace Benchmarks.Engine;

using System.Numerics;
using BenchmarkDotNet.Attributes;
using Korvane.Engine;

/// <summary>Frames without a window: with nothing in them, and with ten thousand objects that move.</summary>
[MemoryDiagnoser]
public class FrameBenchmarks
{
    private readonly World _empty = new();
    private readonly World _moving = new();

    public FrameBenchmarks()
    {
        _empty.Use<CanvasService>();
        _empty.Use<InputService>();
        _empty.Use<PhysicsService>();
        for (var i = 0; i < 100; i++)
        {
            var group = new SceneObject();
            for (var k = 0; k < 99; k++)
                group.AddChild(new SceneObject()).Add<Mover>();
            group.Add<Mover>();
            _moving.ActiveScene.Add(group);
        }
    }

    [Benchmark]
    public void EmptyFrame() => _empty.Frame(0.016f);

    [Benchmark]
    public void TenThousandMovingObjects() => _moving.Frame(0.016f);

    /// <summary>Moves and asks for its place in the world, as everything that is drawn does.</summary>
    private sealed class Mover : SceneComponent
    {
        private float _sum;

        protected internal override void OnFrame()
        {
            Transform.LocalPosition += new Vector3(0.01f, 0, 0.02f);
            Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll((float)World.Clock.Time, 0, 0);
        }

        protected internal override void OnLateFrame() => _sum += Transform.LocalToWorld.M41;
    }
}
