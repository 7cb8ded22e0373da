/*
 * Creates the events once and keeps each in a typed field, for subscribing and raising, and in a
 * common list, for removal. A talent subscribes to the fields directly or, for hits, through
 * SubscribeToHits, which wraps four different records in a Hit. Raising goes through Invoke on the
 * field with the owner's id, which decides which talents hear it. A talent can subscribe to an
 * event only once, so it must be unsubscribed before it subscribes again.
 */
namespace Ashmere.Model;

/// <summary>
/// The events of one player's game that talents listen to. Whoever raises one hands over a record of what is about to
/// happen, and goes on with what the talents made of it.
/// </summary>
public sealed class TalentEventProxy
{
    public readonly TalentEvent<PlayerShootParameters> OnPlayerShoot;
    public readonly TalentEvent<PlayerShootRotlingParameters> OnPlayerShootRotling;
    public readonly TalentEvent<PlayerShootCoverParameters> OnPlayerShootCover;
    public readonly TalentEvent<PlayerShootHeroParameters> OnPlayerShootHero;
    public readonly TalentEvent<HeroAttacksRotlingParameters> OnHeroAttacksRotling;
    public readonly TalentEvent<HeroAttacksHeroParameters> OnHeroAttacksHero;
    public readonly TalentEvent<HeroStunnedParameters> OnHeroStunned;
    public readonly TalentEvent<HeroEntersCoverParameters> OnHeroEntersCover;
    /// <summary>
    /// Carries no record, so a handler learns only that a kill happened; the owner's id passed to
    /// Invoke decides who hears of it.
    /// </summary>
    public readonly ParameterlessTalentEvent OnHeroKillsRotling;
    public readonly ParameterlessTalentEvent OnHeroKillsHero;
    public readonly TalentEvent<HeroTargetingParameters> OnHeroTargeting;

    /// <summary>The time of the fight.</summary>
    public readonly TalentEvent<long> OnGrenadeExplosion;

    public readonly TalentEvent<GrenadeDamageParameters> OnGrenadeDamage;
    public readonly TalentEvent<ExplodingBarrelDamageParameters> OnExplodingBarrelDamage;
    public readonly TalentEvent<RotlingAttacksHeroParameters> OnRotlingAttacksHero;
    public readonly TalentEvent<GachaParameters> OnMissionEndGacha;
    public readonly TalentEvent<QuestProgressParameters> OnMissionEndQuestProgress;
    /// <summary>
    /// BetterRescuee cancels blows here, by setting the damage to zero.
    /// </summary>
    public readonly TalentEvent<RotlingAttacksRescueeParameters> OnRotlingAttacksRescuee;
    /// <summary>
    /// StatTalent changes the weapon here, and BetterRescuee takes it as a sign to forget its old
    /// times.
    /// </summary>
    public readonly TalentEvent<WeaponInitParameters> OnWeaponInit;
    /// <summary>
    /// Kept apart from the event for human missions because some talents care for one kind only:
    /// BetterRescuee subscribes just to this one, StatTalent to both.
    /// </summary>
    public readonly TalentEvent<HeroInitParameters> OnRotlingMissionCompanionInit;
    public readonly TalentEvent<HeroInitParameters> OnHumanMissionCompanionInit;

    /// <summary>Raised by the scene, for what is shown only; so are the radii of explosions.</summary>
    public readonly TalentEvent<HeroInitParameters> OnHeroViewSpawned;

    /// <summary>
    /// Has the same record as OnMissionEndGacha, but a talent must subscribe to each of them to
    /// hear both.
    /// </summary>
    public readonly TalentEvent<GachaParameters> OnOpenStash;
    public readonly TalentEvent<WeaponRecoilParameters> OnWeaponRecoil;
    public readonly TalentEvent<GrenadeRadiusParameters> OnGrenadeRadius;
    public readonly TalentEvent<ExplodingBarrelRadiusParameters> OnExplodingBarrelRadius;
    public readonly TalentEvent<CreateCompanionCoverParameters> OnCreateCompanionCover;
    public readonly TalentEvent<HeroAddFatigueParameters> OnHeroAddFatigue;
    public readonly TalentEvent<HeroHealParameters> OnEndMissionHeal;
    public readonly TalentEvent<CompanionKilledParameters> OnCompanionKilled;
    /// <summary>
    /// Armored puts off EndTime here.
    /// </summary>
    public readonly TalentEvent<ArmoredParameters> OnArmorInit;
    public readonly TalentEvent<EnergyReplenishmentParameters> OnEnergyReplenishment;
    /// <summary>
    /// Bark hears this to draw the rotlings to its hero.
    /// </summary>
    public readonly TalentEvent<FirstShotFiredParameters> OnFirstShotFired;

    /// <summary>
    /// Must hold every event above: one that is left out would keep calling a talent after
    /// Unsubscribe.
    /// </summary>
    private readonly List<ITalentEventUnsubscribe> _talentEvents = [];

    /// <summary>
    /// The order here sets only the order in which Unsubscribe goes through the events; the order
    /// of talents within an event is kept by the event itself.
    /// </summary>
    public TalentEventProxy()
    {
        OnPlayerShoot = CreateEvent<PlayerShootParameters>();
        OnPlayerShootRotling = CreateEvent<PlayerShootRotlingParameters>();
        OnPlayerShootCover = CreateEvent<PlayerShootCoverParameters>();
        OnPlayerShootHero = CreateEvent<PlayerShootHeroParameters>();
        OnHeroAttacksRotling = CreateEvent<HeroAttacksRotlingParameters>();
        OnHeroAttacksHero = CreateEvent<HeroAttacksHeroParameters>();
        OnHeroStunned = CreateEvent<HeroStunnedParameters>();
        OnHeroEntersCover = CreateEvent<HeroEntersCoverParameters>();
        // These two are not TalentEvent<T>, so CreateEvent cannot make them; the assignment's
        // value, the new event, goes straight into the list.
        _talentEvents.Add(OnHeroKillsRotling = new());
        _talentEvents.Add(OnHeroKillsHero = new());
        OnHeroTargeting = CreateEvent<HeroTargetingParameters>();
        OnGrenadeExplosion = CreateEvent<long>();
        OnGrenadeDamage = CreateEvent<GrenadeDamageParameters>();
        OnExplodingBarrelDamage = CreateEvent<ExplodingBarrelDamageParameters>();
        OnRotlingAttacksHero = CreateEvent<RotlingAttacksHeroParameters>();
        OnMissionEndGacha = CreateEvent<GachaParameters>();
        OnMissionEndQuestProgress = CreateEvent<QuestProgressParameters>();
        OnRotlingAttacksRescuee = CreateEvent<RotlingAttacksRescueeParameters>();
        OnWeaponInit = CreateEvent<WeaponInitParameters>();
        OnRotlingMissionCompanionInit = CreateEvent<HeroInitParameters>();
        OnHumanMissionCompanionInit = CreateEvent<HeroInitParameters>();
        OnHeroViewSpawned = CreateEvent<HeroInitParameters>();
        OnOpenStash = CreateEvent<GachaParameters>();
        OnWeaponRecoil = CreateEvent<WeaponRecoilParameters>();
        OnGrenadeRadius = CreateEvent<GrenadeRadiusParameters>();
        OnExplodingBarrelRadius = CreateEvent<ExplodingBarrelRadiusParameters>();
        OnCreateCompanionCover = CreateEvent<CreateCompanionCoverParameters>();
        OnHeroAddFatigue = CreateEvent<HeroAddFatigueParameters>();
        OnEndMissionHeal = CreateEvent<HeroHealParameters>();
        OnCompanionKilled = CreateEvent<CompanionKilledParameters>();
        OnArmorInit = CreateEvent<ArmoredParameters>();
        OnEnergyReplenishment = CreateEvent<EnergyReplenishmentParameters>();
        OnFirstShotFired = CreateEvent<FirstShotFiredParameters>();
    }

    /// <summary>Removes the talent from all events.</summary>
    public void Unsubscribe(TalentBase talent)
    {
        // Events that the talent doesn't listen to ignore the call, so the caller need not know
        // where it subscribed.
        foreach (var talentEvent in _talentEvents)
            talentEvent.Unsubscribe(talent);
    }

    /// <summary>Lets a talent hear of several kinds of hits as if they were one event.</summary>
    public void SubscribeToHits(TalentBase talent, Hits hits, Action<Hit> handler)
    {
        // Each flag is tested by itself, so Hits.AtRotlings takes this branch and the third. The
        // record itself becomes Hit.Damage, so what a handler adds there reaches whoever raised
        // the event. If the talent already listens to one of the chosen events, Subscribe throws,
        // and the subscriptions made before that stay.
        if (hits.HasFlag(Hits.ShotsAtRotlings))
            OnPlayerShootRotling.Subscribe(talent, shot =>
                handler(new(shot, shot.Random, shot.Rotling, shot.Time, shot.IsLegShot, shot.Weapon)));
        // The record keeps no weapon, so Hit.Weapon is null here; Target is null too when a prop
        // was hit. A handler for all shots must allow for both.
        if (hits.HasFlag(Hits.ShotsAtHumans))
            OnPlayerShootHero.Subscribe(talent, shot =>
                handler(new(shot, shot.Random, shot.HeroModel, shot.Time, shot.IsLegShot)));
        // AttackerModel is what tells attacks from shots: Hit.Suits asks for a hero's talent when
        // it is set and for a weapon's when it is null. Weapon stays null and IsLegShot false.
        if (hits.HasFlag(Hits.AttacksOnRotlings))
            OnHeroAttacksRotling.Subscribe(talent, attack => handler(new(
                attack, attack.Random, attack.Rotling, attack.Time, Attacker: attack.Hero, AttackerModel: attack.HeroModel)));
        // The names matter: target and attacker are both CombatHeroModel, so swapping them would
        // compile and give the bonus's handler the wrong side.
        if (hits.HasFlag(Hits.AttacksOnHumans))
            OnHeroAttacksHero.Subscribe(talent, attack => handler(new(
                attack,
                attack.Random,
                attack.TargetHeroModel,
                attack.Time,
                Attacker: attack.AttackerHero,
                AttackerModel: attack.AttackerHeroModel)));
    }

    /// <summary>
    /// Makes an event and enters it in the list in one step, so that a new event made this way is
    /// also reached by Unsubscribe.
    /// </summary>
    private TalentEvent<T> CreateEvent<T>()
    {
        var talentEvent = new TalentEvent<T>();
        _talentEvents.Add(talentEvent);
        return talentEvent;
    }
}
