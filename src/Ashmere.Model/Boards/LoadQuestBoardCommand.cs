namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LoadQuestBoardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid QuestId;

    public LoadQuestBoardCommand() { }

    public LoadQuestBoardCommand(PlayerModel player, Guid questId)
    {
        Player = new ModelRef<PlayerModel>(player);
        QuestId = questId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (SocialHelpers.AreQuestBoardsEnabled(Player.Ref, context.GetGed()) && Player.Ref.GuildId != Guid.Empty && QuestId != Guid.Empty)
            context.LoadSharedModel(QuestId);
    }
}
