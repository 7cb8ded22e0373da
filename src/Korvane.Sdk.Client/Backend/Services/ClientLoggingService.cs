namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>Lets the backend's contracts log to one of the game's loggers.</summary>
public sealed class ClientLoggingService(string name) : ILoggingService
{
    private readonly ILog _log = LogManager.GetLogger(name);

    public void Trace(Func<string> message) => _log.Trace(message.Invoke);

    public void Debug(Func<string> message) => _log.Debug(message.Invoke);

    public void Info(Func<string> message) => _log.Info(message.Invoke);

    public void Warn(Func<string> message) => _log.Warn(message.Invoke);

    public void Error(Func<string> message) => _log.Error(message.Invoke);

    public void Fatal(Func<string> message) => _log.Fatal(message.Invoke);
}
