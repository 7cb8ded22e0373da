namespace Ashmere;

using Ashmere.States;
using Korvane.Engine;

/// <summary>A way past the lessons for whoever wants to look at something else.</summary>
internal static class FirstHour
{
    /// <summary>The step with which a script begins that plays them.</summary>
    public const string Step = "lessons";

    /// <summary>The step with which a script begins where the first hour is over, but not all lessons are.</summary>
    public const string LaterStep = "later lessons";

    /// <summary>The step with which a script begins after the harbour, where the game asks for the player's own streets.</summary>
    public const string TownsStep = "towns";

    /// <summary>The step with which a script begins that reads the warning before the first walk.</summary>
    public const string WarningStep = "warning";

    /// <summary>Applies to sessions that begin after it.</summary>
    /// <param name="isPlayed">The first hour.</param>
    /// <param name="isFollowed">By the lessons that come when they are due.</param>
    public static void Choose(bool isPlayed, bool isFollowed)
    {
        var build = BuildConfiguration.Active;
        build.DisableTutorialIntro = !isPlayed;
        build.DisableContextualTutorial = build.DisableFreeRoamTutorials = !isFollowed;
    }

    /// <summary>Whoever comes for something else isn't told about walking at each start.</summary>
    public static void SkipWarning(World world) =>
        world.Every(FramePhase.Components, static () => GrownPlayer.Session?.MapSessionState.ShowInitialWarningPopup = false);

    public static void ChooseFor(World world, string? script)
    {
        if (!IsWantedBy(script, WarningStep))
            SkipWarning(world);
        var isInTowns = BuildConfiguration.Active.DisableTutorialUntilLocation = IsWantedBy(script, TownsStep);
        var isPlayed = isInTowns || IsWantedBy(script, Step);
        Choose(isPlayed, isPlayed || IsWantedBy(script, LaterStep));
    }

    private static bool IsWantedBy(string? script, string step) => File.Exists(script) && File.ReadLines(script).Any(line => line.Trim() == step);
}
