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
        return board.CurrentTasks.Exists(task =>
        {
            if (task.QuestDefinition is not { QuestHook: { } hook } quest || !s_questHooks.Contains(hook) || board.IsComplete(task, board.BoardIndex)
                || (quest.UniqueMission && participant.IsNodeUsed(missionPoint.Id, task.TaskDefinition.Id, board.BoardIndex)))
                return false;
            var row = task.TaskDefinition.Board[board.BoardIndex];
            return TagHelpers.FitsTag(row.CardTag, cardTags)
                && missionPoint.CountsFor(new TaskDefinition(hook, row, quest.UniqueMission), Data, Player, Pipeline.Time);
        });
    }
}
