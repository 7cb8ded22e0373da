namespace Ashmere.Model;

public static class KillEnemiesEvaluator
{
    /// <summary>How many of the enemies that the task names were killed in the way that it asks for.</summary>
    public static int GetProgressAmount(UpdateQuestProgressData data)
    {
        var kills = data.Task!.QuestHook switch
        {
            QuestHook.HeadshotKill => data.HeadshotKillCounts,
            QuestHook.GrenadeKill => data.GrenadeKillCounts,
            QuestHook.DestructiblePropKill => data.DestructiblePropKillCounts ?? data.KillCounts,
            _ => data.KillCounts,
        };
        return kills.Where(kill => TagHelpers.FitsTag(data.Task.EnemyTag, kill.Tags)).Sum(kill => kill.Count);
    }
}
