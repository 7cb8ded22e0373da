namespace Ashmere.Model.Tests;

public sealed class PlayerBaitInfoTests
{
    /// <summary>The test data keeps easy baits open for 60 minutes.</summary>
    [Theory]
    [InlineData(59, true, 10)]
    [InlineData(61, false, 10)]
    // The clock may be ahead, so the latest of those that ended more than an hour ago stay.
    [InlineData(131, false, 8)]
    public void A_player_forgets_baits_that_closed_long_ago(int minutes, bool isActive, int remembered)
    {
        var game = TestGame.Start();
        for (var i = 0; i < 10; i++)
            game.Player.GetBaitInfoById($"Bait{i}", DifficultyLevel.Easy, Guid.Empty, addIfNotFound: true)!.BaitStartTimeUnixTime = game.Time + i;
        var later = game.Time + minutes * 60000;

        Assert.Equal(isActive, game.Player.HasPlayedAnyActiveBait(later, game.Ged));
        game.Player.CleanUpBaitInfoList(later, game.Ged);
        Assert.Equal(remembered, game.Player.BaitInfoList.Count);
        Assert.Equal("Bait9", game.Player.BaitInfoList[^1].BaitId);
    }
}
