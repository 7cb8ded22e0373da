/*
 * Gives talents the hero who is stunned and a random source for chances.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

public sealed class HeroStunnedParameters(RandomModel random, CombatHeroModel targetHeroModel)
{
    public RandomModel Random { get; } = random;

    public CombatHeroModel TargetHeroModel { get; } = targetHeroModel;
}
