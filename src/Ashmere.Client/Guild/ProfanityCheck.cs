/*
 * Tracks one text's moderation from Unstarted through Ongoing to a final status. OnDispatched
 * settles what needs no answer, and after that either OnModerationResponse brings a verdict or
 * OnPoll lets the time run out. Whichever comes first decides.
 */
namespace Ashmere.Client.Services;

using Korvane.Sdk.ModelFramework.Moderation;
using Vexo.Sdk;

/// <summary>One text of a <see cref="ProfanityChecker"/>, and how its check went.</summary>
public sealed class ProfanityCheck(ModerationValueType textType, string? text, string? textLanguage, long timeoutMs)
{
    private long _elapsedTimeMs;

    public ProfanityCheckRequest Request { get; } = new(textType, text, textLanguage);

    /// <summary>In time that was polled.</summary>
    public long TimeoutMs { get; } = timeoutMs;

    public ProfanityCheckStatus Status { get; set; }

    /// <summary>As records keep it.</summary>
    public ProfanityStatus Verdict => ProfanityCheckHelper.TranslateToStatus(Status);

    public void OnDispatched()
    {
        // A check that has already moved on keeps its status.
        if (Status != ProfanityCheckStatus.Unstarted)
            return;
        var validity = Request.Validate(Model.Content.Ged.Instance);
        // An invalid request ends as a timeout and a skippable one as clean; neither waits for an
        // answer.
        Status = validity == ProfanityCheckRequest.ValidityStatus.Invalid ? ProfanityCheckStatus.Timeout
            : validity.HasFlag(ProfanityCheckRequest.ValidityStatus.Skippable) ? ProfanityCheckStatus.Clean
            : ProfanityCheckStatus.Ongoing;
    }

    /// <summary>Answers whether the check has finished.</summary>
    public bool OnPoll(long deltaTimeMs)
    {
        if (Status == ProfanityCheckStatus.Ongoing)
        {
            _elapsedTimeMs += deltaTimeMs;
            // With a timeout of 5,000 and polls of 2,000, the third poll reaches 6,000 and ends
            // the check. A sum that has wrapped below zero counts as run out too, or the check
            // would go on waiting.
            if (_elapsedTimeMs < 0 || _elapsedTimeMs >= TimeoutMs)
                Status = ProfanityCheckStatus.Timeout;
        }

        return Status is not (ProfanityCheckStatus.Unstarted or ProfanityCheckStatus.Ongoing);
    }

    /// <summary>Answers whether it is the answer to this check.</summary>
    public bool OnModerationResponse(ModerationResponse response)
    {
        if (response.RequestId != Request.Id)
            return false;
        // A late answer is still claimed as this check's own, but it doesn't replace a final
        // status.
        if (Status is ProfanityCheckStatus.Unstarted or ProfanityCheckStatus.Ongoing)
            Status = ProfanityCheckHelper.TranslateToCheckStatus(response.Status);
        return true;
    }
}
