/*
 * Checks how a swipe becomes a throw, whether the throw lands where the aim showed it, and how a
 * blast weakens with distance. `Throw` does the flying for two of the tests: it builds a small
 * world, gets a velocity from the given function, asks `FindTarget` for the forecast and then
 * plays the real flight. Both places come back flat on the ground, so height plays no part in the
 * comparison.
 */
namespace Ashmere.Client.Tests.Combat;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Model.Combat;

public sealed class ThrowingTests
{
    /// <summary>
    /// Ahead is 5 at least and grows with the stronger of the two directions, after up is held
    /// within 8.5. A swipe down counts one and a half times: -20 becomes -8.5, and 8.5 × 1.5 =
    /// 12.75. Sideways isn't limited.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 5)]
    [InlineData(2, 20, 8.5)]
    [InlineData(-7, 3, 7)]
    [InlineData(0, -20, 12.75)]
    public void The_stronger_the_swipe_the_farther_ahead(float right, float up, float ahead)
    {
        var velocity = ThrowableAimController.LimitVelocity(new(right, up, 0));

        Assert.Equal(new Vector3(right, Math.Clamp(up, -8.5f, 8.5f), ahead), velocity);
    }

    [Theory]
    [InlineData(0, 0, 5, 0)]
    [InlineData(0, 5, 5, 0)]
    [InlineData(3, 8.5f, 8.5f, 0)]
    [InlineData(0, -8, 12, 0)]
    [InlineData(-2, 5, 6, 25)]
    public void A_throw_ends_where_the_player_was_shown(float right, float up, float ahead, float spin)
    {
        var velocity = new Vector3(right, up, ahead);

        (var shown, var blast) = Throw(_ => velocity, spin);

        Assert.True(Vector3.Distance(shown, blast) < 0.5f, $"Shown {shown}, went off at {blast}");
    }

    [Theory]
    [InlineData(0, 4, 4, 0)]
    [InlineData(-2, 8, 5, 0)]
    [InlineData(3, 12, 4, 0)]
    [InlineData(0, 15, 5, 0)]
    [InlineData(2, 10, 4, 30)]
    public void A_throw_goes_off_at_its_target(float right, float ahead, float up, float spin)
    {
        var target = new Vector3(right, 0, ahead);

        (_, var blast) = Throw(flight => flight.AimAt(target, new(0, up, 8), spin, 0.5f), spin);

        Assert.True(Vector3.Distance(target, blast) < 0.7f, $"Went off at {blast}");
    }

    /// <summary>
    /// Half-way to the edge 0.7071 is left, more than an even fade would leave. Beyond the edge it
    /// stays at 0, and a radius of 0 gives 0 even in the centre.
    /// </summary>
    [Theory]
    [InlineData(0, 4, 1)]
    [InlineData(2, 4, 0.7071)]
    [InlineData(4, 4, 0)]
    [InlineData(9, 4, 0)]
    [InlineData(0, 0, 0)]
    public void A_blast_fades_towards_its_edge(int distance, int radius, double effect) =>
        Assert.Equal(effect, (double)CombatController.GetExplosionEffectOnDistance(new(3 + distance, 5), new(3, 5), radius), 3);

    /// <summary>Where on the ground it was to go off, and where it did.</summary>
    private static (Vector3 Shown, Vector3 Blast) Throw(Func<ThrowableController, Vector3> aim, float spin)
    {
        var world = new World();
        // One high and centred at -0.5, so the ground's surface is at 0.
        var ground = new SceneObject("Ground") { Transform = { Position = new(0, -0.5f, 0) } };
        ground.Add(new BoxCollider { Size = new(100, 1, 100) });
        var apple = new SceneObject("Apple") { Transform = { Position = new(0, 1.5f, 1) } };
        apple.Add(new SphereCollider { Radius = 0.08f });
        apple.Add(new Body { Mass = 0.75f, Pushes = false });
        var ring = new SceneObject("Ring");
        var flight = apple.Add(new ThrowableController { Target = ring });
        world.ActiveScene.Add(ground);
        world.ActiveScene.Add(apple);
        world.ActiveScene.Add(ring);
        var blast = Vector3.Zero;
        flight.Explosion += thrown => blast = thrown.Transform.Position;
        flight.Init(1.6, new FightClock(world), new CombatModel());
        world.Frame(0.02f);

        var velocity = aim(flight);
        // Asked before the throw, while the apple is still at its starting place.
        var shown = flight.FindTarget(velocity, spin, 0.5f, 0);
        flight.Throw(velocity, spin, 0.5f);
        // A hundred frames make 2 seconds, which is longer than the 1.6 given to `Init`.
        for (var i = 0; i < 100; i++)
        {
            // The ring has to exist until the blast and be gone from then on; a `blast` of zero
            // means it hasn't happened yet.
            Assert.Equal(blast == Vector3.Zero, ring.Alive() != null);
            world.Frame(0.02f);
        }

        return (shown with { Y = 0 }, blast with { Y = 0 });
    }

    private sealed class FightClock(World world) : IPausableTimeProvider
    {
        /// <summary>
        /// Follows the world's time in milliseconds, so the frames played also move this clock.
        /// </summary>
        public long GetTime() => (long)(world.Clock.Time * 1000);

        public bool IsPaused() => false;
    }
}
