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
}
