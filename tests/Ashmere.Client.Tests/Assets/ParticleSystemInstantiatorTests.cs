namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;
using ObjectPool;

public sealed class ParticleSystemInstantiatorTests
{
    private readonly World _world = new();
    private readonly List<string> _errors = [];
    private readonly SceneObject _sparks = new("Sparks"), _template = new("Hit");
    private int _ends;

    public ParticleSystemInstantiatorTests()
    {
        _world.Log.Written += (text, _, kind) =>
        {
            if (kind >= LogKind.Error)
                _errors.Add(text);
        };
        _sparks.Add(new ParticleEffect { Duration = 0.5f, Lifetime = new(0.5f, 1) });
        _template.Add(new ParticleSystemInstantiator { ParticleSystems = [new(_sparks, "Left"), new(_sparks)], Release = true });
    }

    [Fact]
    public void An_effect_gives_its_parts_back_and_tells_its_end()
    {
        var effect = Use();
        Play(1.3f);
        Assert.Equal((0, 2), (_ends, GetLeased()));
        Play(0.5f);
        Assert.Equal((1, 0), (_ends, GetLeased()));
        PoolManager.RecycleInstance(effect);
        Play(0.1f);

        Assert.Same(effect, Use());
        Assert.Equal(["Left", "Sparks"], effect.Transform.Children.Select(part => part.Owner.Name));
        Assert.Empty(_errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_effect_that_is_returned_early_takes_its_parts_along_and_tells_nobody(bool hasPartsOfItsOwn)
    {
        if (hasPartsOfItsOwn)
            _template.AddChild(new SceneObject("Light"));

        var effect = Use();
        Play(0.2f);
        PoolManager.RecycleInstance(effect);
        Play(3);
        Assert.Equal((0, 0), (_ends, GetLeased()));
        Assert.Empty(_errors);
    }

    private SceneObject Use()
    {
        var effect = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        effect.Get<ParticleSystemInstantiator>()!.ReleaseCallback = _ => _ends++;
        return effect;
    }

    private int GetLeased()
    {
        PoolManager.Instance.GetCount(_sparks, out var leased, out _);
        return leased;
    }

    private void Play(float seconds)
    {
        for (; seconds > 0; seconds -= 0.05f)
            _world.Frame(0.05f);
    }
}
