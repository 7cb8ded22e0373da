namespace Korvane.Sdk.Client.Tests.Media.Audio;

using Korvane.Engine;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Audio.Experimental;

public sealed class MusicTrackTests
{
    private readonly World _world = new();
    private readonly MusicTrackHolder _tracks = new();

    public MusicTrackTests()
    {
        _ = new AudioConfigurationData();
        _ = AudioManager.Instance;
        // The clock of sounds takes over once no device has asked for any.
        Pass(1);
    }

    private static MusicManager Music => MusicManager.Instance;

    [Fact]
    public void Parts_follow_each_other_on_the_bars()
    {
        AddTrack(Part("Open", PartIntensity.Start, bars: 2), Part("Calm", PartIntensity.Low, bars: 4), Part("Wild", PartIntensity.High, bars: 4));
        Music.StartTrack("Hunt");
        var start = AudioManager.DspTime;
        var track = Assert.Single(Music.PlayingTracks);
        Pass(2.45f);
        Assert.Equal(0, Sounding(track));
        Pass(0.2f);
        Assert.Equal(("Open", 1), (NameOf(track), Sounding(track)));

        // Four beats a bar at 120 a minute: two seconds.
        Pass(4);
        Assert.Equal("Calm", NameOf(track));
        Assert.InRange((track.NextBarTime - start - 0.5) % 2, -0.05, 0.05);

        Music.SetIntensity(PartIntensity.High, rapidChange: true);
        Pass(2);
        Assert.Equal(("Wild", PartIntensity.High), (NameOf(track), track.CurrentIntensity));

        track.DrawDebug = true;
        Pass(0.05f);
        Assert.Contains("Current Intensity: High", track.Owner.GetBelow<UiText>()!.Text);
        Music.StartTrack("Hunt");
        Assert.Same(track, Assert.Single(Music.PlayingTracks));
        Music.StopTrack("Hunt");
        Pass(1.2f);
        Assert.True(track.Owner.Destroyed);
        Assert.DoesNotContain(track.TrackData.TrackPartDefinitions, part => part.Clip!.Loaded);
    }

    [Fact]
    public void A_change_can_be_taken_back_before_its_bar()
    {
        var fill = Part("Fill", PartIntensity.High, bars: 1);
        (fill.PartType, fill.FadeOut) = (PartType.Transition, 5);
        AddTrack(Part("Open", PartIntensity.Start, bars: 2), Part("Calm", PartIntensity.Low, bars: 8), Part("Wild", PartIntensity.High, bars: 8), fill);
        Music.StartTrack("Hunt");
        var track = Assert.Single(Music.PlayingTracks);
        Pass(9);
        Music.SetIntensity(PartIntensity.High, rapidChange: true);
        Assert.Equal(2, track.CurrentParts.Count);
        Pass(0.5f);
        Music.SetIntensity(PartIntensity.Low, rapidChange: true);
        Assert.False(fill.Clip!.Loaded);
        var bar = track.CurrentParts[0].CurrentBar;
        Pass(4);
        Assert.Equal(("Calm", bar + 2), (NameOf(track), track.CurrentParts[0].CurrentBar));
    }

    [Fact]
    public void What_can_not_play_says_so()
    {
        List<string> warnings = [];
        _world.Log.Written += (text, _, _) => warnings.Add(text);
        AddTrack();
        Music.StartTrack("Nobody");
        Music.StartTrack("Hunt");
        Pass(3);
        Assert.Equal(["Music track 'Nobody' could not be found!", "Trying to start a music track with no parts defined!"], warnings);
    }

    private static MusicPartDefinition Part(string name, PartIntensity intensity, int bars) =>
        new() { Clip = new SoundClip(name, new float[100000], rate: 1000), PartIntensity = intensity, ActiveBars = bars, Tempo = 120 };

    private static string NameOf(MusicTrack track) => Assert.Single(track.CurrentParts).PartData.Clip!.Name;

    private static int Sounding(MusicTrack track) => track.CurrentParts.Count(part => part.IsPlaying);

    private void AddTrack(params MusicPartDefinition[] parts) => _tracks.Tracks.Add(new MusicTrackDefinition { DefinitionId = "Hunt", TrackPartDefinitions = [.. parts] });

    private void Pass(float seconds)
    {
        for (; seconds > 1e-4f; seconds -= 0.025f)
            _world.Frame(0.025f);
    }
}
