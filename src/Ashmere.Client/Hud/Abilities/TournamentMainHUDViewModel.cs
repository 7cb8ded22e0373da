namespace Ashmere.UX;

/// <summary>What waits for the player at the cup.</summary>
public sealed class TournamentMainHUDViewModel : ViewModelBase
{
    public TournamentMainHUDViewModel(TournamentLookup tournamentLookup, int tournamentIndex, PlayerModel player, long time)
    {
        IsActive = tournamentLookup.TryGet(tournamentIndex, out var tournament) && tournament.GetState(time) == TournamentState.Ongoing;
        TicketAmount = IsActive ? player.GetItemAmount(tournamentLookup.GetTournamentTicketId(tournamentIndex)) : 0;
        RewardAmount = player.Tournament.PendingRewards.Count;
    }

    /// <summary>The cup is being played.</summary>
    public bool IsActive { get; }

    public int TicketAmount { get; }
    public int RewardAmount { get; }
    public int NotificationCount => TicketAmount + RewardAmount;
    public bool HasNotifications => NotificationCount > 0;
}
