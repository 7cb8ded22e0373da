namespace Korvane.Sdk.Client.Tests;

using System.Numerics;
using Korvane.Engine;
using Korvane.Sdk.UX.Effect;

public sealed class EffectTests
{
    private readonly World _world = new();
    private readonly ParticleEffect _particles = new() { PlaysOnEnable = false };
    private readonly SceneObject _spark = new("template");
    private readonly EffectManager _effects;

    public EffectTests()
    {
        _spark.Add(_particles);
        _spark.Add(new EffectPower { Rules = [new() { Particle = EffectPower.ParticleType.StartSize, Min = 1, Max = 3 }] });
        _spark.Add(new EffectController { Power = 0.5f });
        _effects = new EffectManager { Effects = [new() { EType = "Spark", Data = _spark, Duration = 2 }] };
    }

    [Fact]
    public void An_effect_ends_in_time_if_the_manager_knows_it()
    {
        var place = _world.ActiveScene.Add("place");
        EffectController known = _effects.PlayEffect("Spark", place.Transform)!, released = _effects.PlayEffect("Spark", place.Transform)!;
        _effects.RemoveEffect(released);
        Frames(99);
        Assert.False(known.Destroyed);
        Frames(3);
        Assert.True(known.Destroyed);
        Assert.False(released.Destroyed);
    }

    [Fact]
    public void A_missing_effect_is_reported_unless_it_is_optional()
    {
        var errors = new List<string>();
        _world.Log.Written += (text, _, _) => errors.Add(text);
        var place = _world.ActiveScene.Add("place");
        Assert.Null(_effects.PlayEffect("Smoke", place.Transform, isOptional: true));
        Assert.Empty(errors);
        Assert.Null(_effects.PlayEffect("Smoke", place.Transform));
        Assert.Equal("Required effect not defined: Smoke", Assert.Single(errors));
        Assert.Null(_effects.FollowEffect("Smoke", place, 1));
    }

    [Fact]
    public void Effects_stand_where_their_data_says_or_follow()
    {
        var place = _world.ActiveScene.Add("place");
        place.Transform.Position = new Vector3(5, 0, 0);
        (_effects.Effects[0].UsePosition, _effects.Effects[0].PositionOffset) = (true, Vector3.UnitY);
        Assert.Equal(new Vector3(5, 1, 0), _effects.PlayEffect("Spark", place.Transform)!.Transform.Position);
        _effects.Effects[0].AttachToParent = true;
        Assert.Same(place.Transform, _effects.PlayEffect("Spark", place.Transform)!.Transform.Parent);

        var follower = _effects.FollowEffect("Spark", place, 0, Vector3.UnitZ)!;
        place.Transform.Position = new Vector3(9, 0, 0);
        Frames(1);
        Assert.Equal(new Vector3(9, 0, 1), follower.Transform.Position);
        place.Destroy();
        Frames(1);
        Assert.False(follower.Destroyed);
        _effects.DestroyAllEffects();
        Assert.True(follower.Destroyed);
    }

    [Fact]
    public void On_a_canvas_an_effect_shows_where_the_point_is_seen()
    {
        var camera = _world.ActiveScene.Add("camera").Add(new Camera());
        var canvas = _world.ActiveScene.Add(new UiNode("canvas") { new Canvas() });
        var glow = new UiNode("glow") { new UiShape() };
        _effects.Effects = [new() { EType = "Glow", Data = glow }];
        var effect = _effects.HudEffect("Glow", camera.ViewportToWorld(new Vector3(0.25f, 0.75f, 10)), camera, canvas.Transform, 0)!;
        var shown = canvas.Get<Canvas>()!.WorldToScreen(effect.Transform.Position);
        Assert.Equal(270, shown.X, 0);
        Assert.Equal(1440, shown.Y, 0);
    }

    [Fact]
    public void Power_scales_particles_and_starts_them_once()
    {
        var effect = _effects.PlayEffect("Spark", Vector3.Zero, 0)!;
        var particles = effect.Get<ParticleEffect>()!;
        Assert.Equal(new Vector2(2), particles.StartSize);
        Assert.True(particles.Playing);
        particles.Stop();
        effect.SetPower(0.5f);
        Assert.False(particles.Playing);
        effect.SetPower(1);
        Assert.Equal((true, new Vector2(3)), (particles.Playing, particles.StartSize));
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.Frame(0.02f);
    }
}
