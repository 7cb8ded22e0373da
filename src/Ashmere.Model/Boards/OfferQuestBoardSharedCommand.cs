namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>
/// Any member's game may say which board the guild has, and it keeps the first for a week. Only the board knows whether that
/// is true, so the offer goes through it.
/// </summary>
public sealed class OfferQuestBoardSharedCommand : SharedCommand
{
    public Guid GuildId;
    public SetGuildQuestToGuildCommand.SetGuildQuestToGuildSharedCommand Offer = null!;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(OfferQuestBoardSharedCommand)) is { } board
            && board.BelongsTo(GuildId)
            && board.StartedUTC == Offer.StartedTime
            && board.TierLevel == Offer.BoardTier)
            context.PublishCommand(GuildId, Offer);
    }
}
