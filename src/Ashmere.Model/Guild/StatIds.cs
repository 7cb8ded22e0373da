namespace Ashmere.Model;

/// <summary>The keys of a player's public statistics.</summary>
public enum StatIds
{
    NumberRotlingsKilled = 0,
    MissionsPlayed = 1,
    MissionsCompleted = 2,
    NumberFiresShot = 3,
    NumberStashCollected = 4,
    TotalPowerHeroes = 5,
    TotalPowerWeapons = 6,
    NumberCardsCollected = 7,
    NumberSurvivorsRescued = 8,
    NumberHumansKilled = 9,
}
