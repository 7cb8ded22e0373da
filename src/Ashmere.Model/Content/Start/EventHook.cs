namespace Ashmere.Model.Content;

/// <summary>One way to earn event tokens, judged by the quest-progress engine like a quest task.</summary>
public sealed class EventHook : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The kind of game event that counts.</summary>
    public string QuestHook { get; set; } = null!;

    /// <summary>The task's threshold, as for quest tasks.</summary>
    public int Threshold { get; set; }

    /// <summary>A mission counts only once.</summary>
    public bool UniqueMission { get; set; }

    /// <summary>Tag filters on the card, mission, enemy and building of the event; empty = any.</summary>
    public string CardTag { get; set; } = null!;
    public string MissionTag { get; set; } = null!;
    public string EnemyTag { get; set; } = null!;
    public string BuildingTag { get; set; } = null!;

    /// <summary>Tokens given per unit of progress.</summary>
    public int RewardAmount { get; set; }
}
