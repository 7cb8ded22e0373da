namespace Ashmere;

using Ashmere.States;

/// <summary>A way past the lessons for whoever wants to look at something else.</summary>
internal static class FirstHour
{
    /// <summary>The step with which a script begins that plays them.</summary>
    public const string Step = "lessons";

    /// <summary>The step with which a script begins where the first hour is over, but not all lessons are.</summary>
    public const string LaterStep = "later lessons";

    /// <summary>Applies to sessions that begin after it.</summary>
    /// <param name="isPlayed">The first hour.</param>
    /// <param name="isFollowed">By the lessons that come when they are due.</param>
    public static void Choose(bool isPlayed, bool isFollowed)
    {
        var build = BuildConfiguration.Active;
        build.DisableTutorialIntro = !isPlayed;
        build.DisableContextualTutorial = build.DisableFreeRoamTutorials = !isFollowed;
    }

    public static void ChooseFor(string? script)
    {
        var isPlayed = IsWantedBy(script, Step);
        Choose(isPlayed, isPlayed || IsWantedBy(script, LaterStep));
    }

    private static bool IsWantedBy(string? script, string step) => File.Exists(script) && File.ReadLines(script).Any(line => line.Trim() == step);
}
