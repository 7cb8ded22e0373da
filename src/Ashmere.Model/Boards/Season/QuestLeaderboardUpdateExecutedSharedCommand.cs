namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class QuestLeaderboardUpdateExecutedSharedCommand : SharedCommand
{
    public Guid UpdateId;

    public override void Execute(SharedCommandContext context) =>
        ((QuestBoardModel)context.SharedModel).ConsumeLeaderboardUpdateRequest(UpdateId);
}
