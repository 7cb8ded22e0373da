namespace Ashmere.Model.Tests;

using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Korvane.Sdk.Tests.ModelFramework;
using Rights = Ashmere.Model.Content.GuildRank;

/// <summary>What guild and inbox answer to single commands. Whole lives of guilds are played by the game's own tests.</summary>
public sealed class GuildCommandTests
{
    private static readonly Guid s_ada = Id(1);
    private static readonly Guid s_bo = Id(2);
    private static readonly Guid s_stranger = Id(9);
    private static readonly List<Rights> s_ranks =
        [new() { Id = "Leader", EditGuild = true, EditLanguage = true }, new() { Id = "Member" }];

    private readonly TestPlatform _platform = new() { Sequence = 1 };
    private readonly GuildModel _guild = new() { Name = "Wolves" };
    private readonly InboxModel _inbox = new() { OwnerId = s_ada };

    public GuildCommandTests()
    {
        _guild.AddMember(s_ada, GuildRank.Leader, 1);
        _guild.AddMember(s_bo, GuildRank.Member, 1);
    }

    [Theory]
    [InlineData(true, false, 30, "SendDiscoverable JoinOpenGuildSuccessfulCommand")]
    [InlineData(false, false, 30, "")]
    [InlineData(true, true, 30, "")]
    [InlineData(true, false, 2, "GuildFullCommand")]
    public void Only_an_open_guild_with_room_takes_in_strangers(bool isOpen, bool isBanned, int cap, string answers)
    {
        _guild.OpenForAll = isOpen;
        if (isBanned)
            _guild.AddBannedMember(s_stranger, 5, 10);
        Run(s_stranger, _guild, new JoinOpenGuildSharedCommand { GuildId = Id(5), MaxMembers = cap, JoinTime = 7 });
        Assert.Equal(answers.Contains("Successful"), _guild.HasMember(s_stranger));
        Assert.Equal(answers.Split(' ')[^1], Sent());
    }

    [Fact]
    public void Officers_answer_only_those_who_wait()
    {
        var accept = new AcceptJoinRequestSharedCommand { PlayerId = s_stranger, MaxMembers = 30, GuildRanks = s_ranks };
        Run(s_ada, _guild, accept);
        Assert.Equal("AcceptJoinFailedCommand", Sent());
        Run(s_bo, _guild, new RejectJoinRequestSharedCommand { PlayerId = s_stranger, GuildRanks = s_ranks });
        Assert.Equal("", Sent());

        Run(s_stranger, _guild, new RequestJoinGuildSharedCommand { MaxMembers = 30, Request = new PendingGuildJoinRequest() });
        Run(s_bo, _guild, accept);
        Assert.False(_guild.HasMember(s_stranger));
        Run(s_ada, _guild, accept);
        Assert.Equal((GuildRank.Member, 0), (_guild.GetRank(s_stranger), _guild.PendingRequestCount));
        Assert.Equal("AcceptJoinRequestSuccessCommand", Sent());
    }

    /// <summary>
    /// In weeks, of which four are a season: starts before and after the guild has risen in the second season's first one. Whoever
    /// comes before all of them plays the very first.
    /// </summary>
    [Theory]
    [InlineData(new int[0], new[] { -300, 5 }, 2, "")]
    [InlineData(new int[0], new[] { -300, 8 }, 1, "Season1 2")]
    [InlineData(new[] { 6 }, new[] { 5, 6 }, 2, "")]
    [InlineData(new[] { 8 }, new[] { 8 }, 1, "Season1 2")]
    [InlineData(new[] { 8, 12 }, new[] { 8, 12 }, 1, "Season2 1")]
    public void What_a_guild_has_reached_in_a_season_outlives_a_wrong_clock(int[] before, int[] after, int tier, string rewards)
    {
        const long week = 7 * TestData.DayMs;
        _guild.JoinTimes[s_ada] = 1004 * week + 1;
        _guild.GuildQuestStartedTime = 1004 * week;
        TakeBoard(4);
        foreach (var start in (int[])[.. before, 4])
            Turn(start);
        _guild.SanitizedGuildQuestTierLevel = 2;
        TakeBoard(4);
        _guild.GuildQuestTierBoards[^1].AccumulatedScore = 500;
        Array.ForEach(after, Turn);

        Assert.Equal((tier, tier == 2 ? 500 : 0), (_guild.SanitizedGuildQuestTierLevel, _guild.Score));
        Assert.NotEqual(Guid.Empty, _guild.GuildQuestBoardForCurrentTier);
        Assert.Equal(rewards, _guild.PendingSeasonEndRewards.GetValueOrDefault(s_ada) is { } one ? $"{one.SeasonId} {one.GachaLevel}" : "");

        // The game looks every second.
        void Turn(int start)
        {
            var (number, time) = (int.Max(0, start), (1000 + start) * week + TestData.DayMs);
            for (var second = 0; second < 3 && !_guild.HasWeek((1000 + number) * week, time); second++)
            {
                var season = number / 4 * 4;
                Run(s_ada, _guild, new CheckQuestBoardSharedCommand
                {
                    GuildCurrentTier = _guild.SanitizedGuildQuestTierLevel,
                    SeasonId = _guild.CurrentSeasonId,
                    CurrentSeasonStartTime = (1000 + season) * week,
                    CurrentSeasonEndTime = (1004 + int.Parse(_guild.CurrentSeasonId![6..]) * 4) * week,
                    CurrentTime = time,
                    Schedule = new() { SeasonId = $"Season{number / 4}", StartTime = (1000 + number) * week },
                });
                if (_guild.GuildQuestBoardForCurrentTier == Guid.Empty)
                    TakeBoard(number);
            }
        }

        void TakeBoard(int number) => _guild.SetQuestBoardForCurrentTier(
            Id(number + 10), (1000 + number / 4 * 4) * week, "Chest", _guild.SanitizedGuildQuestTierLevel, $"Season{number / 4}");
    }

    [Fact]
    public void Leadership_is_handed_on_and_never_given_up()
    {
        Run(s_ada, _guild, new SetGuildRankSharedCommand { TargetId = s_ada, GuildRanks = s_ranks });
        Assert.True(_guild.IsLeader(s_ada));
        for (var i = 0; i < 4; i++)
            Run(s_ada, _guild, new SetGuildRankSharedCommand { TargetId = s_bo, IsPromotion = true, GuildRanks = s_ranks });
        Assert.Equal((GuildRank.CoLeader, GuildRank.Leader), (_guild.GetRank(s_ada), _guild.GetRank(s_bo)));
    }

    [Fact]
    public void An_edit_clears_only_what_it_changed()
    {
        _guild.NameProfanityStatus = _guild.TagProfanityStatus = ProfanityStatus.Profane;
        var edit = new EditGuildSharedCommand { GuildRanks = s_ranks, Name = "Wolves", Tag = "W", OpenForAll = true, ProfanityFilteringEnabled = true };
        Run(s_bo, _guild, edit);
        Assert.Equal((ProfanityStatus.Profane, ""), (_guild.TagProfanityStatus, _guild.Tag));
        Run(s_ada, _guild, edit);
        Assert.Equal((ProfanityStatus.Profane, ProfanityStatus.Clean), (_guild.NameProfanityStatus, _guild.TagProfanityStatus));
        Assert.Equal(("W", "en-US", false), (_guild.Tag, _guild.Language, _guild.OpenForAll));
    }

    [Fact]
    public void A_verdict_stands_once_it_is_given()
    {
        _guild.NameProfanityStatus = ProfanityStatus.Clean;
        Run(s_bo, _guild, new UpdateGuildProfanityStatusSharedCommand
        {
            NameProfanityStatus = ProfanityStatus.Profane, TagProfanityStatus = ProfanityStatus.Profane,
            DescriptionProfanityStatus = ProfanityStatus.Clean,
        });
        Assert.Equal(("Wolves", "000"), (_guild.Name, _guild.Tag));
    }

    [Fact]
    public void Only_members_who_were_banned_and_not_forgiven_return_to_the_list_of_bans()
    {
        foreach (var (id, reason) in new[] { (3, GuildMemberRemovalReason.BanRequest), (4, GuildMemberRemovalReason.Voluntary), (5, GuildMemberRemovalReason.BanRequest) })
            _guild.RecentMemberRemovals.Add(new GuildMemberRemoval { MemberId = Id(id), Reason = reason, Time = 5 });
        _guild.UnbanMember(Id(5), 10);
        var update = new UpdateBannedMembersListSharedCommand { BannedMembersListCapacity = 10, BannedPlayerIds = [Id(3), Id(4), Id(5)] };
        Run(s_stranger, _guild, update);
        Assert.Empty(_guild.CurrentBannedMembers);
        Run(s_bo, _guild, update);
        Assert.Equal([Id(3)], _guild.CurrentBannedMembers.Select(ban => ban.MemberId));
    }

    [Fact]
    public void Members_who_stay_away_go_and_the_best_of_the_others_leads()
    {
        const long Now = 100 * TestData.DayMs;
        _guild.AddMember(Id(3), GuildRank.Member, 2);
        _guild.AddMember(Id(4), GuildRank.Member, Now);
        Run(s_bo, _guild, new HandleGuildInactivitySharedCommand
        {
            InactiveLeader = Inactive(s_ada, InactiveGuildMemberHandling.Demote),
            InactiveMembers = [Inactive(Id(3), InactiveGuildMemberHandling.Kick), Inactive(Id(4), InactiveGuildMemberHandling.Kick)],
            AutokickMessage = "{0} left",
            RemovalInfo = new GuildModel.MemberRemovalInfo
            {
                Time = Now, RankImportance = [], DurationUntilAutokick = 45 * TestData.DayMs, DurationUntilDemotion = 21 * TestData.DayMs,
            },
        });
        Assert.Equal([s_ada, s_bo, Id(4)], _guild.Members.Keys);
        Assert.Equal((GuildRank.Member, GuildRank.Leader), (_guild.GetRank(s_ada), _guild.GetRank(s_bo)));
        Assert.Equal(2, _platform.Calls.Count(call => call.Contains("NotifyHandledInactive")));
        Assert.EndsWith("HandleInactivityAnalyticsCommand", Sent());

        static InactiveGuildMember Inactive(Guid id, InactiveGuildMemberHandling handling) => new() { Id = id, InboxId = Id(50), Handling = handling };
    }

    [Fact]
    public void The_value_in_search_comes_from_what_happened_lately()
    {
        const long Now = 100 * TestData.DayMs;
        _guild.SetLastActiveTimeForPlayer(s_bo, Now);
        _guild.RecentMemberRemovals.Add(new GuildMemberRemoval { Reason = GuildMemberRemovalReason.KickRequest, Time = Now });
        _guild.OnBoardCompleted(Id(7), 3, 2, Now - 2 * TestData.DayMs, TestData.DayMs * 30, 5);
        Run(s_ada, _guild, new UpdateGuildDiscoverableValueSharedCommand
        {
            Time = Now, TimeRange = 7 * TestData.DayMs, ActiveMemberCountWeight = 100, MemberActivityRatioWeight = 10, MembersKickedWeight = -1,
            LastCompletedBoardWeight = 10, DaysSinceLastCompletedBoardWeight = -3, Ranks = s_ranks, Language = "fi-FI",
        });
        // One of two members, one kick, the third board of tier 3, two days ago.
        Assert.Equal(100 + 5 - 1 + 32 - 6, (double)_guild.DiscoverableValue, 0.01);
        Assert.Equal((1, "fi-FI"), (_guild.RecentLowestMemberLevel, _guild.Language));
    }

    [Fact]
    public void An_inbox_takes_only_what_is_for_its_owner_and_gives_only_to_him()
    {
        Run(s_bo, _inbox, new AddGuildKickSharedCommand(s_bo, Id(5), true));
        Assert.Empty(_inbox.GuildKicks);
        Run(s_bo, _inbox, new AddGuildKickSharedCommand(s_ada, Id(5), true));
        Run(s_bo, _inbox, new AddGuildUnbanSharedCommand(s_ada, Id(5)));
        Run(s_bo, _inbox, new ConsumeGuildUnbansSharedCommand());
        Assert.Single(_inbox.GuildKicks);
        Run(s_ada, _inbox, new ConsumeGuildUnbansSharedCommand());
        Assert.Empty(_inbox.GuildKicks);

        _inbox.Inactivity = new InboxModel.GuildInactivity { GuildId = Id(5), Handling = InactiveGuildMemberHandling.Kick };
        Run(s_ada, _inbox, new ConsumeGuildKicksSharedCommand { Time = 9 });
        Assert.Equal((true, false, 9), (_inbox.InactivityNotification.IsValid, _inbox.Inactivity.IsValid, _inbox.InactivityNotification.Time));
        Run(s_bo, _guild, new ClearKickNotificationsSharedCommand());
        Assert.Contains(_platform.Calls, call => call.Contains("ClearKickNotificationsSharedCommand: Public id:"));
    }

    [Fact]
    public void A_reward_reaches_each_member_once_and_waits_for_its_claim()
    {
        var game = TestGame.Start(ged => ged.GuildReward = [new() { Id = "Grenade", GachaName = "Mission", ClaimDuration = 1000, Active = true }]);
        game.Player.GuildId = Id(5);
        PlayerInbox bo = new(s_bo, Id(12)), cy = new(Id(3), Id(13));
        foreach (var targets in (PlayerInbox[][])[[], [bo, bo], [bo, new(Id(3), Id(12))], [new(TestGame.PublicId, Id(1))]])
            game.Run(new GuildRewardConsumeItemCommand(game.Player, "Grenade", targets));
        Assert.Equal(3, game.Count("Grenade"));
        game.Run(new GuildRewardConsumeItemCommand(game.Player, "Grenade", [bo, cy]));
        Assert.Equal(2, game.Count("Grenade"));

        Run(s_ada, _guild, new GuildRewardDistributeNotificationsSharedCommand { RewardId = "Grenade", Targets = [bo, cy], ClaimDuration = 1000, Time = 5 });
        Assert.Single(_platform.Calls, call => call.Contains("GuildRewardAddNotification"));
        Run(s_bo, _inbox, new GuildRewardAddNotificationSharedCommand { PlayerId = s_ada, GuildId = Id(5), RewardId = "Grenade", ExpirationTime = 1005 });
        Run(s_ada, _inbox, new GuildRewardConsumeNotificationsSharedCommand { GuildId = Id(5), Time = 1004 });
        Assert.Empty(_inbox.GuildRewardNotifications!);

        var claim = new GuildRewardReceiveGachaTrustedCommand
        {
            Player = new ModelRef<PlayerModel>(game.Player),
            Notifications = [new() { RewardId = "Grenade", SenderId = s_bo, ExpirationTime = 1005 }, new() { RewardId = "Grenade", SenderId = TestGame.PublicId }],
            Time = 1004,
        };
        game.Run(claim);
        Assert.Single(game.Player.AwardedRewards);
        claim.Time = 1005;
        game.Run(claim);
        Assert.Single(game.Player.AwardedRewards);
    }

    private static Guid Id(int number) => new(number, 0, 0, new byte[8]);

    /// <summary>Runs the command in the sender's own game.</summary>
    private void Run(Guid sender, Vexo.Sdk.SharedModel model, ISharedCommand command)
    {
        _platform.Calls.Clear();
        command.Execute(new SharedCommandContext(sender, Id(100), model, 0, new JsonSerializer()) { SenderId = sender, VexoContext = _platform.Context });
    }

    /// <summary>The last command that went to the sender's own models.</summary>
    private string Sent() => _platform.Calls.FindLast(call => call.StartsWith("InboxService.Send("))?.Split(", ")[^1].TrimEnd(')') ?? "";
}
