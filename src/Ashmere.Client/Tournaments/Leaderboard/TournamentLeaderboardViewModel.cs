/*
 * Splits the rows of a leaderboard into promoted and remaining players, gives each a rank and the
 * chest for it, and derives the texts and lists to be shown. Rows, load state and divisions are
 * fixed in the constructor, so a new load state needs a new instance, while the round's state
 * follows the pipeline's clock. First, Second, Third and the two Listed lists draw on the same
 * entries, parted by whether the rank has a style of its own. Actions are handed on to the
 * callback unaltered.
 */
namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>
/// Prevented means that no request was made, Failed that one ended without an answer. The popup
/// passes rows only with Complete.
/// </summary>
public enum TournamentLeaderboardLoadState : byte
{
    Loading = 0,
    Prevented = 1,
    Failed = 2,
    Complete = 3,
}

/// <summary>The players of one group in one round, and what each place brings.</summary>
public sealed class TournamentLeaderboardViewModel : ViewModelBase
{
    /// <summary>
    /// Kept for its clock, which TournamentDivisionRoundState asks at each access.
    /// </summary>
    private readonly CommandPipeline _pipeline;
    private readonly Action<string, object?, MviBindingBase?>? _onAction;

    /// <param name="pipeline">The session.</param>
    /// <param name="context">The leaderboard.</param>
    /// <param name="state">How far it has come.</param>
    /// <param name="rows">The best first; nobody as long as it isn't complete.</param>
    /// <param name="topContext">That of the top division, or an invalid one.</param>
    /// <param name="gachas">All chests.</param>
    /// <param name="onAction">Hears what the player does, by name.</param>
    public TournamentLeaderboardViewModel(
        CommandPipeline pipeline, TournamentLeaderboardPath context, TournamentLeaderboardLoadState state, IReadOnlyList<TournamentLeaderboardEntryViewModel.Row> rows,
        TournamentLeaderboardPath topContext, List<Gacha> gachas, Action<string, object?, MviBindingBase?>? onAction)
    {
        (_pipeline, TournamentContext, TournamentLeaderboardLoadState, TournamentTopContext, _onAction) = (pipeline, context, state, topContext, onAction);
        Ged.Instance.TournamentLookup.GetExistingOrEmpty(context, out var tournament, out var division, out var round);
        (Tournament, TournamentDivision, TournamentDivisionRound) = (tournament, division, round);
        // The division of the context counts as the current one here, so those before it show as
        // completed unless they are still coming up.
        TournamentDivisions = [.. tournament.Divisions.Select((_, i) => new TournamentLeaderboardDivisionViewModel(tournament, i, context.TournamentDivisionIndex, pipeline.Time))];
        // The length is checked first because [^1] throws on an empty array.
        IsLastTournamentDivisionRound = division.Rounds.Length > 0 && division.Rounds[^1] == round;
        // There may be fewer players than promotions. With 10 promotions and 7 rows, all 7 are
        // promoted and Entries stays empty; with 30 rows, ranks 1 to 10 are promoted and 11 to 30
        // are not.
        var promoted = Math.Min(round.PromotionsPerGroup, rows.Count);
        PromotedEntries = [.. rows.Take(promoted).Select((row, i) => MakeEntry(i, row, division.PromotionGachaName, isLastRound: false))];
        // The final chest takes both: the last round of the division and nobody promoted. Without
        // rows promoted is 0 as well, but then no entry is made from it.
        var isFinal = promoted == 0 && IsLastTournamentDivisionRound;
        // Select counts from 0 again after Skip, so promoted is added. With 10 promoted, the first
        // row here gets place 10 and thus rank 11.
        Entries = [.. rows.Skip(promoted).Select((row, i) => MakeEntry(promoted + i, row, isFinal ? division.FinalGachaName : division.ConsolationGachaName, isFinal))];

        TournamentLeaderboardEntryViewModel MakeEntry(int place, TournamentLeaderboardEntryViewModel.Row row, string gachaName, bool isLastRound) =>
            new(place + 1, row, pipeline.PublicId, gachas, gachaName, isLastRound);
    }

    public TournamentLeaderboardPath TournamentContext { get; }
    public Model.Tournament Tournament { get; }
    public TournamentDivision TournamentDivision { get; }
    public TournamentDivisionRound TournamentDivisionRound { get; }
    public TournamentLeaderboardLoadState TournamentLeaderboardLoadState { get; }
    public bool IsLoading => TournamentLeaderboardLoadState == TournamentLeaderboardLoadState.Loading;

    /// <summary>Why there is nobody to see, or nobody else.</summary>
    public string Notice => TournamentLeaderboardLoadState switch
    {
        TournamentLeaderboardLoadState.Prevented => GetText("TournamentLeaderboardPopup.Prevented"),
        TournamentLeaderboardLoadState.Failed => GetText("TournamentLeaderboardPopup.Failed"),
        TournamentLeaderboardLoadState.Complete when PromotedEntries.Length + Entries.Length == 0 => GetText("TournamentLeaderboardPopup.Nobody"),
        TournamentLeaderboardLoadState.Complete when ListedPromoted.Count + ListedEntries.Count == 0 => GetText("Leaderboard.NobodyBelow"),
        _ => "",
    };

    public bool HasNotice => Notice.Length > 0;

    /// <summary>Those who go on to the next division.</summary>
    public TournamentLeaderboardEntryViewModel[] PromotedEntries { get; }

    /// <summary>
    /// Whoever isn't promoted, with ranks that go on where PromotedEntries ends.
    /// </summary>
    public TournamentLeaderboardEntryViewModel[] Entries { get; }

    /// <summary>Whoever stands on each stone over the list; nobody when there are too few players.</summary>
    public List<TournamentLeaderboardEntryViewModel> First => Stylized(1);
    public List<TournamentLeaderboardEntryViewModel> Second => Stylized(2);
    public List<TournamentLeaderboardEntryViewModel> Third => Stylized(3);

    /// <summary>All others, with a line where the promoted ones end.</summary>
    public List<TournamentLeaderboardEntryViewModel> ListedPromoted => [.. PromotedEntries.Where(entry => !entry.PlayerRankStylized)];
    /// <summary>
    /// When everybody there has a styled rank, both lists are empty although there are players.
    /// Notice has a text of its own for that.
    /// </summary>
    public List<TournamentLeaderboardEntryViewModel> ListedEntries => [.. Entries.Where(entry => !entry.PlayerRankStylized)];

    /// <summary>The player's own row, if he is there.</summary>
    public List<TournamentLeaderboardEntryViewModel> Own => [.. All.Where(entry => entry.IsSelf)];

    public TournamentLeaderboardPath TournamentTopContext { get; }
    /// <summary>
    /// False for the invalid path that the popup passes when there is no other top leaderboard to
    /// go to.
    /// </summary>
    public bool CanViewTournamentTopDivision => TournamentTopContext.IsComplete;
    public bool IsLastTournamentDivisionRound { get; }
    public TournamentDivisionRoundState TournamentDivisionRoundState => TournamentDivisionRound.GetState(_pipeline.Time);
    public string TournamentName => Tournament.LocalizationId.Length == 0 ? "" : Localization.Instance.GetUnformattedText(Tournament.LocalizationId);
    /// <summary>
    /// The index counts from 0 and the text from 1: index 0 in a division of 3 rounds passes 1 and
    /// 3.
    /// </summary>
    public string RoundText => GetText("Tournament.Round", TournamentContext.TournamentDivisionRoundIndex + 1, TournamentDivision.Rounds.Length);
    public long RoundEnd => TournamentDivisionRound.PlayTimeRange.End;
    public bool IsRoundOngoing => TournamentDivisionRoundState == TournamentDivisionRoundState.Ongoing;
    public TournamentLeaderboardDivisionViewModel[] TournamentDivisions { get; }

    /// <summary>More than there is room for.</summary>
    public bool CanScrollDivisions => TournamentDivisions.Length > 5;

    /// <summary>
    /// The share of the way along the divisions: index 3 of 8 gives 0.375. Without the cast,
    /// integer division would give 0 for each index below the length. Five divisions or fewer give
    /// 0 and are never divided by, which covers an empty array.
    /// </summary>
    public float DefaultDivisionScroll => CanScrollDivisions ? Math.Clamp((float)TournamentContext.TournamentDivisionIndex / TournamentDivisions.Length, 0, 1) : 0;

    /// <summary>What the best can reach, or nothing.</summary>
    public string Promotions => !TournamentDivisionRound.HasPromotions ? ""
        : GetText("TournamentLeaderboardPopup.Promotions", TournamentDivisionRound.PromotionsPerGroup, TournamentDivisions[TournamentContext.TournamentDivisionIndex + 1].Name);

    /// <summary>
    /// Promotions relies on this before it reads the name of the next division, so a round with
    /// promotions needs a division after its own.
    /// </summary>
    public bool HasPromotions => TournamentDivisionRound.HasPromotions;

    /// <summary>
    /// In order of rank, since the promoted ones hold the first places.
    /// </summary>
    private IEnumerable<TournamentLeaderboardEntryViewModel> All => PromotedEntries.Concat(Entries);

    public override void Event(string action, object? item, MviBindingBase? sender) => _onAction?.Invoke(action, item, sender);

    private static string GetText(string id, params object[] values) => Localization.Instance.GetText(id, values);

    /// <summary>
    /// Empty when nobody has the rank or when it has no style. An entry of rank 3 without a style
    /// therefore stays in the list below instead of turning up in Third.
    /// </summary>
    private List<TournamentLeaderboardEntryViewModel> Stylized(int rank) => [.. All.Where(entry => entry.PlayerRank == rank && entry.PlayerRankStylized)];
}
