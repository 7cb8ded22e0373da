namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>The board that a player meets in the tutorial.</summary>
public sealed partial class QuestBoardModel
{
    /// <summary>It stays at one board index, and no leaderboard hears of it.</summary>
    public static QuestBoardModel CreateTutorialCompetitionBoard(int tier, int boardIndex, QuestStackSchedule schedule, Ged ged)
    {
        var board = CreateCompetitionBoard(tier, tier, schedule, ged);
        board.IsFakeBoard = true;
        board.BoardIndex = boardIndex;
        board.LeaderboardId = "";
        return board;
    }

    /// <summary>The square was done by a scripted member before the player came, who has nothing to claim for it.</summary>
    public void CompleteTutorialQuestBoardStatus(
        Guid participantGuid, int taskColumn, int taskRow, GuildQuestParticipant player, long currentTime, int boardIndex)
    {
        if (GetTaskByCoordinates(taskColumn, taskRow) is not { } task || GetParticipantById(participantGuid) is not { } member)
            return;
        var count = task.TaskDefinition.Board[boardIndex].Count;
        member.BoardProgress[boardIndex].progress[task.Id] = count;
        player.BoardProgress[boardIndex].progress[task.Id] = count;
        player.BoardProgress[boardIndex].IsCollected[task.Id] = true;
        task.BecameCompleteTimes![boardIndex] = currentTime;
    }
}
