namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GetAndRefreshBoardScoreSharedCommand : SharedCommand
{
    public Guid GuildId;
    public long Time;

    public override void Execute(SharedCommandContext context) => context.PublishCommand(
        GuildId,
        new RefreshBoardScoreToGuildSharedCommand
        {
            BoardId = context.SharedModelId, Score = ((QuestBoardModel)context.SharedModel).AccumulatedScore, Time = Time,
        });
}
