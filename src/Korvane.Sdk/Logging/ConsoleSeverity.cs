/*
 * Ranks a console line for LogManager.ConsoleWriter, whose default handler ignores the rank.
 */
namespace Korvane.Sdk.Logging;

public enum ConsoleSeverity
{
    Information,
    Warning,
    Error,
}
