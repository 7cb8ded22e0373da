namespace Ashmere.Combat;

/// <summary>A hero's blow or shot has landed on its target.</summary>
public delegate void HeroAttackEventHandler(CombatHeroView hero, CombatActorView target);
