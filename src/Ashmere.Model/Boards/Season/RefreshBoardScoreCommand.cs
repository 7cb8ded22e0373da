namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Has a board tell the guild its score once more.</summary>
public sealed class RefreshBoardScoreCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public Guid BoardId;

    public override void Execute(ModelCommandContext context) =>
        context.PublishCommand(BoardId, new GetAndRefreshBoardScoreSharedCommand { GuildId = GuildId, Time = context.Time });
}
