namespace Ashmere.Model.Combat;

/// <summary>Whom a hero fights.</summary>
public enum AIMode
{
    AttackRotlings = 0,
    AttackHostileHeroes = 1,
    AttackCompanions = 2,
}
