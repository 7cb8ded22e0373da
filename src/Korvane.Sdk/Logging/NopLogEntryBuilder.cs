/*
 * Stands in for a builder below the log's level: it runs no factory and writes nothing.
 */
namespace Korvane.Sdk.Logging;

public sealed class NopLogEntryBuilder : ILogEntryBuilder
{
    public void AppendLine(LogEntryFactoryDelegate action)
    {
    }

    public void Dispose()
    {
    }
}
