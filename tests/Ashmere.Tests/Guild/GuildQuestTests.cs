namespace Ashmere.Tests.Guild;

using Ashmere.GuildQuest;

public sealed class GuildQuestTests
{
    [Fact]
    public void Whoever_joins_a_guild_comes_to_its_board_and_leaves_it_with_the_guild()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        Assert.Equal((true, null, 0), (ada.Boards.IsLoaded, ada.Boards.GuildQuest, ada.Boards.ClaimableCount));

        // Old enough to have to wait in somebody else's guild.
        ada.Model.Level = bo.Model.Level = 20;
        ada.Guilds.CreateNewGuild("Night owls", "", "OWL", 0, 0, 0, 0, isOpenForEveryone: true);
        ada.Settle();
        Assert.True(ada.Boards.IsLoaded);
        Assert.Equal((25, 1, true), (ada.Boards.GuildQuest!.CurrentTasks.Count, ada.Boards.GuildQuest.TierLevel, ada.Boards.IsMember));

        bo.Guilds.JoinGuild(bo.Discover(ada.Guilds.GuildId)!);
        bo.Settle();
        Assert.Equal((ada.Boards.GuildGuestId, true), (bo.Boards.GuildGuestId, bo.Boards.IsMember));
        Assert.Equal((true, false), (CanHelp(ada), CanHelp(bo)));

        var board = ada.Boards.GuildQuest;
        var task = board.CurrentTasks.Find(task => !task.IsRewardTask && task.TaskDefinition.Board[0].Count > 3)!;
        Play(ada, 1);
        Play(bo, 3);
        var count = task.TaskDefinition.Board[0].Count;
        Assert.Equal(
            ($"1/{count}", $"3/{count}", 3f / count, 3f / count),
             (
                ada.Boards.CompletedTextSolo(task, 0), ada.Boards.CompletedTextBest(task, 0), ada.Boards.CompletedAmountBest(task, 0),
                ada.Boards.CompletedAmountBestOrSecond(task, 0)));
        Assert.Equal(0, ada.Boards.GetBoardCompletionAmount(0));
        Play(bo, count);
        Assert.Equal(0.04f, ada.Boards.GetBoardCompletionAmount(0));

        bo.Guilds.LeaveGuild(false, GuildMemberRemovalReason.Voluntary);
        bo.Settle();
        Assert.Equal((true, null, Guid.Empty), (bo.Boards.IsLoaded, bo.Boards.GuildQuest, bo.Model.GuildQuestModelId));
        Assert.All([ada, bo], client => Assert.Empty(client.Play.Errors));

        void Play(GuildClient client, int amount) => board.GetParticipantById(client.Play.Pipeline.PublicId)!.BoardProgress[0].progress[task.Id] = amount;

        static bool CanHelp(GuildClient client) => client.Model.CanContributeToGuildBoards(Ged.Instance, client.Play.Pipeline.Time);
    }

    [Fact]
    public void A_guild_rises_when_somebody_takes_the_last_reward_of_three_finished_boards()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        ada.Guilds.CreateNewGuild("Night owls", "", "OWL", 0, 0, 0, 0, isOpenForEveryone: true);
        ada.Settle();
        bo.Guilds.JoinGuild(bo.Discover(ada.Guilds.GuildId)!);
        bo.Settle();
        for (var evening = 0; evening < 3; evening++)
        {
            ada.Play.Pipeline.ExecuteCommand(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(ada.Model), Amount = 1000 });
            ada.Settle();
        }

        var guild = ada.Guilds.Guild!;
        Assert.Equal((1, 78, 78), (guild.SanitizedGuildQuestTierLevel, ada.Boards.ClaimableCount, bo.Boards.ClaimableCount));
        for (var index = 0; index < 3; index++)
        {
            bo.Boards.CollectTaskBatch(bo.Boards.GuildQuest!.CurrentTasks, index);
            if (index == 2)
                bo.Boards.WaitForFinalBoardReward();
            bo.Boards.CollectBoard(index);
        }

        bo.Settle();
        Assert.Equal((2, guild.GuildQuestBoardForCurrentTier), (bo.Boards.GuildQuest!.TierLevel, bo.Boards.GuildGuestId));
        Assert.Equal((1, 78), (ada.Boards.GuildQuest!.TierLevel, ada.Boards.ClaimableCount));

        town.Clock.NowMs += 7 * TimeSpan.MillisecondsPerDay;
        ada.Boards.CheckBoardAndSeasonState();
        ada.Settle();
        Assert.All(guild.PendingSeasonEndRewards.Values, reward => Assert.Equal((2, 2), (reward.TierLevel, reward.GachaLevel)));
        Assert.Equal(2, guild.PendingSeasonEndRewards.Count);
        Assert.All([ada, bo], client => Assert.Empty(client.Play.Errors));
    }

    [Fact]
    public void Newer_squares_reach_a_running_board_with_its_chests_and_what_was_done_stays_done()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        ada.Guilds.CreateNewGuild("Night owls", "", "OWL", 0, 0, 0, 0, isOpenForEveryone: true);
        ada.Settle();
        Play();
        var (board, claimable) = (ada.Boards.GuildQuest!, ada.Boards.ClaimableCount);
        Assert.Equal((1, 26), (board.BoardIndex, claimable));

        // In the middle of the week, a designer asks for more and gives less.
        var squares = GuildGame.Data.QuestBoardTask!;
        Change(1);
        try
        {
            bo.Guilds.JoinGuild(bo.Discover(ada.Guilds.GuildId)!);
            bo.Settle();
            Assert.All(board.CurrentTasks, task => Assert.Equal((squares[0].Revision, task.IsRewardTask), (task.TaskDefinition.Revision, task.QuestDefinition == null)));
            Assert.Equal((claimable, 0), (ada.Boards.ClaimableCount, bo.Boards.ClaimableCount));
            Assert.Equal([(40, 150), (160, 199)], board.CurrentTasks[0].TaskDefinition.Board.Take(2).Select(entry => (entry.Count, entry.RewardAmount)));
            Play();
            Play();
            Assert.True(board.IsTierComplete());
            Assert.All([ada, bo], client => Assert.Empty(client.Play.Errors));
        }
        finally
        {
            Change(-1);
        }

        void Change(int sign) => squares.ForEach(square =>
        {
            square.Revision += sign;
            square.Board.ForEach(entry => (entry.Count, entry.RewardAmount) = (entry.Count + 100 * sign, entry.RewardAmount - sign));
        });

        void Play()
        {
            ada.Play.Pipeline.ExecuteCommand(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(ada.Model), Amount = 1000 });
            ada.Settle();
        }
    }
}
