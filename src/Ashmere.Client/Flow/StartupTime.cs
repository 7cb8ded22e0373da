namespace Ashmere.States;

/// <summary>The clock that analytics report against: it starts anew with each restart and reload.</summary>
public static class StartupTime
{
    private static float s_reloadRealTimeSeconds;
    private static float s_resumeRealTimeSeconds;

    public enum Mode
    {
        RealtimeSinceStartup = 0,
        RealtimeSinceResume = 1,
        RealtimeSinceReload = 2,
    }

    public static Mode StartupTimeMode { get; set; }

    public static float StartupTimeSeconds => Now - StartupTimeMode switch
    {
        Mode.RealtimeSinceReload => s_reloadRealTimeSeconds,
        Mode.RealtimeSinceResume => s_resumeRealTimeSeconds,
        _ => 0,
    };

    /// <summary>As reports write it.</summary>
    public static string WholeSeconds => ((int)MathF.Round(StartupTimeSeconds)).ToString();

    private static float Now => (float)World.Current.Clock.RealTime;

    public static void RecordReloadTime()
    {
        StartupTimeMode = Mode.RealtimeSinceReload;
        s_reloadRealTimeSeconds = Now;
    }

    public static void RecordResumeTime()
    {
        StartupTimeMode = Mode.RealtimeSinceResume;
        s_resumeRealTimeSeconds = Now;
    }
}
