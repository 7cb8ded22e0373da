/*
 * Routes each entry through a table with one delegate per level: a no-op below the threshold,
 * otherwise a call that builds the text and passes it to the subclass's Dispatch. The constructor
 * fills the table from the manager's current level, and SetLogLevel refills it on a change. The
 * level methods only index the table, while Build compares with _currentLevel, so the two must
 * change together.
 */
namespace Korvane.Sdk.Logging;

/// <summary>
/// A logger that decides when its level changes, not at every call, which levels are live.
/// </summary>
public abstract class LogBase : ILog
{
    /// <summary>
    /// The count serves as table size and the levels as indexes, so LogLevel must run from 0
    /// without gaps.
    /// </summary>
    private static readonly int s_levelCount = Enum.GetValues<LogLevel>().Length;

    // Delegates to lambdas are called faster than delegates to static methods.
    private static readonly Action<LogEntryFactoryDelegate> s_nopAction = action => NopLogEntry(action);

    private readonly Action<LogEntryFactoryDelegate>[] _logActions = new Action<LogEntryFactoryDelegate>[s_levelCount];
    private LogLevel _currentLevel;

    protected LogBase(string name)
    {
        LogName = name;
        // An override of SetLogLevel runs here before the subclass's constructor body; LogName is
        // already set by then.
        SetLogLevel(LogManager.CurrentLogLevel);
    }

    public string LogName { get; }

    public static void NopLogEntry(LogEntryFactoryDelegate action)
    {
    }

    public virtual void SetLogLevel(LogLevel logLevel)
    {
        _currentLevel = logLevel;
        for (var i = 0; i < _logActions.Length; i++)
        {
            // Declared inside the loop so that each lambda keeps its own level. With a threshold
            // of 3, slots 0 to 2 do nothing and slots from 3 up dispatch.
            var level = (LogLevel)i;
            _logActions[i] = level < logLevel ? s_nopAction : action => Dispatch(level, action());
        }
    }

    public virtual void Trace(LogEntryFactoryDelegate action) => _logActions[(int)LogLevel.Trace](action);

    public virtual void Debug(LogEntryFactoryDelegate action) => _logActions[(int)LogLevel.Debug](action);

    public virtual void Info(LogEntryFactoryDelegate action) => _logActions[(int)LogLevel.Info](action);

    public virtual void Warn(LogEntryFactoryDelegate action) => _logActions[(int)LogLevel.Warn](action);

    public virtual void Error(LogEntryFactoryDelegate action) => _logActions[(int)LogLevel.Error](action);

    public virtual void Fatal(LogEntryFactoryDelegate action) => _logActions[(int)LogLevel.Fatal](action);

    public virtual void Write(LogLevel level, LogEntryFactoryDelegate action) => _logActions[(int)level](action);

    /// <summary>
    /// The choice is made once: a builder handed out as a no-op stays one even if the level drops
    /// before it is disposed.
    /// </summary>
    public virtual ILogEntryBuilder Build(LogLevel level) =>
        level < _currentLevel ? new NopLogEntryBuilder() : new LogEntryBuilder(this, level);

    protected abstract void Dispatch(LogLevel level, string message);
}
