namespace Ashmere.Combat;

/// <summary>A rotling's blow has landed on its target.</summary>
public delegate void RotlingAttackEventHandler(CombatRotlingView rotling, CombatActorView target);
