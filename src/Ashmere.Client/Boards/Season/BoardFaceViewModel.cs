namespace Ashmere.UX;

using Ashmere.GuildQuest;

/// <summary>Who did most of a square that is done; nobody opens a chest alone.</summary>
public sealed class BoardFaceViewModel
{
    public BoardFaceViewModel(QuestBoardModel board, QuestBoardRunningTask task, int boardIndex, PlayerInfoController playerInfoController)
    {
        IsChest = task.IsRewardTask;
        Chest = IsChest ? QuestBoardAssetHolder.Instance.GetTaskIcon(GuildQuestController.GetChest(task, boardIndex)) : null;
        if (!IsChest)
            playerInfoController.GetPortrait(board.GetCompletionAmountBestPlayerId(task, boardIndex), (portrait, _) => Portrait = portrait);
    }

    public bool IsChest { get; }

    /// <summary>Open and empty, of the same kind as on the board.</summary>
    public Sprite? Chest { get; }

    public PortraitInfo? Portrait { get; private set; }
}
