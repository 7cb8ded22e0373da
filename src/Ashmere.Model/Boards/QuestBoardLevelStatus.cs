namespace Ashmere.Model;

public sealed class QuestBoardLevelStatus
{
    public bool CurrentQuestBoardClaimed;
    public List<int> CurrentQuestBoardTaskClaimed = [];
}
