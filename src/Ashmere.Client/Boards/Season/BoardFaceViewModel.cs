namespace Ashmere.UX;

/// <summary>Who did most of a square that is done; nobody opens a chest alone.</summary>
public sealed class BoardFaceViewModel
{
    public BoardFaceViewModel(QuestBoardModel board, QuestBoardRunningTask task, int boardIndex, PlayerInfoController playerInfoController)
    {
        IsChest = task.IsRewardTask;
        if (!IsChest)
            playerInfoController.GetPortrait(board.GetCompletionAmountBestPlayerId(task, boardIndex), (portrait, _) => Portrait = portrait);
    }

    public bool IsChest { get; }
    public PortraitInfo? Portrait { get; private set; }
}
