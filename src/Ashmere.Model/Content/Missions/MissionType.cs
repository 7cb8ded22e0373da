namespace Ashmere.Model.Content;

/// <summary>The kinds of mission. A value's name is the id of its MissionPlacement row.</summary>
public enum MissionType
{
    InfestedSite = 0,
    Stash = 1,
    Encounter = 2,
    HumanRaiders = 3,
    HumanBoss = 4,
    DynamicEncounter = 5,
    DynamicInfestedSite = 6,
    DynamicStash = 7,
    Bait = 8,
    Pvp = 9,
    LocationAdSupplyDrop = 10,
    RaiderBase = 11,
    Storyline = 12,
}
