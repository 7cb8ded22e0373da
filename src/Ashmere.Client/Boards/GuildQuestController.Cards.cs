namespace Ashmere.GuildQuest;

using Ashmere.Model.Map;

/// <summary>Which cards help the guild on which mission.</summary>
public sealed partial class GuildQuestController
{
    /// <summary>What fights can advance.</summary>
    private static readonly List<string> s_questHooks = [QuestHook.ClearMission, QuestHook.KillEnemy, QuestHook.WinBattle, QuestHook.HeadshotKill];

    public bool CanCardAdvanceCurrentQuest(string cardTags, MissionPoint missionPoint)
    {
        // Every card that is on offer for a fight asks this, most of them for nothing.
        if (GuildQuest is not { } board || !board.IsRunning(Pipeline.Time)
            || board.GetParticipantById(Pipeline.PublicId) is not { IsMember: true } participant)
            return false;
        List<string>? enemies = null;
        return board.CurrentTasks.Exists(task =>
        {
            if (task.QuestDefinition is not { QuestHook: { } hook } quest || !s_questHooks.Contains(hook) || board.IsComplete(task, board.BoardIndex)
                || (quest.UniqueMission && participant.IsNodeUsed(missionPoint.Id, task.TaskDefinition.Id, board.BoardIndex)))
                return false;
            var row = task.TaskDefinition.Board[board.BoardIndex];
            return (string.IsNullOrEmpty(row.MissionTag) || TagHelpers.FitsTag(row.MissionTag, missionPoint.MissionSubtype.Tags))
                && TagHelpers.FitsTag(row.CardTag, cardTags)
                && (hook != QuestHook.WinBattle || missionPoint.Level >= row.Threshold)
                && (string.IsNullOrEmpty(row.EnemyTag)
                    || (enemies ??= missionPoint.GetEnemyTags(Data, Player, Pipeline.Time)).Exists(tags => TagHelpers.FitsTag(row.EnemyTag, tags)));
        });
    }
}
