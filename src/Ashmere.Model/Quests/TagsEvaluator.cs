namespace Ashmere.Model;

public static class TagsEvaluator
{
    /// <summary>Whether the event is of the kind that the task wants. Where the task names no tags, all fit.</summary>
    public static bool IsPassed(TaskDefinition task, string? missionTags, string? cardTags, string? buildingTags) =>
        IsPassed(task.MissionTag, missionTags) && IsPassed(task.CardTag, cardTags) && IsPassed(task.BuildingTag, buildingTags);

    public static bool IsPassed(string? questTags, string? evaluationTags) =>
        string.IsNullOrEmpty(questTags) || TagHelpers.FitsTag(questTags, evaluationTags);
}
