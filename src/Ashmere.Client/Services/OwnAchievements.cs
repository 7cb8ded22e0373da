namespace Ashmere.Client.Services;

/// <summary>Where the device has no accounts for games, the game itself keeps in mind what the player has achieved.</summary>
public sealed class OwnAchievements(PlayerModel player) : IGamesPlatform
{
    private const string PreferencePrefix = "Achievement.";

    private static Preferences Preferences => World.Current.Use<Preferences>();

    public bool HasAccounts => false;

    public void SignIn(Action<string?, string> answer) => answer(null, "There are no accounts");

    public void ReportAchievement(string achievementId, Action<bool> answer)
    {
        if (!Preferences.Has(PreferencePrefix + achievementId))
        {
            Preferences.Set(PreferencePrefix + achievementId, 1);
            Preferences.Save();
        }

        answer(true);
    }

    public void ShowAchievements() { }

    /// <summary>What comes next stands first, and what is done last.</summary>
    public void LoadAchievements(Action<IReadOnlyList<AchievementData>?> answer) =>
        answer([.. (Ged.Instance.Achievement ?? []).Select(Describe).OrderBy(achievement => achievement.IsCompleted).ThenByDescending(achievement => achievement.Progress)]);

    private AchievementData Describe(Achievement achievement)
    {
        var reached = achievement.Measure(player);
        // Money may have been spent since.
        var isCompleted = reached >= achievement.Threshold || Preferences.Has(PreferencePrefix + achievement.GooglePlayId);
        return new AchievementData(
            achievement.GooglePlayId,
            Localization.Instance.GetText($"Achievement.{achievement.QuestHook}{achievement.CardRequirement}", achievement.Threshold),
            isCompleted,
            MathF.Min(100, 100f * reached / achievement.Threshold),
            Localization.Instance.GetText("PlayerAchievements.Steps", isCompleted ? achievement.Threshold : reached, achievement.Threshold));
    }
}
