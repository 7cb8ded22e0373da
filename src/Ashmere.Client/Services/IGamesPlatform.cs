namespace Ashmere.Client.Services;

/// <summary>Keeps what the player has achieved, and perhaps a copy of his game.</summary>
public interface IGamesPlatform
{
    /// <summary>Whether a player can sign in and tie his saved game to his account.</summary>
    bool HasAccounts => true;

    /// <param name="answer">Gets the player's id there, or none and the reason.</param>
    void SignIn(Action<string?, string> answer);

    /// <param name="answer">Whether the platform has taken it.</param>
    void ReportAchievement(string achievementId, Action<bool> answer);

    void ShowAchievements();

    /// <param name="answer">Gets them with the player's progress, or null.</param>
    void LoadAchievements(Action<IReadOnlyList<AchievementData>?> answer);
}
