namespace Ashmere.UX.UserInput;

/// <summary>The gesture that a finger has begun in a fight.</summary>
public enum CombatWeaponMode
{
    None = 0,
    Throwing = 1,
    Burst = 2,
    Autofire = 3,
    Scope = 4,
}
