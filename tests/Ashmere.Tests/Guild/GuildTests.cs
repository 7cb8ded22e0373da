namespace Ashmere.Tests.Guild;

using Korvane.Sdk.Client.Tests.Backend.Fixtures;

public sealed class GuildTests
{
    private readonly Random _random = new(3);
    private readonly Dictionary<Guid, Guid> _inboxes = [];

    public static TheoryData<string, Func<IPlay>> Places => new()
    {
        { "offline", () => new OfflinePlay(new GuildGame()) },
        { "on a backend", () => new BackendTown(new GuildGame()) { Accidents = 10 }.Join(new Guid(7, 0, 0, new byte[8])) },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void A_guild_of_one_is_there_again_after_the_game_was_killed(string place, Func<IPlay> start)
    {
        using var play = start();
        var player = new GuildPlayer(play).Start();
        var guildId = player.Found(place, isOpen: false);
        player.Run(new SubscribeGuildChatCommand(player.Model, guildId));
        play.Settle();
        Assert.Equal((guildId, GuildRank.Leader), (player.Model.GuildId, player.Guild!.GetRank(player.Id)));

        // Whatever the last moments were, guild and player agree.
        for (var i = 0; i < 8; i++)
        {
            player.Run(new EditGuildCommand(player.Model) { Name = $"{place} {i}", OpenForAll = false });
            play.Settle();
            play.Kill();
            player.Start();
            if (player.Model.GuildId == Guid.Empty)
                guildId = player.Found(place, isOpen: false);
            Assert.True(player.Guild!.IsLeader(player.Id));
            Assert.Equal(player.Model.InboxId, player.Play.SharedModels.Single(entry => entry.Value is InboxModel).Key);
        }

        player.Run(new LeaveGuildCommand(player.Model, "Bye", GuildMemberRemovalReason.Voluntary));
        play.Settle();
        Assert.Equal(Guid.Empty, player.Model.GuildId);
        Assert.Empty(play.Errors);
    }

    /// <summary>
    /// Fifty players come and go at one guild of thirty for a season, over bad lines, and some games are killed on the way.
    /// </summary>
    [Fact]
    public void Fifty_players_agree_on_everything_in_a_guild_of_thirty()
    {
        using var town = new BackendTown(new GuildGame()) { Accidents = 5 };
        town.Clock.NowMs = new DateTimeOffset(2026, 12, 1, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        var players = Enumerable.Range(1, 50).Select(i => new GuildPlayer(town.Join(new Guid(i, 0, 0, new byte[8])))).ToList();
        players.ForEach(player => _inboxes[player.Id] = player.Start().Model.InboxId);
        var guildId = players[0].Found("Wolves", isOpen: true);
        players.ForEach(player => player.Run(new LoadGuildCommand(player.Model, guildId)));
        town.Settle();

        var guild = town.Backend.GetModel<GuildModel>(guildId);
        var boards = new HashSet<Guid>();
        for (var i = 0; i < 3000; i++)
        {
            if (i % 100 == 99)
                PassDay();
            var player = players[_random.Next(players.Count)];
            if (_random.Next(200) == 0)
            {
                player.Play.Kill();
                player.Start();
                player.Run(new LoadGuildCommand(player.Model, guildId));
            }

            var other = players[_random.Next(players.Count)];
            if (ChooseCommand(player, other, guildId) is { } command)
                player.Run(command);
            if (_random.Next(5) == 0)
                town.Run(300);
            player.Act();
            if (_random.Next(10) == 0)
                player.ClaimAll();
        }

        for (var i = 0; i < 5; i++)
        {
            players.ForEach(player => player.Act());
            town.Settle();
        }

        Assert.Equal("Thaw", guild.CurrentSeasonId);
        var toPay = players.FindAll(player => player.Model.GuildId == guildId && guild.PendingSeasonEndRewards.ContainsKey(player.Id));
        Assert.NotEmpty(toPay);
        players.ForEach(player => player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model)));
        players.ForEach(player => player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model)));
        town.Settle();
        Assert.True(boards.Count > 3);
        var played = boards.Select(town.Backend.GetModel<QuestBoardModel>).ToList();
        Assert.True(players.Sum(player => player.Model.AwardedRewards.Count(reward => reward.Source == GachaSource.ClaimQuestBoardTask)) > 20);
        foreach (var player in players)
        {
            Assert.Equal(toPay.Contains(player) ? 1 : 0, player.Model.AwardedRewards.Count(reward => reward.Source == GachaSource.ConsumeQuestSeasonEnd));
            Assert.Equal(
                played.Sum(board => GuildPlayer.CountCollectedChests(board, player.Id)),
                player.Model.AwardedRewards.Count(reward => reward.Source is GachaSource.ClaimQuestBoard or GachaSource.ClaimQuestBoardTask));
        }

        Assert.InRange(guild.Members.Count, 2, 30);
        Assert.Single(guild.Members, member => member.Value == GuildRank.Leader);
        Assert.True(guild.Members.Keys.ToHashSet().SetEquals(guild.JoinTimes.Keys));
        Assert.DoesNotContain(guild.Members.Keys, guild.IsBanned);
        var serializer = new Korvane.Sdk.Serializers.JsonSerializer();
        foreach (var player in players)
        {
            Assert.Equal(guild.HasMember(player.Id), player.Model.GuildId == guildId);
            foreach (var id in (Guid[])[player.Model.GuildId, player.Model.GuildQuestModelId])
                if (id != Guid.Empty && player.Play.SharedModels.GetValueOrDefault(id) is { } copy)
                    Assert.Equal(
                        System.Text.Encoding.UTF8.GetString(town.Backend.GetData(id)),
                        System.Text.Encoding.UTF8.GetString(serializer.SerializeWithType(copy)));
            Assert.Empty(player.Play.Errors);
        }

        Assert.DoesNotContain(town.Backend.Problems, problem => !problem.StartsWith("Trying to join", StringComparison.Ordinal));

        void PassDay()
        {
            town.Settle();
            town.Sleep(TimeSpan.FromDays(1));
            players.ForEach(player => player.Start());
            for (var i = 0; i < 5; i++)
            {
                players.ForEach(player => player.ActOnBoards());
                town.Settle();
            }

            boards.UnionWith(guild.GuildQuestTierBoards.Select(board => board.BoardSharedModelId));
        }
    }

    /// <summary>Somebody who knows every id sends every command, and nothing changes that isn't his own.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_stranger_changes_nothing_that_is_not_his_own(bool leadsOwnGuild)
    {
        using var town = new BackendTown(new GuildGame());
        town.Clock.NowMs = new DateTimeOffset(2026, 12, 22, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        var members = Enumerable.Range(1, 4).Select(i => new GuildPlayer(town.Join(new Guid(i, 0, 0, new byte[8]))).Start()).ToList();
        var guildId = members[0].Found("Wolves", isOpen: true);
        foreach (var member in members.Skip(1))
        {
            member.Run(new LoadGuildCommand(member.Model, guildId));
            member.Run(new JoinOpenGuildCommand(member.Model, guildId));
            town.Settle();
        }

        for (var i = 0; i < 5; i++)
        {
            members.ForEach(member => member.ActOnBoards());
            town.Settle();
        }

        var leader = members[0];
        Guid boardId = leader.Model.GuildQuestModelId, brokerId = leader.OpenChat(guildId);
        leader.Run(new KickGuildMemberCommand(leader.Model, members[3].Address, "Out", permanent: true));
        leader.Run(new EditGuildCommand(leader.Model) { Name = "Wolves", OpenForAll = false });
        town.Settle();
        leader.Run(new GuildRewardConsumeItemCommand(leader.Model, "x", []));
        var guild = town.Backend.GetModel<GuildModel>(guildId);
        guild.NameProfanityStatus = guild.TagProfanityStatus = ProfanityStatus.Unchecked;
        foreach (var member in members)
            town.Backend.GetModel<InboxModel>(member.Model.InboxId).GuildResponses.Add(new InboxModel.GuildResponse { GuildId = guildId });
        var lines = 0;
        leader.Play.Pipeline.OnSharedMessage += (_, _, _, _) => lines++;
        var before = Describe();

        var stranger = new GuildPlayer(town.Join(new Guid(9, 0, 0, new byte[8])));
        stranger.Run(new SetupNewPlayerCommand(stranger.Model, new PlayerInfoDiscovery(), "FI", 1));
        town.Settle();
        // In a guild of his own he has every right, but only there.
        var ownGuildId = leadsOwnGuild ? stranger.Start().Found("Foxes", isOpen: false) : Guid.Empty;
        Guid[] ids =
            [guildId, ownGuildId, boardId, brokerId, stranger.Id, .. members.Select(member => member.Id), .. members.Select(member => member.Model.InboxId)];
        var forger = new Forger(_random, stranger.Model, ids, [.. ids.Select(id => $"{id}"), "1", "SoftCurrency"]);
        var backend = town.Backend.GetPlayer(stranger.Id);
        // While he has no inbox, he can claim that another one is his.
        if (!leadsOwnGuild)
            backend.ExecuteForged(new SetInboxCommand(stranger.Model, members[1].Model.InboxId));
        for (var round = 0; round < 40; round++)
            foreach (var command in Forger.Commands)
                backend.ExecuteForged(forger.Create(command));

        backend.ExecuteForged(new CancelRequestJoinGuildCommand(stranger.Model, guildId, true));
        town.Settle();
        Assert.Equal(before, Describe());
        Assert.Equal(0, lines);

        List<string> Describe() =>
        [
            System.Text.Encoding.UTF8.GetString(town.Backend.GetData(guildId)),
            System.Text.Encoding.UTF8.GetString(town.Backend.GetData(boardId)),
            .. members.Select(member => System.Text.Encoding.UTF8.GetString(town.Backend.GetData(member.Model.InboxId))),
            .. members.Select(member => Newtonsoft.Json.JsonConvert.SerializeObject(town.Backend.GetPlayer(member.Id).Model)),
        ];
    }

    /// <summary>His game doesn't act on the kick, and goes on as if nothing had happened.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_was_thrown_out_neither_hears_nor_plays_on(bool isBanned)
    {
        using var town = new BackendTown(new GuildGame());
        town.Clock.NowMs = new DateTimeOffset(2026, 12, 22, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        var leader = new GuildPlayer(town.Join(new Guid(1, 0, 0, new byte[8]))).Start();
        var outcast = new GuildPlayer(town.Join(new Guid(2, 0, 0, new byte[8]))).Start();
        var guildId = leader.Found("Wolves", isOpen: true);
        leader.OpenChat(guildId);
        outcast.Run(new LoadGuildCommand(outcast.Model, guildId));
        outcast.Run(new JoinOpenGuildCommand(outcast.Model, guildId));
        for (var i = 0; i < 5; i++)
        {
            town.Settle();
            leader.ActOnBoards();
            outcast.ActOnBoards();
        }

        var (heardByLeader, heardByOutcast) = (0, 0);
        leader.Play.Pipeline.OnSharedMessage += (_, _, _, _) => heardByLeader++;
        outcast.Play.Pipeline.OnSharedMessage += (_, _, _, _) => heardByOutcast++;
        leader.Run(new SubscribeGuildChatCommand(leader.Model, guildId));
        Assert.NotEqual(DescribeBoard(), GoOn());
        Assert.Equal((2, 2), (heardByLeader, heardByOutcast));

        leader.Run(new KickGuildMemberCommand(leader.Model, outcast.Address, null, isBanned));
        town.Settle();
        (heardByLeader, heardByOutcast) = (0, 0);
        Assert.Equal(DescribeBoard(), GoOn());
        Assert.Equal((1, 0), (heardByLeader, heardByOutcast));
        Assert.Equal(guildId, outcast.Model.GuildId);

        string DescribeBoard() => System.Text.Encoding.UTF8.GetString(town.Backend.GetData(leader.Model.GuildQuestModelId));

        string GoOn()
        {
            outcast.Run(new SubscribeGuildChatCommand(outcast.Model, guildId));
            outcast.Run(new JoinQuestBoardCommand(outcast.Model, leader.Model.GuildQuestModelId, leader.Board!));
            town.Settle();
            outcast.Run(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(outcast.Model), Amount = 5 });
            outcast.Run(new ChatModelCommand(outcast.Model, Guid.Empty, "Still here"));
            leader.Run(new ChatModelCommand(leader.Model, Guid.Empty, "Among ourselves"));
            town.Settle();
            return DescribeBoard();
        }
    }

    /// <summary>Whatever he tries, one guild has him, and a season pays him once.</summary>
    [Fact]
    public void Nobody_belongs_to_two_guilds()
    {
        using var town = new BackendTown(new GuildGame());
        town.Clock.NowMs = new DateTimeOffset(2026, 12, 22, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        var leaders = Enumerable.Range(1, 4).Select(i => new GuildPlayer(town.Join(new Guid(i, 0, 0, new byte[8]))).Start()).ToList();
        var ids = leaders.Select((leader, i) => leader.Found($"Wolves {i}", isOpen: i < 2)).ToList();
        var guilds = ids.Select(town.Backend.GetModel<GuildModel>).ToList();
        var player = new GuildPlayer(town.Join(new Guid(9, 0, 0, new byte[8]))).Start();

        // One guild has let him in and he doesn't know it yet, another one would a little later.
        player.Run(new RequestJoinGuildCommand(player.Model, ids[2], Guid.NewGuid()));
        player.Run(new RequestJoinGuildCommand(player.Model, ids[3], Guid.NewGuid()));
        town.Settle();
        Accept(2);
        Assert.True(guilds[2].HasMember(player.Id));
        Join(0);
        Accept(3);
        AssertOnlyIn(0);

        // Asking on the side doesn't help, nor does moving without a word.
        player.Run(new RequestJoinGuildCommand(player.Model, ids[3], Guid.NewGuid()));
        town.Settle();
        Accept(3);
        AssertOnlyIn(0);
        Reward(0);
        Join(1);
        AssertOnlyIn(1);
        Reward(1);

        // His game claims that the guild doesn't know him.
        player.Run(new ForceLeaveGuildCommand(player.Model, ids[1]));
        Join(0);
        AssertOnlyIn(0);
        Assert.Single(player.Model.AwardedRewards, reward => reward.Source == GachaSource.ConsumeQuestSeasonEnd);

        void Join(int guild)
        {
            player.Run(new JoinOpenGuildCommand(player.Model, ids[guild]));
            town.Settle();
        }

        void Accept(int guild)
        {
            leaders[guild].Run(new AcceptJoinRequestCommand(leaders[guild].Model, ids[guild], player.Address, new PendingGuildJoinRequest()));
            town.Settle();
        }

        void Reward(int guild)
        {
            var stack = QuestBoardModel.GetStack(1, 1, GuildGame.Data.QuestBoardTierStack!);
            guilds[guild].PendingSeasonEndRewards[player.Id] =
                new QuestSeasonEndReward { GachaName = stack.SeasonEndGachaName, GachaLevel = stack.SeasonEndGachaLevel, SeasonId = "Winter" };
            player.Run(new ConsumeQuestSeasonEndRewardCommand(player.Model));
            town.Settle();
            Assert.Empty(guilds[guild].PendingSeasonEndRewards);
        }

        void AssertOnlyIn(int guild)
        {
            Assert.Equal(ids[guild], player.Model.GuildId);
            Assert.Equal([guilds[guild]], guilds.Where(other => other.HasMember(player.Id)));
        }
    }

    private IModelCommand? ChooseCommand(GuildPlayer player, GuildPlayer other, Guid guildId)
    {
        var model = player.Model;
        var isMember = model.GuildId == guildId;
        var request = player.Guild?.PendingRequests.Keys.FirstOrDefault() is { } id && id != Guid.Empty ? id : Guid.Empty;
        return _random.Next(15) switch
        {
            0 or 1 or 2 when !isMember => new JoinOpenGuildCommand(model, guildId),
            3 when !isMember => new RequestJoinGuildCommand(model, guildId, Guid.NewGuid()),
            4 when !isMember => new CancelRequestJoinGuildCommand(model, guildId, true),
            5 when isMember && _random.Next(4) == 0 => new LeaveGuildCommand(model, "Bye", GuildMemberRemovalReason.Voluntary),
            6 when isMember => new KickGuildMemberCommand(model, other.Address, "Out", _random.Next(3) == 0),
            7 or 8 when isMember => new PromoteDemoteGuildRankCommand(model, other.Id, _random.Next(3) > 0),
            9 when isMember => new EditGuildCommand(model) { Name = $"Wolves {_random.Next(100)}", OpenForAll = _random.Next(2) == 0 },
            10 when isMember => new ChatModelCommand(model, Guid.Empty, "Hello"),
            11 when isMember && request != Guid.Empty =>
                new AcceptJoinRequestCommand(model, guildId, new PlayerInbox(request, _inboxes[request]), player.Guild!.PendingRequests[request]),
            12 when isMember && player.Guild is { CurrentBannedMembers: [var ban, ..] } =>
                new UnbanPlayersFromGuildCommand(model, [new UnbanPlayerData { PlayerId = ban.MemberId, UnbanMessage = "Back" }]),
            13 when isMember => new SubscribeGuildChatCommand(model, guildId),
            14 when isMember => new PlayEveningCommand { Player = new ModelRef<PlayerModel>(model), Amount = _random.Next(50, 300) },
            _ => null,
        };
    }
}
