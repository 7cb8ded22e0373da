namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;

/// <summary>A mission that the player has started at least once.</summary>
public sealed partial class MissionModel : IdentifiableModel, IAnalyzable
{
    public MissionType Type;

    /// <summary>The tier to be played next, from 1; above <see cref="TierCount"/> when all are won.</summary>
    public int Tier;

    public int TierCount;
    public int VisitPlayerPowerLevel;
    public int StartLevel;

    /// <summary>The level of the tier to be played.</summary>
    public int CurrentLevel;

    public int PowerLevelDelta;

    /// <summary>When the mission is offered anew or leaves the map.</summary>
    public long ExpireTimeUtcUnixMs;

    public string? MissionSubtypeId;
    public string? FlavorId;

    /// <summary>Null to draw a layout.</summary>
    public string? LayoutId;

    public string? GachaName;

    /// <summary>Replaces the reward of the tiers before the last.</summary>
    public string? OverrideIntermediateGachaId;

    public string? OverrideCompletionGachaId;
    public FixedPoint Longitude;
    public FixedPoint Latitude;
    public DifficultyLevel Difficulty;

    /// <summary>Whether the next tier is played in the same layout.</summary>
    public bool RetainTierLayout;

    /// <summary>-1 outside the storyline.</summary>
    public int StorylineMissionUid;

    public List<string>? ForcedCompanionsIds;
    public string? ForcedWeaponId;
    public bool IsTournamentMission;

    /// <summary>0 for missions from before it was noted.</summary>
    public long BegunTime;

    public MissionModel() { }

    public MissionModel(
        string missionId,
        long expireTimeUtcUnixMs,
        MissionType missionType,
        FixedPoint longitude,
        FixedPoint latitude,
        string missionSubtypeId,
        int visitPlayerPowerLevel,
        int missionLevel,
        int missionPowerLevelDelta,
        int tier,
        int tierCount,
        DifficultyLevel difficultyLevel,
        int storylineMissionUid,
        List<string>? forcedCompanionsIds,
        string? forcedWeaponId,
        bool isTournamentMission) =>
        Initialize(
            missionId, expireTimeUtcUnixMs, missionType, longitude, latitude, missionSubtypeId, visitPlayerPowerLevel,
            missionLevel, missionPowerLevelDelta, tier, tierCount, difficultyLevel, storylineMissionUid,
            forcedCompanionsIds, forcedWeaponId, isTournamentMission);

    /// <summary>The first companion that the mission asks for, or the empty text.</summary>
    public string ForcedCompanionId => ForcedCompanionsIds is [var first, ..] ? first : "";

    public bool IsStoryline => Type == MissionType.Storyline && StorylineMissionUid >= 0;

    /// <summary>For a model fresh from the model manager. Flavour, layout and rewards are up to the caller.</summary>
    public void Initialize(
        string missionId,
        long expireTimeUtcUnixMs,
        MissionType missionType,
        FixedPoint longitude,
        FixedPoint latitude,
        string missionSubtypeId,
        int visitPlayerPowerLevel,
        int missionLevel,
        int missionPowerLevelDelta,
        int tier,
        int tierCount,
        DifficultyLevel difficultyLevel,
        int storylineMissionUid,
        List<string>? forcedCompanionsIds,
        string? forcedWeaponId,
        bool isTournamentMission)
    {
        Id = missionId;
        ExpireTimeUtcUnixMs = expireTimeUtcUnixMs;
        Type = missionType;
        Longitude = longitude;
        Latitude = latitude;
        MissionSubtypeId = missionSubtypeId;
        VisitPlayerPowerLevel = visitPlayerPowerLevel;
        StartLevel = missionLevel;
        CurrentLevel = missionLevel;
        PowerLevelDelta = missionPowerLevelDelta;
        Tier = tier;
        TierCount = tierCount;
        Difficulty = difficultyLevel;
        StorylineMissionUid = storylineMissionUid;
        ForcedCompanionsIds = forcedCompanionsIds;
        ForcedWeaponId = forcedWeaponId;
        IsTournamentMission = isTournamentMission;
        RetainTierLayout = false;
    }

    /// <summary>What kind of mission a mission of the storyline is.</summary>
    public MissionType GetUnwrappedMissionType(Ged ged) =>
        Type == MissionType.Storyline ? ged.Get<MissionSubtype>(MissionSubtypeId!).MissionType : Type;

    /// <summary>The same, and without the difference between fixed and daily missions.</summary>
    public MissionType GetUnwrappedBaseMissionType(Ged ged) => GetUnwrappedMissionType(ged) switch
    {
        MissionType.DynamicEncounter => MissionType.Encounter,
        MissionType.DynamicInfestedSite => MissionType.InfestedSite,
        MissionType.DynamicStash => MissionType.Stash,
        var type => type,
    };

    /// <summary>Also before the day on which it was begun: a clock was ahead then, or is behind now.</summary>
    public bool IsExpired(long nowUnixMs) =>
        nowUnixMs >= ExpireTimeUtcUnixMs || nowUnixMs + TimeSpan.MillisecondsPerDay < BegunTime;

    public bool IsCompleted() => TierCount < Tier;

    public bool IsHumanEnemiesMission() =>
        Type is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.Pvp or MissionType.RaiderBase;

    public IEmitsRecords GetAnalyticsView() => new MissionModelAnalytics(this);

    public void DeleteAnalyticsView() { }

    /// <summary>Draws which enemies the mission brings. Null, without a draw, when nothing fits.</summary>
    public static MissionFlavor? GetMissionFlavor(
        Ged ged, RandomModel random, int missionLevel, MissionSubtype missionSubtype)
    {
        if (string.IsNullOrEmpty(missionSubtype.UseMissionFlavor))
            return null;

        var level = Math.Max(1, missionLevel + missionSubtype.PowerLevelDelta);
        var flavors = ged.Where<MissionFlavor>(row =>
            row.Active
            && row.MissionLevelMin <= level
            && level <= row.MissionLevelMax
            && row.FlavorType == missionSubtype.UseMissionFlavor);
        return flavors.Count == 0 ? null : flavors[random.WeightedNext(flavors.ConvertAll(row => row.Weight))];
    }

    /// <summary>Draws the layout of a fight against humans. Null, without a draw, when nothing fits.</summary>
    public static HumanEnemyMissionLayout? GetMissionHumanEnemyLayout(
        Ged ged, RandomModel random, int missionLevel, MissionSubtype missionSubtype, string? layoutType)
    {
        var level = Math.Max(1, missionLevel + missionSubtype.PowerLevelDelta);
        var layouts = ged.Where<HumanEnemyMissionLayout>(row =>
            row.Active
            && row.MissionLevelMin <= level
            && level <= row.MissionLevelMax
            && row.LayoutType == layoutType);
        return layouts.Count == 0 ? null : layouts[random.WeightedNext(layouts.ConvertAll(row => row.Weight))];
    }
}
