/*
 * Plays sound events in a world stepped by hand and checks which sources sound, how loud and for
 * how long. Add registers an event with its components, Sounds starts and stops it by name, and
 * Pass lets time go by. The configuration and the holders are never handed to the manager:
 * creating them as fields is enough for it to use them. Settings such as the pool size are
 * therefore changed before Sounds is first used.
 */
namespace Korvane.Sdk.Client.Tests.Media.Audio;

using Korvane.Engine;
using Korvane.Sdk.Audio;

public sealed class AudioEventManagerTests
{
    private readonly World _world = new();
    private readonly AudioConfigurationData _configuration = new() { AudioMixer = new SoundMixer(), OneShotAudioSourcePoolSize = 4 };
    private readonly AudioEventHolder _events = new();
    private readonly AudioComponentHolder _components = new();
    private readonly RuntimeParameterHolder _parameters = new();

    private static AudioEventManager Sounds => AudioEventManager.Instance;

    [Fact]
    public void A_sound_plays_to_its_end_and_gives_its_source_back()
    {
        Add("Knock", new AudioComponent { Clip = Clip(0.5f), Volume = 0.8f });
        Sounds.PlayEvent("Knock");
        Pass(0.3f);
        Assert.True(Sounds.IsEventPlaying("Knock"));
        Assert.Equal(0.8f, Assert.Single(Playing()).Volume);

        Pass(0.6f);
        Assert.Empty(Sounds.PlayingEvents);
        Assert.Empty(Playing());
    }

    [Fact]
    public void A_stolen_source_obeys_its_new_sound_only()
    {
        // With a single source the new sound can only play by taking it from the old one.
        _configuration.OneShotAudioSourcePoolSize = 1;
        Add("Old", new AudioComponent { Clip = Clip(0.5f), FadeOut = 0.2f });
        Add("New", new AudioComponent { Clip = Clip(2) });
        Sounds.PlayEvent("Old");
        Pass(0.1f);
        var old = Assert.Single(Sounds.PlayingEvents);
        // Starts the fade of 0.2 s, of which only 0.05 s have passed when the source is taken.
        Sounds.StopEvent(old);
        Pass(0.05f);
        Sounds.PlayEvent("New");
        Assert.Equal("New", Assert.Single(Sounds.PlayingEvents).DefinitionID);

        // Neither the fade nor the end of the old sound reaches the new one.
        Pass(1);
        Assert.True(Sounds.IsEventPlaying("New"));
        Assert.Equal((1, 2), (Assert.Single(Playing()).Volume, Playing()[0].Clip!.Length));
    }

    [Fact]
    public void A_slow_sound_fades_away_where_it_began()
    {
        _configuration.OneShotAudioSourcePoolSize = 1;
        // At half pitch the clip of one second lasts two. After 1.6 s the event is no longer
        // listed, but its source still sounds in its place.
        Add("Howl", new AudioComponent { Clip = Clip(1), PitchMin = 0.5f, PitchMax = 0.5f });
        Sounds.PlayEvent("Howl", _world.ActiveScene.Add("Rotling"));
        var source = Assert.Single(Playing());
        Pass(1.6f);
        Assert.Empty(Sounds.PlayingEvents);
        Assert.Equal((true, 1), (source.IsPlaying, source.SpatialBlend));
        Sounds.PlayEvent("Howl");
        // The same source is used again and must lose the spatial blend of the sound before, since
        // this one has no object.
        Assert.Equal((source, 0), (Assert.Single(Playing()), source.SpatialBlend));
    }

    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(1, 0, 0)]
    [InlineData(1, 3, 1000)]
    public void What_may_not_start_leaves_the_rest_of_its_event_alone(float probability, int most, float delay)
    {
        // In each case one setting keeps the first component from starting. The event Both then
        // plays its second component only, and One, which has nothing else, is not listed at all.
        // An unknown name is ignored.
        AudioComponent[] all = [new() { Clip = Clip(1), Probability = probability, MaximumInstance = most, MinimumDelay = delay }, new() { Clip = Clip(1) }];
        Add("Both", all);
        Add("One", all[0]);
        Sounds.PlayEvent("Both");
        Sounds.PlayEvent("One");
        Sounds.PlayEvent("Unknown");
        Assert.Equal("Both", Assert.Single(Sounds.PlayingEvents).DefinitionID);
        Assert.Single(Playing());
    }

    [Fact]
    public void Stopping_by_name_spares_sounds_with_a_place()
    {
        var rotling = _world.ActiveScene.Add("Rotling");
        // Without a fade a stop takes effect at once, so the checks need no time to pass.
        Add("Groan", new AudioComponent { Clip = Clip(9), Loop = true, FadeOut = 0 });
        Sounds.PlayEvent("Groan", rotling);
        // A stop by name alone reaches only sounds without an object. Those with one need that
        // object or stopAllInstances.
        Sounds.StopEvent("Groan");
        Assert.Single(Sounds.PlayingEvents);

        rotling.Transform.Position = new(3, 0, 0);
        // The source follows its object frame by frame, so one has to pass after the move.
        Pass(0.1f);
        Assert.Equal((3, 1), (Playing()[0].Transform.Position.X, Playing()[0].SpatialBlend));
        Sounds.StopEvent("Groan", rotling);
        Assert.Empty(Sounds.PlayingEvents);

        Sounds.PlayEvent("Groan", rotling);
        Sounds.PlayEvent("Groan");
        Sounds.StopEvent("Groan", stopAllInstances: true);
        Assert.Empty(Sounds.PlayingEvents);
    }

    [Fact]
    public void Music_fades_in_and_out()
    {
        Add("Music", new AudioComponent { Clip = Clip(30), Loop = true, Volume = 0.5f, FadeIn = 1, FadeOut = 1 });
        Sounds.PlayEvent("Music");
        Pass(0.5f);
        // Halfway through the fade of one second the volume is about half of 0.5; the range leaves
        // room for the steps of a frame.
        Assert.InRange(Playing()[0].Volume, 0.2f, 0.3f);
        Pass(1);
        Assert.Equal(0.5f, Playing()[0].Volume);

        Sounds.StopEvent("Music");
        Pass(0.5f);
        Assert.InRange(Playing()[0].Volume, 0.2f, 0.3f);
        Pass(0.7f);
        Assert.Empty(Sounds.PlayingEvents);
    }

    [Fact]
    public void Random_loops_go_on_until_they_are_stopped()
    {
        Add("Reeds", new AudioComponent { Type = AudioComponentType.Random, Clips = [Clip(0.3f), Clip(0.4f)], Loop = true, RandomizeLoops = true, FadeOut = 0.1f });
        Sounds.PlayEvent("Reeds");
        var reeds = Sounds.PlayingEvents[0];
        // Three seconds are several times the longest clip, yet it is still the same playing
        // event, with one source at a time.
        Pass(3);
        Assert.Same(reeds, Assert.Single(Sounds.PlayingEvents));
        Assert.Single(Playing());
        Sounds.StopEvent(reeds);
        Pass(1);
        Assert.Empty(Sounds.PlayingEvents);
    }

    [Fact]
    public void A_parameter_changes_a_playing_event_and_back()
    {
        Add("Wind", new AudioComponent { Clip = Clip(30), Loop = true });
        _parameters.Parameters.Add(new RuntimeParameter { DefinitionID = "Muffle", Value = 0.5f });
        Sounds.PlayEvent("Wind");
        Pass(0.1f);
        Sounds.ApplyParameter("Wind", "Muffle");
        // The change is not immediate, so time passes before the volume is read, and again after
        // the reversal.
        Pass(0.2f);
        Assert.Equal(0.5f, Playing()[0].Volume);
        Sounds.ApplyParameter("Wind", "Muffle", reverse: true);
        Pass(0.2f);
        Assert.Equal(1, Playing()[0].Volume);
    }

    [Fact]
    public void The_mixer_mutes_and_moves_to_snapshots()
    {
        var music = new SoundGroup("Music");
        _configuration.AudioMixer = new SoundMixer { Groups = [music], Parameters = { ["MusicVolume"] = music }, Snapshots = [new("Quiet", new() { [music] = -20 })] };
        // The mixer is replaced before the manager is created, and the manager has to exist before
        // its static methods are called.
        _ = AudioManager.Instance;
        AudioManager.TransitionToSnapshot("Quiet", 1);
        Pass(0.5f);
        // Half of the way from 0 to -20 is -10, with some room for the frame steps.
        Assert.InRange(music.Volume, -12, -8);
        AudioManager.SetMute("MusicVolume", true);
        // The transition would end during this second, but it must not lift the volume of a muted
        // group. Unmuting then gives 0, not the snapshot's -20.
        Pass(1);
        Assert.Equal(-80, music.Volume);
        AudioManager.SetMute("MusicVolume", false);
        Assert.Equal(0, music.Volume);
        var missing = Assert.Throws<InvalidOperationException>(() => AudioManager.TransitionToSnapshot("Loud", 1));
        Assert.Equal("AudioManager TransitionToSnapshot could not find snapshot Loud", missing.Message);
    }

    [Fact]
    public void The_first_of_two_events_with_one_name_counts()
    {
        List<string> warnings = [];
        _world.Log.Written += (text, _, _) => warnings.Add(text);
        Add("UI/Click");
        Add("UI/Click");
        Assert.Same(_events.Events[0], _events.FindEventByDefinitionId("UI/Click"));
        // The second lookup shows that the warning comes once and not with each search.
        Assert.Same(_events.Events[0], _events.FindEventByDefinitionId("UI/Click"));
        Assert.Equal("AudioEventDatabase has duplicate event names! Duplicates of UI/Click are excluded from runtime dictionary.", Assert.Single(warnings));
    }

    /// <summary>
    /// At 1000 samples per second a clip has one sample per millisecond, so 0.5 s make 500.
    /// </summary>
    private static SoundClip Clip(float seconds) => new("", new float[(int)(seconds * 1000)], rate: 1000);

    /// <summary>
    /// Sees only the sources of listed events; one that still fades after its event has ended is
    /// missing here.
    /// </summary>
    private static SoundSource[] Playing() => [.. Sounds.PlayingEvents.SelectMany(e => e.PlayingComponents).Select(record => record.Source)];

    /// <summary>
    /// An event refers to its components by GuidHash only, so they must be in the component holder
    /// as well. A component shared by two events is entered twice.
    /// </summary>
    private void Add(string name, params AudioComponent[] components)
    {
        _components.Components.AddRange(components);
        _events.Events.Add(new AudioEvent { DefinitionID = name, Components = [.. components.Select(component => new AudioComponentReference(component.GuidHash))] });
    }

    private void Pass(float seconds)
    {
        // Goes in steps of 0.025 s, so 0.3 s make 12 frames. The small remainder in the condition
        // keeps float rounding from adding another.
        for (; seconds > 1e-4f; seconds -= 0.025f)
            _world.Frame(0.025f);
    }
}
