namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The guild no longer counts the player as a member. What he did stays.</summary>
public sealed class DismissFromQuestBoardSharedCommand : SharedCommand
{
    public Guid PlayerId;

    public override void Execute(SharedCommandContext context) =>
        context.GetModel<QuestBoardModel>(nameof(DismissFromQuestBoardSharedCommand))?.GetParticipantById(PlayerId)?.IsMember = false;
}
