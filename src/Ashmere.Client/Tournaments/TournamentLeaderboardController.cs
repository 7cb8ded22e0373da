namespace Ashmere.Client.Services;

using Vexo.Sdk;

/// <summary>
/// Asks the backend for leaderboards, again when it doesn't answer, and keeps the answers for whoever asks next. All that is
/// asked of it waits for the next <see cref="Update"/>.
/// </summary>
public sealed class TournamentLeaderboardController
{
    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly List<TournamentLeaderboardRequest> _requests = [];
    private readonly List<TournamentLeaderboardResponse> _responses = [];
    private readonly Queue<TournamentLeaderboardRequest> _incomingRequests = [];
    private readonly Queue<TournamentLeaderboardResponse> _incomingResponses = [];
    private readonly Queue<Predicate<TournamentLeaderboardRequest>> _cancellations = [];
    private readonly Queue<Predicate<TournamentLeaderboardResponse>> _expirations = [];
    private readonly HashSet<TournamentLeaderboardPath> _refusals = [];
    private readonly List<TournamentLeaderboardRequest> _outgoing = [];
    private readonly Queue<(TournamentLeaderboardRequest Request, TournamentLeaderboardResponse? Response)> _answers = [];

    public TournamentLeaderboardController(CommandPipeline pipeline, PlayerModel player)
    {
        (_pipeline, _player) = (pipeline, player);
        pipeline.OnGetLeaderboard += OnLeaderboardReceived;
    }

    public void Uninitialize()
    {
        _pipeline.OnGetLeaderboard -= OnLeaderboardReceived;
        _requests.Clear();
        _responses.Clear();
        _incomingRequests.Clear();
        _incomingResponses.Clear();
        _cancellations.Clear();
        _expirations.Clear();
        _refusals.Clear();
    }

    public void SubmitRequest(TournamentLeaderboardRequest request)
    {
        ArgumentNullException.ThrowIfNull(request);
        _incomingRequests.Enqueue(request);
    }

    /// <summary>They get no answer.</summary>
    public void CancelRequests(Predicate<TournamentLeaderboardRequest> requestCancellationRule)
    {
        ArgumentNullException.ThrowIfNull(requestCancellationRule);
        _cancellations.Enqueue(requestCancellationRule);
    }

    public void ExpireResponses(Predicate<TournamentLeaderboardResponse> responseExpirationRule)
    {
        ArgumentNullException.ThrowIfNull(responseExpirationRule);
        _expirations.Enqueue(responseExpirationRule);
    }

    public void OnLeaderboardReceived(string leaderboardId, int capacity, int skip, List<LeaderboardEntry> entries)
    {
        if (!FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.Tournament))
            return;
        var response = new TournamentLeaderboardResponse(leaderboardId, capacity, entries);
        if (response.IsValid)
            _incomingResponses.Enqueue(response);
    }

    public void Update(long time)
    {
        foreach (var path in _refusals)
        {
            foreach (var request in _requests.FindAll(request => request.Path.Equals(path)))
                Answer(request, null);
        }

        _refusals.Clear();
        while (_expirations.TryDequeue(out var rule))
            _responses.RemoveAll(rule);
        while (_incomingResponses.TryDequeue(out var response))
        {
            response.AttachReceivalTime(time);
            _responses.RemoveAll(response.HasHigherPriorityThan);
            _responses.Insert(0, response);
        }

        while (_incomingRequests.TryDequeue(out var request))
            _requests.Add(request);
        while (_cancellations.TryDequeue(out var rule))
            _requests.RemoveAll(rule);
        if (_requests.Count > 0)
            AnswerOrAsk(time);
        while (_answers.TryDequeue(out var answer))
            answer.Request.Callback?.Invoke(answer.Response);
        if (_outgoing.Count > 0)
            Dispatch(time);
    }

    private void AnswerOrAsk(long time)
    {
        foreach (var request in _requests.ToArray())
        {
            if (_responses.Find(request.AcceptanceRule) is { } response)
                Answer(request, response);
        }

        foreach (var request in _requests.ToArray())
        {
            if (request.IsTryValid(time))
                continue;
            if (!request.CanDispatch)
                Answer(request, null);
            else if (!_requests.Exists(other => other.HasHigherPriorityThan(request)))
                _outgoing.Add(request);
        }
    }

    private void Answer(TournamentLeaderboardRequest request, TournamentLeaderboardResponse? response)
    {
        _requests.Remove(request);
        _answers.Enqueue((request, response));
    }

    private void Dispatch(long time)
    {
        _outgoing.ForEach(request => request.IncreaseTryCount(time));
        var command = new TournamentLeaderboardRequestCommand(
            _player, [.. _outgoing.Select(request => new TournamentLeaderboardRequestItem(request.Path, request.Capacity))]);
        _pipeline.ExecuteCommand(command);
        _refusals.UnionWith(_outgoing.Select(request => request.Path).Where(path => command.HasFailed(path.ToString())));
        _outgoing.Clear();
    }
}
