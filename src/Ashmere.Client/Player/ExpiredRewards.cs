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
    /// <param name="inbox">The player's; null until it has come.</param>
    /// <param name="guildId">The player's. What another guild gave him late waits for nobody.</param>
    /// <param name="time">Now.</param>
    public bool HaveNew(InboxModel? inbox, Guid guildId, long time)
    {
        if (inbox?.GuildRewardNotifications is not { Count: > 0 } rewards)
        {
            _askedCount = 0;
            return false;
        }

        if (rewards.Count != _askedCount)
            _askedUntil = 0;

        _askedCount = rewards.Count;
        if (!rewards.Exists(reward => (reward.HasExpired(time) && reward.ExpirationTime > _askedUntil) || (reward.GuildId != guildId && _askedUntil == 0)))
            return false;

        _askedUntil = time;
        return true;
    }
}
