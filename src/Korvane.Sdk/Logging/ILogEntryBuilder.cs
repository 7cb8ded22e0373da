/*
 * Takes lines as factories, so an implementation can skip building text that nobody reads.
 */
namespace Korvane.Sdk.Logging;

public interface ILogEntryBuilder : IDisposable
{
    void AppendLine(LogEntryFactoryDelegate action);
}
