namespace Ashmere.Model;

using Ashmere.Model.Content;
using Ashmere.Model.Map;

/// <summary>Tells how many steps of a quest something is worth.</summary>
public static class QuestProgressEvaluator
{
    public static bool IsCountableKillQuestHook(string? hook) =>
        hook is QuestHook.GrenadeKill or QuestHook.DestructiblePropKill or QuestHook.HeadshotKill or QuestHook.KillEnemy;

    /// <summary>Fights advance it, and nothing else does.</summary>
    public static bool IsFightHook(string? hook) => hook is QuestHook.WinBattle or QuestHook.ClearMission || IsCountableKillQuestHook(hook);

    public static bool ContainsCountableKillQuestHook(List<string> hooks) => hooks.Exists(IsCountableKillQuestHook);

    public static bool IsHookInventoryBased(string? hook) =>
        hook is QuestHook.CollectCardState or QuestHook.OwnCardState or QuestHook.ModCardState or QuestHook.ReachCardPower;

    public static bool ContainsInventoryQuestHook(List<string> hooks) => hooks.Exists(IsHookInventoryBased);

    /// <param name="data">The event, with the task and its status before.</param>
    /// <param name="player">Null on a guild's board, which knows no player's cards.</param>
    /// <param name="ged">Null there too.</param>
    public static int AddGetProgressAmount(UpdateQuestProgressData data, PlayerModel? player, Ged? ged)
    {
        var (task, status) = (data.Task!, data.CurrentStatus!);
        if (!data.HasTaskQuestHooks
            || (!task.Infinite && status.Count >= task.Target)
            || (task.UniqueMission && status.MissionIds.Contains(data.MissionId))
            || !TagsEvaluator.IsPassed(task, data.MissionTag, data.CardTags, data.BuildingTags)
            || (player != null && task.QuestHook == QuestHook.JoinGuild && player.GuildId == Guid.Empty)
            || (player != null && task.QuestHook == QuestHook.ReachXPLevel && player.Level < task.Threshold)
            || !IsLevelPassed(task, data.MissionLevel))
            return 0;
        if (IsCountableKillQuestHook(task.QuestHook) && ContainsCountableKillQuestHook(data.QuestHooks))
            return KillEnemiesEvaluator.GetProgressAmount(data);
        var countsCards = task.QuestHook == QuestHook.CollectCard
            || (player != null && IsHookInventoryBased(task.QuestHook) && ContainsInventoryQuestHook(data.QuestHooks));
        return ged != null && countsCards
            ? CardThresholdEvaluator.GetProgressAmount(task.QuestHook, task.CardTag, task.Threshold, data.Cards, player, status, ged)
            : data.Count;
    }

    /// <summary>Whether it advances the task to win there, with the cards that it asks for.</summary>
    public static bool CountsFor(this MissionPoint point, TaskDefinition task, Ged ged, PlayerModel player, long utcNow) =>
        IsFightHook(task.QuestHook)
        && IsLevelPassed(task, point.GetEffectiveStartMissionLevel(player, utcNow))
        && TagsEvaluator.IsPassed(task.MissionTag, point.GetEffectiveMissionSubtype(ged, player, utcNow).Tags)
        && (string.IsNullOrEmpty(task.EnemyTag) || point.GetEnemyTags(ged, player, utcNow).Exists(tags => TagHelpers.FitsTag(task.EnemyTag, tags)));

    private static bool IsLevelPassed(TaskDefinition task, int missionLevel) => task.QuestHook != QuestHook.WinBattle || missionLevel >= task.Threshold;
}
