namespace Ashmere.Model;

/// <summary>Which achievement of the platforms belongs to a quest.</summary>
public sealed class PlatformAchievement
{
    public string QuestId { get; set; } = null!;

    public string GameCenterId { get; set; } = null!;

    public string GooglePlayId { get; set; } = null!;
}
