namespace Ashmere.Combat;

/// <summary>Whether a hero has drawn a rotling upon itself, and which one it let go for that.</summary>
public sealed record AggroResult(bool DidAggro, CombatRotlingView? ReplacedAggroTarget = null);
