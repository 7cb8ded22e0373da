namespace Ashmere.Content.Figures;

/// <param name="Weapon">The class of weapon that the hero fights with.</param>
public sealed record HeroLook(WeaponClass Weapon, PersonLook Look);
