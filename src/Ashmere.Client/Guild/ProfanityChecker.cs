/*
 * Collects checks, sends their requests to the backend in one command and reports each check as it
 * ends. Checks wait in one list until Dispatch moves them to another, where Poll and the
 * pipeline's moderation responses both look for finished ones through Complete. Poll has to be
 * called regularly, since it alone ends checks that were skipped or never answered. Dispose ends
 * the subscription to the pipeline.
 */
namespace Ashmere.Client.Services;

using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework.Moderation;

/// <summary>
/// Has texts checked that others will read. Add them, dispatch them, and poll until it is finished; each
/// <see cref="ProfanityCheck"/> then knows how it went.
/// </summary>
public sealed class ProfanityChecker : IDisposable
{
    private static readonly ILog s_log = LogManager.GetLogger<ProfanityChecker>();

    private readonly CommandPipeline _pipeline;
    private readonly List<ProfanityCheck> _undispatchedChecks = [];
    private readonly List<ProfanityCheck> _dispatchedChecks = [];

    public ProfanityChecker(CommandPipeline pipeline)
    {
        ArgumentNullException.ThrowIfNull(pipeline);
        _pipeline = pipeline;
        // From here on the pipeline holds a reference to this object, until Dispose takes it back.
        pipeline.OnModerationResponse += OnModerationResponse;
    }

    /// <summary>With the backend's answer, if there was one.</summary>
    public event Action<ProfanityCheckRequest, ModerationResponse?>? OnCheckCompleted;

    public bool HasUndispatchedChecks => _undispatchedChecks.Count > 0;

    public bool HasDispatchedChecks => _dispatchedChecks.Count > 0;

    public bool IsFinished => !HasUndispatchedChecks && !HasDispatchedChecks;

    public void Add(ProfanityCheck check)
    {
        ArgumentNullException.ThrowIfNull(check);
        // Looks in both lists, so a check can be added again once it has completed and been
        // removed.
        if (_undispatchedChecks.Contains(check) || _dispatchedChecks.Contains(check))
            throw new ArgumentException("It is being checked already.", nameof(check));
        _undispatchedChecks.Add(check);
    }

    public void Dispatch()
    {
        List<ProfanityCheckRequest> batch = [];
        foreach (var request in _undispatchedChecks.Select(check => check.Request))
        {
            var validity = request.Validate(Ged.Instance);
            // Only requests that are exactly Valid are sent. The others are logged, yet move on
            // with the rest: OnDispatched gives them a final status, and the next Poll reports
            // them without a response.
            if (validity == ProfanityCheckRequest.ValidityStatus.Valid)
                batch.Add(request);
            else if (validity == ProfanityCheckRequest.ValidityStatus.Invalid)
                s_log.Error(() => $"ProfanityCheckRequest {request.Id} was skipped! Reason: {validity}");
            else
                s_log.Debug(() => $"ProfanityCheckRequest {request.Id} was skipped! Reason: {validity}");
        }

        // Lists and statuses are brought up to date before the command goes out, so that an answer
        // finds its check among the dispatched ones and Ongoing.
        _dispatchedChecks.AddRange(_undispatchedChecks);
        _undispatchedChecks.Clear();
        _dispatchedChecks.ForEach(check => check.OnDispatched());
        if (batch.Count > 0)
            _pipeline.ExecuteCommand(new ProfanityCheckBatchedCommand(batch));
    }

    public void Poll(long deltaTimeMs) => Complete(check => check.OnPoll(deltaTimeMs), null);

    public void Dispose() => _pipeline.OnModerationResponse -= OnModerationResponse;

    private void OnModerationResponse(ModerationResponse response) => Complete(check => check.OnModerationResponse(response), response);

    /// <summary>
    /// The finished checks are gathered into a new list first, so removing them, or a handler that
    /// adds and dispatches others, doesn't disturb the loop. Each check is removed before its
    /// event, so IsFinished can already be true in the handler of the last one.
    /// </summary>
    private void Complete(Func<ProfanityCheck, bool> isFinished, ModerationResponse? response)
    {
        var finished = _dispatchedChecks.FindAll(check => isFinished(check));
        foreach (var check in finished)
        {
            _dispatchedChecks.Remove(check);
            OnCheckCompleted?.Invoke(check.Request, response);
        }
    }
}
