namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClaimQuestBoardTaskSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int TaskId;
    public string? BoardId;
    public int BoardIndex;
    public long BoardStartTime;
    public int TierLevel;

    /// <summary>Kept for older games.</summary>
    public long CurrentTimeMs;

    public long PlayerGuildJoinTimestamp;

    public override void Execute(SharedCommandContext context)
    {
        var task = new ClaimQuestBoardTaskData
        {
            TaskId = TaskId, BoardId = BoardId, BoardIndex = BoardIndex, BoardStartTime = BoardStartTime, TierLevel = TierLevel,
        };
        if (context.GetModel<QuestBoardModel>(nameof(ClaimQuestBoardTaskSharedCommand)) is { } board
            && task.TryCollect(board, context, PlayerGuildJoinTimestamp) is { } reward)
            context.SendTrustedCommand(
                new GiveQuestBoardTaskRewardCommand
                {
                    Player = Player,
                    TaskId = TaskId,
                    BoardId = BoardId,
                    BoardIndex = BoardIndex,
                    BoardAmount = board.BoardAmount,
                    BoardStartTime = BoardStartTime,
                    TierLevel = TierLevel,
                    RewardType = reward.RewardType,
                    RewardAmount = reward.RewardAmount,
                    GachaId = reward.GachaId,
                    GachaLevel = reward.GachaLevel,
                },
                false);
    }
}
