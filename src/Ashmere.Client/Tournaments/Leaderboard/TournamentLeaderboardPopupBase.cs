/*
 * Requests one leaderboard and shows it through a view model that is replaced at each step.
 * Initialize shows Loading or Prevented at once and, if allowed, submits a request. The answer
 * reaches OnLeaderboardReceived, which shows Failed for null, or else looks up players, portraits
 * and guilds and then shows Complete. _leaderboardRequest is the request still awaited, and both
 * callbacks give up when it is no longer theirs. What the player clicks comes back through
 * OnAction.
 */
namespace Ashmere.UX.Popup.Tournament;

using Ashmere.UX.ViewModel.Tournament;

/// <summary>Shows one leaderboard, as soon as the backend has answered.</summary>
public abstract class TournamentLeaderboardPopupBase : PopupBase
{
    private const string HighscoreAchieved = "Tournament.LastRoundHighscoreWasAchieved";

    /// <summary>
    /// Null when nothing is awaited. It stays set until the player infos have arrived too, so that
    /// closing the popup or calling Initialize again in between makes the late callback return
    /// without effect.
    /// </summary>
    private TournamentLeaderboardRequest? _leaderboardRequest;

    public MviController Binding { get; set; } = null!;

    /// <summary>Dresses what stands behind the list.</summary>
    public TournamentLandingPageEnvironmentController? Environment { get; set; }

    protected TournamentController? Controller { get; private set; }

    protected TournamentLeaderboardViewModel? ViewModel { get; private set; }

    private CommandPipeline Pipeline => Controller!.Pipeline;

    public void Initialize(TournamentController tournamentController, TournamentLeaderboardPath path)
    {
        // Comes before Controller is replaced, because a request has to be cancelled at the
        // controller it was submitted to.
        CancelRequest();
        Controller = tournamentController;
        var ged = Ged.Instance;
        var time = Pipeline.Time;
        var player = Controller.PlayerController.Player.Tournament;
        var canRequest = player.CanRequestLeaderboard(ged.TournamentLookup, path, time);
        var top = ged.TournamentLookup.GetTopLeaderboardPathClamped(path.TournamentIndex, time);
        // There is no point in a way to the top from the top itself, nor to one that may not be
        // requested. The view model offers it only for a complete path.
        if (top == path || !player.CanRequestLeaderboard(ged.TournamentLookup, top, time))
            top = TournamentLeaderboardPath.Invalid;
        Environment?.UpdateEnvironment(path);
        // Must come before SubmitRequest: the callbacks read ViewModel, which is null on the first
        // opening until Show has run.
        Show(path, top, canRequest ? TournamentLeaderboardLoadState.Loading : TournamentLeaderboardLoadState.Prevented, []);
        if (canRequest)
        {
            // The callback has to know its own request, so the variable is declared before the
            // lambda captures it. It and the field are both set before the request is submitted.
            TournamentLeaderboardRequest request = null!;
            _leaderboardRequest = request = new TournamentLeaderboardRequest(
                path, ged.GetConfig<int>("Tournament.Leaderboard.Request.Size"), ged.GetConfig<int>("Tournament.Leaderboard.Request.Retries"),
                ged.GetConfig<long>("Tournament.Leaderboard.Request.TryLifespan"), time, response => OnLeaderboardReceived(request, response));
            Controller.LeaderboardController.SubmitRequest(request);
        }

        // Opening the leaderboard that the stored note names uses the note up, even when the
        // request was prevented. A note for another path stays.
        var preferences = World.Use<Preferences>();
        if (preferences.GetText(HighscoreAchieved) == path.ToPreferenceString())
            preferences.Delete(HighscoreAchieved);
        // Removing the handler first keeps a second Initialize with the same controller from
        // subscribing twice.
        Controller.OnEvent -= OnEvent;
        Controller.OnEvent += OnEvent;
    }

    /// <summary>Who has left takes no answer any more, however he left.</summary>
    public override void OnClose()
    {
        base.OnClose();
        PopupManager.Instance.Close<Tooltip>();
        CancelRequest();
        Controller?.OnEvent -= OnEvent;
    }

    private void CancelRequest()
    {
        if (_leaderboardRequest is not { } awaited)
            return;
        // Compares references, as the request class defines no equality, so another request for
        // the same path is left alone.
        Controller!.LeaderboardController.CancelRequests(request => request == awaited);
        _leaderboardRequest = null;
    }

    private void OnEvent(TournamentLeaderboardPath context, TournamentEvent evt)
    {
        // The view model reads the round's state from the clock at each access. Marking it dirty
        // lets that be read anew without requesting the rows again.
        if (evt.Type is TournamentEventType.TournamentDivisionRoundStarted or TournamentEventType.TournamentDivisionRoundPlayFreezeStarted
            or TournamentEventType.TournamentDivisionRoundScoreFreezeStarted or TournamentEventType.TournamentDivisionRoundEnded)
            ViewModel?.MarkDirty();
    }

    private void OnLeaderboardReceived(TournamentLeaderboardRequest request, TournamentLeaderboardResponse? response)
    {
        if (request != _leaderboardRequest)
            return;
        if (response == null)
        {
            _leaderboardRequest = null;
            // The top path was settled in Initialize and is carried over from the view model that
            // is about to be replaced.
            Show(request.Path, ViewModel!.TournamentTopContext, TournamentLeaderboardLoadState.Failed, []);
            return;
        }

        // The rows are put together by index below, so the infos must come back in the order of
        // these ids, one for each.
        Guid[] ids = [.. response.Entries.Select(entry => entry.PlayerId)];
        Controller!.PlayerInfoController.GetPlayerAndGuildInfos(ids, Controller.GuildController, (portraits, players, guilds) =>
        {
            // Names take a while, too.
            if (request != _leaderboardRequest)
                return;
            _leaderboardRequest = null;
            Show(request.Path, ViewModel!.TournamentTopContext, TournamentLeaderboardLoadState.Complete,
                [.. response.Entries.Select((entry, i) => new TournamentLeaderboardEntryViewModel.Row(players[i], portraits[i], guilds[i], entry.Score))]);
        });
    }

    private void Show(
        TournamentLeaderboardPath path, TournamentLeaderboardPath top, TournamentLeaderboardLoadState state,
        IReadOnlyList<TournamentLeaderboardEntryViewModel.Row> rows)
    {
        ViewModel = new TournamentLeaderboardViewModel(Pipeline, path, state, rows, top, Ged.Instance.Gacha ?? [], OnAction);
        Binding.Bind(ViewModel);
    }

    /// <summary>
    /// Actions are told apart by name and, for those on a row or a division, by the type of the
    /// item too. Whatever doesn't match is ignored.
    /// </summary>
    private void OnAction(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "OnTopClick":
                PopupManager.Instance.Close<Tooltip>();
                PopupManager.Instance.Open<TournamentTopLeaderboardPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(
                    Controller!, ViewModel!.TournamentTopContext));
                break;
            case "OnShowRewardsClick":
                PopupManager.Instance.Open<TournamentRewardsPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(Controller!, ViewModel!.TournamentContext));
                break;
            case "OnEntryClick" when item is TournamentLeaderboardEntryViewModel entry:
                PopupManager.Instance.Open<PlayerProfilePopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
                    popup.Init(entry.PlayerId, Controller!.PlayerInfoController, Controller.GuildController, isReadonly: entry.IsSelf));
                break;
            case "OnEntryRewardClick" when item is TournamentLeaderboardEntryViewModel entry:
                Tooltip.Explain(sender!.Owner, entry.RewardName);
                break;
            case "OnTournamentDivisionClick" when item is TournamentLeaderboardDivisionViewModel division:
                Tooltip.Explain(sender!.Owner, division.Name);
                break;
            case "OnCloseClick":
                PopupManager.Instance.Close(this);
                break;
        }
    }
}
