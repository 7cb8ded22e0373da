/*
 * Gives talents what they need for healing when a mission ends. The random source and both lists
 * are read from the fight once, when the record is made, so they must be set by then.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

public sealed class HeroHealParameters(CombatModel combat, long time)
{
    /// <summary>The command's.</summary>
    public long Time { get; } = time;

    public RandomModel CombatRandom { get; } = combat.Random!;

    public List<CombatHeroModel> AliveCompanions { get; } = combat.AliveCompanions!;

    public List<CombatHeroModel> DeadCompanions { get; } = combat.DeadCompanions!;
}
