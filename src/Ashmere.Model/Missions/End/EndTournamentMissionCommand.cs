namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Ends a stage of an attempt at a tournament.</summary>
public sealed class EndTournamentMissionCommand : EndMissionCommand
{
    public EndTournamentMissionCommand() { }

    public EndTournamentMissionCommand(PlayerModel player, bool isVictory) : base(player, isVictory, false) { }

    public override void Execute(ModelCommandContext context)
    {
        CheckMission();
        var player = Player.Ref;
        var ged = context.GetGed();
        var lookup = ged.TournamentLookup;
        if (!TournamentParser.TryParseMissionId(Mission.Id, out var tournament, out var division, out var roundIndex, out _))
            throw new Exception($"TournamentMission with invalid Id:{Mission.Id}");
        var isLastStage = Mission.Tier >= Mission.TierCount;
        player.RequireTournamentAttemptItem(lookup, tournament, isLastStage); // Fails without one, before any score counts.

        Begin(context);
        var info = player.GetBaitInfoById(Mission.Id, Mission.Difficulty, player.BaitSharedRegionId, addIfNotFound: false)!;
        info.Record(Combat);
        var score = (int)info.Score;
        lookup.TryGet(tournament, division, roundIndex, out var round);

        var analytics = context.AnalyticsManager;
        TournamentAnalytics.RecordTournamentStageLoadout(analytics, Combat.CompanionId, Combat.WeaponId);
        TournamentAnalytics.RecordTournamentLoadoutMultiplier(analytics, player.GetLoadoutMultiplier(ged, tournament, round));
        TournamentAnalytics.RecordTournamentCombatDetails(analytics, Combat);
        analytics.Analytics.RecordField("Score", score);
        analytics.Analytics.RecordField("BaitId", info.BaitId);
        analytics.Analytics.RecordField("RegionId", "Tournament");
        analytics.Analytics.RecordField("WaveNumber", Combat.InfiniteModeCurrentWave);
        if (isLastStage)
            TournamentAnalytics.RecordTournamentAttemptScore(
                analytics,
                MathHelper.SafeSum(score, player.Tournament.Data.GetValueOrDefault(tournament)?.Progress?.TotalScore ?? 0));

        player.Tournament.SubmitScore(
            lookup,
            tournament,
            division,
            roundIndex,
            Mission.Tier,
            isLastStage,
            score,
            context.PublicId,
            player.Inventory,
            context.VexoContext.LeaderboardService,
            context.Time);
        TournamentAnalytics.RecordTournamentPath(analytics, tournament, division, roundIndex, player, -1);
        if (isLastStage && round != null)
            HandleGacha(context, ged, round.AttemptGachaName, player.Level);
        else if (isLastStage)
            context.VexoContext.LoggingService.Error(() => $"No round was found for the reward of attempt {Mission.Id}");
        ReportProgress(context, ged);
        base.Execute(context);
    }
}
