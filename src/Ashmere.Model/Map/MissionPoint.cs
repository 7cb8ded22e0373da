namespace Ashmere.Model.Map;

using System.Diagnostics.CodeAnalysis;
using Ashmere.Model.Content;
using Newtonsoft.Json;

/// <summary>A place on the map where a mission can be played.</summary>
public sealed partial class MissionPoint
{
    /// <summary>Counts the points of one type in the region.</summary>
    public int TypeIndex;

    public string Id = null!;

    /// <summary>For a bait, the item that it was built from.</summary>
    public string? BaitItemId;

    public GeoCoordinates Position;
    public MissionType Type;
    public bool Dynamic;
    public string? Name;
    public string? Address;
    public string? Locality;
    public string? AssociatedBuildingId;
    public bool TutorialMission;

    /// <summary>-1 when the point shows no mission of the storyline.</summary>
    public int StorylineMissionUid = -1;

    public string? StorylineSubtypeId;
    public string? OverrideFlavorId;
    public string? OverrideLayoutId;
    public string? OverrideFinalGachaId;
    public string? OverrideSubtypeId;
    public string? OverrideIntermediateGachaId;
    public double Score;
    public string? PoiType;
    public long StartTimestamp;
    public long EndTimestamp;
    public string? SourceId;
    public List<string>? ForcedCompanionsIds;
    public string? ForcedWeaponId;

    [JsonIgnore]
    public string? RegionId;

    /// <summary>Degrees, for points that a running story puts around the player.</summary>
    [JsonIgnore]
    public float CustomSpawnAngle;

    /// <summary>Metres from the player, for the same points.</summary>
    [JsonIgnore]
    public float CustomSpawnRange;

    private string? _missionKey;

    /// <summary>The daily missions are kinds of their own, with their own rewards and pauses.</summary>
    [JsonIgnore]
    public MissionType DerivedType => Dynamic ? Type switch
    {
        MissionType.InfestedSite => MissionType.DynamicInfestedSite,
        MissionType.Stash => MissionType.DynamicStash,
        MissionType.Encounter => MissionType.DynamicEncounter,
        _ => Type,
    } : Type;

    /// <summary>Under this key the player remembers the mission.</summary>
    [JsonIgnore]
    public string MissionKey => _missionKey ??= $"{RegionId}/{Id}";

    [JsonIgnore]
    [MemberNotNullWhen(true, nameof(StorylineSubtypeId))]
    public bool IsStoryline =>
        Type == MissionType.Storyline && StorylineMissionUid >= 0 && !string.IsNullOrEmpty(StorylineSubtypeId);

    /// <summary>The companion that must fight at that place of the team, or the empty text.</summary>
    public string GetForcedCompanionId(int teamIndex) =>
        ForcedCompanionsIds != null && (uint)teamIndex < ForcedCompanionsIds.Count ? ForcedCompanionsIds[teamIndex] : "";

    /// <summary>How long a mission of the day stays on the map.</summary>
    public TimeSpan GetDynamicTimeLeft(long utcNow) => TimeSpan.FromMilliseconds(EndTimestamp - utcNow);
}
