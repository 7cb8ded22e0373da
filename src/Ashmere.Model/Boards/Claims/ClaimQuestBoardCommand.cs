namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks for the reward of a whole board.</summary>
public sealed class ClaimQuestBoardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string? BoardId;
    public int BoardIndex;
    public long BoardStartTime;
    public int TierLevel;

    public ClaimQuestBoardCommand() { }

    public ClaimQuestBoardCommand(PlayerModel player, QuestBoardModel board, int boardIndex)
    {
        Player = new ModelRef<PlayerModel>(player);
        BoardId = board.BoardId;
        BoardIndex = boardIndex;
        BoardStartTime = board.StartedUTC;
        TierLevel = board.TierLevel;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!SocialHelpers.AreQuestBoardsEnabled(player, context.GetGed())
            || player.QuestBoardStatus.HasClaimedQuestBoard(BoardId, BoardIndex, BoardStartTime, TierLevel))
            return;
        context.PublishCommand(player.GuildQuestModelId, new ClaimQuestBoardSharedCommand
        {
            Player = Player,
            BoardId = BoardId,
            BoardIndex = BoardIndex,
            BoardStartTime = BoardStartTime,
            TierLevel = TierLevel,
            CurrentTimeMs = context.Time,
            PlayerGuildJoinTimestamp = player.CurrentGuildJoinTimestamp,
        });
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("board_id", BoardId);
        analytics.RecordField("board_tier", TierLevel);
        analytics.RecordField("board_index", BoardIndex);
    }
}
