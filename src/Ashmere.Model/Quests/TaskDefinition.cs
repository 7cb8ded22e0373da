namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>What a quest asks for, wherever it comes from.</summary>
public sealed class TaskDefinition
{
    public string? Id;
    public string? QuestHook;
    public int Target;
    public int Threshold;

    /// <summary>Whether a mission counts only once.</summary>
    public bool UniqueMission;

    public string? CardTag;
    public string? MissionTag;
    public string? EnemyTag;
    public string? BuildingTag;

    /// <summary>Whether it never ends.</summary>
    public bool Infinite;

    public TaskDefinition() { }

    public TaskDefinition(Content.Quests row)
        : this(row.Id, row.QuestHook, row.Count, row.Threshold, row.CardTag, row.MissionTag, row.EnemyTag, row.BuildingTag) { }

    public TaskDefinition(StorylineQuest row)
        : this(row.Id, row.QuestHook, row.Count, row.Threshold, row.CardTag, row.MissionTag, row.EnemyTag, row.BuildingTag) =>
        UniqueMission = row.UniqueMission;

    public TaskDefinition(CareerQuest row)
        : this(row.Id, row.QuestHook, row.Count, row.Threshold, row.CardTag, row.MissionTag, row.EnemyTag, row.BuildingTag) =>
        UniqueMission = row.UniqueMission;

    /// <summary>What an event of the calendar pays for.</summary>
    public TaskDefinition(EventHook hook)
    {
        Id = hook.Id;
        QuestHook = hook.QuestHook;
        Threshold = hook.Threshold;
        UniqueMission = hook.UniqueMission;
        CardTag = hook.CardTag;
        MissionTag = hook.MissionTag;
        EnemyTag = hook.EnemyTag;
        BuildingTag = hook.BuildingTag;
        Infinite = true;
    }

    /// <summary>A square of a guild's board.</summary>
    public TaskDefinition(string? questHook, QuestBoardTask_BoardSnapshot square, bool uniqueMission)
    {
        Id = square.Id;
        QuestHook = questHook;
        Target = square.Count;
        Threshold = square.Threshold;
        UniqueMission = uniqueMission;
        CardTag = square.CardTag;
        MissionTag = square.MissionTag;
        EnemyTag = square.EnemyTag;
        BuildingTag = square.BuildingTag;
    }

    private TaskDefinition(
        string id,
        string questHook,
        int target,
        int threshold,
        string cardTag,
        string missionTag,
        string enemyTag,
        string buildingTag)
    {
        Id = id;
        QuestHook = questHook;
        Target = target;
        Threshold = threshold;
        CardTag = cardTag;
        MissionTag = missionTag;
        EnemyTag = enemyTag;
        BuildingTag = buildingTag;
    }

    public TaskDefinition Copy() => (TaskDefinition)MemberwiseClone();
}
