namespace Ashmere.Model.Content;

/// <summary>A task's target and reward on one board.</summary>
public sealed class QuestBoardTask_Board : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The level of the task's reward gacha on this board.</summary>
    public int GachaLevel { get; set; }

    /// <summary>How many events complete the task (the target).</summary>
    public int Count { get; set; }

    /// <summary>The least value of the event's measure that counts.</summary>
    public int Threshold { get; set; }

    /// <summary>Tags the card must fit.</summary>
    public string CardTag { get; set; } = null!;

    /// <summary>Tags the enemy must fit.</summary>
    public string EnemyTag { get; set; } = null!;

    /// <summary>Tags the mission subtype must fit.</summary>
    public string MissionTag { get; set; } = null!;

    /// <summary>Tags the building must fit.</summary>
    public string BuildingTag { get; set; } = null!;

    /// <summary>The item id of the task's direct reward, shown by its small icon.</summary>
    public string RewardType { get; set; } = null!;

    /// <summary>How many of that item.</summary>
    public int RewardAmount { get; set; }

    /// <summary>Copied into the task snapshot; the progress target is Count.</summary>
    public int Target { get; set; }
}
