/*
 * Gives talents the hero who enters cover and a random source for chances.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

public sealed class HeroEntersCoverParameters(RandomModel random, CombatHeroModel hero)
{
    public RandomModel Random { get; } = random;

    public CombatHeroModel Hero { get; } = hero;
}
