namespace Ashmere.Model.Tests;

using System.Text;
using Korvane.Sdk.ModelFramework;

public sealed class MaintenanceCommandTests
{
    [Fact]
    public void Guild_rewards_leave_the_inbox_when_their_time_is_over()
    {
        var game = TestGame.Start();
        game.Run(new GeneralExpirationCommand(game.Player, GeneralExpirationFlags.GuildReward));
        Assert.Contains(game.Platform.Calls, call => call.EndsWith("GeneralExpirationSharedCommand)"));

        var inbox = new InboxModel
        {
            GuildRewardNotifications = [new() { ExpirationTime = 0 }, new() { ExpirationTime = 100 }, new() { ExpirationTime = 200 }],
        };
        new GeneralExpirationSharedCommand(150).Execute(new SharedCommandContext(Guid.Empty, Guid.Empty, inbox, 0, null!));
        Assert.Equal([0, 200], inbox.GuildRewardNotifications.Select(notification => notification.ExpirationTime));
    }

    [Fact]
    public void A_difference_between_two_copies_is_shown_in_its_object()
    {
        var command = new CheckDesyncCommand(new RegionModel { Id = "a" }, "Visit");
        Assert.Equal("""{"Id":"a","VisitTimeUtcUnixMs":0,"RefId":0}""", Encoding.UTF8.GetString(command.ClientSnapshot));

        var client = """{"Level":3,"Items":[{"Amount":1},{"Amount":25}]}"""u8.ToArray();
        var server = """{"Level":3,"Items":[{"Amount":1},{"Amount":7}]}"""u8.ToArray();
        var index = client.AsSpan().CommonPrefixLength(server);
        Assert.Equal("""Desync Visit Client {"Amount":25} Server {"Amount":7}""", command.ExtractBlocks(client, server, index));
        Assert.Equal((0, 3), (CheckDesyncCommand.FindBlockStart("abc"u8.ToArray(), 1), CheckDesyncCommand.FindBlockEnd("abc"u8.ToArray(), 1)));
    }

    [Theory]
    [InlineData(2, 0, false)]
    [InlineData(3, 0, true)]
    [InlineData(3, 86400000, false)]
    [InlineData(3, 86400001, true)]
    public void Statistics_are_published_once_a_day(ushort level, long timeSinceLast, bool isDue)
    {
        var player = new PlayerModel { Level = level, LastFullStatDiscoverableSaveTimestamp = timeSinceLast == 0 ? 0 : 5 };
        Assert.Equal(isDue, SavePlayerFullStatDiscoverableCommand.NeedToSave(player, TestData.Create(), 5 + timeSinceLast));
    }

    /// <summary>Thirty days have more milliseconds than an int can count.</summary>
    [Fact]
    public void Designers_may_ask_for_a_wait_of_a_month()
    {
        const int month = 30 * 24 * 60;
        var ged = TestData.Create(ged => ged.Configuration!.AddRange(
        [
            TestData.Set("TolvarsBike.RewardDelayInMinutes", month), TestData.Set("Share.Video.Reward.Cooldown", month),
            TestData.Set("PlayerFullStatMinutesForNextSave", month),
        ]));
        var player = new PlayerModel { Level = 3, LastFullStatDiscoverableSaveTimestamp = 1 };
        Assert.Equal(30 * TestData.DayMs, player.GetTimeUntilTolvarsBikeReward(0, ged));
        Assert.Equal(30 * TestData.DayMs, player.VideoShares.TimeUntilNextReward(ged, 0));
        Assert.False(SavePlayerFullStatDiscoverableCommand.NeedToSave(player, ged, 30 * TestData.DayMs));
    }

    [Fact]
    public void A_chapter_runs_until_the_story_ends()
    {
        var game = TestGame.Start();
        Assert.True(game.Player.StoryProgress.HasOngoingTutorial());
        game.Run(new BeginStoryChapterCommand(game.Player, "Chapter1"));
        Assert.Equal("None", game.Platform.Events[^1].Properties!["prev_story_chapter"]);
        game.Run(new BeginStoryChapterCommand(game.Player, "None"));
        Assert.False(game.Player.StoryProgress.HasOngoingTutorial());
        game.Run(new MarkFTUEStepCommand(FTUEAnalyticsSteps.FarhavenMap));
        Assert.Equal("6900", game.Platform.Events[^1].Properties!["ftue_step_number"]);
    }
}
