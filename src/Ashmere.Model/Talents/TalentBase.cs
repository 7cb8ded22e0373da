namespace Ashmere.Model;

/// <summary>An ability of a hero, a weapon or a perk. It changes what happens when an event of the game is raised.</summary>
public class TalentBase
{
    public const string TalentEnemyTag = "_enemy_talent_owner";
    public const string TalentOwnerId_Player = "Player";
    public const string TalentOwnerId_PvP_Enemy = "PvP_Player" + TalentEnemyTag;

    // Each name stands for a class with the talent's effect. Until those exist, a talent can be owned and stacked only.
    private static readonly HashSet<string> s_talents =
    [
        "KillingSpree", "HeadShot", "GrenadeDamageBoost", "FastRecovery", "MoreSoftCurrency", "MoreBuildMaterial",
        "BetterStruggler", "BetterRescuee", "MeleeAreaAttack", "ShotgunAreaAttack", "MeleeSupport", "AssaultSupport",
        "SMGSupport", "ShotgunSupport", "SniperSupport", "PistolSupport", "BiggerClip", "CripplingShot", "SilentShot",
        "RapidReload", "CriticalShot", "FinisherShot", "ShotgunArea", "FireRate", "Quick", "RecoilReduction",
        "RotlingKiller", "ObjectKiller", "HumanKiller", "Stun", "StunResist", "FastReflexes", "MoreGuildProgress",
        "VeryStrongAgainst", "Bark",
    ];

    private static readonly HashSet<string> s_perkTalents =
    [
        "Armored", "BetterCover", "EnergyReplenishment", "ExplodingBarrelArea", "ExplodingBarrelDamage",
        "FatigueReduction", "FreeRoamSpeed", "FullHealing", "GrenadeArea", "GrenadeDamage", "HumanKillerPerkTalent",
        "MoreStashRewards", "SoleSurvivor",
    ];

    /// <summary>The designers' numbers for the talent.</summary>
    public Content.Talent Definition = null!;

    /// <summary>How many times the chance counts; the other three likewise for their values.</summary>
    public int ChancePercentageStackAmount;

    public int SecondaryChancePercentageStackAmount;
    public int DurationStackAmount;
    public int PayloadStackAmount;

    /// <summary>Whose events the talent hears.</summary>
    public string? TalentOwnerId;

    public bool AllowInvokeWithNullRequiredOwnerId = true;

    /// <summary>Hears the events of every hero on the player's side.</summary>
    public bool IsSupportTalent;

    public TalentType TalentType;

    /// <summary>Makes the talent of that name and lets it listen to the events.</summary>
    public static TalentBase Create(
        string talentType, TalentEventProxy talentEvents, string talentOwnerId, bool allowInvokeWithNullRequiredOwnerId)
    {
        TalentBase talent = s_perkTalents.Contains(talentType) ? new PerkTalent()
            : s_talents.Contains(talentType) ? new Talent()
            : throw new Exception($"Failed to find factory for talent type {talentType}");
        talent.TalentOwnerId = talentOwnerId;
        talent.AllowInvokeWithNullRequiredOwnerId = allowInvokeWithNullRequiredOwnerId;
        talent.Subscribe(talentEvents);
        return talent;
    }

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

    protected virtual void Subscribe(TalentEventProxy talentEvents)
    {
        // A talent without an effect has nothing to hear.
    }
}
