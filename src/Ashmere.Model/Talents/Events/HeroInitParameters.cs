/*
 * Pairs a hero's model with its state before the talents. StatTalent hands both to its change,
 * which can reckon from the base and write to HeroModel.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

public sealed class HeroInitParameters(CombatHeroModel baseHeroModel, CombatHeroModel heroModel, Hero heroDefinition)
{
    /// <summary>As it was before the talents.</summary>
    public CombatHeroModel BaseHeroModel { get; } = baseHeroModel;

    public CombatHeroModel HeroModel { get; } = heroModel;

    public Hero HeroDefinition { get; } = heroDefinition;
}
