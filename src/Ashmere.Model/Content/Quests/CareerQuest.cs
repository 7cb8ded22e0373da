namespace Ashmere.Model.Content;

/// <summary>A task of the career. No feature creates tasks from it yet.</summary>
public sealed class CareerQuest : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Carried for tools; no rule reads them.</summary>
    public string ChapterId { get; set; } = null!;
    public string UnlockedBy { get; set; } = null!;
    public string Tag { get; set; } = null!;
    public string DisplayRule { get; set; } = null!;

    /// <summary>The progress event counted.</summary>
    public string QuestHook { get; set; } = null!;

    public int Count { get; set; }

    /// <summary>The least value of the event's measure that counts.</summary>
    public int Threshold { get; set; }

    /// <summary>Each mission counts at most once.</summary>
    public bool UniqueMission { get; set; }

    /// <summary>Tags the mission subtype must fit.</summary>
    public string MissionTag { get; set; } = null!;

    /// <summary>Tags the card must fit.</summary>
    public string CardTag { get; set; } = null!;

    /// <summary>Tags the enemy must fit.</summary>
    public string EnemyTag { get; set; } = null!;

    /// <summary>Tags the building must fit.</summary>
    public string BuildingTag { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads them.</summary>
    public int CooldownMinutes { get; set; }
    public string GachaName { get; set; } = null!;
    public int GachaLevel { get; set; }
    public string StoryCheckpoint { get; set; } = null!;
    public string BossID { get; set; } = null!;
}
