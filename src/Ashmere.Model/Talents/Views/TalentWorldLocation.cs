namespace Ashmere.Model;

/// <summary>Where the notification of a talent appears.</summary>
public enum TalentWorldLocation
{
    None = 0,
    Companion = 1,
    PlayerWeapon = 2,
    Rotling = 3,
    Rescuee = 4,
    LeftEdge = 5,
    RightEdge = 6,
    Cover = 7,
    HumanEnemy = 8,
}
