namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Posts a player's best score at a bait.</summary>
public sealed class SetLeaderboardStatsSharedCommand : SharedCommand
{
    public int Score;
    public int Wave;
    public string BaitId = null!;
    public long CurrentTime;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<SharedRegionModel>(nameof(SetLeaderboardStatsSharedCommand)) is not { } region)
            return;
        if (region.Baits.Find(bait => bait.Id == BaitId) is { } bait)
            bait.SetLeaderboardStats(context.SenderId, Score, Wave);
        else
            context.VexoContext.LoggingService.Error(
                () => $"SetLeaderboardStatsSharedCommand: No baits found in region {context.SharedModelId}");
    }
}
