namespace Ashmere.Client.Services;

/// <summary>One of the things that a device's account counts.</summary>
/// <param name="Id">The account's own.</param>
/// <param name="Title">In the player's language.</param>
/// <param name="IsCompleted">Whether the player has done it.</param>
/// <param name="Progress">How much of it, from 0 to 100.</param>
public sealed record AchievementData(string Id, string Title, bool IsCompleted, float Progress)
{
    public float Share => IsCompleted ? 1 : Progress / 100;
}
