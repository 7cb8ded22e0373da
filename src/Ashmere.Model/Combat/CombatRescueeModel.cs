/*
 * Describes a survivor in the fight, with health and an attack of his own.
 */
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

    /// <summary>
    /// PreviousAttackTime isn't set here, so it stays 0 on a new model.
    /// </summary>
    public void Init(string id, FixedPoint health, string spawnId, FixedPoint attackRate, FixedPoint maxAttackRange)
    {
        Init(health, spawnId, "");
        Id = id;
        AttackRate = attackRate;
        MaxAttackRange = maxAttackRange;
    }
}
