namespace Korvane.Engine;

public enum LogKind
{
    Info,
    Warning,
    Error,
    Exception,
}
