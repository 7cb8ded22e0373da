namespace Ashmere.Tests.Guild;

using System.Diagnostics;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.Serializers;
using Korvane.Sdk.Tests.ModelFramework;

public sealed class BoardTests
{
    private static readonly DateTimeOffset s_week = new(2026, 12, 22, 12, 0, 0, TimeSpan.Zero);

    public static TheoryData<string, Func<IPlay>> Places => GuildTests.Places;

    /// <summary>Through all three boards of the first tier, into the second, and out of the season with a reward.</summary>
    [Theory]
    [MemberData(nameof(Places))]
    public void A_guild_of_one_gets_through_its_board_and_the_season_pays(string place, Func<IPlay> start)
    {
        using var play = start();
        play.Clock.NowMs = s_week.ToUnixTimeMilliseconds();
        var player = new GuildPlayer(play).Start();
        player.Found(place, isOpen: false);
        Settle();
        Assert.Equal(1, player.Board!.TierLevel);
        var coins = player.Model.GetItemAmount("SoftCurrency");

        for (var evening = 0; evening < 3; evening++)
        {
            player.Run(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(player.Model), Amount = 1000 });
            play.Settle();
        }

        var board = player.Board;
        Assert.True(board.IsTierComplete());
        Assert.Equal((3, 3), (board.BecameCompleteTimes.Count(time => time > 0), player.Guild!.GuildQuestCompletedBoards));
        Assert.Equal(board.AccumulatedScore, player.Guild.Score);
        for (var i = 0; i < 2; i++)
        {
            player.ClaimAll();
            play.Settle();
        }

        // Five chests and one for the whole board, three times; twenty squares that pay coins.
        Assert.Equal(18, player.Model.AwardedRewards.Count(reward => reward.Source is GachaSource.ClaimQuestBoard or GachaSource.ClaimQuestBoardTask));
        Assert.Equal(20 * (150 + 200 + 250), player.Model.GetItemAmount("SoftCurrency") - coins);

        Settle();
        Assert.Equal((2, 2), (player.Guild.SanitizedGuildQuestTierLevel, player.Board!.TierLevel));
        play.Clock.NowMs = s_week.AddDays(7).ToUnixTimeMilliseconds();
        Settle();
        Assert.Equal(("Thaw", "Winter", 1), (player.Guild.CurrentSeasonId, player.Guild.PreviousSeasonId, player.Guild.SanitizedGuildQuestTierLevel));
        player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model));
        player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model));
        play.Settle();
        Assert.Single(player.Model.AwardedRewards, reward => reward.Source == GachaSource.ConsumeQuestSeasonEnd);
        Assert.Empty(play.Errors);

        void Settle()
        {
            for (var i = 0; i < 8; i++)
            {
                player.ActOnBoards();
                play.Settle();
            }
        }
    }

    [Theory]
    [MemberData(nameof(Places))]
    public void A_clock_that_was_a_year_ahead_leaves_the_guild_neither_a_later_board_nor_a_second_reward(string place, Func<IPlay> start)
    {
        using var play = start();
        play.Clock.NowMs = s_week.ToUnixTimeMilliseconds();
        var player = new GuildPlayer(play).Start();
        player.Found(place, isOpen: false);
        foreach (var day in (ReadOnlySpan<int>)[0, 365, 1, 8])
        {
            play.Clock.NowMs = s_week.AddDays(day).ToUnixTimeMilliseconds();
            for (var i = 0; i < 4; i++)
            {
                player.ActOnBoards();
                play.Settle();
            }

            var week = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(GuildGame.Data, play.Pipeline.Time, false)!;
            Assert.Equal((week.StartTime, week.SeasonId), (player.Guild!.GuildQuestStartedTime, player.Guild.CurrentSeasonId));
            Assert.Equal(week.StartTime, player.Board!.StartedUTC);
            player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model));
            play.Settle();
        }

        // The winter's, when the clock went ahead. It isn't paid again when the winter really ends.
        Assert.Single(player.Model.AwardedRewards, reward => reward.Source == GachaSource.ConsumeQuestSeasonEnd);
    }

    /// <summary>The tier was done, but the week ended before the guild had a board for the next one.</summary>
    [Theory]
    [MemberData(nameof(Places))]
    public void A_season_pays_a_guild_that_rose_in_its_last_moment(string place, Func<IPlay> start)
    {
        using var play = start();
        play.Clock.NowMs = s_week.ToUnixTimeMilliseconds();
        var player = new GuildPlayer(play).Start();
        var guildId = player.Found(place, isOpen: false);
        for (var i = 0; i < 4; i++)
        {
            player.ActOnBoards();
            play.Settle();
        }

        for (var evening = 0; evening < 3; evening++)
        {
            player.Run(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(player.Model), Amount = 1000 });
            play.Settle();
        }

        play.Clock.NowMs = s_week.AddDays(7).ToUnixTimeMilliseconds();
        player.Run(new ProgressGuildToNextTierCommand(player.Model, guildId, 2));
        play.Settle();
        Assert.Equal((2, Guid.Empty), (player.Guild!.SanitizedGuildQuestTierLevel, player.Guild.GuildQuestBoardForCurrentTier));

        player.Run(new CreateQuestBoardCommand(player.Model));
        play.Settle();
        Assert.Equal(("Thaw", "Winter", 1), (player.Guild.CurrentSeasonId, player.Guild.PreviousSeasonId, player.Guild.SanitizedGuildQuestTierLevel));
        player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model));
        play.Settle();
        Assert.Single(player.Model.AwardedRewards, reward => reward.Source == GachaSource.ConsumeQuestSeasonEnd);
    }

    [Fact]
    public void Thirty_members_play_a_season_and_every_reward_is_paid_once()
    {
        using var town = new BackendTown(new GuildGame()) { Accidents = 5 };
        town.Clock.NowMs = s_week.AddDays(-21).ToUnixTimeMilliseconds();
        var random = new Random(5);
        var players = Enumerable.Range(1, 30).Select(i => new GuildPlayer(town.Join(new Guid(i, 0, 0, new byte[8]))).Start()).ToList();
        var guildId = players[0].Found("Wolves", isOpen: true);
        foreach (var player in players.Skip(1))
        {
            player.Run(new LoadGuildCommand(player.Model, guildId));
            player.Run(new JoinOpenGuildCommand(player.Model, guildId));
        }

        town.Settle();
        var boards = new HashSet<Guid>();
        var guild = town.Backend.GetModel<GuildModel>(guildId);
        for (var day = 0; day < 29; day++)
        {
            for (var i = 0; i < 5; i++)
            {
                players.ForEach(player => player.ActOnBoards());
                town.Settle();
            }

            foreach (var player in players)
            {
                if (random.Next(3) == 0)
                    player.Run(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(player.Model), Amount = random.Next(1, 12) });
                if (random.Next(3) == 0)
                    player.ClaimAll();
                if (random.Next(60) == 0)
                {
                    player.Play.Kill();
                    player.Start();
                }
            }

            town.Settle();
            boards.UnionWith(guild.GuildQuestTierBoards.Select(board => board.BoardSharedModelId));
            Assert.All(guild.GuildQuestTierBoards, board =>
                Assert.Equal(town.Backend.GetModel<QuestBoardModel>(board.BoardSharedModelId).AccumulatedScore, board.AccumulatedScore));
            town.Sleep(TimeSpan.FromDays(1));
            players.ForEach(player => player.Start());
        }

        Assert.Equal("Thaw", guild.CurrentSeasonId);
        Assert.InRange(boards.Count, 5, 20);
        var played = boards.Select(town.Backend.GetModel<QuestBoardModel>).ToList();
        foreach (var player in players)
        {
            var chests = played.Sum(board => GuildPlayer.CountCollectedChests(board, player.Id));
            Assert.Equal(chests, player.Model.AwardedRewards.Count(reward => reward.Source is GachaSource.ClaimQuestBoard or GachaSource.ClaimQuestBoardTask));
            player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model));
        }

        town.Settle();
        Assert.All(players, player => Assert.Single(player.Model.AwardedRewards, reward => reward.Source == GachaSource.ConsumeQuestSeasonEnd));
        Assert.All(players, player => Assert.Empty(player.Play.Errors));
        Assert.Empty(town.Backend.Problems);
    }

    [Fact]
    public void Progress_costs_at_most_twice_as_much_with_thirty_members_as_with_five()
    {
        // The first runs compile.
        for (var i = 0; i < 3; i++)
            Measure(30);
        double few = double.MaxValue, many = double.MaxValue;
        // In turns, and the best of several, so that a busy machine changes nothing but how many it takes.
        for (var turn = 0; turn < 4 || (turn < 20 && many >= 2 * few); turn++)
            (few, many) = (Math.Min(few, Measure(5)), Math.Min(many, Measure(30)));
        TestContext.Current.TestOutputHelper!.WriteLine($"{few:0} and {many:0} us for a hundred events");
        Assert.True(many < 2 * few, $"{many / few:0.0} times");

        static double Measure(int members)
        {
            var schedule = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(GuildGame.Data, s_week.ToUnixTimeMilliseconds(), false)!;
            var best = double.MaxValue;
            for (var run = 0; run < 30; run++)
            {
                var board = QuestBoardModel.CreateCompetitionBoard(1, 1, schedule, GuildGame.Data);
                for (var i = 1; i <= members; i++)
                    board.AddParticipant(new Guid(i, 0, 0, new byte[8]));
                var context = new SharedCommandContext(Guid.Empty, Guid.Empty, board, 0, new JsonSerializer()) { VexoContext = new TestPlatform().Context };
                var data = new UpdateQuestProgressData
                {
                    QuestHooks = [QuestHook.WinBattle, QuestHook.KillEnemy, QuestHook.ClearMission],
                    Count = 1,
                    KillCounts = [new() { Count = 1, Tags = "AnyRotling" }],
                };
                var watch = Stopwatch.StartNew();
                for (var i = 0; i < 100; i++)
                    new UpdateGuildQuestProgressCommand
                    {
                        Time = schedule.StartTime + 1 + i, PlayerId = new Guid(i % members + 1, 0, 0, new byte[8]), Data = data
                    }.Execute(context);
                best = double.Min(best, watch.Elapsed.TotalMicroseconds);
            }

            return best;
        }
    }
}
