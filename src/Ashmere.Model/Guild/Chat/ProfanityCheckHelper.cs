namespace Ashmere.Model;

using Vexo.Sdk;

public static class ProfanityCheckHelper
{
    public const string AutodetectLanguage = "*";
    public const int DefaultTimeoutMs = 60000;

    private static long s_lastRequestId;

    /// <summary>For the player's game, which knows its answers by it. Never 0.</summary>
    public static long GenerateRequestId() => ++s_lastRequestId != 0 ? s_lastRequestId : ++s_lastRequestId;

    /// <summary>Whatever went wrong may go well the next time, like a check that took too long.</summary>
    public static ProfanityCheckStatus TranslateToCheckStatus(ModerationStatus moderationStatus) => moderationStatus switch
    {
        ModerationStatus.Pass => ProfanityCheckStatus.Clean,
        ModerationStatus.Fail => ProfanityCheckStatus.Profane,
        ModerationStatus.Disabled => ProfanityCheckStatus.ServiceDisabled,
        ModerationStatus.Unknown or ModerationStatus.Timeout or ModerationStatus.TooManyRequests or ModerationStatus.Error =>
            ProfanityCheckStatus.Timeout,
        _ => throw new NotImplementedException($"Unknown moderation status {moderationStatus}"),
    };

    public static ProfanityStatus TranslateToStatus(ProfanityCheckStatus checkStatus) => checkStatus switch
    {
        ProfanityCheckStatus.Profane => ProfanityStatus.Profane,
        ProfanityCheckStatus.Clean => ProfanityStatus.Clean,
        _ => ProfanityStatus.Unchecked,
    };
}
