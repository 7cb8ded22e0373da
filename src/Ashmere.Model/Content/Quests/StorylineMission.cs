namespace Ashmere.Model.Content;

/// <summary>One mission of the storyline campaign. The Id is the Id of the mission's MissionSubtype row.</summary>
public sealed class StorylineMission : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// The mission's number in the campaign; it keys the mission's localised name and dialogue texts and is handed to
    /// the dialogue as a variable.
    /// </summary>
    public int Uid { get; set; }

    /// <summary>Recorded as "storyline_mission_id" in the mission's analytics.</summary>
    public int AnalyticsId { get; set; }

    /// <summary>
    /// Percent: the scheduled storyline mission is placed on the map when a draw from 0 to 99 is below this.
    /// </summary>
    public int SpawnChance { get; set; }

    /// <summary>The mission ends its chapter.</summary>
    public bool IsFinale { get; set; }

    /// <summary>The dialogue script played before the fight.</summary>
    public string Intro { get; set; } = null!;

    /// <summary>The dialogue script played after the fight.</summary>
    public string Outro { get; set; } = null!;

    /// <summary>
    /// The id of the mission's badge sprite; empty takes the badge of the nearest earlier mission that has one.
    /// </summary>
    public string SpriteId { get; set; } = null!;

    /// <summary>The id of the weapon the mission makes the player use.</summary>
    public string ForcedWeaponId { get; set; } = null!;

    /// <summary>
    /// Blank-separated ids of the companion heroes the mission makes the player take; a repeated id counts once.
    /// </summary>
    public string ForcedCompanionsIds { get; set; } = null!;
}
