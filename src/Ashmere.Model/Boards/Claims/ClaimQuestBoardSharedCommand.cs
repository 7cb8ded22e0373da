namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClaimQuestBoardSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string? BoardId;
    public int BoardIndex;
    public long BoardStartTime;
    public int TierLevel;

    /// <summary>Kept for older games.</summary>
    public long CurrentTimeMs;

    public long PlayerGuildJoinTimestamp;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(ClaimQuestBoardSharedCommand)) is not { } board
            || BoardId != board.BoardId
            || BoardStartTime != board.StartedUTC
            || TierLevel != board.TierLevel
            || board.GetParticipantById(context.SenderId) is not { IsMember: true }
            || !board.IsBoardComplete(BoardIndex)
            || board.HasCollected(context.SenderId, BoardIndex)
            || (board.BecameCompleteTimes[BoardIndex] is > 0 and var completed && completed < PlayerGuildJoinTimestamp))
            return;
        board.SetCollected(context.SenderId, BoardIndex);
        context.SendTrustedCommand(
            new GiveQuestBoardRewardCommand
            {
                Player = Player,
                BoardId = BoardId,
                BoardIndex = BoardIndex,
                BoardAmount = board.BoardAmount,
                BoardStartTime = BoardStartTime,
                TierLevel = TierLevel,
                GachaId = board.GachaId,
                GachaLevel = board.GachaLevels[BoardIndex],
                IsFakeBoard = board.IsFakeBoard,
            },
            false);
    }
}
