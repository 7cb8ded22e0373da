namespace Ashmere.Model;

/// <summary>A square of a running board.</summary>
public sealed class QuestBoardRunningTask
{
    /// <summary>The place of the square's progress in every participant's lists.</summary>
    public int Id;

    public QuestBoardTaskSnapshot TaskDefinition = null!;

    /// <summary>Null when the square asks for nothing.</summary>
    public GuildQuestSnapshot? QuestDefinition;

    /// <summary>By board index; 0 until then.</summary>
    public long[]? BecameCompleteTimes;

    /// <summary>Whether the square is a chest.</summary>
    public bool IsRewardTask => !string.IsNullOrEmpty(TaskDefinition.GachaId);

    public long GetCompletionTime(int boardIndex) => BecameCompleteTimes?[boardIndex] ?? 0;

    public void SetCompletionTime(int boardIndex, int boardAmount, long time) =>
        (BecameCompleteTimes ??= new long[boardAmount])[boardIndex] = time;

    /// <summary>Whether one participant has to reach the target alone.</summary>
    public bool IsSoloTask => QuestDefinition?.SoloGoal ?? false;
}
