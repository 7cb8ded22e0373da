namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One flavour of a mission: the mix of enemies and the layout family. Mission points name their flavour by Id.
/// </summary>
public sealed class MissionFlavor : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The kind of mission the flavour is for.</summary>
    public MissionType MissionType { get; set; }

    /// <summary>
    /// The flavour family; a family whose name contains "Hushling" makes the hushling type count as part of the
    /// flavour.
    /// </summary>
    public string FlavorType { get; set; } = null!;

    /// <summary>The flavour's weight in the draw.</summary>
    public int Weight { get; set; }

    /// <summary>The lowest mission level the flavour serves.</summary>
    public int MissionLevelMin { get; set; }

    /// <summary>The highest mission level the flavour serves.</summary>
    public int MissionLevelMax { get; set; }

    /// <summary>The layout family; the fight's MissionLayout is drawn from the rows with this LayoutType.</summary>
    public string LayoutType { get; set; } = null!;

    /// <summary>
    /// The odds per second that a rotling of this flavour falls and crawls; without a flavour the configuration value
    /// "Combat.RotlingFallOddsPerSecond" applies.
    /// </summary>
    public FixedPoint RotlingFallOddsPerSecond { get; set; }

    /// <summary>The enemy types of the flavour with their weights, in order.</summary>
    public List<MissionFlavor_RotlingType> RotlingType { get; set; } = null!;
}
