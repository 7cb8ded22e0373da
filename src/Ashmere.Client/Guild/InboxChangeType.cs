namespace Ashmere.Client.Services;

/// <summary>Of which kind the news in the inbox is.</summary>
public enum InboxChangeType
{
    None = 0,
    Kicks = 1,
    Ban = 2,
    Unban = 4,
    GuildRequests = 8,
    Inactivity = 16,
    GuildReward = 32,
    All = -1,
}
