namespace Ashmere.Model.Content;

/// <summary>
/// The quest of a guild quest-board task. The Id is what QuestBoardTask.QuestId names. The row is copied into the
/// board's task snapshot when a board is created.
/// </summary>
public sealed class GuildQuest : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The progress event the task counts.</summary>
    public string QuestHook { get; set; } = null!;

    /// <summary>Each member must reach the target alone; otherwise the members' progress adds up.</summary>
    public bool SoloGoal { get; set; }

    /// <summary>Each mission counts at most once.</summary>
    public bool UniqueMission { get; set; }

    /// <summary>Copied into the task snapshot; no rule reads it there.</summary>
    public string LocalizationTemplate { get; set; } = null!;
}
