namespace Ashmere.Model.Content;

public sealed class HumanEnemyMissionLayout_OpposingTeam : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public Hero Hero { get; set; } = null!;

    /// <summary>
    /// The hero's level; 0 takes the mission's current level; the subtype's PowerLevelDelta is added to either.
    /// </summary>
    public int HeroLevel { get; set; }
}
