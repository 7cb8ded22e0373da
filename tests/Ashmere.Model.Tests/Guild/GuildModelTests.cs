namespace Ashmere.Model.Tests;

using Korvane.Sdk.Math;
using Rights = Ashmere.Model.Content.GuildRank;

public sealed class GuildModelTests
{
    private const long Day = TestData.DayMs;
    private const long Now = 1000 * Day;

    private static readonly Guid s_ada = Id(1);
    private static readonly Guid s_bo = Id(2);
    private static readonly Guid s_cy = Id(3);

    private static readonly List<Rights> s_rights =
    [
        new() { Id = "Member" },
        new() { Id = "Officer", Accept = true, Kick = true },
        new() { Id = "CoLeader", Promote = true, Demote = true, Kick = true, Ban = true, Unban = true, EditGuild = true },
        new() { Id = "Leader", ToggleOpen = true },
    ];

    private readonly GuildModel _guild = new();

    public GuildModelTests()
    {
        _guild.AddMember(s_ada, GuildRank.Member, Now - 50 * Day);
        _guild.AddMember(s_bo, GuildRank.CoLeader, Now - 40 * Day);
        _guild.AddMember(s_cy, GuildRank.Officer, Now - 30 * Day);
    }

    [Theory]
    [InlineData(1, 2, GuildRankAction.Ban, true)] // The leader needs no right.
    [InlineData(2, 3, GuildRankAction.Promote, true)]
    [InlineData(2, 1, GuildRankAction.Kick, false)]
    [InlineData(2, 9, GuildRankAction.Ban, true)] // Whoever left is below everybody.
    [InlineData(3, 3, GuildRankAction.Kick, false)]
    [InlineData(3, 9, GuildRankAction.Accept, true)]
    [InlineData(3, 9, GuildRankAction.Unban, false)]
    [InlineData(9, 3, GuildRankAction.Accept, false)]
    [InlineData(2, 3, GuildRankAction.EditGuild, false)]
    public void Rank_decides_what_a_member_may_do(int actor, int target, GuildRankAction action, bool isAllowed) =>
        Assert.Equal(isAllowed, _guild.IsActionAllowed(Id(actor), Id(target), action, s_rights));

    [Fact]
    public void Edits_need_the_right_even_of_the_leader()
    {
        Assert.True(_guild.IsEditActionAllowed(s_ada, GuildRankAction.ToggleOpen, s_rights));
        Assert.False(_guild.IsEditActionAllowed(s_ada, GuildRankAction.EditGuild, s_rights));
        Assert.True(_guild.IsEditActionAllowed(s_bo, GuildRankAction.EditGuild, s_rights));
        Assert.False(_guild.IsEditActionAllowed(s_bo, GuildRankAction.Kick, s_rights));
    }

    [Theory]
    [InlineData(0, 0, 2)] // Bo's rank weighs more.
    [InlineData(30, 0, 3)] // Bo doesn't come any more.
    [InlineData(30, 25, 3)] // Neither does, but Cy was here last.
    public void Whoever_leads_best_follows_a_leader_who_leaves(int boAway, int cyAway, int successor)
    {
        _guild.LastActiveTimes[s_bo] = Now - boAway * Day;
        _guild.LastActiveTimes[s_cy] = Now - cyAway * Day;
        Assert.True(_guild.RemoveMember(Removal(s_ada)));
        Assert.Equal([Id(successor)], _guild.Members.Where(member => member.Value == GuildRank.Leader).Select(member => member.Key));
    }

    [Fact]
    public void A_demoted_leader_may_come_out_best_and_stay()
    {
        _guild.LastActiveTimes[s_ada] = Now;
        Assert.False(_guild.DemoteMember(new GuildModel.MemberDemotionInfo(Removal(s_ada), false)));
        _guild.LastActiveTimes[s_bo] = Now;
        Assert.True(_guild.DemoteMember(new GuildModel.MemberDemotionInfo(Removal(s_ada), false)));
        Assert.Equal((GuildRank.Member, GuildRank.Leader), (_guild.GetRank(s_ada), _guild.GetRank(s_bo)));
    }

    [Fact]
    public void The_last_one_leaves_an_empty_guild()
    {
        foreach (var id in (Guid[])[s_cy, s_bo, s_ada])
            Assert.True(_guild.RemoveMember(Removal(id)));
        Assert.False(_guild.RemoveMember(Removal(s_ada)));
        Assert.Empty(_guild.Members);
        Assert.Empty(_guild.LastActiveTimes);
        Assert.Equal(3, _guild.RecentMemberRemovals.Count);
        _guild.AddMember(s_cy, GuildRank.Member, Now);
        Assert.True(_guild.IsLeader(s_cy));
    }

    [Fact]
    public void Bans_are_kept_until_they_are_lifted_the_oldest_go_first()
    {
        var removal = Removal(s_cy);
        removal.Reason = GuildMemberRemovalReason.BanRequest;
        _guild.RemoveMember(removal);
        Assert.True(_guild.IsBanned(s_cy));
        Assert.Equal([s_cy], _guild.GetListOfRecentlyBannedMembers());
        Assert.Equal([s_bo], _guild.FilterAlreadyOnCurrentBannedMembersList([s_cy, s_bo]));

        _guild.UnbanMember(s_cy, 2);
        Assert.False(_guild.IsBanned(s_cy));
        Assert.Empty(_guild.GetListOfRecentlyBannedMembers());

        _guild.AddBannedMember(s_cy, Now, 2);
        Assert.False(_guild.HasBeenAlreadyUnbanned(s_cy));
        _guild.AddBannedMember(Id(7), Now, 2);
        _guild.AddBannedMember(Id(8), Now, 2);
        Assert.Equal([Id(7), Id(8)], _guild.CurrentBannedMembers.Select(ban => ban.MemberId));
    }

    [Theory]
    [InlineData(10, 10, "90 95 100")]
    [InlineData(10, 2, "95 100")]
    [InlineData(0, 10, "100")]
    [InlineData(-1, 10, "80 90 95 100")]
    [InlineData(-1, 0, "")]
    [InlineData(-1, -1, "80 90 95 100")]
    public void Registries_forget_what_is_old_or_too_much(long lifespan, int capacity, string left)
    {
        List<GuildChatMessage> registry = [.. new[] { 80, 90, 95, 100 }.Select(time => new GuildChatMessage { Time = time })];
        GuildModel.TrimRegistry(registry, 100, lifespan, capacity);
        Assert.Equal(left, string.Join(' ', registry.Select(message => message.Time)));
    }

    [Fact]
    public void A_season_is_rewarded_once_and_only_to_those_who_were_there()
    {
        _guild.SetQuestBoardForCurrentTier(Id(5), 500, "Chest", 3, "Spring");
        _guild.AddMember(Id(4), GuildRank.Member, Now + 1);
        _guild.AddPendingSeasonEndRewards(Now, 0);
        Assert.Equal([s_ada, s_bo, s_cy], _guild.PendingSeasonEndRewards.Keys);
        Assert.True(_guild.TryConsumePendingSeasonEndReward(s_bo, out var reward));
        Assert.Equal(("Chest", 3, 1, "Spring"), (reward!.GachaName, reward.GachaLevel, reward.TierLevel, reward.SeasonId));
        _guild.AddPendingSeasonEndRewards(Now, 0);
        Assert.False(_guild.TryConsumePendingSeasonEndReward(s_bo, out _));
    }

    private static Guid Id(int number) => new(number, 0, 0, new byte[8]);

    private static GuildModel.MemberRemovalInfo Removal(Guid id) => new()
    {
        MemberId = id,
        Reason = GuildMemberRemovalReason.Voluntary,
        Time = Now,
        RankImportance = new OrderedDictionary<GuildRank, FixedPoint>
        {
            [GuildRank.Leader] = 10, [GuildRank.CoLeader] = 50, [GuildRank.Officer] = 10,
        },
        DurationUntilAutokick = 45 * Day,
        DurationUntilDemotion = 21 * Day,
        MemberRemovalRegistryLifespan = 30 * Day,
        MemberRemovalRegistryCapacity = 10,
        BannedMemberRegistryCapacity = 10,
    };
}
