namespace Vexo.Sdk;

/// <summary>How the leaderboard service answered.</summary>
public enum LeaderboardResponseStatus : byte
{
    Unknown = 0,
    OK = 1,
    Timeout = 2,
    TooManyRequests = 3,
    Error = 4,
    Disabled = 5,
    NotFound = 6,
}
