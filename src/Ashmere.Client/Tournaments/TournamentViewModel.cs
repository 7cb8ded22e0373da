namespace Ashmere.UX.ViewModel.Tournament;

using Korvane.Sdk.Math;

/// <summary>Where the player stands in the cup today: what scores, what he brings, and what he has reached.</summary>
public sealed class TournamentViewModel : ViewModelBase
{
    private readonly TournamentController _controller;
    private readonly Action<string, object?>? _onAction;
    private readonly int _currentStageIndex;

    /// <param name="controller">Runs the cup.</param>
    /// <param name="context">The round.</param>
    /// <param name="isCardSelectionOpen">Whether the player chooses a card right now.</param>
    /// <param name="onAction">Hears what the player does, by name.</param>
    public TournamentViewModel(TournamentController controller, TournamentLeaderboardPath context, bool isCardSelectionOpen, Action<string, object?>? onAction)
    {
        (_controller, Context, IsCardSelectionOpen, _onAction) = (controller, context, isCardSelectionOpen, onAction);
        ArchivedContext = Player.GetPreviousArchivedContextOrInvalid(Lookup, context.TournamentIndex);
        Lookup.GetExistingOrEmpty(context, out var tournament, out var division, out var round);
        Lookup.GetExistingOrEmpty(ArchivedContext, out var archived, out var archivedDivision, out _);
        (Tournament, TournamentDivision, TournamentDivisionRound) = (tournament, division, round);
        (ArchivedTournamentName, ArchivedTournamentDivisionName) = (GetName(archived.LocalizationId), GetName(archivedDivision.LocalizationId));
        if (tournament.RequiresTickets)
            Ticket = new TournamentTicketViewModel(
                controller.Pipeline, GetStack(tournament.TicketItemId), Player,
                Player.GetNextTournamentTicketRegenerationTime(Lookup, context.TournamentIndex));
        UpdateThrowable();
        _currentStageIndex = round.IsValid ? controller.GetAttemptStageIndex(context) : 0;
        UpdateScoreMultipliers();
    }

    public TournamentLeaderboardPath Context { get; }

    /// <summary>How far the player came in the cup before this one.</summary>
    public TournamentLeaderboardPath ArchivedContext { get; }

    public Model.Tournament Tournament { get; }
    public TournamentDivision TournamentDivision { get; }
    public TournamentDivisionRound TournamentDivisionRound { get; }
    public string ArchivedTournamentName { get; }
    public string ArchivedTournamentDivisionName { get; }
    public bool HasArchivedContext => ArchivedContext.IsComplete;
    public string TournamentName => GetName(Tournament.LocalizationId);
    public string TournamentDivisionName => GetName(TournamentDivision.LocalizationId);
    public Model.TournamentState TournamentState => Tournament.GetState(Now);
    public TournamentDivisionState TournamentDivisionState => TournamentDivision.GetState(Now, useParticipableTimeRange: false);
    public TournamentDivisionRoundState TournamentDivisionRoundState => TournamentDivisionRound.GetState(Now);

    /// <summary>From 1.</summary>
    public int TournamentDivisionRoundIndex => Array.IndexOf(TournamentDivision.Rounds, TournamentDivisionRound) + 1;

    public string RoundText => TournamentDivisionRoundIndex == 0 ? "" : GetText("Tournament.Round", TournamentDivisionRoundIndex, TournamentDivision.Rounds.Length);

    /// <summary>When the next thing happens: the round begins, or nobody can play it any more.</summary>
    public long NextChange => TournamentDivisionRoundState switch
    {
        TournamentDivisionRoundState.ComingUp => TournamentDivisionRound.TimeRange.Start,
        TournamentDivisionRoundState.Ongoing => TournamentDivisionRound.PlayTimeRange.End,
        _ => TournamentDivisionRound.TimeRange.End,
    };

    public bool HasNextChange => TournamentDivisionRound.IsValid && NextChange > Now;

    /// <summary>Why nobody can play now.</summary>
    public string Notice
    {
        get
        {
            var state = IsCheckingTournamentDivisionRoundResults ? "Checking"
                : !TournamentDivisionRound.IsValid ? "None"
                : TournamentDivisionRoundState == TournamentDivisionRoundState.Ongoing ? "NoTeam"
                : TournamentDivisionRoundState.ToString();
            return GetText($"Tournament.State.{state}", DateTimeHelpers.PrettyDay(TournamentDivisionRound.TimeRange.Start));
        }
    }

    public bool HasNotice => IsCheckingTournamentDivisionRoundResults || !HasLoadout || TournamentDivisionRoundState != TournamentDivisionRoundState.Ongoing;

    /// <summary>The last round is over, and nobody knows yet who did best.</summary>
    public bool IsCheckingTournamentDivisionRoundResults => Player.Tournament.Data.GetValueOrDefault(Context.TournamentIndex)?.Progress?.IsExpectingLeaderboardResponse == true;

    public bool ShowLeaderboardNotification => _controller.HasLeaderboardChanged;
    public bool HasLoadout => Loadout != null;
    public bool CanPlay =>
        HasLoadout && !IsCheckingTournamentDivisionRoundResults && TournamentDivisionRoundState == TournamentDivisionRoundState.Ongoing && !IsCurrentStageHeroInjured;
    public bool IsCurrentStageHeroInjured => Loadout is { } loadout && _currentStageIndex < loadout.Companions.Count && IsInjured(loadout.Companions[_currentStageIndex]);
    public bool IsSomeoneInjured => Loadout?.Companions.Exists(IsInjured) == true;

    /// <summary>The stage that comes next, from 1.</summary>
    public int CurrentStageIndex => _currentStageIndex + 1;

    public string PlayStageButton => GetText("Tournament.PlayStageButton", CurrentStageIndex);

    /// <summary>Once an attempt has begun, its team stays as it is.</summary>
    public bool IsLoadoutSelectionLocked => _currentStageIndex != 0;

    public bool IsCardSelectionOpen { get; set; }
    public int AttemptCurrentScore => _controller.GetCurrentAttemptTotalScore(Context);
    public int RoundHighScore => _controller.GetCurrentRoundHighScore(Context);
    public string BestScore => TextHelpers.Prettify(RoundHighScore);

    /// <summary>What the team's scores are multiplied by.</summary>
    public double MultiplierTotalFactor { get; private set; } = 1;

    public string MultiplierText => FormatFactor(MultiplierTotalFactor);
    public List<ScoreMultiplierEntryViewModel> ScoreMultipliers { get; private set; } = [];
    public bool IsMultiplierTooltipOpen { get; private set; }
    public List<TournamentStageViewModel> Stages { get; set; } = [];

    public string FoodAmount => Player.GetItem(CurrencyHelpers.MedPack) == null ? "0/0" : AmountOf(CurrencyHelpers.MedPack);
    public Sprite? FoodIcon => SpriteDefinitions.Instance.Get(CurrencyHelpers.MedPack);
    public int HealingCost => Ged.Instance.GetConfig<int>("Healing.TeamCost");

    /// <summary>Null when the cup is free.</summary>
    public TournamentTicketViewModel? Ticket { get; }

    public string TicketAmount => Ticket == null ? "0/0" : AmountOf(Ticket.Id);
    public long NextTicket => Ticket?.NextRegeneration ?? 0;

    /// <summary>None comes to whoever has all that he can hold, nor after the cup.</summary>
    public bool IsNextTicketOnTheWay => Ticket != null && NextTicket > Now && NextTicket < Tournament.TimeRange.End
        && Player.GetItemAmount(Ticket.Id) < Player.GetItemSoftCap(Ticket.Id, Ged.Instance);

    public bool NeedsTicket => Ticket != null && !IsLoadoutSelectionLocked && !HasTournamentAttemptItem;
    public ItemViewModel? Throwable { get; private set; }
    public string ThrowableAmount => Throwable == null ? "0/0" : AmountOf(Throwable.Id);
    public Sprite? ThrowableIcon => Throwable?.Icon;
    public bool HasTournamentTicketItem => Player.HasTournamentTicketItem(Lookup, Context.TournamentIndex);
    public bool HasTournamentAttemptItem => Player.HasTournamentAttemptItem(Lookup, Context.TournamentIndex);

    private static TournamentLookup Lookup => Ged.Instance.TournamentLookup;

    private PlayerModel Player => _controller.PlayerController.Player;

    private TournamentLoadout? Loadout => Player.GetTournamentLoadOut(Context.TournamentIndex);

    private long Now => _controller.Pipeline.Time;

    public static string FormatFactor(double factor) => "×" + factor.ToString("0.##", Localization.Instance.Culture);

    /// <summary>Looks anew at what of the round's wishes the team fulfils.</summary>
    public void UpdateScoreMultipliers()
    {
        (ScoreMultipliers, MultiplierTotalFactor) = ([], 1);
        if (Loadout is not { } loadout)
            return;
        MultiplierTotalFactor = (double)loadout.CalculateHooksMultipliers(Ged.Instance, TournamentDivisionRound.GetHooksInLists(null));
        foreach ((var hook, var multiplier) in TournamentDivisionRound.GetHooksInLists(null))
            ScoreMultipliers.Add(new ScoreMultiplierEntryViewModel(GetName($"Hook.{hook}.Name"), (double)multiplier, _controller.IsHookActiveWithLoadout(Context, hook)));
    }

    public void ForceClickMultiplier() => Event("OnMultiplierClick", null, null);

    public void ForceExitClickMultiplier() => Event("OnMultiplierExitClick", null, null);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action is "OnMultiplierClick" or "OnMultiplierExitClick")
            IsMultiplierTooltipOpen = action == "OnMultiplierClick" && _onAction != null;
        if (action == "OnThrowableClick" && _onAction != null)
        {
            PlayerModelClientHelpers.ChooseNextThrowable(Player, _controller.Pipeline);
            UpdateThrowable();
        }

        _onAction?.Invoke(action, item);
    }

    private void UpdateThrowable() => Throwable = string.IsNullOrEmpty(Player.CurrentThrowableId)
        ? null : new ItemViewModel(_controller.Pipeline, GetStack(Player.CurrentThrowableId), Player, null, null, false, false, false);

    /// <summary>How many the player has of those that he can gather by himself.</summary>
    private string AmountOf(string itemId) => $"{Player.GetItemAmount(itemId)}/{Player.GetItemSoftCap(itemId, Ged.Instance)}";

    private static string GetName(string id) => id.Length == 0 ? "" : Localization.Instance.GetUnformattedText(id);

    private static string GetText(string id, params object[] values) => Localization.Instance.GetText(id, values);

    private ItemModel GetStack(string id) => Player.GetItem(id) ?? new ItemModel { Id = id };

    private bool IsInjured(string heroId) => Player.GetHero(heroId)?.FatiguedUntilUtcUnixMs > Now;
}
