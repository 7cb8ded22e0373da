namespace Vexo.Sdk.Communication;

/// <summary>How grave a server status is; an error ends the session.</summary>
public enum ServerStatusSeverity : byte
{
    Info = 0,
    Warning = 1,
    Error = 2,
}
