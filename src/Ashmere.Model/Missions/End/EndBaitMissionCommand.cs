namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Ends a fight at a bait, which is won by its score alone.</summary>
public sealed class EndBaitMissionCommand : EndMissionCommand
{
    /// <summary>The region whose bait was played.</summary>
    public Guid SharedRegionId;

    public EndBaitMissionCommand() { }

    public EndBaitMissionCommand(PlayerModel player, bool isVictory, bool arEnabled, Guid sharedRegionId)
        : base(player, isVictory, arEnabled) =>
        SharedRegionId = sharedRegionId;

    public override void Execute(ModelCommandContext context)
    {
        Begin(context);
        var ged = context.GetGed();
        var mission = Mission;
        var info = Player.Ref.GetBaitInfoById(mission.Id, mission.Difficulty, SharedRegionId, addIfNotFound: false)!;
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("BaitId", info.BaitId);
        analytics.RecordField("RegionId", SharedRegionId);
        analytics.RecordField("WaveNumber", Combat.InfiniteModeCurrentWave);
        analytics.RecordField("Score", (int)Combat.Score);
        analytics.RecordField("highest_combat_multiplier", (float)Combat.MaxMultiplier);
        if (IsVictory)
        {
            info.Record(Combat);
            context.PublishCommand(
                SharedRegionId,
                new SetLeaderboardStatsSharedCommand
                {
                    Score = (int)info.BestScore,
                    Wave = info.BestWave,
                    BaitId = mission.Id,
                    CurrentTime = context.Time,
                });
            var baitType = BaitHelpers.GetBaitTypeFromFlavorId(ged, mission.FlavorId);
            if (BaitHelpers.TryToGetCurrentBait(ged, info.Score, baitType, out var bait))
                HandleGacha(context, ged, bait.RewardGacha, bait.RewardLevel);
            else
                context.VexoContext.LoggingService.Error(() =>
                    $"No valid Bait was found for score: {info.Score}, difficulty: {mission.Difficulty}");
        }
        ReportProgress(context, ged);
        base.Execute(context);
    }
}
