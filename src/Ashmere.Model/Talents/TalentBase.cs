/*
 * Holds what talents share: their owner, their numbers from the game data and the drawing of
 * chances. Create finds a factory by name, sets the owner and lets the new talent subscribe; Init
 * then supplies the definition and the stack counts. Handlers run later and compute each value
 * afresh as the defined number times its count. Init must therefore have run before an event
 * reaches a handler that needs such a value.
 */
namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>An ability of a hero, a weapon or a perk. It changes what happens when an event of the game is raised.</summary>
public abstract class TalentBase
{
    /// <summary>
    /// IsEnemyOwner looks for this text anywhere in the owner id, so an id that contains it counts
    /// as an enemy's.
    /// </summary>
    public const string TalentEnemyTag = "_enemy_talent_owner";
    public const string TalentOwnerId_Player = "Player";
    /// <summary>
    /// Comes to "PvP_Player_enemy_talent_owner", which IsEnemyOwner recognizes by the tag at its
    /// end.
    /// </summary>
    public const string TalentOwnerId_PvP_Enemy = "PvP_Player" + TalentEnemyTag;

    /// <summary>The designers' numbers for the talent.</summary>
    public Content.Talent Definition = null!;

    /// <summary>How many times the chance counts; the other three likewise for their values.</summary>
    public int ChancePercentageStackAmount;

    /// <summary>
    /// Kept apart from the first count, so the two chances of a talent can grow independently.
    /// </summary>
    public int SecondaryChancePercentageStackAmount;
    public int DurationStackAmount;
    public int PayloadStackAmount;

    /// <summary>Whose events the talent hears.</summary>
    public string? TalentOwnerId;

    /// <summary>
    /// Create replaces this default with its argument before the talent subscribes.
    /// </summary>
    public bool AllowInvokeWithNullRequiredOwnerId = true;

    /// <summary>Hears the events of every hero on the player's side.</summary>
    public bool IsSupportTalent;

    /// <summary>
    /// None until Init has run, and so still None while Subscribe runs.
    /// </summary>
    public TalentType TalentType;

    /// <summary>
    /// Functions rather than instances, because each talent keeps its own owner, numbers and
    /// counters. The keys are class names: renaming a class changes its key, and Create then throws
    /// for data that still holds the old name. A new talent needs an entry here to be created by
    /// name.
    /// </summary>
    private static readonly Dictionary<string, Func<TalentBase>> s_talentFactories = new()
    {
        [nameof(KillingSpree)] = () => new KillingSpree(),
        [nameof(HeadShot)] = () => new HeadShot(),
        [nameof(GrenadeDamageBoost)] = () => new GrenadeDamageBoost(),
        [nameof(FastRecovery)] = () => new FastRecovery(),
        [nameof(MoreSoftCurrency)] = () => new MoreSoftCurrency(),
        [nameof(MoreBuildMaterial)] = () => new MoreBuildMaterial(),
        [nameof(BetterStruggler)] = () => new BetterStruggler(),
        [nameof(BetterRescuee)] = () => new BetterRescuee(),
        [nameof(MeleeAreaAttack)] = () => new MeleeAreaAttack(),
        [nameof(ShotgunAreaAttack)] = () => new ShotgunAreaAttack(),
        [nameof(MeleeSupport)] = () => new MeleeSupport(),
        [nameof(AssaultSupport)] = () => new AssaultSupport(),
        [nameof(SMGSupport)] = () => new SMGSupport(),
        [nameof(ShotgunSupport)] = () => new ShotgunSupport(),
        [nameof(SniperSupport)] = () => new SniperSupport(),
        [nameof(PistolSupport)] = () => new PistolSupport(),
        [nameof(BiggerClip)] = () => new BiggerClip(),
        [nameof(CripplingShot)] = () => new CripplingShot(),
        [nameof(BulletPenetration)] = () => new BulletPenetration(),
        [nameof(SilentShot)] = () => new SilentShot(),
        [nameof(RapidReload)] = () => new RapidReload(),
        [nameof(CriticalShot)] = () => new CriticalShot(),
        [nameof(FinisherShot)] = () => new FinisherShot(),
        [nameof(ShotgunArea)] = () => new ShotgunArea(),
        [nameof(Incendiary)] = () => new Incendiary(),
        [nameof(FireRate)] = () => new FireRate(),
        [nameof(Quick)] = () => new Quick(),
        [nameof(MoreStashRewards)] = () => new MoreStashRewards(),
        [nameof(FatigueReduction)] = () => new FatigueReduction(),
        [nameof(GrenadeDamage)] = () => new GrenadeDamage(),
        [nameof(GrenadeArea)] = () => new GrenadeArea(),
        [nameof(RecoilReduction)] = () => new RecoilReduction(),
        [nameof(RotlingKiller)] = () => new RotlingKiller(),
        [nameof(ObjectKiller)] = () => new ObjectKiller(),
        [nameof(HumanKiller)] = () => new HumanKiller(),
        [nameof(BetterCover)] = () => new BetterCover(),
        [nameof(HumanKillerPerkTalent)] = () => new HumanKillerPerkTalent(),
        [nameof(Stun)] = () => new Stun(),
        [nameof(StunResist)] = () => new StunResist(),
        [nameof(FastReflexes)] = () => new FastReflexes(),
        [nameof(MoreGuildProgress)] = () => new MoreGuildProgress(),
        [nameof(VeryStrongAgainst)] = () => new VeryStrongAgainst(),
        [nameof(SoleSurvivor)] = () => new SoleSurvivor(),
        [nameof(Armored)] = () => new Armored(),
        [nameof(FullHealing)] = () => new FullHealing(),
        [nameof(EnergyReplenishment)] = () => new EnergyReplenishment(),
        [nameof(FreeRoamSpeed)] = () => new FreeRoamSpeed(),
        [nameof(ExplodingBarrelArea)] = () => new ExplodingBarrelArea(),
        [nameof(ExplodingBarrelDamage)] = () => new ExplodingBarrelDamage(),
        [nameof(Bark)] = () => new Bark(),
    };

    /// <summary>The talents that exist. The designers' rows choose one by their id.</summary>
    public static IReadOnlyCollection<string> Names => s_talentFactories.Keys;

    /// <summary>Makes the talent of that name and lets it listen to the events.</summary>
    public static TalentBase Create(
        string talentType, TalentEventProxy talentEvents, string talentOwnerId, bool allowInvokeWithNullRequiredOwnerId)
    {
        // An unknown name throws here, before anything has subscribed.
        var talent = s_talentFactories.TryGetValue(talentType, out var create)
            ? create()
            : throw new Exception($"Failed to find factory for talent type {talentType}");
        // Owner and flag are set first so that they are in place when the talent subscribes.
        talent.TalentOwnerId = talentOwnerId;
        talent.AllowInvokeWithNullRequiredOwnerId = allowInvokeWithNullRequiredOwnerId;
        // Definition is still null at this point. An override that called GetPayload or
        // GetDuration directly would fail, so these calls belong inside the handlers.
        talent.Subscribe(talentEvents);
        return talent;
    }

    /// <summary>
    /// Completes a talent made by Create. Each count multiplies its own value: a chance of 0.05
    /// with a count of 3 gives 0.15, and a count of 0 makes the value 0. A second call replaces the
    /// counts and does not add to them.
    /// </summary>
    public void Init(
        Content.Talent definition,
        TalentType talentType,
        int chancePercentageStackAmount,
        int secondaryChancePercentageStackAmount,
        int durationStackAmount,
        int payloadStackAmount)
    {
        Definition = definition;
        TalentType = talentType;
        ChancePercentageStackAmount = chancePercentageStackAmount;
        SecondaryChancePercentageStackAmount = secondaryChancePercentageStackAmount;
        DurationStackAmount = durationStackAmount;
        PayloadStackAmount = payloadStackAmount;
    }

    /// <summary>A share: 0.25 stands for a quarter. Some talents use it as their strength.</summary>
    public FixedPoint GetChancePercentage() => Definition.ChancePercentage * ChancePercentageStackAmount;

    /// <summary>
    /// Same rule as for the first chance, with its own value and count.
    /// </summary>
    public FixedPoint GetSecondaryChancePercentage() =>
        Definition.SecondaryChancePercentage * SecondaryChancePercentageStackAmount;

    /// <summary>Seconds.</summary>
    public FixedPoint GetDuration() => Definition.Duration * DurationStackAmount;

    /// <summary>
    /// Has no unit of its own; each talent gives it a meaning. SilentShot compares it with a number
    /// of shots, while RewardTalent multiplies item amounts by its whole part.
    /// </summary>
    public FixedPoint GetPayload() => Definition.Payload * PayloadStackAmount;

    /// <summary>
    /// A null owner gives false, since the comparison with true turns a missing result into false.
    /// </summary>
    public bool IsEnemyOwner() => TalentOwnerId?.Contains(TalentEnemyTag) == true;

    /// <summary>
    /// Called once by Create. Overrides register their handlers here and may set flags such as
    /// IsSupportTalent, but can't read the numbers that Init supplies.
    /// </summary>
    protected abstract void Subscribe(TalentEventProxy talentEvents);

    /// <summary>
    /// Draws once whether the talent acts. Talents draw even when nothing comes of it: the numbers that others draw later
    /// depend on it.
    /// </summary>
    protected bool IsTriggered(RandomModel random) => IsDrawn(random, GetChancePercentage());

    /// <summary>
    /// The share is scaled to percent, so 0.25 is held against the drawn number as 25. The number
    /// is drawn whatever the chance is, which keeps the sequence for later draws the same.
    /// </summary>
    protected static bool IsDrawn(RandomModel random, FixedPoint chance) => random.Next(0, 100) <= chance * 100;

    /// <summary>
    /// Event times are in milliseconds, the data in seconds: 2.5 becomes 2500.
    /// </summary>
    protected long GetDurationMs() => (long)(GetDuration() * 1000);
}
