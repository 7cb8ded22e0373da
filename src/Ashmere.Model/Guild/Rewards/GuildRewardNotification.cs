namespace Ashmere.Model;

/// <summary>A guild's reward that waits to be claimed.</summary>
public struct GuildRewardNotification
{
    public Guid GuildId;

    /// <summary>The member who gave it.</summary>
    public Guid SenderId;

    public string? RewardId;

    /// <summary>0 for never.</summary>
    public long ExpirationTime;

    public readonly bool Expires => ExpirationTime != 0;

    public readonly bool HasExpired(long time) => Expires && time >= ExpirationTime;
}
