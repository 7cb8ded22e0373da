namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Brings a square of the running board up to date with the game data.</summary>
public sealed class UpdateQuestBoardTaskCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>The square's id in the game data.</summary>
    public string TaskId = "";

    public UpdateQuestBoardTaskCommand() { }

    public UpdateQuestBoardTaskCommand(PlayerModel player, string taskId)
    {
        Player = new ModelRef<PlayerModel>(player);
        TaskId = taskId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var task = context.GetGed().Get<QuestBoardTask>(TaskId);
        context.PublishCommand(Player.Ref.GuildQuestModelId, new UpdateQuestBoardTaskSharedCommand
        {
            UpdatedDefinition = task, UpdatedGuildQuest = context.GetGed().Find<GuildQuest>(task.QuestId),
        });
    }
}
