namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class PostGuildScoreToLeaderboardCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;

    public override void Execute(ModelCommandContext context) =>
        context.PublishCommand(GuildId, new PostGuildScoreToLeaderboardSharedCommand { Time = context.Time });
}
