namespace Ashmere.Model.Tests;

public sealed class PlayerBaitInfoTests
{
    /// <summary>The test data keeps easy baits open for 60 minutes.</summary>
    [Theory]
    [InlineData(59, true, true)]
    [InlineData(61, false, true)]
    [InlineData(121, false, false)]
    public void A_player_remembers_a_bait_for_an_hour_after_it_closed(int minutes, bool isActive, bool isRemembered)
    {
        var game = TestGame.Start();
        game.Player.GetBaitInfoById("Bait", DifficultyLevel.Easy, Guid.Empty, addIfNotFound: true)!
            .BaitStartTimeUnixTime = game.Time;
        var later = game.Time + minutes * 60000;

        Assert.Equal(isActive, game.Player.HasPlayedAnyActiveBait(later, game.Ged));
        game.Player.CleanUpBaitInfoList(later, game.Ged);
        Assert.Equal(isRemembered, game.Player.BaitInfoList.Count == 1);
    }
}
