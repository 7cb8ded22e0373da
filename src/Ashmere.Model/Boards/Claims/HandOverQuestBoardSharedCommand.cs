namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class HandOverQuestBoardSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>What the player remembers to have taken. He forgets it with the next board, which may come before the answer.</summary>
    public List<CompetitionBoard> Claimed = [];

    public long Time;
    public long PlayerGuildJoinTimestamp;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(HandOverQuestBoardSharedCommand)) is not { } board
            || board.IsFakeBoard
            || board.GetTimeLeft(Time) > 0
            || board.GetParticipantById(context.SenderId) is not { IsMember: true })
            return;
        var claimed = new QuestBoardStatus { CompetitionBoards = Claimed }.GetBoardStatus(board.BoardId, board.StartedUTC, board.TierLevel);
        var rewards = new List<QuestBoardTaskRewardData>();
        for (var index = 0; index < board.BoardAmount; index++)
        {
            var squares = claimed?[index].CurrentQuestBoardTaskClaimed ?? [];
            rewards.AddRange(board.CurrentTasks.Where(task => !squares.Contains(task.Id)).Select(task => new ClaimQuestBoardTaskData
            {
                TaskId = task.Id, BoardId = board.BoardId, BoardIndex = index, BoardStartTime = board.StartedUTC, TierLevel = board.TierLevel,
            }.TryCollect(board, context, PlayerGuildJoinTimestamp)).OfType<QuestBoardTaskRewardData>());
            if (claimed?[index].CurrentQuestBoardClaimed != true && board.TryCollect(context.SenderId, index, PlayerGuildJoinTimestamp))
                rewards.Add(new QuestBoardTaskRewardData { GachaId = board.GachaId, GachaLevel = board.GachaLevels[index] });
        }

        if (rewards.Count > 0)
            context.SendTrustedCommand(new ReceiveQuestBoardCommand { Player = Player, Rewards = rewards }, false);
    }
}
