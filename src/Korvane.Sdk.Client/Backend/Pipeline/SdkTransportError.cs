namespace Korvane.Sdk.ModelFramework;

/// <summary>What went wrong in the session with the backend.</summary>
public enum SdkTransportError
{
    Connection = 0,
    CreateSession = 1,
    ExecuteCommand = 2,
    ForcedDisconnect = 3,
    Unknown = 4,
}
