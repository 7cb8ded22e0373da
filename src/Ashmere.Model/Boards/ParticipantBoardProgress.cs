namespace Ashmere.Model;

/// <summary>One participant on one board index. The arrays have a place for each square's id.</summary>
public sealed class ParticipantBoardProgress
{
    public int[] progress = [];
    public bool IsBoardCollected;
    public bool[] IsCollected = [];
    public List<UsedMission> UsedMissions = [];

    public ParticipantBoardProgress() { }

    public ParticipantBoardProgress(int taskCount)
    {
        progress = new int[taskCount];
        IsCollected = new bool[taskCount];
    }
}
