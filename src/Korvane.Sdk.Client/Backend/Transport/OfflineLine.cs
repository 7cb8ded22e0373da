namespace Korvane.Sdk.ModelFramework;

using Korvane.Engine;

/// <summary>The line of a game without a backend. It never breaks by itself; scripts and tests cut it.</summary>
public sealed class OfflineLine : WorldService
{
    /// <summary>Nothing arrives, and what is sent is lost.</summary>
    public bool IsCut { get; set; }
}
