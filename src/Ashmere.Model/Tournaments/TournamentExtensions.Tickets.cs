namespace Ashmere.Model;

// A ticket buys an attempt, and the last stage of the attempt uses it up. Some tournaments are free.
public static partial class TournamentExtensions
{
    /// <summary>The item that buys an attempt; empty when none is needed.</summary>
    public static string GetTournamentTicketId(this TournamentLookup tournamentLookup, int tournamentIndex) =>
        tournamentLookup.TryGet(tournamentIndex, out var tournament) ? tournament.TicketItemId : "";

    /// <param name="ticketItem">Null when the tournament is free.</param>
    public static bool TryGetTournamentTicketItem(
        this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex, out ItemModel? ticketItem)
    {
        ticketItem = null;
        if (!tournamentLookup.TryGet(tournamentIndex, out var tournament))
            return false;
        if (tournament.TicketItemId == "")
            return true;
        ticketItem = player.GetItem(tournament.TicketItemId) is { Amount: > 0 } stack ? stack : null;
        return ticketItem != null;
    }

    public static bool HasTournamentTicketItem(
        this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex) =>
        player.TryGetTournamentTicketItem(tournamentLookup, tournamentIndex, out _);

    /// <summary>Whether the player may go on with an attempt, or begin one without a ticket.</summary>
    public static bool HasTournamentAttemptItem(
        this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex) =>
        tournamentLookup.TryGet(tournamentIndex, out var tournament)
        && (tournament.TicketItemId == "" || player.Tournament.Data.GetValueOrDefault(tournamentIndex)?.CanAttempt == true);

    public static void ConsumeTournamentTicketItem(
        this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex)
    {
        if (player.HasTournamentAttemptItem(tournamentLookup, tournamentIndex))
            throw new InvalidOperationException("Player has already been granted an attempt to play in this tournament.");
        if (!player.TryGetTournamentTicketItem(tournamentLookup, tournamentIndex, out var ticket))
            throw new InvalidOperationException(
                "Player doesn't have a ticket for that tournament or that tournament doesn't exist.");
        ticket!.ConsumeAmount(1);
        player.Tournament.GetOrCreateData(tournamentIndex).CanAttempt = true;
    }

    public static bool ConsumeTournamentAttemptItem(
        this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex, bool throwExceptionIfNotPresent)
    {
        if (!player.HasTournamentAttemptItem(tournamentLookup, tournamentIndex))
            return throwExceptionIfNotPresent
                ? throw new AccessViolationException(
                    "Player wasn't granted an attempt for that tournament or the tournament doesn't exist.")
                : false;
        if (player.Tournament.Data.TryGetValue(tournamentIndex, out var data))
            data.CanAttempt = false;
        return true;
    }

    /// <summary>Called after each stage. Fails for a player without an attempt.</summary>
    public static void RequireTournamentAttemptItem(
        this PlayerModel player, TournamentLookup tournamentLookup, int tournamentIndex, bool missionIsCompleted)
    {
        if (missionIsCompleted)
            player.ConsumeTournamentAttemptItem(tournamentLookup, tournamentIndex, true);
        else if (!player.HasTournamentAttemptItem(tournamentLookup, tournamentIndex))
            throw new AccessViolationException("Player wasn't granted an attempt for this tournament.");
    }
}
