using Ashmere.States;

namespace Ashmere;

/// <summary>A way past the lessons for whoever wants to look at something else.</summary>
internal static class FirstHour
{
    /// <summary>The step with which a script begins that plays them.</summary>
    public const string Step = "lessons";

    /// <summary>Applies to sessions that begin after it.</summary>
    public static void Choose(bool isPlayed)
    {
        BuildConfiguration build = BuildConfiguration.Active;
        build.DisableTutorialIntro = build.DisableContextualTutorial = build.DisableFreeRoamTutorials = !isPlayed;
    }

    public static bool IsWantedBy(string? script) => File.Exists(script) && File.ReadLines(script).Any(line => line.Trim() == Step);
}
