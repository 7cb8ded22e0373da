namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class TournamentLookupTests
{
    private const long HourMs = 3600000;
    private const long Opening = 1000 * TestData.DayMs;

    private readonly TournamentLookup _lookup = new(
        [
            Tournament(" 1 "), Tournament("1"), Tournament("2"), Tournament("3"), Tournament("0"), Tournament("x"),
            Tournament("5"),
        ],
        [Division("1_1"), Division("1_2", 50), Division("2_1"), Division("5_2"), Division("9_1")],
        [Round("1_1_2"), Round("1_1_1"), Round("1_2_1"), Round("2_1_2"), Round("5_2_1")],
        null);

    [Fact]
    public void Tournaments_with_gaps_are_left_out() => Assert.Equal([0], _lookup.Tournaments.Keys);

    [Fact]
    public void Rounds_follow_one_another()
    {
        Assert.True(_lookup.TryGet(0, out var tournament));
        Assert.Equal((0, 100), Hours(tournament.TimeRange));
        Assert.Equal([(0, 50), (50, 100)], tournament.Divisions[0].Rounds.Select(round => Hours(round.TimeRange)));
        Assert.Equal((50, 100), Hours(tournament.Divisions[1].TimeRange));
        Assert.Equal((0, 110), Hours(tournament.RewardReclaimTimeRange));

        var round = tournament.Divisions[0].Rounds[0];
        Assert.Equal(
            [
                TournamentDivisionRoundState.ComingUp, TournamentDivisionRoundState.Ongoing, TournamentDivisionRoundState.PlayFreeze,
                TournamentDivisionRoundState.ScoreFreeze, TournamentDivisionRoundState.Over,
            ],
            new[] { -1, 47, 48, 49, 50 }.Select(hour => round.GetState(Opening + hour * HourMs)));
        Assert.Equal((1, -1), (tournament.Divisions[0].GetOngoingRoundIndex(Opening + 50 * HourMs), tournament.Divisions[0].GetUpcomingRoundIndex(Opening + 50 * HourMs)));
        Assert.Equal([0], _lookup.GetUpcomingTournamentIndices(Opening - 5, 6));
        Assert.Empty(_lookup.GetOngoingTournamentIndices(Opening - 5));
    }

    [Fact]
    public void Only_early_rounds_of_lower_divisions_promote()
    {
        var rounds = _lookup.Tournaments[0].Divisions.SelectMany(division => division.Rounds);
        Assert.Equal([(4, 200), (4, 0), (1, 0)], rounds.Select(round => (round.GroupCount, round.PromotionsPerGroup)));
        Assert.False(_lookup.TryGet(0, 0, 2, out _) || _lookup.Contains(0, -1) || _lookup.Contains(1));
    }

    [Theory]
    [InlineData("t0_1_2_3", true, 3)]
    [InlineData("T0_1_2_-1", false, -1)]
    [InlineData("T0_1_2_99999999999", false, 0)]
    [InlineData(null, false, 0)]
    public void Leaderboards_are_named_by_their_group(string? id, bool isGroup, int group)
    {
        Assert.Equal(isGroup, TournamentParser.TryParseLeaderboardId(id, out _));
        var success = TournamentParser.TryParseLeaderboardIdWithOptionalGroup(id, out var path);
        Assert.Equal((success ? 2 : 0, group), (path.TournamentDivisionRoundIndex, path.TournamentDivisionRoundGroupIndex));
    }

    [Theory]
    [InlineData("Tournament/0_0_1_2")]
    [InlineData("TOURNAMENT\\0_0_1_2")]
    public void Visited_missions_tell_their_attempt(string key)
    {
        Assert.True(TournamentParser.TryParseVisitedMissionId(key, out var tournament, out _, out var round, out var attempt));
        Assert.Equal((0, 1, 2), (tournament, round, attempt));
        Assert.True(TournamentParser.TryParseMissionId(" 0_0_1_2 ", out _, out _, out _, out _));
    }

    [Fact]
    public void A_loadout_is_for_the_round_that_the_player_is_in()
    {
        var game = TestGame.Start(ged =>
        {
            ged.TournamentConfig = [Tournament("1")];
            ged.TournamentDivisionConfig = [Division("1_1")];
            ged.TournamentDivisionRoundConfig = [Round("1_1_1")];
        });
        game.Time = Opening;
        game.Run(new SetTournamentLoadoutCommand(game.Player, 0, 0, 0, ["Hero2", "Hero3", "Hero4"], ["Weapon3", "Weapon3", "Weapon3"]));
        Assert.Equal("2.5", game.Platform.Events[^1].Properties!["tournament_loadout_multiplier"]);
        Assert.Equal("Hero2,Weapon3,Hero3,Weapon3,Hero4,Weapon3", game.Platform.Events[^1].Properties!["tournament_loadout"]);

        Assert.Equal(
            "Tournament round 0_0_1 either doesn't exist or is unexpected",
            Assert.Throws<AccessViolationException>(
                () => game.Run(new SetTournamentLoadoutCommand(game.Player, 0, 0, 1, ["Hero2"], []))).Message);
        game.Time = Opening + 50 * HourMs;
        Assert.Throws<AccessViolationException>(() => game.Run(new SetTournamentLoadoutCommand(game.Player, 0, 0, 0, [], [])));
    }

    private static (long Start, long End) Hours(TimeRange range) => ((range.Start - Opening) / HourMs, (range.End - Opening) / HourMs);

    private static TournamentConfig Tournament(string id) => new() { Id = id, StartTime = Opening, RewardReclaimWindow = 10 * HourMs };

    private static TournamentDivisionConfig Division(string id, int startHour = 0) => new() { Id = id, StartDelay = startHour * HourMs };

    private static TournamentDivisionRoundConfig Round(string id) => new()
    {
        Id = id,
        PlayDuration = 48 * HourMs,
        PlayFreezeDuration = HourMs,
        ScoreFreezeDuration = HourMs,
        GroupCount = 4,
        PromotionsPerGroup = 500,
        Hooks = [new() { Multiplier = 1, Definitions = "card none" }, new() { Multiplier = 0.5, Definitions = "ar" }, new() { Definitions = "card" }],
    };
}
