namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LeaveQuestBoardSuccessfulCommand : TrustedCommand, IReadOnlyModelCommand
{
    public Guid GuildQuestId;

    public override void Execute(ModelCommandContext context) => context.UnloadSharedModel(GuildQuestId);
}
