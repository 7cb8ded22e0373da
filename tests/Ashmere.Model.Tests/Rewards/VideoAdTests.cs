namespace Ashmere.Model.Tests;

public sealed class VideoAdTests
{
    private const long HourMs = 3600000;

    private readonly TestGame _game = TestGame.Start();

    /// <summary>Windows begin at 8 and at 20 o'clock where the player is.</summary>
    [Theory]
    [InlineData(7, 0, -4, 8)]
    [InlineData(8, 0, 8, 20)]
    [InlineData(21, 0, 20, 32)]
    [InlineData(7, 2, 6, 18)]
    [InlineData(23, -5, 13, 25)]
    public void The_day_has_windows_by_the_players_clock(int hour, int timeZone, int start, int next)
    {
        var midnight = 100 * TestData.DayMs;
        var window = VideoAdStartedCommand.CalculateCurrentVideoAvailability(
            _game.RewardedAds[0], midnight + hour * HourMs, timeZone, out var currentTime, out var nextTime);
        Assert.Equal("Video", window?.GachaId);
        Assert.Equal((midnight + start * HourMs, midnight + next * HourMs), (currentTime, nextTime));
    }

    [Fact]
    public void One_video_is_rewarded_in_each_window()
    {
        _game.Time += 9 * HourMs;
        Watch(VideoAdFinishedCommand.ViewResult.Skipped);
        Watch(VideoAdFinishedCommand.ViewResult.Finished);
        Assert.Single(_game.Player.AwardedRewards);

        var error = Assert.Throws<InvalidOperationException>(() => Watch(VideoAdFinishedCommand.ViewResult.Finished));
        Assert.Matches(@"^Next video ad not yet available\. Available after \d+ms\.\.$", error.Message);

        _game.Time += 12 * HourMs;
        Watch(VideoAdFinishedCommand.ViewResult.Finished);
        Assert.Equal(2, _game.Player.AwardedRewards.Count);
    }

    [Fact]
    public void Nobody_is_rewarded_for_a_video_that_was_not_started()
    {
        var finish = new VideoAdFinishedCommand(_game.Player, VideoAdFinishedCommand.ViewResult.Finished);
        Assert.Throws<InvalidOperationException>(() => _game.Run(finish));
        _game.Time += 9 * HourMs;
        Watch(VideoAdFinishedCommand.ViewResult.Finished);

        _game.Time += 12 * HourMs;
        Assert.Equal(
            "Video ad finished before it had started.",
            Assert.Throws<InvalidOperationException>(() => _game.Run(finish)).Message);
        Assert.Single(_game.Player.AwardedRewards);
    }

    private void Watch(VideoAdFinishedCommand.ViewResult result)
    {
        _game.Run(new VideoAdStartedCommand(_game.Player, 15));
        Assert.Equal(13, _game.Player.VideoAdLocalTimezoneDifference);
        _game.Player.VideoAdLocalTimezoneDifference = 0;
        _game.Time += 30000;
        _game.Run(new VideoAdFinishedCommand(_game.Player, result));
        _game.Time += 30000;
    }
}
