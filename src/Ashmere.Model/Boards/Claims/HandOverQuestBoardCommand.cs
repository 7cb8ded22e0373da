namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A new week has begun: asks the last one's board for all that the player has earned there and not taken.</summary>
public sealed class HandOverQuestBoardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public HandOverQuestBoardCommand() { }

    public HandOverQuestBoardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.TrackAnalytics = false;
        if (SocialHelpers.AreQuestBoardsEnabled(player, context.GetGed()) && player.GuildQuestModelId != Guid.Empty)
            HandOverQuestBoardSharedCommand.Publish(context, Player, player.GuildQuestModelId, isLeaving: false);
    }
}
