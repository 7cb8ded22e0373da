namespace Vexo.Sdk;

/// <summary>The host's log. A message is only built when its level is on.</summary>
public interface ILoggingService
{
    void Trace(Func<string> message);

    void Debug(Func<string> message);

    void Info(Func<string> message);

    void Warn(Func<string> message);

    void Error(Func<string> message);

    void Fatal(Func<string> message);
}
