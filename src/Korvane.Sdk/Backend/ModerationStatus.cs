namespace Vexo.Sdk;

/// <summary>The verdict on a moderated name or text.</summary>
public enum ModerationStatus : byte
{
    Unknown = 0,
    Pass = 1,
    Fail = 2,
    Timeout = 3,
    TooManyRequests = 4,
    Error = 5,
    Disabled = 6,
}
