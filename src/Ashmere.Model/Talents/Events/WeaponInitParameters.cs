namespace Ashmere.Model;

public sealed class WeaponInitParameters(WeaponModel baseWeapon, WeaponModel weapon)
{
    /// <summary>As it was before the talents.</summary>
    public WeaponModel BaseWeapon { get; } = baseWeapon;

    public WeaponModel Weapon { get; } = weapon;
}
