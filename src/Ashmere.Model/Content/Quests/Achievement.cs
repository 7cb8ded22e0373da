namespace Ashmere.Model.Content;

/// <summary>One achievement of the platform's game service.</summary>
public sealed class Achievement : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The achievement's id on the Android game service.</summary>
    public string GooglePlayId { get; set; } = null!;

    /// <summary>The achievement's id on the iOS game service.</summary>
    public string ITunesId { get; set; } = null!;

    /// <summary>
    /// The condition: "ReachXPLevelState" (the player reaches level Threshold), "ReachCardPower" (an upgraded card
    /// reaches the power display value Threshold) or "CollectCardState".
    /// </summary>
    public string QuestHook { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads it.</summary>
    public int Count { get; set; }

    /// <summary>The level, power value or amount to reach.</summary>
    public int Threshold { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public bool UniqueNode { get; set; }

    /// <summary>
    /// For "ReachCardPower": "AnyWeapon" admits only weapon cards, "AnyHero" only hero cards, any other value every
    /// card; for "CollectCardState": when a collectible item whose tags contain this value is added, the number of the
    /// player's items whose tags contain it is compared with Threshold, and when a currency changes, this is the id of
    /// the currency whose amount is compared.
    /// </summary>
    public string CardRequirement { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads them.</summary>
    public string MissionTag { get; set; } = null!;
    public string RotlingType { get; set; } = null!;
    public string BuildingType { get; set; } = null!;
}
