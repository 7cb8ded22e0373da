using System.Numerics;

namespace Korvane.Engine.Tests;

public sealed class SoundTests
{
    private const int Rate = SoundOutput.Rate;
    private readonly World _world = new();
    private readonly SoundSource _source;

    public SoundTests()
    {
        _world.Use<SoundService>();
        _source = _world.ActiveScene.Add("source").Add(new SoundSource { Clip = new SoundClip("tone", [.. Enumerable.Repeat(0.5f, Rate)]) });
    }

    [Fact]
    public void A_sound_begins_on_time_ends_with_its_clip_and_changes_without_clicks()
    {
        _source.PlayAt(0.5);
        float[] first = Pull(1);
        Assert.Equal(0f, first[Rate / 2 * 2 - 2]);
        Assert.Equal(0.5f, first[Rate / 2 * 2 + 2], 3);

        _source.Volume = 0.2f;
        _world.Frame(0.01f);
        float[] second = Pull(1);
        Assert.Equal(0.1f, second[Rate / 2], 3);
        float largest = 0;
        for (int i = 2; i < Rate / 2; i += 2)
            largest = MathF.Max(largest, MathF.Abs(second[i] - second[i - 2]));
        Assert.True(largest < 0.01f, $"a jump of {largest}");
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Place_pan_and_groups_shape_the_sound()
    {
        var music = new SoundGroup("Music", new SoundGroup("Master"));
        var mixer = new SoundMixer { Groups = [music], Parameters = { ["MusicVolume"] = music }, Snapshots = [new("Fight", new() { [music] = -20 })] };
        _world.Use<SoundService>().Mixers.Add(mixer);
        _world.ActiveScene.Add("ears").Add<SoundListener>();
        (_source.Group, _source.Loops, _source.SpatialBlend, _source.Rolloff, _source.MaxDistance) = (music, true, 1, SoundRolloff.Linear, 11);
        _source.Transform.Position = new Vector3(6, 0, 0);
        _source.Play();
        (float left, float right) = Level();
        Assert.True(left < 0.01f && right is > 0.3f and < 0.4f, $"{left} {right}");

        mixer.TransitionTo(mixer.FindSnapshot("Fight")!, 0.1f);
        for (int i = 0; i < 5; i++)
            _world.Frame(0.05f);
        Assert.Equal(right / 10, Level().Right, 3);
        mixer.SetFloat("MusicVolume", SoundGroup.Silence);
        Assert.Equal((0f, 0f), Level());
    }

    [Fact]
    public void Without_a_device_sounds_still_end()
    {
        _source.Play();
        for (int i = 0; i < 10; i++)
            _world.Frame(0.1f);
        Assert.True(_source.IsPlaying);
        for (int i = 0; i < 6; i++)
            _world.Frame(0.1f);
        Assert.False(_source.IsPlaying);
    }

    private (float Left, float Right) Level()
    {
        _world.Frame(0.01f);
        float[] sound = Pull(0.1f);
        return (sound[^2], sound[^1]);
    }

    private float[] Pull(float seconds)
    {
        var sound = new float[(int)(seconds * Rate) * 2];
        // In pieces, as a device asks for them.
        for (int i = 0; i < sound.Length; i += 960)
            _world.Use<SoundOutput>().Source!(sound.AsSpan(i, Math.Min(960, sound.Length - i)));
        return sound;
    }
}
