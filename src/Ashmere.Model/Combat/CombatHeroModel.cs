namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>A companion of the player or a human enemy. A time of the largest number means "not yet".</summary>
public sealed partial class CombatHeroModel : CombatActorModel
{
    /// <summary>Whether heroes may attack from their cover.</summary>
    public static bool AttackWhenInCover;

    public string Id = null!;
    public int Level;
    public ItemRarity Rarity;
    public long PreviousAttackTime;
    public FixedPoint AttackRate;
    public FixedPoint MinAttackRange;
    public FixedPoint MaxAttackRange;
    public FixedPoint BurstSize;
    public FixedPoint BurstInterval;
    public FixedPoint KnockBackForce;
    public FixedPoint CurrentBurstShots;
    public CombatActorModel? AttackTarget;
    public bool NextAttackIsHeadShot;
    public FixedPoint AggroAmount;
    public AIMode AIMode;
    public long AggressionStartTime;
    public long PeekInterval;
    public long BecomesAvailableTime;
    public long ChargeStartedTime;
    public long ChargeEndTime;
    public long StunStartedTime;
    public long StunEndTime;
    public FixedPoint ChargeDuration;
    public FixedPoint TimeToFullCharge;
    public FixedPoint ChargeDamageMultiplier;
    public long ShouldHaveViewFromTime;
    public ModelRef<CoverModel>? Cover;
    public bool HasBeenHealed;
    public bool IsMelee;
    public bool HasFastReflexesAttack;
    public List<CombatActorModel>? AoETargetActors;
    public FixedPoint AoERange;
    public AreaType AreaType;
    public bool WasPreviousAttackAoE;
    public CombatActorModel? IntimidatedBy;

    /// <summary>The player's lasting record of the hero.</summary>
    public ModelRef<HeroModel>? PersistentCompanionModel;

    public bool IsAnimal;
}
