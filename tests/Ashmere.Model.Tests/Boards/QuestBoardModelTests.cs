namespace Ashmere.Model.Tests;

using Korvane.Sdk.Tests.ModelFramework;

public sealed class QuestBoardModelTests
{
    private static readonly Guid s_ada = Id(1);
    private static readonly Guid s_bo = Id(2);
    private static readonly Guid s_cy = Id(3);

    /// <summary>Two by two, with a chest in one corner. Each of the others takes 10; the one beside the chest from one player alone.</summary>
    private readonly QuestBoardModel _board = new()
    {
        BoardAmount = 3,
        LeaderboardId = "Season",
        StartedUTC = 1000,
        DurationMinutes = 1,
        CurrentTasks = [Square(0, 0, 0, "Chest"), Square(1, 0, 1, isSolo: true), Square(2, 1, 0), Square(3, 1, 1)],
    };

    public QuestBoardModelTests()
    {
        foreach (var id in (Guid[])[s_ada, s_bo, s_cy])
            _board.AddParticipant(id);
    }

    [Fact]
    public void A_chest_opens_when_its_row_and_column_are_done()
    {
        var chest = _board.CurrentTasks[0];
        Do(s_ada, 1, 6);
        Do(s_bo, 1, 6);
        Do(s_ada, 2, 4);
        Do(s_bo, 2, 6);
        _board.GetParticipantById(s_bo)!.IsMember = false;
        Assert.Equal([1, 2], _board.GetNeededTasksForCompletion(chest).Select(task => task.Id));
        Assert.Equal((true, false, 1), (_board.IsComplete(_board.CurrentTasks[2], 0), _board.IsComplete(chest, 0), _board.GetCompletedNonRewardTasksAmount(0)));

        Do(s_ada, 1, 4);
        Assert.True(_board.IsComplete(chest, 0));
        Assert.False(_board.IsBoardComplete(0));
        Do(s_cy, 3, 10);
        Assert.True(_board.IsBoardComplete(0));
        Assert.False(_board.IsTierComplete());
        Assert.Empty(_board.GetAllUnfinishedTasksOnCurrentBoard());
    }

    [Fact]
    public void The_best_are_named_in_order_the_leader_sees_who_follows()
    {
        var task = _board.CurrentTasks[1];
        Assert.Equal(Guid.Empty, _board.GetCompletionAmountBestPlayerId(task, 0));
        Do(s_bo, 1, 5);
        Assert.Equal(s_bo, _board.GetCompletionAmountBestOrSecondPlayerId(task, 0, s_bo));
        Do(s_ada, 1, 3);
        Do(s_cy, 1, 5);
        Assert.Equal(s_bo, _board.GetCompletionAmountBestPlayerId(task, 0));
        Assert.Equal(s_cy, _board.GetCompletionAmountBestOrSecondPlayerId(task, 0, s_bo));
        Assert.Equal((s_bo, 5), (_board.GetCompletionAmountBestOrSecondPlayerId(task, 0, s_ada), _board.GetCompletionAmountBestOrSecond(task, 0, s_ada)));

        var ranking = _board.GetCompletionAmountBestPlayers(task, 0, 0, false);
        Assert.Equal([5, 3], ranking.Keys);
        Assert.Equal([s_bo, s_cy], ranking[5]);
        Assert.Single(_board.GetCompletionAmountBestPlayers(task, 0, 1, false));
    }

    [Fact]
    public void Whoever_comes_back_goes_on_where_he_left()
    {
        Do(s_ada, 3, 2);
        _board.GetParticipantById(s_ada)!.IsMember = false;
        _board.AddParticipant(s_ada);
        Assert.Equal(3, _board.Participants.Count);
        Assert.Equal(2, _board.GetCompletionAmountSolo(s_ada, _board.CurrentTasks[3], 0));
        Assert.Equal((false, true, true, false), (_board.IsRunning(1000), _board.IsRunning(1001), _board.IsRunning(60999), _board.IsRunning(61000)));
    }

    [Fact]
    public void Another_updater_takes_over_after_five_seconds()
    {
        _board.AddLeaderboardUpdateRequest(Id(8), Id(9), s_ada, 1000, 50);
        _board.ProposeLeaderboardNewUpdater(Id(9), s_bo, 6000);
        Assert.Null(_board.GetLeaderboardRequestsWithExpiredUpdaters(6000));
        Assert.Equal(s_ada, _board.LeaderboardUpdateRequests[Id(9)].UpdaterId);
        Assert.Equal([Id(9)], _board.GetLeaderboardRequestsWithExpiredUpdaters(6001)!);
        _board.ProposeLeaderboardNewUpdater(Id(9), s_bo, 6001);
        Assert.Equal(s_bo, _board.LeaderboardUpdateRequests[Id(9)].UpdaterId);
        _board.ConsumeLeaderboardUpdateRequest(Id(9));
        Assert.Empty(_board.LeaderboardUpdateRequests);
    }

    /// <summary>A player of this week's board visits a guild that still plays last week's, and comes home.</summary>
    [Fact]
    public void Claims_outlive_a_visit_to_last_weeks_board()
    {
        const long Week = 7 * TestData.DayMs;
        var log = new TestPlatform().Context.LoggingService;
        var status = new QuestBoardStatus();
        status.ResetState("Village", 3, 4 * Week, 1, 4 * Week);
        status.SetClaimedQuestBoardTask(2, "Village", 0, 3, 4 * Week, 1, log);
        status.SetClaimedQuestBoard("Village", 1, 3, 4 * Week, 1, log);
        Assert.True(status.HasClaimedQuestBoardTask(2, "Village", 0, 4 * Week, 1));

        status.ResetState("Coast", 3, 3 * Week, 2, 4 * Week + 1);
        Assert.False(status.HasClaimedQuestBoardTask(2, "Village", 0, 4 * Week, 1));
        status.ResetState("Village", 3, 4 * Week, 1, 4 * Week + 2);
        Assert.True(status.HasClaimedQuestBoardTask(2, "Village", 0, 4 * Week, 1));
        Assert.True(status.HasClaimedQuestBoard("Village", 1, 4 * Week, 1));
        Assert.False(status.HasClaimedQuestBoard("Village", 2, 4 * Week, 1));

        // A clock is a year ahead, and right again.
        status.ResetState("Village", 3, 60 * Week, 1, 60 * Week);
        status.ResetState("Village", 3, 4 * Week, 1, 4 * Week + 3);
        Assert.True(status.HasClaimedQuestBoard("Village", 1, 4 * Week, 1));

        for (var week = 5; week < 50; week++)
            status.ResetState("Village", 3, week * Week, 1, week * Week);
        Assert.InRange(status.CompetitionBoards!.Count, 8, 15);
    }

    /// <summary>Whoever joins a guild has its tier before he sees its board, which his old guild may have played too.</summary>
    [Fact]
    public void What_a_guild_of_another_tier_paid_is_remembered()
    {
        var status = new QuestBoardStatus();
        status.ResetState("Village", 3, 4000, 1, 5000);
        status.CurrentBoardTier = 2;
        status.ResetState("Village", 3, 4000, 2, 5000);
        status.SetClaimedQuestBoardTask(2, "Village", 0, 3, 4000, 2, new TestPlatform().Context.LoggingService);
        Assert.Equal((false, true), (status.HasClaimedQuestBoardTask(2, "Village", 0, 4000, 1), status.HasClaimedQuestBoardTask(2, "Village", 0, 4000, 2)));
    }

    private static Guid Id(int number) => new(number, 0, 0, new byte[8]);

    private static QuestBoardRunningTask Square(int id, int column, int row, string gacha = "", bool isSolo = false) => new()
    {
        Id = id,
        TaskDefinition = new QuestBoardTaskSnapshot
        {
            ColumnId = column,
            RowId = row,
            GachaId = gacha,
            Board = [.. Enumerable.Range(0, 3).Select(_ => new QuestBoardTask_BoardSnapshot { Count = 10 })],
        },
        QuestDefinition = new GuildQuestSnapshot { SoloGoal = isSolo },
    };

    private void Do(Guid player, int task, int amount) =>
        _board.AddProgress(_board.GetParticipantById(player)!, _board.CurrentTasks[task], amount, 0, false);
}
