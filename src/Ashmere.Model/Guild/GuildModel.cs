namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Vexo.Sdk;

/// <summary>
/// A group of players. All members' games hold a copy, and the same shared commands run on each of them, so everything
/// here takes times and content as arguments. Saves carry the fields in this order, so new ones go to the end.
/// </summary>
public sealed partial class GuildModel : SharedModel
{
    public const string DefaultLanguage = "en-US";

    public string Name = "";
    public string Tag = "";
    public string Description = "";
    public int SymbolIcon1Id;
    public int SymbolIcon2Id;
    public int SymbolColor1Id;
    public int SymbolColor2Id;
    public OrderedDictionary<Guid, GuildRank> Members = [];
    public OrderedDictionary<Guid, long> JoinTimes = [];
    public OrderedDictionary<Guid, long> LastActiveTimes = [];

    /// <summary>Whether anybody may join without a request.</summary>
    public bool OpenForAll;

    /// <summary>Empty until the chat is set up.</summary>
    public Guid ChatBrokerId;

    public string? Language;
    public double Longitude;
    public double Latitude;

    /// <summary>The scripted guild of the tutorial, which nobody else sees.</summary>
    public bool IsTutorialGuild;

    public long TierResetRulesLastAppliedForSchedule;
    public int RecentLowestMemberLevel;
    public FixedPoint RecentMedianMemberLevel;
    public int RecentHighestMemberLevel;

    /// <summary>With the next two, what guild search takes for signs of life, the oldest first.</summary>
    public List<GuildChatMessage> RecentChatMessages = [];

    public List<GuildBoardCompletion> RecentBoardCompletions = [];
    public List<GuildMemberRemoval> RecentMemberRemovals = [];
    public List<GuildMemberRemoval> CurrentBannedMembers = [];
    public List<Guid> CurrentUnbannedMembers = [];
    public FixedPoint DiscoverableValue;
    public long LastDiscoverableValueUpdateTimestamp;
    public int LatestKnownScore;

    /// <summary>As stored; rules read <see cref="SanitizedGuildQuestTierLevel"/>.</summary>
    public int GuildQuestTierLevel = 1;

    /// <summary>In the running week.</summary>
    public int GuildQuestCompletedBoards;

    public long GuildQuestPreviousCompletedBoardTimeStamp;

    /// <summary>When the running week of boards began.</summary>
    public long GuildQuestStartedTime;

    public long SeasonStartedTime;

    /// <summary>The start of the season whose rewards were granted last.</summary>
    public long PendingRewardsLastAddedForSeason;

    public string? CurrentSeasonId;
    public string? CurrentSeasonRewardName;
    public int CurrentSeasonRewardLevel;
    public int PreviousSeasonScore;
    public string? PreviousSeasonId;
    public int AccumulatedScoreForPreviousWeeksOfCurrentSeason;
    public LeaderboardUpdate? LatestGlobalLeaderboardUpdate;

    /// <summary>The running week's board of each tier.</summary>
    public List<GuildQuestTierBoard> GuildQuestTierBoards = [];

    public long RollingRallyFlagId;
    public List<RallyFlagModel> RallyFlags = [];

    /// <summary>By the player who asks to join.</summary>
    public OrderedDictionary<Guid, PendingGuildJoinRequest> PendingRequests = [];

    public Guid SeasonResetMessageLastSentForBoard;

    /// <summary>By member.</summary>
    public OrderedDictionary<Guid, QuestSeasonEndReward> PendingSeasonEndRewards = [];

    /// <summary>Set by support: not found by search, and sends no invitations.</summary>
    public bool IsBlacklisted;

    public ProfanityStatus NameProfanityStatus;
    public ProfanityStatus TagProfanityStatus;
    public ProfanityStatus DescriptionProfanityStatus;

    /// <summary>Set by support.</summary>
    public bool HasToChangeInfo;

    /// <summary>By their starts.</summary>
    public Aside<GuildWeek> OtherWeeks = new();

    public bool CanSendInvites => !IsBlacklisted;

    public bool IsProfanityStatusUnknown =>
        NameProfanityStatus == ProfanityStatus.Unchecked
        || TagProfanityStatus == ProfanityStatus.Unchecked
        || DescriptionProfanityStatus == ProfanityStatus.Unchecked;

    public bool IsProfane =>
        NameProfanityStatus == ProfanityStatus.Profane
        || TagProfanityStatus == ProfanityStatus.Profane
        || DescriptionProfanityStatus == ProfanityStatus.Profane;

    public int PendingRequestCount => PendingRequests.Count;

    /// <summary>Anybody may look at a guild.</summary>
    public override bool Authorize(Guid playerId) => true;

    /// <summary>A player asks once, until somebody answers.</summary>
    public void AddJoinRequest(Guid playerId, PendingGuildJoinRequest request) => PendingRequests.TryAdd(playerId, request);

    public bool RemoveJoinRequest(Guid playerId) => PendingRequests.Remove(playerId);
}
