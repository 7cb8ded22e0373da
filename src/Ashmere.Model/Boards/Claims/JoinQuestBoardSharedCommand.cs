namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class JoinQuestBoardSharedCommand : SharedCommand
{
    public Guid PlayerId;

    /// <summary>Which guild lets the player in.</summary>
    public Guid GuildId;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(JoinQuestBoardSharedCommand)) is not { } board || !board.BelongsTo(GuildId))
            return;
        board.GuildId = GuildId;
        board.AddParticipant(PlayerId);
    }
}
