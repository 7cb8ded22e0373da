namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

/// <summary>What the four events of a hit have in common, for talents that treat them alike.</summary>
/// <param name="Target">Null when the player hits a thing.</param>
/// <param name="AttackerModel">Null when it is the player who shoots.</param>
/// <param name="Weapon">The player's.</param>
public readonly record struct Hit(
    AddDamageParameters Damage,
    RandomModel Random,
    CombatActorModel? Target,
    long Time,
    bool IsLegShot = false,
    Weapon? Weapon = null,
    Hero? Attacker = null,
    CombatHeroModel? AttackerModel = null)
{
    public TalentWorldLocation Location =>
        Target is RotlingModel ? TalentWorldLocation.Rotling : TalentWorldLocation.HumanEnemy;

    /// <summary>Talents of weapons are for shots, those of heroes for their attacks.</summary>
    public bool Suits(TalentBase talent) =>
        talent.TalentType == (AttackerModel == null ? TalentType.Weapon : TalentType.Hero);
}
