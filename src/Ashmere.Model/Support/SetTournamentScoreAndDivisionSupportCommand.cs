namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Puts the player into a division of a tournament and submits a score.</summary>
public sealed class SetTournamentScoreAndDivisionSupportCommand : PlayerSupportCommand
{
    /// <summary>Counted from 1, like the division.</summary>
    public int TournamentId;

    public int Division;

    /// <summary>Below 0 for none.</summary>
    public int HighScore;

    private const int LastMissionTier = 3;

    public override void Execute(ModelCommandContext context)
    {
        var (player, lookup) = (Player.Ref, context.GetGed().TournamentLookup);
        var log = context.VexoContext.LoggingService;
        var (tournamentIndex, divisionIndex) = (TournamentId - 1, Division - 1);
        if (!lookup.TryGet(tournamentIndex, divisionIndex, out var division))
        {
            log.Warn(() => $"Invalid Tournament Division {TournamentId}_{Division}");
            return;
        }

        var roundIndex = division.GetOngoingRoundIndex(context.Time);
        if (roundIndex < 0)
        {
            var state = division.GetState(context.Time, false);
            log.Warn(() => $"No Tournament Division Round Ongoing {TournamentId}_{Division}, RoundState:{state}");
            return;
        }

        player.Tournament.GetOrCreateData(tournamentIndex).Progress =
            new TournamentProgress(new TournamentProgressPath(divisionIndex, -1, -1));
        if (HighScore >= 0)
            player.Tournament.SubmitScore(
                lookup,
                tournamentIndex,
                divisionIndex,
                roundIndex,
                LastMissionTier,
                missionIsCompleted: true,
                HighScore,
                context.PublicId,
                player.Inventory,
                context.VexoContext.LeaderboardService,
                context.Time);
    }
}
