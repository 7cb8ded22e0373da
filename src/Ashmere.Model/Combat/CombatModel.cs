namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Newtonsoft.Json;

// The SDK's mathematics has a generator of the same name.
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>
/// One running fight. Its times are fight times: those of the commands less the time that the fight was paused.
/// </summary>
public sealed partial class CombatModel : Model
{
    public string? WeaponId;

    /// <summary>In team order.</summary>
    public List<string>? CompanionIds;

    /// <summary>Every draw of the fight comes from this stream.</summary>
    public RandomModel? Random;

    public WeaponModel? Weapon;
    public ThrowableModel? Throwable;
    public List<RotlingModel>? Rotlings;
    public List<CombatHeroModel>? HumanEnemies;
    public List<CombatHeroModel>? DeadHumanEnemies;
    public List<CombatRescueeModel>? Rescuees;

    /// <summary>One herd for each place where rotlings appear.</summary>
    public List<RotlingGroupModel>? RotlingGroups;

    public List<CombatHeroModel>? AliveCompanions;
    public List<CombatHeroModel>? DeadCompanions;
    public List<CombatPropModel>? Props;
    public List<CoverModel>? Covers;
    public CombatPlayerModel? PlayerActor;
    public long LastShotTime;
    public long LastThrowTime;
    public long ReloadStartedTime;
    public long WeaponChargeStartedTime;
    public bool ChargingWeapon;
    public bool IsBurstFiring;
    public int CurrentBurstShots;
    public int CurrentMultiHitShot;
    public int CurrentMultiHitShotMaximum;
    public FixedPoint CurrentShotSequenceRawScore;
    public int CurrentShotSequenceHits;
    public int CurrentShotSequenceHeadshots;
    public int CurrentShotSequenceKills;
    public int CurrentShotSequenceOneshots;
    public FixedPoint CurrentShotSequenceMultiplierDelta;
    public FixedPoint CurrentShotSequenceScoreDelta;
    public ShotEvent LatestShotSequenceEvent;
    public FixedVec2[]? CurrentBulletSpreadVectors;
    public FixedPoint CurrentRecoilRadius;
    public FixedVec2 CurrentRecoilVector;
    public int ThrowablesUsed;
    public int ShotsFiredCounts;
    public int HeadshotsCount;
    public int HeadshotKills;
    public List<CombatActorCount>? KillCounts;
    public List<CombatActorCount>? HeadshotKillCounts;
    public List<CombatActorCount>? GrenadeKillCounts;
    public List<CombatActorCount>? DestructiblePropKillCounts;

    [JsonIgnore]
    public Queue<long>? ThrowableThrowTimes;

    public bool Paused;
    public long PauseDuration;

    /// <summary>A command's time, not a fight's.</summary>
    public long PauseStartedTime;

    /// <summary>0 until the first shot.</summary>
    public long FirstShotTime;

    /// <summary>The largest number for a fight without a limit.</summary>
    public long ForcedEndTime;

    public int MaxSpawnDistance;
    public bool Flee;
    public bool IsHumanEnemiesMission;
    public bool IsChargeEnabled;

    /// <summary>A fight at a bait: waves without end.</summary>
    public bool InfiniteMode;

    public int InfiniteModeCurrentWave;
    public int InfiniteModePowerLevel;
    public FixedPoint Score;
    public FixedPoint MaxMultiplier;
    public FixedPoint LastGivenScore;
    public int LastNumOfTargetsHitWithThrowable;
    public int LastNumOfTargetsHitWithDestructible;

    [JsonIgnore]
    public string? BaitType;

    public int RotlingsKilledInWave;

    public string CompanionId => CompanionIds is [var first, ..] ? first : "";

    public enum ShotEvent
    {
        None = 0,
        BaitTargetMissed = 1,
        BaitTargetBodyshot = 2,
        BaitTargetHeadshot = 3,
        BaitTargetOneshot = 4,
    }

    [Flags]
    public enum KillAccessory
    {
        None = 0,
        Headshot = 1,
        Grenade = 2,
        DestructibleProp = 4,
    }
}
