namespace Vexo.Sdk.Communication;

/// <summary>How the backend answered a request to go on with a session.</summary>
public enum ResumeSessionStatus : byte
{
    OK = 0,
    NotFound = 1,
    Failed = 2,
}
