/*
 * Holds the state of a running fight, which the other parts of this class and the commands read
 * and change. Init prepares the random stream, the tallies, the mode flags and the multiplier. The
 * lists of actors stay null until the set-up fills them, so code that touches them has to run
 * after that. Several times use the largest number for "not planned" and are compared directly
 * with the fight's clock. The multiplier is private, so that other classes can change it only
 * through the methods for the score.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Analytics;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Newtonsoft.Json;

// The SDK's mathematics has a generator of the same name.
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>
/// One running fight. Its times are fight times: those of the commands less the time that the fight was paused.
/// </summary>
public sealed partial class CombatModel : Model, IAnalyzable
{
    public string? WeaponId;

    /// <summary>In team order.</summary>
    public List<string>? CompanionIds;

    /// <summary>Every draw of the fight comes from this stream.</summary>
    public RandomModel Random = null!;

    public WeaponModel Weapon = null!;
    public ThrowableModel Throwable = null!;
    public List<RotlingModel> Rotlings = null!;
    /// <summary>
    /// Includes those who still wait for a place; their ShouldHaveViewFromTime is the largest
    /// number until StageNextHero picks them.
    /// </summary>
    public List<CombatHeroModel> HumanEnemies = null!;
    public List<CombatHeroModel> DeadHumanEnemies = null!;
    public List<CombatRescueeModel>? Rescuees;

    /// <summary>One herd for each place where rotlings appear.</summary>
    public List<RotlingGroupModel> RotlingGroups = null!;

    public List<CombatHeroModel> AliveCompanions = null!;
    public List<CombatHeroModel> DeadCompanions = null!;
    public List<CombatPropModel> Props = null!;
    public List<CoverModel> Covers = null!;
    public CombatPlayerModel PlayerActor = null!;
    /// <summary>
    /// GetShotRefusal measures the rate of fire from here: with 200 ms between shots and a last
    /// shot at 1000, a shot at 1199 is refused and one at 1200 is not.
    /// </summary>
    public long LastShotTime;
    public long LastThrowTime;
    public long ReloadStartedTime;
    public long WeaponChargeStartedTime;
    public bool ChargingWeapon;
    public bool IsBurstFiring;
    /// <summary>
    /// Rises with each round of a burst, the opening one included, and returns to 0 when the burst
    /// reaches its size.
    /// </summary>
    public int CurrentBurstShots;
    /// <summary>
    /// At 0 the next call of Fire opens a new shot, with its checks and its round. Above 0 it
    /// counts the hits of the shot under way, until the maximum sets both numbers back to 0.
    /// </summary>
    public int CurrentMultiHitShot;
    public int CurrentMultiHitShotMaximum;
    /// <summary>
    /// BeginShotSequence sets this and the other values of the sequence back to 0. EndShotSequence
    /// judges them, and does so only at a bait.
    /// </summary>
    public FixedPoint CurrentShotSequenceRawScore;
    public int CurrentShotSequenceHits;
    public int CurrentShotSequenceHeadshots;
    public int CurrentShotSequenceKills;
    public int CurrentShotSequenceOneshots;
    public FixedPoint CurrentShotSequenceMultiplierDelta;
    public FixedPoint CurrentShotSequenceScoreDelta;
    public ShotEvent LatestShotSequenceEvent;
    public FixedVec2[]? CurrentBulletSpreadVectors;
    /// <summary>
    /// Grows with each round fired, and Fire holds it between 0 and the weapon's RecoilMax.
    /// </summary>
    public FixedPoint CurrentRecoilRadius;
    public FixedVec2 CurrentRecoilVector;
    public int ThrowablesUsed;
    public int ShotsFiredCounts;
    public int HeadshotsCount;
    public int HeadshotKills;
    /// <summary>
    /// One entry for each kind of victim, not for each death. The three lists below count a part of
    /// the same kills again.
    /// </summary>
    public List<CombatActorCount> KillCounts = null!;
    public List<CombatActorCount> HeadshotKillCounts = null!;
    public List<CombatActorCount> GrenadeKillCounts = null!;
    public List<CombatActorCount> DestructiblePropKillCounts = null!;

    [JsonIgnore]
    public Queue<long> ThrowableThrowTimes = null!;

    public bool Paused;
    /// <summary>
    /// GetTime subtracts this from a command's time: at 10000, after pauses of 3000 in all, the
    /// fight's clock shows 7000.
    /// </summary>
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
    /// <summary>
    /// Follows the multiplier upwards only; a decrease leaves it as it is.
    /// </summary>
    public FixedPoint MaxMultiplier;
    public FixedPoint LastGivenScore;
    public int LastNumOfTargetsHitWithThrowable;
    public int LastNumOfTargetsHitWithDestructible;

    [JsonIgnore]
    public string? BaitType;

    public int RotlingsKilledInWave;

    /// <summary>Whether the survivors are with the player now.</summary>
    [JsonIgnore]
    public bool AreRescueesAdded;

    /// <summary>
    /// Starts at the base and is never moved below it by ChangeMultiplier.
    /// </summary>
    private FixedPoint _multiplier;
    private FixedPoint _baseMultiplier;

    /// <summary>
    /// The first of the team, or an empty string when the list is null or empty.
    /// </summary>
    public string CompanionId => CompanionIds is [var first, ..] ? first : "";

    public FixedPoint BaseMultiplier => _baseMultiplier;

    public bool AreHushlingsAllowed => !InfiniteMode && !IsHumanEnemiesMission;

    public bool AreRotlingSpeedModifiersAllowed => !InfiniteMode && !IsHumanEnemiesMission;

    /// <summary>For a model fresh from the model manager. The set-up commands bring weapons and actors.</summary>
    public void Init(
        int randomSeed, PlayerModel player, MissionType unwrappedMissionType, string weaponId, List<string> companionIds)
    {
        Random = new RandomModel(randomSeed);
        ThrowableThrowTimes = [];
        KillCounts = [];
        HeadshotKillCounts = [];
        GrenadeKillCounts = [];
        DestructiblePropKillCounts = [];
        ForcedEndTime = long.MaxValue;
        InfiniteModeCurrentWave = 1;
        // Debug data goes before the mission's type, which isn't looked at then, and it alone
        // decides whether charges are enabled.
        if (player.TempHEData is { } debugData)
        {
            IsHumanEnemiesMission = true;
            IsChargeEnabled = debugData.IsChargeEnabled;
        }
        else if (unwrappedMissionType
            is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.Pvp or MissionType.RaiderBase)
        {
            IsHumanEnemiesMission = IsChargeEnabled = true;
        }
        // Sets the current multiplier along with its base. MaxMultiplier has to start at the same
        // value, as it is raised only by later increases.
        UpdateBaseMultiplier(1);
        MaxMultiplier = 1;
        WeaponId = weaponId;
        CompanionIds = companionIds;
    }

    public void InitRotlings(List<RotlingModel> rotlings) => Rotlings = rotlings;

    public void InitRescuees(List<CombatRescueeModel> rescuees) => Rescuees = rescuees;

    public void InitPlayer(CombatPlayerModel player) => PlayerActor = player;

    public void InitRotlingGroups(List<RotlingGroupModel> groups) => RotlingGroups = groups;

    public void InitProps(List<CombatPropModel> props) => Props = props;

    /// <summary>Somebody who comes later and knows at once where the player is.</summary>
    /// <param name="crawlingOddsKey">The tunable with its chance to fall.</param>
    public void AddAttackingRotling(
        ModelCommandContext context, RotlingType type, int level, string spawnId, string crawlingOddsKey)
    {
        // Needs the list from InitRotlings, since the newcomer is added to it at the end.
        var ged = context.GetGed();
        var rotling = context.ModelService.Create<RotlingModel>();
        // The rarity is read before Init runs and isn't passed to it, so the health follows the
        // rarity that a newly created rotling has.
        rotling.Init(
            type,
            DamageHelpers.GetRotlingHealth(type, rotling.Rarity, level, ged),
            level,
            spawnId,
            DamageHelpers.GetRotling(type, ged).Tags,
            ged.GetConfig<FixedPoint>(crawlingOddsKey));
        rotling.AggroLevel = AggroLevel.Attack;
        Rotlings.Add(rotling);
    }

    /// <summary>
    /// A fight whose rescuees were never set gives an empty list, not null.
    /// </summary>
    public List<string> GetAliveRescuees() =>
        [.. (Rescuees ?? []).Where(rescuee => rescuee.IsAlive).Select(rescuee => rescuee.Id)];

    public IEmitsRecords GetAnalyticsView() => new CombatModelAnalytics(this);

    /// <summary>
    /// Nothing to do: GetAnalyticsView makes a new view on each call and the model keeps none.
    /// </summary>
    public void DeleteAnalyticsView() { }

    /// <summary>
    /// EndShotSequence picks the best that the sequence achieved: one oneshot among several body
    /// hits makes it a BaitTargetOneshot.
    /// </summary>
    public enum ShotEvent
    {
        /// <summary>
        /// The value while a sequence is open and hasn't been judged yet.
        /// </summary>
        None = 0,
        BaitTargetMissed = 1,
        BaitTargetBodyshot = 2,
        BaitTargetHeadshot = 3,
        BaitTargetOneshot = 4,
    }

    /// <summary>
    /// Each value has a bit of its own, so they can be combined: Headshot with Grenade is 3, and
    /// AddKill finds both in it.
    /// </summary>
    [Flags]
    public enum KillAccessory
    {
        None = 0,
        Headshot = 1,
        Grenade = 2,
        DestructibleProp = 4,
    }
}
