namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class JoinQuestBoardSharedCommand : SharedCommand
{
    public Guid PlayerId;

    public override void Execute(SharedCommandContext context) =>
        context.GetModel<QuestBoardModel>(nameof(JoinQuestBoardSharedCommand))?.AddParticipant(PlayerId);
}
