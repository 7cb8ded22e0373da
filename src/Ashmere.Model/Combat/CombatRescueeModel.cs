namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed partial class CombatRescueeModel : CombatActorModel
{
    public string Id = null!;
    public ItemRarity Rarity;
    public long PreviousAttackTime;
    public FixedPoint AttackRate;
    public FixedPoint MaxAttackRange;
}
