namespace Ashmere.Tests;

using Ashmere.Audio;
using Ashmere.Map;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Audio.Experimental;

public sealed class MusicTests : IDisposable
{
    private readonly GameRun _game = new();

    public MusicTests() => _game.EnterMap(8);

    private static AudioEvent Playing =>
        Assert.Single(AudioEventManager.Instance.PlayingEvents, playing => !playing.Stopping && playing.DefinitionID.StartsWith("Music/", StringComparison.Ordinal));

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(MapTimeOfDayView.DayString, "Music/Map3")]
    [InlineData(MapTimeOfDayView.NightString, "Music/Map1")]
    public void On_the_map_each_piece_is_followed_by_another_that_suits_the_hour(string hour, string never)
    {
        _game.World.Use<Preferences>().Set("CombatTimeOfDay", hour);
        for (var i = 0; i < 8; i++)
        {
            var before = Playing;
            // As at the end of the piece.
            before.PlayingComponents[0].Stop();
            _game.Run(0.2f);
            Assert.NotEqual(before.DefinitionID, Playing.DefinitionID);
            Assert.NotEqual(never, Playing.DefinitionID);
        }
    }

    [Fact]
    public void Drums_grow_with_those_who_attack_and_end_with_the_fight()
    {
        MusicHelpers.StartTrack(MusicType.Encounter);
        var drums = Assert.Single(MusicManager.Instance.PlayingTracks);
        Assert.Equal(Playing.DefinitionID, drums.DefinitionID);
        MusicHelpers.FollowFight(4);
        Assert.Equal(PartIntensity.Medium, drums.RequestedIntensity);
        MusicHelpers.FollowFight(20);
        Assert.Equal(PartIntensity.High, drums.RequestedIntensity);
        MusicHelpers.FollowFight(6);
        Assert.Equal(PartIntensity.High, drums.RequestedIntensity);
        MusicHelpers.FollowFight(1);
        Assert.Equal(PartIntensity.Low, drums.RequestedIntensity);
        MusicHelpers.StartTrack(MusicType.Map);
        Assert.Empty(MusicManager.Instance.PlayingTracks);
    }
}
