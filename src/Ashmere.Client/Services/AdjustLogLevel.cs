namespace Ashmere.States;

/// <summary>What the attribution service writes to the log.</summary>
public enum AdjustLogLevel
{
    Verbose,
    Debug,
    Info,
    Warn,
    Error,
    Assert,
    Suppress,
}
