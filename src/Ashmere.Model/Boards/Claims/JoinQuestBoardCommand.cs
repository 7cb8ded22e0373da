namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes part in a board of the player's guild.</summary>
public sealed class JoinQuestBoardCommand : ModelCommand
{
    private const int BoardAmount = 3;

    public ModelRef<PlayerModel> Player = null!;
    public Guid QuestModelId;
    public string? QuestBoardId;
    public long QuestBoardStartTime;
    public int QuestBoardTierLevel;

    public JoinQuestBoardCommand() { }

    public JoinQuestBoardCommand(PlayerModel player, Guid questModelId, QuestBoardModel board)
    {
        Player = new ModelRef<PlayerModel>(player);
        QuestModelId = questModelId;
        QuestBoardId = board.BoardId;
        QuestBoardStartTime = board.StartedUTC;
        QuestBoardTierLevel = board.TierLevel;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.TrackAnalytics = false;
        if (!SocialHelpers.AreQuestBoardsEnabled(player, context.GetGed()))
            return;
        player.GuildQuestModelId = QuestModelId;
        player.QuestBoardStatus.ResetState(QuestBoardId, BoardAmount, QuestBoardStartTime, QuestBoardTierLevel, context.Time);
        context.PublishCommand(player.GuildId, new AdmitToQuestBoardSharedCommand { QuestModelId = QuestModelId });
    }
}
