namespace Ashmere.Client.Services;

using Ashmere.States;
using Korvane.Sdk.Analytics.Client;

/// <summary>Sends errors to the makers, each only a few times, when the build asks for it and there is a backend.</summary>
public sealed class LoggingManager : SceneComponent
{
    private const int MostReports = 10;

    /// <summary>Letters that outside services take of message and stack together.</summary>
    private const int MostText = 485;

    private readonly Dictionary<string, int> _stackTraces = [];
    private MainThread _mainThread = null!;

    protected override void OnCreate()
    {
        _mainThread = World.Use<MainThread>();
        if (!BuildConfiguration.Active.OfflineMode)
            World.Log.Written += ReceivedLog;
    }

    protected override void OnDestroy() => World.Log.Written -= ReceivedLog;

    // Any thread may have met the error.
    private void ReceivedLog(string message, string stackTrace, LogKind kind)
    {
        if (kind >= LogKind.Error && BuildConfiguration.Active is { ErrorsToClientAnalytics: true } or { ErrorsToEngineAnalytics: true })
            _mainThread.Post(() => Report(message, stackTrace, kind));
    }

    private void Report(string message, string stackTrace, LogKind kind)
    {
        var reports = _stackTraces.GetValueOrDefault(stackTrace);
        if (reports >= MostReports)
            return;

        _stackTraces[stackTrace] = reports + 1;
        if (BuildConfiguration.Active.ErrorsToClientAnalytics)
        {
            GlobalState.SendClientAnalytics(ClientAnalyticsEventType.LogEntry, new()
            {
                [ClientAnalyticsProperty.Message] = message,
                [ClientAnalyticsProperty.LogType] = kind,
                [ClientAnalyticsProperty.StackTrace] = stackTrace,
            });
        }

        if (BuildConfiguration.Active.ErrorsToEngineAnalytics)
            ExternalAnalytics.Current.LogEntry(kind.ToString(), message, stackTrace[..Math.Clamp(MostText - message.Length, 0, stackTrace.Length)]);
    }
}
