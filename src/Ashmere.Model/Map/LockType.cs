namespace Ashmere.Model.Map;

/// <summary>Why a player can't start a mission.</summary>
public enum LockType
{
    Unlocked = 0,
    MissingRareHero = 1,
    MissingEpicHero = 2,
    MissingLegendaryHero = 3,
    MissingRareGun = 4,
    MissingEpicGun = 5,
    MissingLegendaryGun = 6,
    FeatureLocked = 7,
    TooLowEncounterBattleLevelWon = 8,
    TooLowInfestationBattleLevelWon = 9,
    TooLowRaiderBattleLevelWon = 10,
    TooLowRaiderBaseBattleLevelWon = 11,
    StorylineLock = 12,
}
