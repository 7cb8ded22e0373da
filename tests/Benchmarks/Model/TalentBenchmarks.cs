/*
 * Compares two ways to let thirty effects react to a shot. SetUp creates the talents on one event
 * proxy and, beside each, adds a delegate with a chance roll and a damage bonus to a plain list.
 * Talents raises the proxy's event once per shot, while Delegates walks the list itself. Both pass
 * the same shot object throughout, so its random generator runs on from call to call.
 */
namespace Benchmarks.Model;

using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using BenchmarkDotNet.Attributes;

/// <summary>Ten thousand shots that thirty talents hear, against the same thirty effects called one after another.</summary>
[MemoryDiagnoser]
public class TalentBenchmarks
{
    private const int Amount = 30;
    private const int Shots = 10000;

    private static readonly Ashmere.Model.Content.Talent s_definition = new() { Id = "CriticalShot", ChancePercentage = 0.1, Payload = 0.5 };

    private readonly TalentEventProxy _events = new();
    private readonly List<Action<PlayerShootRotlingParameters>> _delegates = [];
    private readonly PlayerShootRotlingParameters _shot =
        new(new RandomModel(1), new RotlingModel(), 1, 100, false, false, new Weapon(), 0);

    [GlobalSetup]
    public void SetUp()
    {
        for (var i = 0; i < Amount; i++)
        {
            TalentBase.Create("CriticalShot", _events, TalentBase.TalentOwnerId_Player, true)
                .Init(s_definition, TalentType.Weapon, 1, 1, 1, 1);
            _delegates.Add(shot =>
            {
                // With a chance of 0.1 the roll is held against 10; a roll up to that adds the
                // payload of 0.5.
                if (shot.Random.Next(0, 100) <= s_definition.ChancePercentage * 100)
                    shot.AddDamage(s_definition.Payload);
            });
        }
    }

    [Benchmark(Baseline = true)]
    public void Delegates()
    {
        // One run makes 10,000 times 30, or 300,000, handler calls.
        for (var i = 0; i < Shots; i++)
            foreach (var handler in _delegates)
                handler(_shot);
    }

    [Benchmark]
    public void Talents()
    {
        for (var i = 0; i < Shots; i++)
            _events.OnPlayerShootRotling.Invoke(_shot, null);
    }
}
