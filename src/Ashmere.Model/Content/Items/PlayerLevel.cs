namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// The values of one player level; its Id is the level number in decimal digits ("1", "2", ...), and rows are fetched
/// by that text.
/// </summary>
public sealed class PlayerLevel : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The experience needed to reach the level above.</summary>
    public int XPToNextLevel { get; set; }

    /// <summary>How far above the reference level generated mission difficulties may go.</summary>
    public int MaxMissionLevelModifier { get; set; }

    /// <summary>How far below it they may go.</summary>
    public int MinMissionLevelModifier { get; set; }

    /// <summary>
    /// The minutes a hero stays fatigued after a mission (bait missions use a configuration value instead).
    /// </summary>
    public int FatigueCooldownMinutes { get; set; }

    /// <summary>Milliseconds per unit of regenerated energy.</summary>
    public long EnergyRegenerationInterval { get; set; }

    /// <summary>The player's health multiplier in combat at this level.</summary>
    public FixedPoint HealthMultiplier { get; set; }

    /// <summary>The cards per rescuee in safehouse rewards.</summary>
    public FixedPoint CardAmountPerRescuee { get; set; }

    /// <summary>The soft currency per rescuee in safehouse rewards.</summary>
    public FixedPoint SCAmountPerRescuee { get; set; }

    /// <summary>The share of a mission's respawn time used for the shortened respawn.</summary>
    public FixedPoint MaxMissionCooldownPercentage { get; set; }

    /// <summary>Carried for tools; no rule reads them.</summary>
    public int MinRaiderLevel { get; set; }
    public int MaxRaiderLevel { get; set; }
    public int MaxMissionLevel { get; set; }
    public int MinMissionLevel { get; set; }
}
