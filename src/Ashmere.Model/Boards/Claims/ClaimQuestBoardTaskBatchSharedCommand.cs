namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClaimQuestBoardTaskBatchSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<ClaimQuestBoardTaskData> TaskDatas = [];
    public long PlayerGuildJoinTimestamp;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(ClaimQuestBoardTaskSharedCommand)) is { } board)
            context.SendTrustedCommand(
                new GiveQuestBoardTaskRewardBatchCommand
                {
                    Player = Player,
                    TaskRewardRewardData =
                        [.. TaskDatas.Select(task => task.TryCollect(board, context, PlayerGuildJoinTimestamp)).OfType<QuestBoardTaskRewardData>()],
                    BoardAmount = board.BoardAmount,
                },
                false);
    }
}
