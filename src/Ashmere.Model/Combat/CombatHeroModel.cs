/*
 * Holds the state of one hero in a fight: his weapon's values, his current aim, and the times for
 * stun, charge and cover that the methods on timing read. Init must run first; it copies the
 * definition's values into fields, so that they can change for this hero alone. Targeting writes
 * the aim, and the landing blow uses and clears it. Wounds go back to the player's lasting record
 * through UpdateFatigue.
 */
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
    /// <summary>
    /// Shots fired in the running burst: 0 before the first, then from 1 up to BurstSize.
    /// </summary>
    public FixedPoint CurrentBurstShots;
    public CombatActorModel? AttackTarget;
    public bool NextAttackIsHeadShot;
    public FixedPoint AggroAmount;
    public AIMode AIMode;
    /// <summary>
    /// Until this time the hero is behind his cover, then out and in again by turns of
    /// PeekInterval. With 1000 and 500 he is out until 1499, in from 1500 to 1999 and out again
    /// from 2000. Here the largest number means that he uses no cover.
    /// </summary>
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
    public List<CombatActorModel> AoETargetActors = null!;
    public FixedPoint AoERange;
    public AreaType AreaType;
    public bool WasPreviousAttackAoE;
    /// <summary>
    /// Set by a melee blow. Even after the intimidator's death it stays set, so readers that care
    /// whether he lives must ask for IsAlive.
    /// </summary>
    public CombatActorModel? IntimidatedBy;

    /// <summary>The player's lasting record of the hero.</summary>
    public ModelRef<HeroModel>? PersistentCompanionModel;

    public bool IsAnimal;

    /// <param name="availableAtStart">False for a hero who waits until another one dies.</param>
    public void Init(
        string id,
        FixedPoint health,
        int level,
        ItemRarity rarity,
        Hero definition,
        string? spawnDef,
        AIMode aiMode,
        bool availableAtStart,
        string? tags,
        HeroModel? persistentCompanionModel)
    {
        Init(health, spawnDef, tags);
        AIMode = aiMode;
        Id = id;
        Level = level;
        Rarity = rarity;
        AttackRate = definition.AttackRate;
        MinAttackRange = definition.MinRange;
        MaxAttackRange = definition.MaxRange;
        BurstSize = definition.BurstSize;
        BurstInterval = definition.BurstInterval;
        KnockBackForce = definition.KnockBackForce;
        AggroAmount = definition.AggroAmount;
        ChargeDuration = definition.ChargeDuration;
        TimeToFullCharge = definition.TimeToFullCharge;
        ChargeDamageMultiplier = definition.ChargeDamageMultiplier;
        // So long an interval never runs out: once outside, the hero doesn't return by turns until
        // SetCoverTimes gives a shorter one.
        PeekInterval = long.MaxValue;
        AoETargetActors = [];
        // Needs Id to be set, as its exception names the hero.
        InitAreaAttack(definition);
        IsMelee = definition.WeaponClass == WeaponClass.Melee;
        // Keeps IsAvailable and ShouldHaveView false until someone sets real times.
        if (!availableAtStart)
            BecomesAvailableTime = ShouldHaveViewFromTime = long.MaxValue;
        if (persistentCompanionModel != null)
            PersistentCompanionModel = new ModelRef<HeroModel>(persistentCompanionModel);
        IsAnimal = tags?.Contains("AnyHeroAnimal", StringComparison.Ordinal) == true;
    }

    public void SetCover(CoverModel cover) => Cover = new ModelRef<CoverModel>(cover);

    public void UpdateAoETargetActors(List<CombatActorModel> actors) => AoETargetActors = actors;

    /// <summary>
    /// Notes in the player's record how long the hero will have to rest for its wounds. The end of the mission turns that
    /// into a time.
    /// </summary>
    public void UpdateFatigue(Ged ged, int missionLevel)
    {
        // A hero without a lasting record has nothing to note, and a MaxHealth of zero would break
        // the division.
        if (PersistentCompanionModel?.Ref is not { } hero || MaxHealth <= 0)
            return;
        // With 30 of 120 health left, 0.75 is lost, and of 60 minutes 45 remain to rest. Health
        // below zero counts as a full loss.
        var lost = FixedPoint.Clamp(1 - Health / MaxHealth, 0, 1);
        // Assigned, not added: the rest follows from the present health, so healing shortens it,
        // and sums noted by earlier strikes are replaced.
        hero.FatiguedUntilUtcUnixMs =
            (long)(lost * ged.GetPlayerLevel(missionLevel).FatigueCooldownMinutes * TimeSpan.MillisecondsPerMinute);
    }

    /// <summary>The hero without the changes that talents make, for them to compare with.</summary>
    public static CombatHeroModel DeepCopy(CombatHeroModel hero) => new()
    {
        Health = hero.Health,
        MaxHealth = hero.MaxHealth,
        SpawnId = hero.SpawnId,
        Id = hero.Id,
        Level = hero.Level,
        Rarity = hero.Rarity,
        PreviousAttackTime = hero.PreviousAttackTime,
        AttackRate = hero.AttackRate,
        MinAttackRange = hero.MinAttackRange,
        MaxAttackRange = hero.MaxAttackRange,
        AoERange = hero.AoERange,
        BurstSize = hero.BurstSize,
        BurstInterval = hero.BurstInterval,
        KnockBackForce = hero.KnockBackForce,
        CurrentBurstShots = hero.CurrentBurstShots,
        AttackTarget = hero.AttackTarget,
        NextAttackIsHeadShot = hero.NextAttackIsHeadShot,
        AIMode = hero.AIMode,
        AggroAmount = hero.AggroAmount,
        IsMelee = hero.IsMelee,
        HasFastReflexesAttack = hero.HasFastReflexesAttack,
        WasPreviousAttackAoE = hero.WasPreviousAttackAoE,
    };

    /// <summary>
    /// The hero has a single range and area type, so all talents with an area must agree: 3 and 3
    /// pass, 3 and 4 throw. Talents without an area are skipped, whatever their range.
    /// </summary>
    private void InitAreaAttack(Hero definition)
    {
        foreach (var talent in definition.Talents.Select(slot => slot.TalentType))
        {
            if (talent.AreaType == AreaType.None)
                continue;
            if ((AoERange > 0 && AoERange != talent.Range) || (AreaType != AreaType.None && AreaType != talent.AreaType))
                throw new ArgumentException($"Hero {Id} has conflicting AoE talents!");
            AoERange = talent.Range;
            AreaType = talent.AreaType;
        }
    }
}
