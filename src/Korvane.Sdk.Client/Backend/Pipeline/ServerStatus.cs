namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk.Communication;

/// <summary>What the backend has to say about itself or about the player's account.</summary>
public sealed class ServerStatus
{
    public ServerStatusSeverity Severity { get; set; }

    public ServerStatusKind Type { get; set; }

    /// <summary>Milliseconds until it takes effect or ends.</summary>
    public long RelativeTime { get; set; }

    public string Message { get; set; } = "";
}
