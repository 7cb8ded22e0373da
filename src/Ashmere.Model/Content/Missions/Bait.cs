namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One wave of one kind of bait (the player places a bait on the map and fights endless waves of rotlings for score).
/// The row of wave n of a bait kind has the Id made of BaitType followed by n in decimal; the combat model looks waves
/// up by that id and uses the row of wave 35 for every later wave.
/// </summary>
public sealed class Bait : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The bait kind; a bait mission's flavour has this as its FlavorType.</summary>
    public string BaitType { get; set; } = null!;

    /// <summary>The wave number; orders the reward tiers of the kind.</summary>
    public int Wave { get; set; }

    /// <summary>The power level of the wave's rotlings; a value below 1 counts as 1.</summary>
    public int WavePower { get; set; }

    /// <summary>
    /// How many rotlings of RotlingType join the fight when the wave begins; rows with a value below 1 add no enemy
    /// type.
    /// </summary>
    public int RotlingIncrement { get; set; }

    /// <summary>The name of the RotlingType value those rotlings have, matched ignoring case.</summary>
    public string RotlingType { get; set; } = null!;

    /// <summary>The starting minimum speed handed to each rotling the wave adds.</summary>
    public FixedPoint StartingMinSpeedPercentage { get; set; }

    /// <summary>The score multiplier stays between its base value and the base value plus this.</summary>
    public FixedPoint WaveMaxMultiplier { get; set; }

    /// <summary>The multiplier rises by this for each kill.</summary>
    public FixedPoint MultiplierPerKill { get; set; }

    /// <summary>The multiplier falls by this at each decrease step.</summary>
    public FixedPoint MultiplierDecrease { get; set; }

    /// <summary>The bait score at which this reward tier is reached.</summary>
    public int ScoreRequirement { get; set; }

    /// <summary>The level of the tier's reward gacha.</summary>
    public int RewardLevel { get; set; }

    /// <summary>The Name of the tier's reward gacha; a row with an empty value is no reward tier.</summary>
    public string RewardGacha { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads it.</summary>
    public int RewardGachaLevel { get; set; }
}
