namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Migration;
using Newtonsoft.Json;
using Vexo.Sdk;

/// <summary>
/// All that the game remembers of one player. Saves carry the fields in this order, so new ones go to the end.
/// A field that says "kept for old saves" is stored and read by no rule.
/// </summary>
[UnmarkedVersion("15.1.0")]
public sealed partial class PlayerModel : PrimaryModel, IAnalyzable
{
    /// <summary>The player's public card. Null until the player is set up.</summary>
    public PlayerInfoDiscovery? Info;

    /// <summary>0 until the player is set up.</summary>
    public ushort Level;

    public string? Country;

    /// <summary>Tells the app's installations apart.</summary>
    public long InstallationId;

    public List<HeroModel> Heroes = [];

    /// <summary>One stack for each item id, also of items that are used up.</summary>
    public List<ItemModel> Inventory = [];

    public List<ExpiredItemModel> ExpiredInventory = [];

    /// <summary>For each item id, the amounts that expire and when, the earliest first.</summary>
    public OrderedDictionary<string, SortedDictionary<long, ItemExpirationEvent>>? ItemExpirations = [];

    public Guid InboxId;

    /// <summary>The mission being played.</summary>
    [JsonIgnore]
    public ModelRef<MissionModel>? Mission;

    /// <summary>A won infested site or raider base whose last reward waits to be claimed.</summary>
    public MissionSnapshot? UnclaimedInfestedSite;

    /// <summary>By mission key.</summary>
    public OrderedDictionary<string, MissionModel> VisitedMissions = [];

    /// <summary>By region id.</summary>
    public OrderedDictionary<string, RegionModel> VisitedRegions = [];

    public long VisitedMissionsForceResetedTimestamp;
    public RandomModel? MissionEndGachaRandom;

    /// <summary>The running fight.</summary>
    [JsonIgnore]
    public CombatModel? Combat;

    public string? CurrentWeaponId;
    public string? CurrentThrowableId;
    public string? CurrentCompanionId;
    public CombatResults? LastCombatResults;
    public List<string>? TalentBoostedGachaItems;

    /// <summary>Rewards to be collected.</summary>
    public List<GachaModel> AwardedRewards = [];

    /// <summary>Purchased goods to be collected.</summary>
    public List<GachaModel> UncollectedIAPs = [];

    public List<PendingIapItem> PendingIAPList = [];

    /// <summary>The latest delivered purchases, so that none is delivered twice.</summary>
    public List<Guid> DeliveredTransactions = [];

    public RandomModel? StashRewardRandom;

    /// <summary>Kept for old saves.</summary>
    public RandomModel? DailyQuestRandom;

    public long DebugTime;
    public DynamicModelRef<ShopModel>? ShopModelRef;
    public Guid GuildId;
    public string GuildName = "";
    public string GuildTag = "";
    public GuildRank GuildRank;
    public long CurrentGuildJoinTimestamp;

    /// <summary>By guild id.</summary>
    public OrderedDictionary<Guid, PendingGuildJoinRequest> GuildJoinRequests = [];

    /// <summary>By player id.</summary>
    public OrderedDictionary<Guid, long> MutedPlayers = [];

    public List<Guid> BannedFromGuilds = [];
    public List<GuildPushNotificationRequest>? GuildPushNotificationRequests;
    public long LastChatMessageTimestamp;
    public long LastNameChangeTimestamp;
    public long SocialCooldownStartTimestamp;
    public Guid GuildQuestModelId;
    public List<GiveItemSupportMessageModel> GiveItemSupportMessages = [];
    public List<SupportCampaign> SupportCampaigns = [];
    public Guid ForceLeaveGuildId;
    public Guid GuildIdToRestore;
    public List<UserRelativeCampaignModel> UserRelativeCampaigns = [];
    public QuestBoardStatus QuestBoardStatus = new();
    public DiminishingReturnsModel DiminishingReturns = new(0);
    public Checkpoint Checkpoints = new();
    public StoryModel StoryProgress = new();
    public FeatureUnlock FeatureUnlock = new();
    public BlackboardModel Blackboard = new();
    public VideoShareModel VideoShares = new();
    public SafehouseContributionsModel SafehouseContributions = new();
    public QuestsModel QuestsModel = new();
    public BattlePassModel BattlePassModel = new();
    public List<RotlingType> IntroducedRotlings = [];

    /// <summary>One for each subscription item.</summary>
    public List<ProductSubscription> ProductSubscriptions = [];

    public string? PhotoBoothItem_Id;
    public long EnergyRegeneratedTimestamp;
    public long TermsOfServiceAcceptedTimestamp;
    public long PrivacyPolicyAcceptedTimestamp;
    public long IdfaRequestedTimestamp;
    public bool TargetedAdsAccepted;
    public bool TargetedAdsPromptShowed;
    public string? CurrentlyVisitedRallyFlagId;
    public string? CurrentlyVisitedFakeLocationId;

    /// <summary>With the next field: the bait that the backend lets the player start.</summary>
    public Guid PendingBaitStartSharedRegionId;

    public string? PendingBaitStartBaitId;

    /// <summary>How many talents are unlocked, by hero id.</summary>
    public OrderedDictionary<string, int> UnlockedHeroTalents = [];

    /// <summary>How many talents are unlocked, by weapon id.</summary>
    public OrderedDictionary<string, int> UnlockedWeaponTalents = [];

    public readonly List<Talent> CurrentWeaponTalents = [];
    public readonly List<Talent> CurrentHeroTalents = [];
    public readonly List<PerkTalent> CurrentPerkTalents = [];
    public readonly TalentEventProxy TalentEvents = new();
    public List<string> NewsSeen = [];

    /// <summary>When each promotion was seen, by its id.</summary>
    public OrderedDictionary<string, long> PromosSeen = [];

    /// <summary>Hero item ids in slot order.</summary>
    public List<string> AttackTeam = [];

    /// <summary>Kept for old saves, like all fields up to <see cref="CurrentPvpLocationLocality"/>.</summary>
    public string? PvpSeasonId;

    public RandomModel? PvpRandom;
    public RandomModel? PvpRewardRandom;
    public LeaderboardEntry? LeaderboardEntry;
    public MatchmakingDiscovery? MatchmakingDiscovery;
    public List<MatchmakingDiscovery>? OpponentsPool;
    public long OpponentsTimestamp;
    public List<PvpOpponent> Opponents = [];
    public List<string> DefenseTeam = [];
    public PvpOpponent? CurrentPvpOpponent;
    public long PvpTicketRegeneratedTimestamp;
    public OrderedDictionary<string, LeagueProgressModel> PvpLeagueProgress = [];
    public int PvpRerolls;
    public LeaderboardEntry? PreviousSeasonLeaderboardResult;
    public PvpTier? PreviousSeasonLeagueResult;
    public int PvpLocationChangesAvailable;
    public string? CurrentPvpLocationCountry;
    public string? CurrentPvpLocationLocality;

    public HumanEnemiesTempDebugData? TempHEData;
    public List<PlayerBaitInfo> BaitInfoList = [];
    public Guid BaitSharedRegionId;
    public long LastFullStatDiscoverableSaveTimestamp;
    public long ClaimTolvarsBikeRewardTimestamp;
    public long DifficultyReductionApplyTimestamp;
    public long VideoAdStartedTime;
    public long VideoAdFinishedTime;

    /// <summary>The window of the day in which the last video was started.</summary>
    public AdAvailabilityItem? VideoAdAvailabilityItem;

    /// <summary>Hours from UTC.</summary>
    public int VideoAdLocalTimezoneDifference;

    public bool IsFreeRoaming;
    public long FreeRoamStartedTimestamp;

    /// <summary>The end of the time in which the avatar may move.</summary>
    public long FreeRoamEndedTimestamp;

    /// <summary>The end of the time in which the player may still play where the avatar stands.</summary>
    public long FreeRoamExtendedTimeEndTimestamp;

    public bool IsFreeRoamPaused;
    public long FreeRoamPauseStartedTimestamp;
    public FixedPoint FreeRoamLastLatitude;
    public FixedPoint FreeRoamLastLongitude;
    public int LastMissionEnergyCost;

    /// <summary>Kept for old saves.</summary>
    public bool HasToChangeName;

    public StorylineProgress? StorylineProgress = new();
    public TournamentModel Tournament = new();
    public SocialIdType LastValidSocialIdType;

    /// <summary>By item id, the latest event that took the tokens which the player holds; empty if none was open. Older saves don't say.</summary>
    public OrderedDictionary<string, string> TokenEvents = [];

    /// <summary>The tokens of events that aren't open.</summary>
    public Aside<ItemModel> OtherTokens = new();

    public event Action<ushort>? LevelChanged;
    public event Action<ItemModel>? ItemAdded;
    public event Action<ItemModel>? ItemRemoved;
    public event Action<ItemModel>? ItemUpgraded;
    public event Action? WeaponTalentsInitialized;
    public event Action? HeroTalentsInitialized;

    public IEmitsRecords GetAnalyticsView() => new PlayerModelAnalytics(this);

    public void DeleteAnalyticsView() { }
}
