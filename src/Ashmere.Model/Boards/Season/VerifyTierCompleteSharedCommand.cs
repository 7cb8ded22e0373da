namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class VerifyTierCompleteSharedCommand : SharedCommand
{
    public Guid GuildId;
    public int TierLevel;
    public ProgressGuildToNextTierSharedCommand? Progress;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<QuestBoardModel>(nameof(VerifyTierCompleteSharedCommand)) is { } board
            && board.BelongsTo(GuildId)
            && board.IsTierComplete())
            context.PublishCommand(GuildId, Progress ?? new ProgressGuildToNextTierSharedCommand { TierLevel = TierLevel });
    }
}
