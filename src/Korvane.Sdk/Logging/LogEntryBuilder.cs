/*
 * Runs each line's factory at once and joins the results, then writes them as one entry on
 * disposal.
 */
namespace Korvane.Sdk.Logging;

using System.Text;

public sealed class LogEntryBuilder(ILog log, LogLevel level) : ILogEntryBuilder
{
    private readonly StringBuilder _buffer = new();

    public void AppendLine(LogEntryFactoryDelegate action) => _buffer.Append(action()).Append('\n');

    /// <summary>
    /// Write looks at the level again, so an entry is dropped if the threshold rose meanwhile, and
    /// ToString then never runs.
    /// </summary>
    public void Dispose() => log.Write(level, _buffer.ToString);
}
