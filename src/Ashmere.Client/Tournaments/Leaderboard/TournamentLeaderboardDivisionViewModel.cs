/*
 * Settles in the constructor how one division looks beside the current one: locked, completed or
 * unlocked. Nothing is updated afterwards, so a later time or another current division needs a new
 * instance.
 */
namespace Ashmere.UX.ViewModel.Tournament;

public enum TournamentLeaderboardDivisionState : byte
{
    Unlocked = 0,
    Completed = 1,
    Locked = 2,
}

/// <summary>A division on the way up.</summary>
public sealed class TournamentLeaderboardDivisionViewModel : ViewModelBase
{
    public TournamentLeaderboardDivisionViewModel(Model.Tournament tournament, int tournamentDivisionIndex, int tournamentCurrentDivisionIndex, long time)
    {
        TournamentDivision = tournament.Divisions[tournamentDivisionIndex];
        IsCurrent = tournamentDivisionIndex == tournamentCurrentDivisionIndex;
        Name = Localization.Instance.GetUnformattedText(TournamentDivision.LocalizationId);
        // ComingUp is asked first and outweighs the order. With current index 2, divisions 0 and 1
        // are Completed and those from 2 on Unlocked, but one that is ComingUp at the given time
        // is Locked at either side.
        TournamentDivisionState = TournamentDivision.GetState(time, useParticipableTimeRange: true) == Model.TournamentDivisionState.ComingUp
            ? TournamentLeaderboardDivisionState.Locked
            : tournamentDivisionIndex < tournamentCurrentDivisionIndex ? TournamentLeaderboardDivisionState.Completed : TournamentLeaderboardDivisionState.Unlocked;
    }

    public TournamentDivision TournamentDivision { get; }
    public TournamentLeaderboardDivisionState TournamentDivisionState { get; }
    public bool IsLocked => TournamentDivisionState == TournamentLeaderboardDivisionState.Locked;
    public bool IsCompleted => TournamentDivisionState == TournamentLeaderboardDivisionState.Completed;
    public bool IsCurrent { get; }
    public string Name { get; }
}
