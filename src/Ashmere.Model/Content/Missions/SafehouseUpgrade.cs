namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>One level of a safehouse. The Id is the level number in decimal ("1" for the first level).</summary>
public sealed class SafehouseUpgrade : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Rescuees to leave at this level before the safehouse rises to the next.</summary>
    public int UpgradeCostRescuees { get; set; }

    /// <summary>Hard currency per rescuee still missing, paid to raise the safehouse without them.</summary>
    public int UpgradeCostHardCurrency { get; set; }

    /// <summary>Minutes an evacuation of the safehouse lasts.</summary>
    public int EvacuationMinutes { get; set; }

    /// <summary>The level of the reward gacha given for leaving rescuees.</summary>
    public int GachaLevel { get; set; }

    /// <summary>The reward amount per rescuee a contributor receives by inbox message.</summary>
    public int MessageRewardPerRescuee { get; set; }

    /// <summary>
    /// Cards dropped per rescuee (with the founder and governor bonuses and the player level's card amount per
    /// rescuee).
    /// </summary>
    public FixedPoint CardMultiplier { get; set; }

    /// <summary>Soft currency dropped per rescuee, likewise.</summary>
    public FixedPoint SCMultiplier { get; set; }

    /// <summary>Added to both multipliers for the safehouse's founder.</summary>
    public FixedPoint FounderBonus { get; set; }

    /// <summary>Added to both multipliers for the safehouse's governor.</summary>
    public FixedPoint GovernorBonus { get; set; }

    /// <summary>Added to the factor of the founder's inbox reward.</summary>
    public FixedPoint InboxFounderBonus { get; set; }

    /// <summary>Added to the factor of the governor's inbox reward.</summary>
    public FixedPoint InboxGovernorBonus { get; set; }

    /// <summary>Carried for tools; no rule reads them.</summary>
    public FixedPoint CardAmountBonus { get; set; }
    public FixedPoint GachaFounderBonus { get; set; }
    public FixedPoint GachaGovernorBonus { get; set; }
    public FixedPoint SCFounderBonus { get; set; }
    public FixedPoint SCGovernorBonus { get; set; }
}
