namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed partial class RotlingModel : CombatActorModel
{
    public RotlingType RotlingType;
    public ItemRarity Rarity;
    public int Level;
    public long PreviousAttackTime;
    public FixedPoint AttackRate;
    public FixedPoint Damage;
    public FixedPoint AttackRange;
    public int SpawnDistance;
    public AggroLevel AggroLevel;

    /// <summary>The chance, each second, of falling to a crawl.</summary>
    public FixedPoint CrawlingOdds;

    public string RotlingAssetId = "";
    public List<TemporaryRotlingTargetingModifier>? TemporaryRotlingTargetingModifiers;

    public bool CanBeDismembered => !IsHushling;

    public bool CanWearSeasonalHats => !IsHushling;

    public RotlingSpeedModifiers SpeedModifiers =>
        RotlingSpeedModifiers.VulnerableToCripplingShots
        | (IsHushling ? RotlingSpeedModifiers.MovesAtHerdSpeed : RotlingSpeedModifiers.None);

    public RotlingTargetingModifiers TargetingModifiers =>
        IsHushling ? RotlingTargetingModifiers.PrioritizePlayer : RotlingTargetingModifiers.None;

    public bool CanDodge => IsHushling;

    public RotlingTalentImmunity TalentImmunities =>
        IsHushling ? RotlingTalentImmunity.CripplingShot : RotlingTalentImmunity.None;

    private bool IsHushling => RotlingType == RotlingType.Hushling;

    public void Init(RotlingType type, FixedPoint health, int level, string spawnId, string? tags, FixedPoint crawlingOdds)
    {
        Init(health, spawnId, tags);
        RotlingType = type;
        Level = level;
        AggroLevel = AggroLevel.Calm;
        AttackRate = 1;
        Damage = 10;
        AttackRange = 1;
        SpawnDistance = CombatLayoutHelper.ParseSpawnDistanceFromSpawnId(spawnId);
        CrawlingOdds = crawlingOdds;
        RotlingAssetId = "";
        TemporaryRotlingTargetingModifiers = [];
    }

    public void InitRotlingAssetId(string id) => RotlingAssetId = id;

    public bool HasTalentImmunity(RotlingTalentImmunity flags) => (TalentImmunities & flags) == flags;

    /// <summary>Whoever lets the rotling strike asks this first.</summary>
    public bool CanAttack(long time) => PreviousAttackTime <= time - AttackRate * 1000;

    /// <summary>Returns the damage of the blow before anything softens it.</summary>
    public FixedPoint Attack(long time, Ged ged)
    {
        if (!CanAttack(time))
            throw new InvalidOperationException("Rotling Attack Command executed before attack rate interval");
        PreviousAttackTime = time;
        return DamageHelpers.GetRotlingDamage(RotlingType, Rarity, Level, ged);
    }
}
