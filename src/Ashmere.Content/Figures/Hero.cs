namespace Ashmere.Content.Figures;

/// <param name="Weapon">The class of weapon that the hero is known for.</param>
public sealed record Hero(string Weapon, PersonLook Look);
