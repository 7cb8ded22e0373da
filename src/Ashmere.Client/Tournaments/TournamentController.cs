namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Globalization;
using Vexo.Sdk;

/// <summary>
/// Keeps the player's tournament going: runs what is due, asks how rounds ended, and tells the screens what happens. While a
/// stage is being fought, all of that waits.
/// </summary>
public sealed partial class TournamentController
{
    private const string HighscoreKey = "Tournament.LastRoundHighscoreWasAchieved";
    private const long SearchEveryMs = 1000;

    private readonly PriorityQueue<TournamentEvent, TournamentEvent> _events = new();
    private readonly OrderedDictionary<string, int> _incomingRanks = [];
    private FrameRoutine? _update;
    private long _lastExpiration, _responseLifespan, _roundEndInterval, _nextSearch;
    private bool _isUnlocked, _expiresLeaderboards, _ticketsChanged, _rewardDequeued, _loadoutChanged, _reschedules;
    private PushNotificationState _pushNotifications;

    public event Action<TournamentLeaderboardPath, TournamentEvent>? OnEvent;

    private enum PushNotificationState : byte
    {
        Unscheduling = 0,
        Unscheduled = 1,
        Scheduling = 2,
        Scheduled = 3,
    }

    public CommandPipeline Pipeline { get; private set; } = null!;
    public PlayerController PlayerController { get; private set; } = null!;
    public PlayerInfoController PlayerInfoController { get; private set; } = null!;
    public GuildController GuildController { get; private set; } = null!;
    public TournamentLeaderboardController LeaderboardController { get; private set; } = null!;

    /// <summary>The round that the player is in or will enter.</summary>
    public TournamentLeaderboardPath Context { get; private set; } = TournamentLeaderboardPath.Invalid;

    /// <summary>From the start of a stage until the player is back at the tournament.</summary>
    public bool HasOngoingStage { get; private set; }

    /// <summary>The player has beaten himself in this round, and hasn't looked at its leaderboard since.</summary>
    public bool HasLeaderboardChanged => World.Current.Use<Preferences>().GetText(HighscoreKey) == Context.ToPreferenceString();

    private static TournamentLookup Lookup => Ged.Instance.TournamentLookup;

    private PlayerModel Player => PlayerController.Player;

    public void Initialize(CommandPipeline pipeline, PlayerController playerController, PlayerInfoController playerInfoController, GuildController guildController)
    {
        (Pipeline, PlayerController, PlayerInfoController, GuildController) = (pipeline, playerController, playerInfoController, guildController);
        LeaderboardController = new TournamentLeaderboardController(pipeline, playerController.Player);
        _responseLifespan = Ged.Instance.GetConfig<long>("Tournament.Leaderboard.Response.Lifespan");
        _roundEndInterval = Ged.Instance.GetConfig<long>(TournamentConstants.LeaderboardRequestRoundEndInterval);
        pipeline.OnLeaderboardGetEntryIndex += OnLeaderboardEntryIndexReceived;
        pipeline.OnCommandExecuted += OnCommandExecuted;
        playerController.InventoryLookup.OnTournamentTicketItemsChanged += OnTournamentTicketItemsChanged;
        Player.Tournament.ScoreSubmitted += OnScoreSubmitted;
        _update = FrameRoutineRunner.Instance.StartRoutine(Update());
    }

    public void Uninitialize()
    {
        if (_update == null)
            return;
        _update.Stop();
        _update = null;
        Pipeline.OnLeaderboardGetEntryIndex -= OnLeaderboardEntryIndexReceived;
        Pipeline.OnCommandExecuted -= OnCommandExecuted;
        PlayerController.InventoryLookup.OnTournamentTicketItemsChanged -= OnTournamentTicketItemsChanged;
        Player.Tournament.ScoreSubmitted -= OnScoreSubmitted;
        LeaderboardController.Uninitialize();
        _events.Clear();
        _incomingRanks.Clear();
        OnEvent = null;
        Context = TournamentLeaderboardPath.Invalid;
    }

    /// <summary>Takes the oldest reward that the player hasn't seen.</summary>
    public bool TryDequeuePendingReward(out TournamentReward? reward)
    {
        reward = Player.Tournament.PendingRewards.FirstOrDefault();
        if (reward == null)
            return false;
        Pipeline.ExecuteCommand(new TournamentDequeuePendingRewardCommand(Player));
        _rewardDequeued = true;
        return true;
    }

    public void OnScoreSubmitted(int tournament, int division, int round, TournamentScoreSubmissionResult result)
    {
        if (result != TournamentScoreSubmissionResult.SubmittedHighscore
            || (tournament, division, round) != (Context.TournamentIndex, Context.TournamentDivisionIndex, Context.TournamentDivisionRoundIndex))
            return;
        _expiresLeaderboards = true;
        World.Current.Use<Preferences>().Set(HighscoreKey, Context.ToPreferenceString());
    }

    public void OnTournamentTicketItemsChanged() => _ticketsChanged = true;

    public void OnLeaderboardEntryIndexReceived(long requestId, LeaderboardResponseStatus status, string leaderboardId, string entryId, int entryIndex)
    {
        if (status is LeaderboardResponseStatus.OK or LeaderboardResponseStatus.NotFound
            && FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.Tournament)
            && Player.Tournament.IsRequiredLeaderboard(Lookup, leaderboardId))
            _incomingRanks.TryAdd(leaderboardId, entryIndex);
    }

    /// <summary>Anything that a command changes may bring something due.</summary>
    private void OnCommandExecuted(IModelCommand command) => _nextSearch = 0;

    private IEnumerator Update()
    {
        while (true)
        {
            if (!HasOngoingStage)
                Poll(Pipeline.Time);
            yield return null;
        }
    }

    private void Poll(long time)
    {
        // Searching the calendar in every frame would be for nothing in nearly all of them.
        if (time >= _nextSearch || _incomingRanks.Count > 0)
        {
            _nextSearch = time + SearchEveryMs;
            _isUnlocked = FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.Tournament);
            if (_isUnlocked)
            {
                ApplyContext(Player.GetTournamentLeaderboardPath(Lookup, time), time);
                RunWhatIsDue(time);
            }
        }

        // After the last tournament too: its end and its rewards still have to be told.
        if (!_isUnlocked)
            return;
        UpdatePushNotifications(time);
        Raise(ref _ticketsChanged, TournamentEventType.TicketAmountsHaveChanged, time);
        Raise(ref _loadoutChanged, TournamentEventType.LoadoutHasChanged, time);
        Raise(ref _rewardDequeued, TournamentEventType.RewardClaimed, time);
        DispatchEvents(time);
        LeaderboardController.Update(time);
        if (!_expiresLeaderboards && time - _lastExpiration < _responseLifespan)
            return;
        if (_lastExpiration != 0)
            LeaderboardController.ExpireResponses(response => response.Path.Equals(Context));
        (_expiresLeaderboards, _lastExpiration) = (false, time);
    }

    private void RunWhatIsDue(long time)
    {
        if (Player.HasPendingTicketRegeneration(Lookup, time))
            Pipeline.ExecuteCommand(new TournamentRegenerateTicketCommand(Player));
        if (_incomingRanks.Count > 0)
            ReportRanks(time);
        if (Player.Tournament.RequiresLeaderboards(Lookup, _roundEndInterval, time))
            Pipeline.ExecuteCommand(new TournamentLeaderboardRequireCommand(Player));
        if (FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.TournamentDivisionEndReward) && Player.Tournament.GetPendingDivisionEndRewards(Lookup, time).Any())
            Pipeline.ExecuteCommand(new TournamentEnqueueDivisionEndRewardCommand(Player));
    }

    private void ReportRanks(long time)
    {
        TournamentLeaderboardRank[] ranks = [.. _incomingRanks.Select(rank => new TournamentLeaderboardRank { Id = rank.Key, Rank = rank.Value })];
        _incomingRanks.Clear();
        var report = new TournamentReportLeaderboardRankCommand(Player, ranks);
        Pipeline.ExecuteCommand(report);
        var id = Context.ToString();
        if (!Context.IsComplete || !report.TryGetResult(id, out var result))
            return;
        Enqueue(new TournamentEvent(result.IsPromoted ? TournamentEventType.Promotion : TournamentEventType.Consolation, time));
        Pipeline.ExecuteCommand(new TournamentReportLeaderboardRankAnalyticsCommand(
            Player, id, result.GroupIndex, ranks.FirstOrDefault(rank => rank.Id == id).Rank, result.IsPromoted, result.HighScore));
    }

    private void ApplyContext(TournamentLeaderboardPath context, long time)
    {
        if (context.Equals(Context))
            return;
        Context = context;
        Lookup.GetExistingOrEmpty(context, out var tournament, out var division, out var round);
        _events.Clear();
        Enqueue(new TournamentEvent(TournamentEventType.ContextReset, time));
        Announce(TournamentEventType.TournamentStarted, tournament.TimeRange.Start);
        Announce(TournamentEventType.TournamentDivisionStarted, division.TimeRange.Start);
        Announce(TournamentEventType.TournamentDivisionRoundStarted, round.TimeRange.Start);
        Announce(TournamentEventType.TournamentDivisionRoundPlayFreezeStarted, round.PlayFreezeTimeRange.Start);
        Announce(TournamentEventType.TournamentDivisionRoundScoreFreezeStarted, round.ScoreFreezeTimeRange.Start);
        Announce(TournamentEventType.TournamentDivisionRoundEnded, round.TimeRange.End);
        Announce(TournamentEventType.TournamentDivisionEnded, division.TimeRange.End);
        Announce(TournamentEventType.TournamentEnded, tournament.TimeRange.End);

        void Announce(TournamentEventType type, long at)
        {
            if (at > time)
                Enqueue(new TournamentEvent(type, at));
        }
    }

    private void Enqueue(TournamentEvent next) => _events.Enqueue(next, next);

    private void Raise(ref bool flag, TournamentEventType type, long time)
    {
        if (flag)
            Enqueue(new TournamentEvent(type, time));
        flag = false;
    }

    private void DispatchEvents(long time)
    {
        while (_events.TryPeek(out var next, out _) && next.Time <= time)
        {
            _events.Dequeue();
            _expiresLeaderboards |= next.Type is TournamentEventType.TournamentDivisionRoundScoreFreezeStarted or TournamentEventType.TournamentDivisionRoundEnded;
            _reschedules |= next.Type == TournamentEventType.Promotion;
            OnEvent?.Invoke(Context, next);
        }
    }

    /// <summary>One step each time: what was planned is called off, and planned anew.</summary>
    private void UpdatePushNotifications(long time)
    {
        switch (_pushNotifications)
        {
            case PushNotificationState.Unscheduling:
                ExternalAnalytics.SendEvent("tournament_cancel_all_event", new Dictionary<string, object>());
                break;
            case PushNotificationState.Scheduling:
                SchedulePushNotifications(time);
                break;
            case PushNotificationState.Scheduled when !_reschedules:
                return;
            case PushNotificationState.Scheduled:
                (_pushNotifications, _reschedules) = (PushNotificationState.Unscheduling, false);
                return;
        }

        _pushNotifications++;
    }

    private void SchedulePushNotifications(long time)
    {
        foreach ((var index, var tournament) in Lookup.Tournaments)
        {
            var name = Localization.Instance.GetUnformattedText(tournament.LocalizationId);
            var division = Math.Max(0, Player.Tournament.Data.GetValueOrDefault(index)?.Progress?.Path.DivisionIndex ?? 0);
            foreach ((var i, var round) in tournament.Divisions[division].Rounds.Index())
            {
                Schedule($"tournament_division_round_{i + 1}_start_event", round.TimeRange.Start);
                Schedule($"tournament_division_round_{i + 1}_end_event", round.TimeRange.End);
            }

            void Schedule(string text, long at)
            {
                if (at > time)
                    ExternalAnalytics.SendEvent(text, new Dictionary<string, object> { ["TournamentName"] = name, ["TimeToSend"] = at });
            }
        }
    }
}
