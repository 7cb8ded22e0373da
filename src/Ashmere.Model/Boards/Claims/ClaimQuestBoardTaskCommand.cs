namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Asks for the reward of one square.</summary>
public sealed class ClaimQuestBoardTaskCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int TaskId;
    public string? BoardId;
    public int BoardIndex;
    public long BoardStartTime;
    public int TierLevel;

    public ClaimQuestBoardTaskCommand() { }

    public ClaimQuestBoardTaskCommand(PlayerModel player, ClaimQuestBoardTaskData task)
    {
        Player = new ModelRef<PlayerModel>(player);
        TaskId = task.TaskId;
        BoardId = task.BoardId;
        BoardIndex = task.BoardIndex;
        BoardStartTime = task.BoardStartTime;
        TierLevel = task.TierLevel;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.BatchQuestBoardTasks))
            throw new InvalidOperationException("Feature Unlock BatchQuestBoardTasks is active but commands are not being batched");
        var task = new ClaimQuestBoardTaskData
        {
            TaskId = TaskId, BoardId = BoardId, BoardIndex = BoardIndex, BoardStartTime = BoardStartTime, TierLevel = TierLevel,
        };
        if (!task.CanClaim(context, player))
            return;
        context.PublishCommand(player.GuildQuestModelId, new ClaimQuestBoardTaskSharedCommand
        {
            Player = Player,
            TaskId = TaskId,
            BoardId = BoardId,
            BoardIndex = BoardIndex,
            BoardStartTime = BoardStartTime,
            TierLevel = TierLevel,
            CurrentTimeMs = context.Time,
            PlayerGuildJoinTimestamp = player.CurrentGuildJoinTimestamp,
        });
        task.Report(context);
    }
}
