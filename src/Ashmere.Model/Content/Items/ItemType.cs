/*
 * Tells what kind of thing an Item is; an unset value reads as Currency (0), not None (-1).
 */
namespace Ashmere.Model.Content;

public enum ItemType
{
    None = -1,
    Currency = 0,
    Weapon = 1,
    Grenade = 2,
    Hero = 3,
    Food = 4,
    Perk = 5,
    Bait = 6,
    Blueprint = 7,
    TutorialSafehouse = 8,
    TutorialTalent = 9,
    RallyFlag = 10,
    Emblem = 11,
    EventToken = 12,
    ExpiringEventToken = 13,
    Ability = 14,
    Subscription = 15,
    Fuel = 16,
}
