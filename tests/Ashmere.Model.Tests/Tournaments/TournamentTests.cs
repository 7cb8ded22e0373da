namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Vexo.Sdk;
using static TournamentScoreSubmissionResult;

/// <summary>
/// Day 90 to 101: first round of the first division, its last but one day without new attempts and the last without new scores. To 103: its last round.
/// Day 103 to 110: the second division.
/// </summary>
public sealed class TournamentTests
{
    private const long Day = TestData.DayMs;

    private readonly TestGame _game = TestGame.Start(ged =>
    {
        ged.TournamentConfig =
        [
            new()
            {
                Id = "1", StartTime = 90 * Day, TicketItemId = "TournamentTicket", TicketRegenerationInterval = 4 * Day,
                RewardReclaimWindow = 5 * Day,
            },
        ];
        ged.TournamentDivisionConfig = [Division("1_1", 0), Division("1_2", 13 * Day)];
        ged.TournamentDivisionRoundConfig =
        [
            new()
            {
                Id = "1_1_1", PlayDuration = 9 * Day, PlayFreezeDuration = Day, ScoreFreezeDuration = Day, GroupCount = 7,
                PromotionsPerGroup = 3,
            },
            new() { Id = "1_1_2", PlayDuration = 2 * Day, GroupCount = 1 },
            new() { Id = "1_2_1", PlayDuration = 7 * Day, GroupCount = 1 },
        ];
        ged.Gacha!.AddRange(new[] { 1, 2, 4, 11 }.Select(level => new Gacha
        {
            Id = $"Final{level}", Name = "Final", Level = level, Tags = "card", Amount = 1, Different = 1,
            WeightCommon = 1, CardWeightCommon = 1,
        }));
        ged.Configuration!.Add(TestData.Set("Tournament.Leaderboard.Request.RoundEndInterval", 60000));
    });

    private PlayerModel Player => _game.Player;

    private TournamentModel Model => Player.Tournament;

    private TournamentProgress Progress => Model.Data[0].Progress!;

    [Fact]
    public void The_best_attempt_of_a_round_counts()
    {
        _game.Time = 95 * Day;
        var heard = new List<TournamentScoreSubmissionResult>();
        Model.ScoreSubmitted += (_, _, _, result) => heard.Add(result);

        Submit(0, 0, 1, 100);
        Submit(0, 0, 2, 0);
        Submit(0, 0, 3, 50);
        Submit(0, 0, 1, int.MaxValue);
        Submit(0, 0, 2, 1);

        Assert.Equal(
            [SubmittedFirstScore, NotSubmittedDueToNotBeingHighscore, SubmittedHighscore, SubmittedHighscore,
                NotSubmittedDueToNotBeingHighscore],
            heard);
        var leaderboard = $"T0_0_0_{Progress.Path.DivisionRoundGroupIndex}, {TestGame.PublicId}";
        Assert.Equal(
            [$"Replace({leaderboard}, 100)", $"ReplaceWhenGreater({leaderboard}, 150)", $"ReplaceWhenGreater({leaderboard}, {int.MaxValue})"],
            _game.Platform.Calls.Where(call => call.Contains("LeaderboardService.")).Select(call => call.Split('.')[^1]));
        Assert.Equal((1, 2), (Model.Data[0].AttemptIndex, Progress.Scores.Count));
    }

    [Theory]
    [InlineData(89, 0, 0, "Attempted to submit scores to a round that hasn't yet started.")]
    [InlineData(104, 1, 0, "Attempted to submit scores to a division the player is not in.")]
    [InlineData(95, 0, 9, "Attempted to submit scores to a non existing tournament, division or round.")]
    [InlineData(100, 0, 0, nameof(NotSubmittedDueToRoundScoreFreezeTime))]
    [InlineData(101, 0, 0, nameof(NotSubmittedDueToRoundEnd))]
    public void A_score_counts_only_in_its_round(int day, int division, int round, string outcome)
    {
        _game.Time = day * Day;
        var result = "";
        var error = Record.Exception(() => result = Submit(division, round, 1, 5).ToString());

        Assert.Equal(outcome, error?.Message ?? result);
        Assert.DoesNotContain(_game.Platform.Calls, call => call.Contains("LeaderboardService."));
        Assert.Equal(day == 100, Model.Data.GetValueOrDefault(0)?.Progress?.Path.Meaning == TournamentProgressPathMeaning.PlayerIsInARound);
    }

    [Fact]
    public void The_best_of_a_group_go_up_and_the_others_stay()
    {
        _game.Time = 95 * Day;
        Submit(0, 0, 1, 100);
        var id = EndRound(101);
        Assert.False(Model.RequiresLeaderboards(_game.Ged.TournamentLookup, 60000, _game.Time + 59999));

        var report = Report(id, 2);

        Assert.True(report.TryGetResult(id, out var result) && result is { IsPromoted: true, HighScore: 100 });
        Assert.Equal(new TournamentProgressPath(1, -1, -1), Progress.Path);
        Assert.Equal("Invalid leaderboard response.", Assert.ThrowsAny<Exception>(() => Report(id, 2)).Message);
        var reward = Assert.Single(Model.PendingRewards);
        Assert.Equal(("Mission", 1, 101 * Day), (reward.Gacha!.ID, reward.Gacha.Level, reward.Gacha.IntendedGivenTime));

        _game.Run(new TournamentDequeuePendingRewardCommand(Player));
        Assert.Same(reward.Gacha, Player.AwardedRewards[^1]);
        Assert.ThrowsAny<Exception>(() => _game.Run(new TournamentDequeuePendingRewardCommand(Player)));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 2)]
    [InlineData(3, 4)]
    [InlineData(10, 11)]
    [InlineData(500, 11)]
    [InlineData(-1, 11)]
    public void The_last_round_rewards_by_rank(int rank, int level)
    {
        _game.Time = 102 * Day;
        Submit(0, 1, 1, 100);

        Report(EndRound(103), rank);

        Assert.Equal(("Final", level), (Model.PendingRewards[0].Gacha!.ID, Model.PendingRewards[0].Gacha!.Level));
        Assert.Single(Model.PendingRewards);
        Assert.True(Model.ArchivedData[0].IsValid);
    }

    [Fact]
    public void Who_skips_the_last_round_is_rewarded_once_when_the_game_starts()
    {
        _game.Time = 95 * Day;
        Submit(0, 0, 1, 100);
        Report(EndRound(101), 3);
        Assert.Equal(new TournamentProgressPath(0, -1, -1), Progress.Path);
        Assert.ThrowsAny<Exception>(() => _game.Run(new TournamentEnqueueDivisionEndRewardCommand(Player)));
        _game.Time = 103 * Day;

        _game.Run(new RefreshPlayerCommand(Player, 0));
        _game.Run(new RefreshPlayerCommand(Player, 0));

        Assert.Equal(["Video", "Final"], Model.PendingRewards.Select(reward => reward.Gacha!.ID));
        Assert.Equal("T0_0_1_-1", Model.PendingRewards[1].LeaderboardId);
        _game.Time = 110 * Day;
        _game.Run(new RefreshPlayerCommand(Player, 0));
        Assert.Empty(Model.Data);
    }

    /// <summary>Who has come up to the second division plays its round, or doesn't, and the clock is wrong for a start.</summary>
    [Theory]
    [InlineData(false, 2000, 104, "0")]
    [InlineData(true, 2000, 110, "0 0")]
    [InlineData(true, 95, 110, "0 0")]
    public void Results_and_a_place_in_a_division_outlive_a_wrong_clock(bool plays, int wrongDay, int day, string ranks)
    {
        _game.Time = 95 * Day;
        Submit(0, 0, 1, 100);
        Report(EndRound(101), 0);
        _game.Time = 104 * Day;
        if (plays)
            Submit(1, 0, 1, 100);
        foreach (var start in new[] { wrongDay, day })
        {
            _game.Time = start * Day;
            _game.Run(new RefreshPlayerCommand(Player, 0));
        }

        // Each result that is missing comes, and none is paid twice.
        while (Model.RequiresLeaderboards(_game.Ged.TournamentLookup, 60000, _game.Time))
            Report(EndRound(day), 0);

        Assert.Equal(ranks, string.Join(' ', Model.PendingRewards.Select(reward => reward.PlayerRank)));
        Assert.True(plays || Progress.Path == new TournamentProgressPath(1, -1, -1));
    }

    /// <summary>
    /// Who waits for the second division's round when the clock ends the cup plays it later, or doesn't. If he has opened what the
    /// last ones get, the better one still comes, once.
    /// </summary>
    [Theory]
    [InlineData(false, false, 111, "Final11")]
    [InlineData(false, false, 2000, "Final11")]
    [InlineData(false, true, 111, "Final1")]
    [InlineData(true, false, 111, "Final11")]
    [InlineData(true, true, 2000, "Final11 Final1")]
    public void A_cup_has_one_final_reward_whatever_the_clock_says(bool opens, bool plays, int wrongDay, string rewards)
    {
        _game.Time = 95 * Day;
        Submit(0, 0, 1, 100);
        Report(EndRound(101), 0);
        foreach (var day in new[] { 111, 104, wrongDay, 110, wrongDay, 110, 111 })
        {
            _game.Time = day * Day;
            _game.Run(new RefreshPlayerCommand(Player, 0));
            if (plays && day == 104)
                Submit(1, 0, 1, 100);
            if (Model.RequiresLeaderboards(_game.Ged.TournamentLookup, 60000, _game.Time))
                Report(EndRound(day), 0);
            while (opens && Model.PendingRewards.Count > 0)
                _game.Run(new TournamentDequeuePendingRewardCommand(Player));
        }

        Assert.Equal(rewards, string.Join(' ', Player.AwardedRewards.Concat(Model.PendingRewards.Select(reward => reward.Gacha!))
            .Where(reward => reward.ID == "Final").Select(reward => reward.ID + reward.Level)));
    }

    [Fact]
    public void Tickets_come_with_the_clock_of_the_tournament()
    {
        _game.Time = 100 * Day;

        _game.Run(new TournamentRegenerateTicketCommand(Player));

        Assert.Equal((3, 98 * Day), (_game.Count("TournamentTicket"), Model.Data[0].TicketRegenerationTime));
        Assert.ThrowsAny<Exception>(() => _game.Run(new TournamentRegenerateTicketCommand(Player)));
    }

    [Theory]
    [InlineData(1, 1, 0)]
    [InlineData(2, 0, 1)]
    public void Only_an_attempt_that_can_go_on_is_kept(int stage, int kept, int attempt)
    {
        _game.Time = 95 * Day;
        _game.Give("TournamentTicket", 1);
        Player.SetTournamentLoadOut(0, ["Hero2", "Hero3", "Hero4"], ["Weapon3", "Weapon3", "Weapon3"]);
        _game.Run(StartStage(0));
        Player.Mission!.Ref.Tier = stage;

        _game.Run(new RefreshPlayerCommand(Player, 0));

        Assert.Equal((kept, attempt), (Player.VisitedMissions.Count, Model.Data[0].AttemptIndex));
        Assert.Equal(kept == 1, Player.Mission != null);
        Assert.Equal(kept == 1, Model.Data[0].CanAttempt);
    }

    [Fact]
    public void No_stage_begins_once_a_round_is_frozen()
    {
        _game.Time = 95 * Day;
        _game.Give("TournamentTicket", 1);
        Player.SetTournamentLoadOut(0, ["Hero2", "Hero3", "Hero4"], ["Weapon3", "Weapon3", "Weapon3"]);
        _game.Run(StartStage(0));
        _game.Run(new TestMissions.FightCommand(Player) { Score = 100 });
        _game.Run(TestMissions.End(_game));

        _game.Time = 99 * Day;

        Assert.Contains("PlayFreeze", Assert.ThrowsAny<Exception>(() => _game.Run(StartStage(0))).Message);
    }

    [Fact]
    public void Healing_a_loadout_costs_food_first()
    {
        Player.SetTournamentLoadOut(0, ["Hero2", "Hero3", "Hero4"], ["Weapon3", "Weapon3", "Weapon3"]);
        Player.Heroes.Add(new HeroModel { Id = "Hero2", FatiguedUntilUtcUnixMs = 5 });
        _game.Ged.Get<Item>("MedPack").Type = ItemType.Food;
        _game.Give("MedPack", 1);
        Player.GetItem("MedPack")!.SetAmount(1);
        Assert.ThrowsAny<Exception>(() => _game.Run(new TournamentHealCommand(Player, 0)));
        Assert.Equal(5, Player.Heroes[0].FatiguedUntilUtcUnixMs);

        Player.GetItem("MedPack")!.SetAmount(3);
        _game.Run(new TournamentHealCommand(Player, 0));

        Assert.Equal((0L, 1), (Player.Heroes[0].FatiguedUntilUtcUnixMs, _game.Count("MedPack")));
    }

    [Theory]
    [InlineData(0, 1000, 943)]
    [InlineData(1L << 31, 1000, 295)]
    [InlineData(1L << 31, 1, 0)]
    public void Every_machine_draws_the_same_group(long time, int groups, int group) =>
        Assert.Equal(group, TournamentExtensions.GenerateTournamentGroupIndex(
            new Guid("00000001-0002-0003-0000-040000000005"), time, groups));

    private static TournamentDivisionConfig Division(string id, long delay) => new()
    {
        Id = id, StartDelay = delay, PromotionGachaName = "Mission", ConsolationGachaName = "Video", FinalGachaName = "Final",
    };

    [Fact]
    public void Two_hundred_players_go_up_by_groups_until_the_last_one_has_a_reward()
    {
        var lookup = _game.Ged.TournamentLookup;
        var boards = new Leaderboards();
        var chance = new Random(7);
        var players = Enumerable.Range(0, 200).Select(_ => (Id: new Guid(chance.Next(), 0, 0, new byte[8]), Model: new TournamentModel())).ToList();

        Play(players, 0, 0, day: 92, end: 101);
        var groups = boards.All.Values.ToList();
        Assert.Equal((7, 200), (groups.Count, groups.Sum(group => group.Count)));
        var promoted = players.FindAll(player => player.Model.Data[0].Progress!.Path.DivisionIndex == 1);
        // Three of each group, whoever they are.
        Assert.Equal(21, promoted.Count);
        Assert.Equal(
            groups.SelectMany(group => group.OrderByDescending(entry => entry.Value).Take(3).Select(entry => entry.Key)).Order(),
            promoted.Select(player => player.Id.ToString()).Order());

        var others = players.Except(promoted).ToList();
        Play(others, 0, 1, day: 102, end: 103);
        Assert.All(others, player => Assert.True(player.Model.Data[0].HasReceivedFinalReward));
        Play(promoted, 1, 0, day: 105, end: 110);
        Assert.All(promoted, player => Assert.True(player.Model.Data[0].HasReceivedFinalReward));

        void Play(List<(Guid Id, TournamentModel Model)> round, int division, int roundIndex, int day, int end)
        {
            boards.All.Clear();
            foreach (var (id, model) in round)
                for (var stage = 1; stage <= 3; stage++)
                    model.SubmitScore(lookup, 0, division, roundIndex, stage, stage == 3, chance.Next(1_000_000), id, [], boards, day * Day);
            foreach (var (id, model) in round)
            {
                Assert.Equal(1, model.RequireLeaderboards(lookup, 60000, boards, id, end * Day));
                var path = model.Data[0].Progress!.Path;
                var board = new TournamentLeaderboardPath(0, path.DivisionIndex, path.DivisionRoundIndex, path.DivisionRoundGroupIndex).ToString();
                var rank = boards.All[board].OrderByDescending(entry => entry.Value).Select(entry => entry.Key).ToList().IndexOf(id.ToString());
                model.ConsumeRequiredLeaderboard(lookup, new() { Id = board, Rank = rank }, _game.Ged.Gacha!, out var reward, out var level, out _);
                var isPromoted = division == 0 && roundIndex == 0 && rank < 3;
                Assert.Equal(
                    isPromoted ? ("Mission", 1) : (division, roundIndex) == (0, 0) ? ("Video", 1) : ("Final", new[] { 1, 2, 4, 11 }.Last(first => first <= rank + 1)),
                    (reward, level));
                Assert.False(model.IsRequiredLeaderboard(lookup, board));
            }
        }
    }

    private StartTournamentMissionCommand StartStage(int attempt) => new(Player, $"0_0_0_{attempt}", "Stages", 0, 0, 0, "Hero2", "Weapon3");

    private TournamentScoreSubmissionResult Submit(int division, int round, int stage, int score)
    {
        var result = default(TournamentScoreSubmissionResult);
        _game.Run(context => result = Model.SubmitScore(
            _game.Ged.TournamentLookup, 0, division, round, stage, stage == 3, score, context.PublicId, Player.Inventory,
            context.VexoContext.LeaderboardService, context.Time));
        return result;
    }

    /// <summary>Asks for the result and returns the leaderboard's id.</summary>
    private string EndRound(int day)
    {
        var path = Progress.Path;
        _game.Time = day * Day;
        _game.Run(new TournamentLeaderboardRequireCommand(Player));
        return new TournamentLeaderboardPath(
            0, path.DivisionIndex, path.DivisionRoundIndex, path.DivisionRoundGroupIndex).ToString();
    }

    private TournamentReportLeaderboardRankCommand Report(string id, int rank)
    {
        var report = new TournamentReportLeaderboardRankCommand(Player, [new() { Id = id, Rank = rank }]);
        var backend = new TestGame(_game.Ged, _game.Save()) { Time = _game.Time };
        backend.Run(_game.Run(report));
        Assert.Equal(_game.State(), backend.State());
        return report;
    }

    /// <summary>The best score of each player, by leaderboard.</summary>
    private sealed class Leaderboards : ILeaderboardService
    {
        public Dictionary<string, Dictionary<string, int>> All { get; } = [];

        public void Replace(string leaderboardId, string entryId, int value)
        {
            if (!All.TryGetValue(leaderboardId, out var board))
                All.Add(leaderboardId, board = []);
            board[entryId] = value;
        }

        public void ReplaceWhenGreater(string leaderboardId, string entryId, int value) =>
            Replace(leaderboardId, entryId, Math.Max(value, All.GetValueOrDefault(leaderboardId)?.GetValueOrDefault(entryId) ?? 0));

        public void Get(string leaderboardId, int count) => throw new NotSupportedException();
        public void Get(Guid leaderboardId, int count) => throw new NotSupportedException();
        public void UpdateOrAdd(string leaderboardId, string entryId, int change) => throw new NotSupportedException();
        public void UpdateOrAdd(Guid leaderboardId, string entryId, int change) => throw new NotSupportedException();
        public void ReplaceWhenLess(string leaderboardId, string entryId, int value) => throw new NotSupportedException();
        public void GetPosition(long requestId, string leaderboardId, string entryId) { }
    }
}
