namespace Ashmere.Tests.Guild;

public sealed class SeasonOfFiveTests
{
    /// <summary>The last week of a season, with a client for each member, up to the reward for all of it.</summary>
    [Fact]
    public void A_guild_of_five_fills_its_boards_rises_and_is_paid_once()
    {
        using var town = GuildClient.Found();
        List<GuildClient> guild = [.. new[] { "Ada", "Bo", "Cy", "Dee", "Eli" }.Select((name, i) => new GuildClient(town, i + 1, name))];
        guild[0].Guilds.CreateNewGuild("Night owls", "", "OWL", 0, 0, 0, 0, isOpenForEveryone: true);
        guild[0].Settle();
        foreach (var member in guild.Skip(1))
            member.Guilds.JoinGuild(member.Discover(guild[0].Guilds.GuildId)!);
        guild[0].Settle();
        AssertAllAgree();

        for (var evening = 0; guild[0].Boards.GuildQuest!.TierLevel == 1 && evening < 60; evening++)
        {
            var player = guild[evening % guild.Count];
            player.Play.Pipeline.ExecuteCommand(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(player.Model), Amount = 40 });
            player.Settle();
            AssertAllAgree();
            guild.ForEach(ClaimAll);
            guild[0].Settle();
        }

        Assert.All(guild, member => Assert.Equal((2, 0), (member.Boards.GuildQuest!.TierLevel, member.Boards.ClaimableCount)));
        AssertAllAgree();
        // Five chests and one for the whole board, three times.
        Assert.All(guild, member => Assert.Equal(18, member.Model.AwardedRewards.Count(reward => reward.Source is GachaSource.ClaimQuestBoard or GachaSource.ClaimQuestBoardTask)));

        // Between two seasons, everybody looks at once.
        town.Clock.NowMs += 7 * 24 * 60 * 60 * 1000L;
        for (var second = 0; second < 4; second++)
        {
            guild.ForEach(member => member.Boards.CheckBoardAndSeasonState());
            guild[0].Settle();
        }

        Assert.All(guild, member => Assert.True(member.Guilds.HasPendingQuestSeasonEndReward()));
        for (var time = 0; time < 2; time++)
        {
            guild.ForEach(member => member.Guilds.ConsumeQuestSeasonEndReward());
            guild[0].Settle();
        }

        Assert.All(guild, member => Assert.Single(member.Model.AwardedRewards, reward => reward.Source == GachaSource.ConsumeQuestSeasonEnd));
        Assert.All(guild, member => Assert.Equal(("Thaw", 1), (member.Boards.GuildQuest!.SeasonId, member.Boards.GuildQuest.TierLevel)));
        AssertAllAgree();
        Assert.All(guild, member => Assert.Empty(member.Play.Errors));

        void AssertAllAgree() => Assert.Single(guild.Select(Tell).Distinct());
    }

    private static string Tell(GuildClient member)
    {
        var board = member.Boards.GuildQuest!;
        Assert.True(member.Boards.IsLoaded);
        return $"{member.Boards.GuildGuestId} {board.BoardIndex} {string.Join(' ', board.CurrentTasks.Select(task => member.Boards.CompletedTextGroup(task, board.BoardIndex)))}";
    }

    private static void ClaimAll(GuildClient member)
    {
        var board = member.Boards.GuildQuest!;
        for (var index = 0; index < board.BoardAmount; index++)
        {
            foreach (var task in board.CurrentTasks.FindAll(task => board.IsComplete(task, index) && !member.Boards.HasCollected(task, index)))
                member.Boards.CollectTask(task, index);
            if (!board.IsBoardComplete(index) || member.Boards.HasCollected(index))
                continue;
            if (index == board.BoardAmount - 1)
                member.Boards.WaitForFinalBoardReward();
            member.Boards.CollectBoard(index);
        }
    }
}
