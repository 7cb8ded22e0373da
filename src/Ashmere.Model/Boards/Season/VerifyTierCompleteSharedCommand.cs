namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class VerifyTierCompleteSharedCommand : SharedCommand
{
    public Guid GuildId;
    public int TierLevel;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(VerifyTierCompleteSharedCommand)) is { } board
            && board.BelongsTo(GuildId)
            && board.IsTierComplete())
            context.PublishCommand(GuildId, new ProgressGuildToNextTierSharedCommand { TierLevel = TierLevel });
    }
}
