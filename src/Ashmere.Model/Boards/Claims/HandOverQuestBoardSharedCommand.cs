namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class HandOverQuestBoardSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>What the player remembers to have taken.</summary>
    public List<CompetitionBoard> Claimed = [];

    public long Time;
    public long PlayerGuildJoinTimestamp;

    /// <summary>Who stays has until the end of the week to take it himself.</summary>
    public bool IsLeaving;

    internal static void Publish(ModelCommandContext context, ModelRef<PlayerModel> player, Guid boardId, bool isLeaving) =>
        context.PublishCommand(boardId, new HandOverQuestBoardSharedCommand
        {
            Player = player,
            Claimed = [.. player.Ref.QuestBoardStatus.CompetitionBoards ?? []],
            Time = context.Time,
            PlayerGuildJoinTimestamp = player.Ref.CurrentGuildJoinTimestamp,
            IsLeaving = isLeaving,
        });

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(HandOverQuestBoardSharedCommand)) is not { } board
            || board.IsFakeBoard
            || (!IsLeaving && board.GetTimeLeft(Time) > 0)
            || board.GetParticipantById(context.SenderId) == null)
            return;
        var claimed = new QuestBoardStatus { CompetitionBoards = Claimed }.GetBoardStatus(board.BoardId, board.StartedUTC, board.TierLevel);
        var rewards = new List<QuestBoardTaskRewardData>();
        for (var index = 0; index < board.BoardAmount; index++)
        {
            var squares = claimed?[index].CurrentQuestBoardTaskClaimed ?? [];
            rewards.AddRange(board.CurrentTasks.Where(task => !squares.Contains(task.Id))
                .Select(task => Name(board, task.Id, index).TryCollect(board, context, PlayerGuildJoinTimestamp)).OfType<QuestBoardTaskRewardData>());
            if (claimed?[index].CurrentQuestBoardClaimed != true && board.TryCollect(context.SenderId, index, PlayerGuildJoinTimestamp))
                rewards.Add(new QuestBoardTaskRewardData
                {
                    TaskData = Name(board, ClaimQuestBoardTaskData.WholeBoard, index), GachaId = board.GachaId, GachaLevel = board.GachaLevels[index],
                });
        }

        if (rewards.Count > 0)
            context.SendTrustedCommand(new ReceiveQuestBoardCommand { Player = Player, Rewards = rewards, BoardAmount = board.BoardAmount }, false);
    }

    private static ClaimQuestBoardTaskData Name(QuestBoardModel board, int taskId, int boardIndex) => new()
    {
        TaskId = taskId, BoardId = board.BoardId, BoardIndex = boardIndex, BoardStartTime = board.StartedUTC, TierLevel = board.TierLevel,
    };
}
