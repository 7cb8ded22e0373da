namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>How a round ended for the player.</summary>
public sealed class TournamentRoundResultViewModel : ViewModelBase
{
    private const int WorseAtFirst = 30;

    private readonly Action? _onCloseClick;

    /// <param name="tournamentLookup">All cups.</param>
    /// <param name="tournamentContext">The round.</param>
    /// <param name="nextTournamentContext">Where it leads to.</param>
    /// <param name="playerRank">From 0; −1 for none.</param>
    /// <param name="playerWasPromoted">He goes on to the next division.</param>
    /// <param name="team">Those who fought for it, by their ids.</param>
    /// <param name="hasReward">Something waits to be opened.</param>
    /// <param name="onCloseClick">He has seen it.</param>
    public TournamentRoundResultViewModel(
        TournamentLookup tournamentLookup, TournamentLeaderboardPath tournamentContext, TournamentLeaderboardPath nextTournamentContext, int playerRank, bool playerWasPromoted,
        IReadOnlyList<string> team, bool hasReward, Action? onCloseClick)
    {
        (PlayerRank, PlayerWasPromoted, Team, HasReward, _onCloseClick) = (playerRank + 1, playerWasPromoted, team, hasReward, onCloseClick);
        tournamentLookup.GetExistingOrEmpty(tournamentContext, out _, out var division, out var round);
        tournamentLookup.GetExistingOrEmpty(nextTournamentContext, out _, out var next, out _);
        (TournamentDivision, NextTournamentDivision) = (division, next);
        IsLastTournamentDivisionRound = division.Rounds.LastOrDefault() == round;
    }

    public TournamentDivision TournamentDivision { get; }
    public TournamentDivision NextTournamentDivision { get; }
    public string TournamentDivisionName => GetName(TournamentDivision);
    public string NextTournamentDivisionName => GetName(NextTournamentDivision);

    /// <summary>From 1; 0 for none.</summary>
    public int PlayerRank { get; }

    public bool HasPlayerRank => PlayerRank > 0;

    /// <summary>Counts down to the rank.</summary>
    public MviValueAnimator.AnimationValues CountedRank => new() { StartValue = PlayerRank + WorseAtFirst, EndValue = PlayerRank };

    public IReadOnlyList<string> Team { get; }
    public bool PlayerWasPromoted { get; }
    public bool IsLastTournamentDivisionRound { get; }
    public bool HasReward { get; }
    public string Title => PlayerWasPromoted ? GetText("TournamentRoundResultPopup.Promoted", NextTournamentDivisionName) : TournamentDivisionName;
    public string RankText => HasPlayerRank ? GetText("TournamentRoundResultPopup.Rank", PlayerRank, TournamentDivisionName) : GetText("TournamentRoundResultPopup.Missed");

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "OnCloseClick")
            _onCloseClick?.Invoke();
    }

    private static string GetName(TournamentDivision division) => division.LocalizationId.Length == 0 ? "" : Localization.Instance.GetUnformattedText(division.LocalizationId);

    private static string GetText(string id, params object[] values) => Localization.Instance.GetText(id, values);
}
