namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GetAndRefreshBoardScoreSharedCommand : SharedCommand
{
    public Guid GuildId;
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        var board = (QuestBoardModel)context.SharedModel;
        if (board.BelongsTo(GuildId))
            context.PublishCommand(GuildId, new RefreshBoardScoreToGuildSharedCommand
            {
                BoardId = context.SharedModelId, Score = board.AccumulatedScore, Time = Time,
            });
    }
}
