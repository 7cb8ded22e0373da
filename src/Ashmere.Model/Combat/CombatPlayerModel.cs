namespace Ashmere.Model.Combat;

public sealed class CombatPlayerModel : CombatActorModel;
