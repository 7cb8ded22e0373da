namespace Ashmere.Model;

/// <summary>What happened lately, and who is banned.</summary>
public sealed partial class GuildModel
{
    /// <summary>Drops what is too old, and the oldest of what is too much. A negative limit doesn't count.</summary>
    public static void TrimRegistry<T>(List<T> registry, long currentTime, long registryLifespan, int registryCapacity)
        where T : IGuildTimestampedData
    {
        if (registryLifespan >= 0)
            registry.RemoveRange(0, registry.FindLastIndex(entry => entry.Timestamp < currentTime - registryLifespan) + 1);
        TrimToCapacity(registry, registryCapacity);
    }

    public void OnChatMessageReceived(
        Guid memberId, long currentTime, long chatMessageRegistryLifespan, int chatMessageRegistryCapacity)
    {
        SetLastActiveTimeForPlayer(memberId, currentTime);
        if (chatMessageRegistryLifespan < 1 || chatMessageRegistryCapacity < 1)
            return;
        RecentChatMessages.Add(new GuildChatMessage { MemberId = memberId, Time = currentTime });
        TrimRegistry(RecentChatMessages, currentTime, chatMessageRegistryLifespan, chatMessageRegistryCapacity);
    }

    public void OnBoardCompleted(
        Guid boardId, int boardTier, int boardIndex, long currentTime, long boardCompletionRegistryLifespan,
        int boardCompletionRegistryCapacity)
    {
        GuildQuestPreviousCompletedBoardTimeStamp = currentTime;
        GuildQuestCompletedBoards++;
        if (boardCompletionRegistryLifespan < 1 || boardCompletionRegistryCapacity < 1)
            return;
        RecentBoardCompletions.Add(
            new GuildBoardCompletion { BoardId = boardId, BoardTier = boardTier, BoardIndex = boardIndex, Time = currentTime });
        TrimRegistry(RecentBoardCompletions, currentTime, boardCompletionRegistryLifespan, boardCompletionRegistryCapacity);
    }

    public void AddBannedMember(Guid memberId, long time, int maxCapacity)
    {
        if (!IsBanned(memberId))
        {
            CurrentBannedMembers.Add(
                new GuildMemberRemoval { MemberId = memberId, Reason = GuildMemberRemovalReason.BanRequest, Time = time });
            TrimRegistry(CurrentBannedMembers, time, -1, maxCapacity);
        }
        RemoveFromUnbanned(memberId);
    }

    public bool IsBanned(Guid memberId) => CurrentBannedMembers.Exists(ban => ban.MemberId == memberId && ban.IsValid);

    /// <summary>When the player was banned last; 0 if nobody remembers.</summary>
    public long GetBanTime(Guid memberId) => RecentMemberRemovals.FindLast(
        removal => removal.MemberId == memberId && removal.Reason == GuildMemberRemovalReason.BanRequest).Time;

    public void UnbanMember(Guid playerToUnbanId, int maxCapacity)
    {
        var index = CurrentBannedMembers.FindIndex(
            ban => ban.MemberId == playerToUnbanId && ban.Reason == GuildMemberRemovalReason.BanRequest);
        if (index >= 0)
            CurrentBannedMembers.RemoveAt(index);
        AddUnbannedMember(playerToUnbanId, maxCapacity);
    }

    public void AddUnbannedMember(Guid memberId, int maxCapacity)
    {
        CurrentUnbannedMembers.Add(memberId);
        TrimToCapacity(CurrentUnbannedMembers, maxCapacity);
    }

    public void RemoveFromUnbanned(Guid memberId) => CurrentUnbannedMembers.RemoveAll(id => id == memberId);

    public bool HasBeenAlreadyUnbanned(Guid memberId) => CurrentUnbannedMembers.Contains(memberId);

    /// <summary>From before bans had a list of their own: who was banned lately and not forgiven since.</summary>
    public List<Guid> GetListOfRecentlyBannedMembers() =>
    [
        .. RecentMemberRemovals
            .Where(removal => removal.Reason == GuildMemberRemovalReason.BanRequest && removal.IsValid)
            .Select(removal => removal.MemberId)
            .Distinct()
            .Where(id => !HasBeenAlreadyUnbanned(id)),
    ];

    /// <summary>Leaves those who are missing on the list of bans.</summary>
    public List<Guid> FilterAlreadyOnCurrentBannedMembersList(List<Guid> ids) => [.. ids.Where(id => !IsBanned(id))];

    public void ComputeActiveMemberCount(long timeThreshold, out int active, out int inactive)
    {
        active = LastActiveTimes.Values.Count(time => time >= timeThreshold);
        inactive = LastActiveTimes.Count - active;
    }

    /// <summary>False when the last one was before that time.</summary>
    public bool GetMostRecentCompletedBoard(long timeThreshold, out GuildBoardCompletion completion)
    {
        completion = RecentBoardCompletions.LastOrDefault();
        return RecentBoardCompletions.Count > 0 && completion.Time >= timeThreshold;
    }

    public int GetMemberRemovalCount(GuildMemberRemovalReason reason, long timeThreshold) =>
        RecentMemberRemovals.Count(removal => removal.Reason == reason && removal.Time >= timeThreshold);

    public int GetChatMessageCount(long timeThreshold) => RecentChatMessages.Count(message => message.Time >= timeThreshold);

    private static void TrimToCapacity<T>(List<T> list, int capacity)
    {
        if (capacity >= 0 && list.Count > capacity)
            list.RemoveRange(0, list.Count - capacity);
    }
}
