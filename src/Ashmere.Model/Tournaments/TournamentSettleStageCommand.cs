namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// For a stage in the middle of which the game has ended. In its first wave nothing was won or lost yet, so it can be played
/// again. After that it is like running from it: the score stands, and so nobody gets rid of a bad one.
/// </summary>
public sealed class TournamentSettleStageCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public TournamentSettleStageCommand() { }

    public TournamentSettleStageCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var lookup = context.GetGed().TournamentLookup;
        var stage = player.Tournament.FindInterruptedStage(lookup, context.Time) ?? throw new AccessViolationException();
        TournamentParser.TryParseMissionId(stage.MissionId, out var tournament, out var division, out var round, out var attempt);
        player.Tournament.Data[tournament].RunningStage = null;
        // Whoever comes back after the end of a round may find another one in its place.
        if (player.GetCurrentMissionIndices(lookup, tournament, context.Time) != (division, round, attempt))
            return;
        if (stage.Score > 0 && player.HasTournamentAttemptItem(lookup, tournament))
            Count(context, stage, tournament, division, round);
        else
            Reopen(stage);
    }

    /// <summary>For a companion as rested as he was.</summary>
    private void Reopen(TournamentRunningStage stage)
    {
        var player = Player.Ref;
        if (!player.VisitedMissions.TryGetValue($"{TournamentConstants.TournamentRegionId}/{stage.MissionId}", out var mission))
            return;
        player.GetHero(mission.ForcedCompanionId)?.FatiguedUntilUtcUnixMs = 0;
        mission.Tier = stage.Stage - 1;
        player.GetBaitInfoById(mission.Id, mission.Difficulty, Guid.Empty, addIfNotFound: true)!.Tries = mission.Tier;
    }

    private void Count(ModelCommandContext context, TournamentRunningStage stage, int tournament, int division, int round)
    {
        var player = Player.Ref;
        var lookup = context.GetGed().TournamentLookup;
        var isLast = stage.Stage >= TournamentConstants.NumberOfAttemptStages;
        player.RequireTournamentAttemptItem(lookup, tournament, isLast);
        player.Tournament.SubmitScore(
            lookup, tournament, division, round, stage.Stage, isLast, stage.Score, context.PublicId, player.Inventory,
            context.VexoContext.LeaderboardService, context.Time);
        if (!isLast || !lookup.TryGet(tournament, division, round, out var played))
            return;
        var random = player.MissionEndGachaRandom ??= new RandomModel(stage.MissionId.GetFnv1aHashCode());
        EndMissionCommand.Award(context, Player, context
            .CreateGachaGenerator(player, played.AttemptGachaName, player.Level, random.State, GachaSource.EndMission).GetGacha());
        random.Next();
    }
}
