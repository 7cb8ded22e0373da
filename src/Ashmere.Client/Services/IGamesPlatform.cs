namespace Ashmere.Client.Services;

/// <summary>A device's own account for games, to which a player can tie his saved game. A desk has none.</summary>
public interface IGamesPlatform
{
    /// <param name="answer">Gets the player's id there, or none and the reason.</param>
    void SignIn(Action<string?, string> answer);

    /// <param name="answer">Whether the platform has taken it.</param>
    void ReportAchievement(string achievementId, Action<bool> answer);

    void ShowAchievements();

    /// <param name="answer">Gets them with the player's progress, or null.</param>
    void LoadAchievements(Action<IReadOnlyList<AchievementData>?> answer);
}
