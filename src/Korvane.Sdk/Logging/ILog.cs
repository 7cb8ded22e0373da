namespace Korvane.Sdk.Logging;

public interface ILog
{
    void SetLogLevel(LogLevel logLevel);

    void Trace(LogEntryFactoryDelegate action);

    void Debug(LogEntryFactoryDelegate action);

    void Info(LogEntryFactoryDelegate action);

    void Warn(LogEntryFactoryDelegate action);

    void Error(LogEntryFactoryDelegate action);

    void Fatal(LogEntryFactoryDelegate action);

    void Write(LogLevel level, LogEntryFactoryDelegate action);

    /// <summary>Collects lines that become one entry when the builder is disposed.</summary>
    ILogEntryBuilder Build(LogLevel level);
}
