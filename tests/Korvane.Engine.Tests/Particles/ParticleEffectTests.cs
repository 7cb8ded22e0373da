/*
 * Runs ParticleEffect in a world with fixed frame times and checks when Finished is raised, how
 * fallen particles lie and how they fade near the eye. The tests read Count, Live and ColorOf
 * directly, so nothing needs to be drawn.
 */
namespace Korvane.Engine.Tests;

public sealed class ParticleEffectTests
{
    [Fact]
    public void An_effect_tells_once_that_it_is_over_and_a_cut_short_one_never()
    {
        var world = new World();
        var finished = 0;
        var owner = world.ActiveScene.Add("sparks");
        var effect = owner.Add(new ParticleEffect { Burst = 3, Duration = 0.1f, Lifetime = new(0.2f), PlaysOnEnable = false });
        effect.Finished += _ => finished++;

        effect.Play();
        Frames(5);
        Assert.Equal((1, 0), (finished, effect.Count));

        effect.Play();
        Frames(1);
        // Switching the owner off in mid-play drops the effect. Five more frames would have
        // finished it, yet the count stays at 1.
        owner.Active = false;
        owner.Active = true;
        Frames(5);
        Assert.Equal(1, finished);

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
                world.Frame(0.1f);
        }
    }

    [Fact]
    public void What_falls_lies_down()
    {
        var world = new World();
        var floor = world.ActiveScene.Add("floor");
        var effect = world.ActiveScene.Add("limbs").Add(new ParticleEffect { Burst = 20, StartSpeed = new(1, 3), Lifetime = new(5, 9), Gravity = 9.8f, Floor = floor });
        // 40 frames of 0.05 s are 2 s, less than the shortest life of 5, so the 20 particles are
        // still there. Lying flat means that a particle's own z axis has no height.
        for (var i = 0; i < 40; i++)
            world.Frame(0.05f);
        Assert.Equal(20, effect.Count);
        foreach (var particle in effect.Live)
            Assert.Equal(0, Vector3.Transform(Vector3.UnitZ, particle.Rotation).Y, 0.01f);
    }

    /// <summary>
    /// The values fit size over distance measured against MostInSight: at 8 the share is 0.125, a
    /// quarter above 0.1, which leaves 0.75. At 4 it is 0.25, more than twice the limit, so nothing
    /// is left. Distance 0 must give 0 as well.
    /// </summary>
    [Theory]
    [InlineData(20, 1)]
    [InlineData(8, 0.75)]
    [InlineData(4, 0)]
    [InlineData(0, 0)]
    public void What_comes_too_near_to_the_eye_fades(float distance, float seen)
    {
        var flake = new World().ActiveScene.Add("snow").Add(new ParticleEffect { Burst = 1, StartSize = Vector2.One, EndColor = Color.White, MostInSight = 0.1f });
        Assert.Equal(seen, flake.ColorOf(flake.Live[0], distance).A, 0.001f);
    }
}
