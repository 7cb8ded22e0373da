/*
 * Sets the companions and weapons a player takes into a tournament round. Execute checks that the
 * tournament is running, hands the loadout to the player, checks that the round fits the player's
 * progress, and records the choice for analytics. A failed check ends the command with an
 * exception.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SetTournamentLoadoutCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int TournamentIndex;
    public int TournamentDivisionIndex;
    public int TournamentDivisionRoundIndex;
    public List<string> Companions = null!;
    public List<string> Weapons = null!;

    /// <summary>
    /// Leaves the player and both lists null, so they must be filled before Execute.
    /// </summary>
    public SetTournamentLoadoutCommand() { }

    /// <summary>
    /// The lists are kept, not copied: a later change by the caller shows in the command.
    /// </summary>
    public SetTournamentLoadoutCommand(
        PlayerModel player,
        int tournamentIndex,
        int tournamentDivisionIndex,
        int tournamentDivisionRoundIndex,
        List<string> companions,
        List<string> weapons)
    {
        Player = new ModelRef<PlayerModel>(player);
        TournamentIndex = tournamentIndex;
        TournamentDivisionIndex = tournamentDivisionIndex;
        TournamentDivisionRoundIndex = tournamentDivisionRoundIndex;
        Companions = companions;
        Weapons = weapons;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        // A tournament that is still coming up is refused too, not just one that is over.
        if (!ged.TournamentLookup.TryGet(TournamentIndex, out var tournament)
            || tournament.GetState(context.Time) != TournamentState.Ongoing)
            throw new AccessViolationException($"Tournament {TournamentIndex} doesn't exist or has ended.");

        var loadout = player.SetTournamentLoadOut(TournamentIndex, Companions, Weapons);

        // Whoever isn't in a round yet may enter any round of the division, newcomers of the lowest one.
        var path = player.Tournament.Data[TournamentIndex].Progress?.Path ?? new TournamentProgressPath(-1, -1, -1);
        // A newcomer's path of -1, -1, -1 counts as division 0 and leaves the round open. A player
        // in division 2, round 1 is held to exactly that pair. The round must exist in the game
        // data as well.
        if (Math.Max(0, path.DivisionIndex) != TournamentDivisionIndex
            || (path.DivisionRoundIndex >= 0 && path.DivisionRoundIndex != TournamentDivisionRoundIndex)
            || !ged.TournamentLookup.TryGet(
                TournamentIndex, TournamentDivisionIndex, TournamentDivisionRoundIndex, out var round))
            throw new AccessViolationException(
                $"Tournament round {TournamentIndex}_{TournamentDivisionIndex}_{TournamentDivisionRoundIndex} "
                + "either doesn't exist or is unexpected");

        var analytics = context.AnalyticsManager;
        var multiplier = loadout.CalculateHooksMultipliers(ged, round.GetHooksInLists(null));
        // The -1 has the group taken from the player's progress; without progress no group is
        // recorded.
        TournamentAnalytics.RecordTournamentPath(
            analytics, TournamentIndex, TournamentDivisionIndex, TournamentDivisionRoundIndex, player, -1);
        TournamentAnalytics.RecordTournamentLoadoutMultiplier(analytics, multiplier);
        TournamentAnalytics.RecordTournamentLoadoutComposition(analytics, loadout.ToCSVString());
    }
}
