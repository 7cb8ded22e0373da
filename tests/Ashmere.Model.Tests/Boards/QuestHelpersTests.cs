namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class QuestHelpersTests
{
    private const long Week = 7 * TestData.DayMs;

    /// <summary>Two weeks of spring, then two of summer; the tutorial's tier, and two others of which one has a board in both columns.</summary>
    private readonly Ged _ged = TestData.Create(ged =>
    {
        ged.QuestStackSchedule =
        [
            Slot("Summer", 3, 1), Slot("Spring", 1, 1), Slot("Spring", 2, 2), Slot("Summer", 4, 9),
        ];
        ged.QuestBoardTierStack = [Tier(1, "Village", "Village"), Tier(2, "Country", ""), Tier(9, "School", "School")];
        ged.TutorialGuildDetails = [new() { Id = "1", Active = true, ActiveTutorialBoardTier = 9 }];
    });

    [Theory]
    [InlineData(1, "Spring", 0, 3, 1, 3)]
    [InlineData(2.9, "Spring", 1, 3, 1, 3)]
    [InlineData(3, "Summer", 2, 0, 3, 5)]
    [InlineData(8, "Summer", 2, 0, 3, 5)]
    public void Seasons_follow_the_calendar(double week, string season, int previous, int next, int start, int end)
    {
        var time = (long)(week * Week);
        Assert.Equal(season, QuestHelpers.GetCurrentSeasonId(_ged, time));
        Assert.Equal(
            (next * Week, start * Week, end * Week),
            (QuestHelpers.GetNextSeasonStartTime(_ged, time), QuestHelpers.GetCurrentSeasonStartTime(_ged, time), QuestHelpers.GetCurrentSeasonEndTime(_ged, time)));
        Assert.Equal(season == "Summer" ? previous * Week : 0, QuestHelpers.GetPreviousSeasonStartTime(_ged, time));
    }

    [Fact]
    public void Outside_the_calendar_nothing_starts_and_its_first_and_last_week_stay()
    {
        Assert.Equal(Week, QuestBoardModel.GetCurrentCompetitionScheduleFromGed(_ged, Week - 1, false)!.StartTime);
        Assert.Equal(Week, QuestBoardModel.GetNextCompetitionBoardStartTime(_ged, 0));
        Assert.Equal(long.MaxValue, QuestBoardModel.GetNextCompetitionBoardStartTime(_ged, 9 * Week));
        Assert.Equal(
            (2, 1, 0),
            (QuestHelpers.GetSeasonBoardCount(_ged, "Summer"), QuestHelpers.GetSeasonBoardIndex(_ged, 4 * Week, "Summer"), QuestHelpers.GetSeasonBoardIndex(_ged, 7, "Summer")));
    }

    [Theory]
    [InlineData(1, 5, 2)]
    [InlineData(2, 5, 1)]
    [InlineData(2, 1, 1)]
    [InlineData(4, 5, 1)] // A column that nobody has is the last.
    public void Guilds_above_all_boards_play_the_highest(int week, int tier, int clamped) =>
        Assert.Equal(clamped, QuestHelpers.GetClampedTier(tier, _ged, week * Week));

    [Fact]
    public void A_tier_that_nobody_made_is_named() => Assert.Equal(
        "Could not find entry for tier 7 in QuestBoardTierStack!",
        Assert.Throws<InvalidOperationException>(() => QuestBoardModel.GetStack(7, 1, _ged.QuestBoardTierStack!)).Message);

    private static QuestStackSchedule Slot(string season, int week, int column) => new()
    {
        Id = $"{season}{week}", SeasonId = season, StartTime = week * Week, PlayDuration = 7 * 24 * 60, BoardColumn = column,
    };

    private static QuestBoardTierStack Tier(int tier, params string[] boards) => new()
    {
        Id = $"{tier}", Tier = tier, Stack = [.. boards.Select(board => new QuestBoardTierStack_Stack { Id = board, BoardSetId = board })],
    };
}
