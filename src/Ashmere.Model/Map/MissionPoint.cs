namespace Ashmere.Model.Map;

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
}
