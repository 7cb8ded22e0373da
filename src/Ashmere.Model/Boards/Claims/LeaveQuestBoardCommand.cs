namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LeaveQuestBoardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid GuildQuestId;

    public LeaveQuestBoardCommand() { }

    public LeaveQuestBoardCommand(PlayerModel player)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildQuestId = player.GuildQuestModelId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (SocialHelpers.AreQuestBoardsEnabled(Player.Ref, context.GetGed()))
            context.PublishCommand(
                GuildQuestId, new LeaveQuestBoardSharedCommand { PlayerId = context.PublicId, GuildQuestId = GuildQuestId });
    }
}
