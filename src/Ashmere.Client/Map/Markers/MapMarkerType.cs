namespace Ashmere.Map;

/// <summary>What stands at a place of the map.</summary>
public enum MapMarkerType
{
    None = 0,
    Stash = 1,
    Encounter = 2,
    InfestedSite = 3,
    Safehouse = 4,
    Bait = 5,
    HumanRaiders = 6,
    HumanBoss = 7,
    RallyFlag = 8,
    LocationAdSupplyDrop = 9,
    RaiderBase = 10,
    Storyline = 11,
}
