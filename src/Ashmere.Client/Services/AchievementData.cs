namespace Ashmere.Client.Services;

/// <summary>One of the things that a device's account counts.</summary>
/// <param name="Id">The account's own.</param>
/// <param name="Title">In the player's language.</param>
/// <param name="IsCompleted">Whether the player has done it.</param>
/// <param name="Progress">How much of it, from 0 to 100.</param>
/// <param name="Steps">The same as a number of steps; null where only the share is known.</param>
public sealed record AchievementData(string Id, string Title, bool IsCompleted, float Progress, string? Steps = null)
{
    public string ProgressText => Steps ?? TextHelpers.Percent($"{(IsCompleted ? 100 : Progress):0}");

    public float Share => IsCompleted ? 1 : Progress / 100;
}
