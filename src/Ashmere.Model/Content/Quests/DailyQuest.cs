namespace Ashmere.Model.Content;

/// <summary>A daily quest by player level. The table is carried for tools; no rule reads it.</summary>
public sealed class DailyQuest : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The player level the row is for.</summary>
    public int PlayerLevel { get; set; }

    /// <summary>The missions to complete.</summary>
    public int MissionsToComplete { get; set; }

    public Gacha RewardGacha { get; set; } = null!;
}
