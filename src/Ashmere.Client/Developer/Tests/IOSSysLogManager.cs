namespace Korvane.TestRunner;

/// <summary>Repeats the game's log in the device's own, where a test runner can read it. Only iOS has one that needs it.</summary>
public static class IOSSysLogManager
{
    private static EngineLog? s_log;

    public static void Init()
    {
        if (s_log == World.Current.Log)
            return;

        s_log = World.Current.Log;
        s_log.Written += Log;
    }

    public static void Log(string message, string stackTrace, LogKind type) => Print($"\n{type}\t{message}\n{stackTrace}");

    public static void Print(string text)
    {
    }
}
