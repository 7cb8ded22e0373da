namespace Ashmere.Model;

/// <summary>How far everybody is.</summary>
public sealed partial class QuestBoardModel
{
    /// <summary>How often a board is played, whatever an old save says.</summary>
    private const int BoardsOfATier = 3;

    public int GetCompletionAmountSolo(Guid player, QuestBoardRunningTask task, int boardIndex) =>
        GetParticipantById(player) is { } participant ? GetAmount(participant, task, boardIndex) : 0;

    /// <summary>What those who left did stays done. Each event asks this of many squares, so it is a plain loop.</summary>
    public int GetCompletionAmountGroup(QuestBoardRunningTask task, int boardIndex)
    {
        var sum = 0;
        foreach (var participant in Participants)
            sum += GetAmount(participant, task, boardIndex);
        return sum;
    }

    public int GetCompletionAmountBest(QuestBoardRunningTask task, int boardIndex)
    {
        var best = 0;
        foreach (var participant in Participants)
            best = int.Max(best, GetAmount(participant, task, boardIndex));
        return best;
    }

    /// <summary>Empty while nobody has begun.</summary>
    public Guid GetCompletionAmountBestPlayerId(QuestBoardRunningTask task, int boardIndex) =>
        GetBestTwo(task, boardIndex).Best;

    /// <summary>Whom the player compares with: the one in front, or for that one the next.</summary>
    public Guid GetCompletionAmountBestOrSecondPlayerId(QuestBoardRunningTask task, int boardIndex, Guid playerId)
    {
        var (best, second) = GetBestTwo(task, boardIndex);
        return best == playerId && second != Guid.Empty ? second : best;
    }

    public int GetCompletionAmountBestOrSecond(QuestBoardRunningTask task, int boardIndex, Guid playerId) =>
        GetCompletionAmountSolo(GetCompletionAmountBestOrSecondPlayerId(task, boardIndex, playerId), task, boardIndex);

    /// <summary>Who has how much, the highest amount first.</summary>
    /// <param name="task">The square.</param>
    /// <param name="boardIndex">The board.</param>
    /// <param name="numberOfEntries">How many amounts to answer; 0 for all.</param>
    /// <param name="addZeroContributionValues">Whether to name those who did nothing.</param>
    public OrderedDictionary<int, List<Guid>> GetCompletionAmountBestPlayers(
        QuestBoardRunningTask task, int boardIndex, int numberOfEntries, bool addZeroContributionValues)
    {
        var amounts = Participants
            .Select(participant => (participant.Id, Amount: GetAmount(participant, task, boardIndex)))
            .Where(entry => addZeroContributionValues || entry.Amount > 0)
            .ToList();
        var groups = amounts.GroupBy(entry => entry.Amount, entry => entry.Id).OrderByDescending(group => group.Key);
        var count = numberOfEntries > 0 && numberOfEntries < amounts.Count ? numberOfEntries : amounts.Count;
        var ranking = new OrderedDictionary<int, List<Guid>>();
        foreach (var group in groups.Take(count))
            ranking.Add(group.Key, [.. group]);
        return ranking;
    }

    /// <summary>A chest opens when the ordinary squares of its row and its column are done.</summary>
    public List<QuestBoardRunningTask> GetNeededTasksForCompletion(QuestBoardRunningTask task) => CurrentTasks.FindAll(
        other => !other.IsRewardTask
            && (other.TaskDefinition.ColumnId == task.TaskDefinition.ColumnId
                || other.TaskDefinition.RowId == task.TaskDefinition.RowId));

    public bool IsComplete(QuestBoardRunningTask task, int boardIndex)
    {
        // Done once is done for good, so nobody has to be counted again.
        if (task.GetCompletionTime(boardIndex) > 0)
            return true;
        if (task.IsRewardTask)
            return GetNeededTasksForCompletion(task).TrueForAll(needed => IsComplete(needed, boardIndex));
        var amount = task.IsSoloTask ? GetCompletionAmountBest(task, boardIndex) : GetCompletionAmountGroup(task, boardIndex);
        return amount >= task.TaskDefinition.Board[boardIndex].Count;
    }

    /// <summary>The chests open by themselves when all else is done.</summary>
    public bool IsBoardComplete(int boardIndex) =>
        CurrentTasks.TrueForAll(task => task.IsRewardTask || IsComplete(task, boardIndex));

    public bool IsTierComplete() => Enumerable.Range(0, BoardsOfATier).All(IsBoardComplete);

    public List<QuestBoardRunningTask> GetAllUnfinishedTasksOnCurrentBoard() =>
        CurrentTasks.FindAll(task => !IsComplete(task, BoardIndex));

    public int GetCompletedNonRewardTasksAmount(int boardIndex) =>
        CurrentTasks.Count(task => !task.IsRewardTask && IsComplete(task, boardIndex));

    public int GetCompletableTasksAmount(int boardIndex) => CurrentTasks.Count(task => !task.IsRewardTask);

    private static int GetAmount(GuildQuestParticipant participant, QuestBoardRunningTask task, int boardIndex) =>
        participant.BoardProgress[boardIndex].progress[task.Id];

    /// <summary>Of equal ones, whoever joined earlier. Empty for those who have no progress.</summary>
    private (Guid Best, Guid Second) GetBestTwo(QuestBoardRunningTask task, int boardIndex)
    {
        var (best, second) = ((Id: Guid.Empty, Amount: 0), (Id: Guid.Empty, Amount: 0));
        foreach (var participant in Participants)
        {
            var amount = GetAmount(participant, task, boardIndex);
            if (amount > best.Amount)
                (best, second) = ((participant.Id, amount), best);
            else if (amount > second.Amount)
                second = (participant.Id, amount);
        }
        return (best.Id, second.Id);
    }
}
