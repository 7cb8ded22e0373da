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
        var first = Pull(1);
        const int begin = (Rate / 2 + SoundLimiter.Delay) * 2;
        Assert.Equal(0f, first[begin - 2]);
        Assert.Equal(0.5f, first[begin + 2], 3);

        _source.Volume = 0.2f;
        _world.Frame(0.01f);
        var second = Pull(1);
        Assert.Equal(0.1f, second[Rate / 2], 3);
        float largest = 0;
        for (var i = 2; i < Rate / 2; i += 2)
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
        (var left, var right) = Level();
        Assert.True(left < 0.01f && right is > 0.3f and < 0.4f, $"{left} {right}");

        mixer.TransitionTo(mixer.FindSnapshot("Fight")!, 0.1f);
        for (var i = 0; i < 5; i++)
            _world.Frame(0.05f);
        Assert.Equal(right / 10, Level().Right, 3);
        mixer.SetFloat("MusicVolume", SoundGroup.Silence);
        Assert.Equal((0f, 0f), Level());
    }

    [Fact]
    public void Loud_moments_are_turned_down_without_a_jump_and_come_back()
    {
        float[] wave = [.. Enumerable.Range(0, Rate).Select(i => 0.5f * MathF.Sin(i * 0.05f) * (i is > Rate / 4 and < Rate / 2 ? 6 : 1))];
        _source.Clip = new SoundClip("blast", wave);
        _source.Play();
        var heard = Pull(1);
        Assert.InRange(heard.Max(), 0.7f, 0.81f);
        var step = Enumerable.Range(1, Rate - 1).Max(i => MathF.Abs(heard[2 * i] - heard[2 * i - 2]));
        Assert.True(step < 0.1f, $"a jump of {step}");
        Assert.Equal(0.5f, heard[^(Rate / 4)..].Max(), 2);
    }

    [Fact]
    public void Who_is_behind_is_duller_and_who_is_loud_makes_others_softer()
    {
        SoundGroup blasts = new("Blasts"), music = new("Music");
        _world.Use<SoundService>().Mixers.Add(new SoundMixer { Groups = [blasts, music], Courtesies = [new(music, blasts, 6, 0.1f)] });
        _world.ActiveScene.Add("ears").Add<SoundListener>();
        _source.Clip = new SoundClip("hiss", [.. Enumerable.Range(0, Rate).Select(i => i % 4 < 2 ? 0.5f : -0.5f)]);
        (_source.Group, _source.Loops, _source.SpatialBlend) = (music, true, 1);
        _source.Transform.Position = new Vector3(0, 0, 1);
        _source.Play();
        var ahead = Pull(0.1f)[^1000..].Max();
        _source.Transform.Position = new Vector3(0, 0, -1);
        _world.Frame(0.01f);
        Assert.InRange(Pull(0.1f)[^1000..].Max(), 0.01f, ahead / 3);

        _source.Transform.Position = new Vector3(0, 0, 1);
        _world.ActiveScene.Add("blast").Add(new SoundSource { Clip = new SoundClip("", new float[100]), Group = blasts }).Play();
        _world.Frame(0.05f);
        Assert.Equal(ahead / 2, Pull(0.1f)[^1000..].Max(), 2);
        for (var i = 0; i < 10; i++)
            _world.Frame(0.1f);
        Assert.Equal(ahead, Pull(0.1f)[^1000..].Max(), 2);
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(1, 1.11f, 0.91f)]
    [InlineData(2, 1.25f, 0.83f)]
    public void What_passes_by_sounds_higher_as_it_comes_and_lower_as_it_goes(float level, float coming, float going)
    {
        _world.ActiveScene.Add("ears").Add<SoundListener>();
        (_source.Clip, _source.SpatialBlend, _source.DopplerLevel) = (new SoundClip("engine", new float[10 * Rate]), 1, level);
        _source.Transform.Position = new Vector3(0, 0, -51.45f);
        _source.Play();
        Assert.Equal(coming, PitchOfNextSecond(), 0.01f);
        Fly(1);
        Assert.Equal(going, PitchOfNextSecond(), 0.01f);

        float PitchOfNextSecond()
        {
            Fly(0.5f);
            var before = _source.Time;
            Fly(0.5f);
            return (_source.Time - before) / 0.5f;
        }

        // A tenth as fast as sound.
        void Fly(float seconds)
        {
            for (var i = 0; i < seconds * 50; i++)
            {
                _source.Transform.Position += new Vector3(0, 0, 34.3f / 50);
                _world.Frame(0.02f);
                Pull(0.02f);
            }
        }
    }

    [Fact]
    public void What_takes_long_is_made_while_it_is_heard_and_let_go_of()
    {
        SoundClip last = new("last", () => new float[Rate / 2]), first = new("first", () => new float[Rate / 2]) { Next = last };
        (_source.Clip, _source.Loops) = (first, true);
        _source.Play();
        Await(first);
        Pull(0.01f);
        Await(last);
        Assert.True(first.Loaded);
        Pull(0.6f);
        Assert.False(first.Loaded);
        Pull(0.5f);
        _world.Frame(0.1f);
        Assert.Equal((true, true), (_source.IsPlaying, last.Loaded));
        first.Unload();
        Assert.False(last.Loaded);

        static void Await(SoundClip clip) => Assert.True(SpinWait.SpinUntil(() => clip.Loaded, TimeSpan.FromMinutes(1)));
    }

    [Fact]
    public void Without_a_device_sounds_still_end()
    {
        _source.Play();
        for (var i = 0; i < 10; i++)
            _world.Frame(0.1f);
        Assert.True(_source.IsPlaying);
        for (var i = 0; i < 6; i++)
            _world.Frame(0.1f);
        Assert.False(_source.IsPlaying);
    }

    private (float Left, float Right) Level()
    {
        _world.Frame(0.01f);
        var sound = Pull(0.1f);
        return (sound[^2], sound[^1]);
    }

    private float[] Pull(float seconds)
    {
        var sound = new float[(int)(seconds * Rate) * 2];
        // In pieces, as a device asks for them.
        for (var i = 0; i < sound.Length; i += 960)
            _world.Use<SoundOutput>().Source!(sound.AsSpan(i, Math.Min(960, sound.Length - i)));
        return sound;
    }
}
