namespace Vexo.Sdk;

/// <summary>Which value a leaderboard answer carries.</summary>
public enum LeaderboardValueType : byte
{
    Unknown = 0,
    Position = 1,
}
