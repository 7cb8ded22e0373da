namespace Ashmere.Model.Content;

/// <summary>
/// One subtype of a mission: what the player meets and wins at a mission point. Mission points name their subtype by
/// Id; a storyline mission's subtype is named by its StorylineMission row.
/// </summary>
public sealed class MissionSubtype : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public MissionType MissionType { get; set; }

    /// <summary>
    /// The FlavorType from which the mission's flavour is drawn (empty means no flavour); for a mission against human
    /// enemies also the LayoutType of its HumanEnemyMissionLayout.
    /// </summary>
    public string UseMissionFlavor { get; set; } = null!;

    /// <summary>
    /// A subtype of the first-time experience; never drawn for ordinary mission points or the dynamic schedule.
    /// </summary>
    public bool IsFTUEMission { get; set; }

    /// <summary>The subtype's weight in the draw.</summary>
    public int Weight { get; set; }

    /// <summary>
    /// The Id of the event calendar row whose hook period must not have ended for the subtype to be drawn; empty means
    /// always, an id that names no row never.
    /// </summary>
    public string EventID { get; set; } = null!;

    /// <summary>The lowest player level the subtype is drawn for; 0 lifts the window.</summary>
    public int MinPlayerXPLevel { get; set; }

    /// <summary>The highest player level; 0 lifts the window.</summary>
    public int MaxPlayerXPLevel { get; set; }

    /// <summary>The Name of the reward gacha for completing the mission.</summary>
    public string CompletionGacha { get; set; } = null!;

    /// <summary>The fatigue a hero takes for the mission.</summary>
    public int InitialFatigue { get; set; }

    /// <summary>The number of tiers of the mission; for a bait, the number of attempts.</summary>
    public int TierCount { get; set; }

    /// <summary>The lowest rise of the difficulty after a cleared tier (infested sites and raider bases).</summary>
    public int MinDifficultyIncreasePerTier { get; set; }

    /// <summary>
    /// The highest rise; the rise is MinDifficultyIncreasePerTier plus a random whole number below max(1, max − min +
    /// 1).
    /// </summary>
    public int MaxDifficultyIncreasePerTier { get; set; }

    /// <summary>The Name of the reward gacha for a cleared tier before the last.</summary>
    public string IntermediateGacha { get; set; } = null!;

    /// <summary>The energy the mission costs to start (the weapon's own cost is added in the mission popup).</summary>
    public int AmmoCost { get; set; }

    /// <summary>Added to the mission level (the sum at least 1) for difficulty, flavour and layout.</summary>
    public int PowerLevelDelta { get; set; }

    /// <summary>The lowest card rarity allowed in the mission's team.</summary>
    public ItemRarity CardRarityRequirement { get; set; }

    /// <summary>The rarity a raider-base marker shows.</summary>
    public ItemRarity DynamicRarity { get; set; }

    /// <summary>When greater than 0, the mission's fixed difficulty level instead of a generated one.</summary>
    public int StaticDifficulty { get; set; }

    /// <summary>The combat environment loaded when the layout sets none.</summary>
    public string ForceEnvironment { get; set; } = null!;

    /// <summary>The feature that must be enabled for the marker to show.</summary>
    public GameFeature VisibilityRequirement { get; set; }

    /// <summary>The feature that must be enabled to play; the locked text tells how to unlock it.</summary>
    public GameFeature PlayRequirement { get; set; }

    /// <summary>Blank-separated tag words matched by quests.</summary>
    public string Tags { get; set; } = null!;

    /// <summary>
    /// The suffix of the localisation keys "MapEncounterPopup.Title.Subtype." and
    /// "MapEncounterPopup.Description.Subtype." of the mission popup.
    /// </summary>
    public string LocalizationId { get; set; } = null!;

    /// <summary>The music played in the fight.</summary>
    public MusicType MusicType { get; set; }

    /// <summary>When not empty, the id of a downloaded icon shown on the marker.</summary>
    public string CustomIcon { get; set; } = null!;

    /// <summary>When not empty, the item id of a special reward shown in the mission popup.</summary>
    public string CustomRewardId { get; set; } = null!;

    /// <summary>Somebody waits there for help. The names of such missions say so.</summary>
    public static bool IsRescue(string? id) => id?.Contains("Rescue") == true;
}
