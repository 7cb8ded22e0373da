namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The guild still has last week's boards, which it has to close before it gets a new one.</summary>
public sealed class CheckQuestBoardTrustedCommand : TrustedCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public string? SeasonId;
    public int GuildCurrentTier;

    public override void Execute(ModelCommandContext context) =>
        context.PublishCommand(GuildId, CheckQuestBoardSharedCommand.Create(SeasonId, GuildCurrentTier, context.GetGed(), context.Time));
}
