namespace Ashmere.Client.Services;

/// <summary>
/// The inbox gives what nobody fetched only when the backend's answer arrives. So it is asked once, and then given time
/// until it changes.
/// </summary>
internal sealed class ExpiredRewards
{
    // Which notices the inbox was asked for: those that expired until then, when it had so many.
    private long _askedUntil;
    private int _askedCount;

    /// <summary>Whether to ask now.</summary>
    public bool HaveNew(InboxModel? inbox, long time)
    {
        if (inbox?.GuildRewardNotifications is not { Count: > 0 } rewards)
            return false;

        if (rewards.Count != _askedCount)
            _askedUntil = 0;

        _askedCount = rewards.Count;
        if (!rewards.Exists(reward => reward.HasExpired(time) && reward.ExpirationTime > _askedUntil))
            return false;

        _askedUntil = time;
        return true;
    }
}
