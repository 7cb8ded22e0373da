namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Asks for the rewards of several squares.</summary>
public sealed class ClaimQuestBoardTaskBatchCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<ClaimQuestBoardTaskData> TaskDatas = [];

    public ClaimQuestBoardTaskBatchCommand() { }

    public ClaimQuestBoardTaskBatchCommand(PlayerModel player, List<ClaimQuestBoardTaskData> taskDatas)
    {
        Player = new ModelRef<PlayerModel>(player);
        TaskDatas = taskDatas;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.BatchQuestBoardTasks))
            throw new InvalidOperationException("Feature Unlock BatchQuestBoardTasks is not active but commands are being batched");
        if (!TaskDatas.TrueForAll(task => task.CanClaim(context, player)))
            return;
        context.PublishCommand(player.GuildQuestModelId, new ClaimQuestBoardTaskBatchSharedCommand
        {
            Player = Player, TaskDatas = TaskDatas, PlayerGuildJoinTimestamp = player.CurrentGuildJoinTimestamp,
        });
        TaskDatas.ForEach(task => task.Report(context));
    }
}
