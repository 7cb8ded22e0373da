namespace Vexo.Sdk.Communication;

/// <summary>Which platform service answers in a callback message.</summary>
public enum PlatformCallback : byte
{
    Unknown = 0,
    Analytics = 1,
    Leaderboard = 2,
}
