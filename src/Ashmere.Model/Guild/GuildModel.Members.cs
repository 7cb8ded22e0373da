namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Who belongs to the guild, with what rank and what rights.</summary>
public sealed partial class GuildModel
{
    /// <summary>Guilds from before join times were kept: all members joined on 12 July 2018.</summary>
    private const long DefaultJoinTime = 1531375200000;

    public long OldestJoinTime => Members.Count == 0 ? DefaultJoinTime : Members.Keys.Min(GetJoinTime);

    public bool HasMember(Guid id) => Members.ContainsKey(id);

    public GuildRank GetRank(Guid id) => Members.GetValueOrDefault(id);

    public void SetRank(Guid id, GuildRank rank)
    {
        if (HasMember(id))
            Members[id] = rank;
    }

    public bool IsLeader(Guid id) => GetRank(id) == GuildRank.Leader;

    public long GetJoinTime(Guid id) => JoinTimes.GetValueOrDefault(id, DefaultJoinTime);

    public long GetLastActiveTime(Guid id) => LastActiveTimes.TryGetValue(id, out var time) ? time : GetJoinTime(id);

    /// <summary>Commands may arrive in another order than they were made in, so the time never goes back.</summary>
    public void SetLastActiveTimeForPlayer(Guid id, long time)
    {
        if (LastActiveTimes.TryGetValue(id, out var known) ? known < time : HasMember(id))
            LastActiveTimes[id] = time;
    }

    /// <summary>The first member leads, whatever rank was given.</summary>
    public void AddMember(Guid id, GuildRank rank, long time)
    {
        if (!Members.TryAdd(id, rank))
            return;
        JoinTimes[id] = time;
        LastActiveTimes[id] = time;
        if (Members.Count == 1)
            Members[id] = GuildRank.Leader;
    }

    /// <summary>A leader who goes hands on the guild first. False for somebody who is no member.</summary>
    public bool RemoveMember(MemberRemovalInfo info)
    {
        if (!HasMember(info.MemberId))
            return false;
        if (IsLeader(info.MemberId))
            DemoteMember(new MemberDemotionInfo(info, dueToBeKicked: true));

        Members.Remove(info.MemberId);
        JoinTimes.Remove(info.MemberId);
        LastActiveTimes.Remove(info.MemberId);
        if (!info.IsValid)
            return true;

        if (info.IsDiscoverableValueEnabled)
        {
            RecentMemberRemovals.Add(new GuildMemberRemoval { MemberId = info.MemberId, Reason = info.Reason, Time = info.Time });
            TrimRegistry(RecentMemberRemovals, info.Time, info.MemberRemovalRegistryLifespan, info.MemberRemovalRegistryCapacity);
        }

        AddBan(info);
        return true;
    }

    /// <summary>Throws out somebody who has gone by himself lately, as an officer couldn't know that. False for everybody else.</summary>
    public bool OverruleDeparture(MemberRemovalInfo info)
    {
        var index = RecentMemberRemovals.FindLastIndex(removal => removal.MemberId == info.MemberId);
        if (index < 0 || RecentMemberRemovals[index].Reason != GuildMemberRemovalReason.Voluntary)
            return false;
        RecentMemberRemovals[index] = new GuildMemberRemoval { MemberId = info.MemberId, Reason = info.Reason, Time = info.Time };
        AddBan(info);
        return true;
    }

    /// <summary>Also ends the member's part in chat and boards, which don't know who belongs to the guild.</summary>
    public bool RemoveMember(SharedCommandContext context, MemberRemovalInfo info)
    {
        if (!RemoveMember(info))
            return false;
        context.UnsubscribeBroker(ChatBrokerId, info.MemberId);
        foreach (var board in GuildQuestTierBoards)
            context.PublishCommand(board.BoardSharedModelId, new DismissFromQuestBoardSharedCommand { PlayerId = info.MemberId });
        return true;
    }

    /// <summary>
    /// Takes a member all the way down to the lowest rank. A leader goes only if somebody better takes over; false if not.
    /// </summary>
    public bool DemoteMember(MemberDemotionInfo demotion)
    {
        if (GetRank(demotion.MemberId) <= GuildRank.Member)
            return false;
        if (IsLeader(demotion.MemberId))
        {
            var successor = ComputeBestLeaderId(demotion);
            if (successor == Guid.Empty || successor == demotion.MemberId)
                return false;
            Members[successor] = GuildRank.Leader;
        }

        Members[demotion.MemberId] = GuildRank.Member;
        return true;
    }

    /// <summary>
    /// The most important of those who still come, and of equals the one who has belonged longest. Only when nobody comes
    /// any more, whoever was here last. Empty when there is nobody else.
    /// </summary>
    public Guid ComputeBestLeaderId(MemberDemotionInfo leaderDemotionInfo)
    {
        var (best, bestScore) = (Guid.Empty, FixedPoint.MinValue);
        foreach (var id in Members.Keys)
        {
            if (leaderDemotionInfo.DueToBeKicked && IsLeader(id))
                continue;
            if (!leaderDemotionInfo.IsInactivityHandlingEnabled)
                return id;

            var score = GetLeaderScore(id, leaderDemotionInfo);
            if (best == Guid.Empty || bestScore < score)
                (best, bestScore) = (id, score);
        }
        return best;
    }

    /// <summary>Whether the actor's rank allows to do this to the target. A leader may do everything.</summary>
    public bool IsActionAllowed(Guid actor, Guid target, GuildRankAction action, List<Content.GuildRank> guildRanks)
    {
        if (IsLeader(actor))
            return true;
        return GetRights(actor, guildRanks) is { } rights && action switch
        {
            GuildRankAction.Promote => rights.Promote && GetRank(target) < GetRank(actor),
            GuildRankAction.Demote => rights.Demote && GetRank(target) < GetRank(actor),
            GuildRankAction.Kick => rights.Kick && GetRank(target) < GetRank(actor),
            GuildRankAction.Ban => rights.Ban && GetRank(target) < GetRank(actor),
            GuildRankAction.Accept => rights.Accept,
            GuildRankAction.Unban => rights.Unban,
            _ => false,
        };
    }

    /// <summary>Whether the actor's rank allows to change this about the guild. A leader's rank has to say so too.</summary>
    public bool IsEditActionAllowed(Guid actor, GuildRankAction action, List<Content.GuildRank> guildRanks) =>
        GetRights(actor, guildRanks) is { } rights && action switch
        {
            GuildRankAction.EditGuild => rights.EditGuild,
            GuildRankAction.ToggleOpen => rights.ToggleOpen,
            GuildRankAction.SetLocation => rights.SetLocation,
            GuildRankAction.EditLanguage => rights.EditLanguage,
            _ => false,
        };

    private Content.GuildRank? GetRights(Guid actor, List<Content.GuildRank> guildRanks)
    {
        var name = GetRank(actor).ToString();
        return guildRanks.SingleOrDefault(row => row.Id == name);
    }

    private FixedPoint GetLeaderScore(Guid id, MemberDemotionInfo demotion)
    {
        var lastActive = GetLastActiveTime(id);
        var inactive = long.Max(0, demotion.Time - lastActive);
        return inactive < demotion.DurationUntilDemotion && inactive < demotion.DurationUntilAutokick
            ? demotion.RankImportance!.GetValueOrDefault(GetRank(id)) + long.Max(0, lastActive - GetJoinTime(id)) / TimeSpan.MillisecondsPerDay
            : -(inactive / TimeSpan.MillisecondsPerDay);
    }

    private void AddBan(MemberRemovalInfo info)
    {
        if (info.IsUnbanningEnabled && info.Reason == GuildMemberRemovalReason.BanRequest)
            AddBannedMember(info.MemberId, info.Time, info.BannedMemberRegistryCapacity);
    }
}
