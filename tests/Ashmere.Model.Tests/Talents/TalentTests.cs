namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>Each talent makes the difference that its text promises, and none where it promises none.</summary>
public sealed class TalentTests
{
    // What happens where the talent helps, and what happens elsewhere. Its payload is a half, it lasts two seconds, and its
    // chances never fail; "Power" sets them for talents whose numbers mean something else.
    private static readonly Dictionary<string, (TalentType Type, Func<Bench, object> Effect, object Promised, Func<Bench, object> Elsewhere, object Usual)> s_talents = new()
    {
        ["CriticalShot"] = (TalentType.Weapon, bench => bench.Shoot(bench.Rotling), 150, bench => bench.Attack(bench.Rotling), 100),
        ["FinisherShot"] = (TalentType.Weapon, bench => bench.Shoot(bench.Weak(bench.Rotling)), 150, bench => bench.Shoot(bench.Rotling), 100),
        ["RotlingKiller"] = (TalentType.Hero, bench => bench.Attack(bench.Rotling), 200, bench => bench.Attack(bench.Enemy), 100),
        ["HumanKiller"] = (TalentType.Hero, bench => bench.Attack(bench.Enemy), 200, bench => bench.Attack(bench.Rotling), 100),
        ["HumanKillerPerkTalent"] = (TalentType.Perk, bench => bench.Shoot(bench.Enemy), 200, bench => bench.Shoot(bench.Rotling), 100),
        ["ObjectKiller"] = (TalentType.Weapon, bench => bench.ShootCover(), 200, bench => bench.Shoot(bench.Rotling), 100),
        ["VeryStrongAgainst"] = (TalentType.Weapon, bench => bench.Shoot(bench.Rotling), 150, bench => bench.Shoot(new RotlingModel { RotlingType = RotlingType.Tank }), 100),
        ["KillingSpree"] = (TalentType.Hero, bench => (bench.Kill(), bench.Attack(bench.Rotling)).Item2, 150, bench => bench.Attack(bench.Rotling), 100),
        ["GrenadeDamageBoost"] = (TalentType.Hero, bench => (bench.Explode(), bench.Attack(bench.Rotling, 1999)).Item2, 150, bench => bench.Attack(bench.Rotling, 2000), 100),
        ["SoleSurvivor"] = (
            TalentType.Perk, bench => (bench.LoseCompanion(1), bench.Shoot(bench.Rotling)).Item2, 150,
            bench => (bench.LoseCompanion(2), bench.Shoot(bench.Rotling, 2000)).Item2, 100),
        ["AssaultSupport"] = (TalentType.Hero, bench => bench.Attack(bench.Rotling, row: WeaponClass.Assault), 150, bench => bench.Attack(bench.Rotling), 100),
        ["MeleeSupport"] = (TalentType.Hero, bench => bench.Attack(bench.Rotling, row: WeaponClass.Melee), 150, bench => bench.Attack(bench.Rotling), 100),
        ["PistolSupport"] = (TalentType.Hero, bench => bench.Attack(bench.Rotling, row: WeaponClass.Pistol), 150, bench => bench.Attack(bench.Rotling), 100),
        ["SMGSupport"] = (TalentType.Hero, bench => bench.Attack(bench.Rotling, row: WeaponClass.SMG), 150, bench => bench.Attack(bench.Rotling), 100),
        ["ShotgunSupport"] = (TalentType.Hero, bench => bench.Attack(bench.Rotling, row: WeaponClass.Shotgun), 150, bench => bench.Attack(bench.Rotling), 100),
        ["SniperSupport"] = (TalentType.Hero, bench => bench.Attack(bench.Rotling, row: WeaponClass.Rifle), 150, bench => bench.Attack(bench.Rotling), 100),

        // The state with which the command goes on, and the damage of those beside the target.
        ["MeleeAreaAttack"] = (
            TalentType.Hero, bench => bench.AttackArea(isMelee: true), (AoEAttackState.PrepareAdditionalAttackTargets, 150), bench => bench.AttackArea(),
            (AoEAttackState.InitialAttack, 100)),
        ["ShotgunAreaAttack"] = (
            TalentType.Hero, bench => bench.AttackArea(row: WeaponClass.Shotgun), (AoEAttackState.PrepareAdditionalAttackTargets, 150),
            bench => bench.AttackArea(), (AoEAttackState.InitialAttack, 100)),

        ["ShotgunArea"] = (
            TalentType.Weapon, bench => bench.InitWeapon(weapon => (weapon.BulletsPerShot, (int)weapon.BulletSpread)), (8, 20),
            bench => bench.InitHero(hero => (int)hero.AttackRate), 10),
        ["FireRate"] = (TalentType.Weapon, bench => bench.InitWeapon(weapon => (int)weapon.RateOfFire), 15, bench => bench.InitHero(hero => (int)hero.BurstInterval), 10),
        ["Quick"] = (
            TalentType.Hero, bench => bench.InitHero(hero => ((int)hero.AttackRate, (int)hero.BurstInterval)), (15, 15),
            bench => bench.InitWeapon(weapon => (int)weapon.RateOfFire), 10),
        ["RapidReload"] = (TalentType.Weapon, bench => bench.InitWeapon(weapon => (int)weapon.ReloadTime), -10, bench => bench.InitHero(hero => (int)hero.AttackRate), 10),
        ["BiggerClip"] = (
            TalentType.Weapon, bench => bench.Power(2).InitWeapon(weapon => (weapon.ClipSize, weapon.ClipAmmo)), (12, 12),
            bench => bench.InitWeapon(weapon => weapon.BulletsPerShot), 5),
        ["RecoilReduction"] = (TalentType.Weapon, bench => bench.Power(0.25).Recoil(), 75, bench => bench.Power(0).Recoil(), 100),

        ["GrenadeArea"] = (TalentType.Perk, bench => bench.Blast(), (200, 100), bench => bench.BlastBarrel(1), (100, 100)),
        ["GrenadeDamage"] = (TalentType.Perk, bench => bench.Power(20).Blast(), (100, 200), bench => bench.Power(10).Blast(), (100, 100)),
        ["ExplodingBarrelArea"] = (TalentType.Perk, bench => bench.BlastBarrel(3), (400, 100), bench => bench.Blast(), (100, 100)),
        ["ExplodingBarrelDamage"] = (TalentType.Perk, bench => bench.BlastBarrel(99), (100, 100), bench => bench.BlastBarrel(4), (100, 50)),
        ["BetterCover"] = (TalentType.Perk, bench => bench.Power(7).CreateCover(level: 5), ("2", 7), bench => bench.Power(3).CreateCover(level: 4), ("1", 3)),

        ["CripplingShot"] = (
            TalentType.Weapon, bench => (bench.Shoot(bench.Rotling, isLegShot: true), bench.Rotling.SlowEndTime).SlowEndTime, 2000L,
            bench => (bench.Shoot(bench.Rotling), bench.Rotling.SlowEndTime).SlowEndTime, 0L),
        ["Stun"] = (
            TalentType.Weapon, bench => (bench.Shoot(bench.Enemy), bench.Enemy.IsStunned(1999)).Item2, true,
            bench => (bench.Attack(bench.Enemy), bench.Enemy.IsStunned(0)).Item2, false),
        ["StunResist"] = (TalentType.Hero, bench => bench.StayStunned(bench.Companion), false, bench => bench.StayStunned(bench.Enemy), true),
        ["FastReflexes"] = (TalentType.Hero, bench => bench.ShootFromCover(bench.Companion), true, bench => bench.ShootFromCover(bench.Enemy), false),
        ["SilentShot"] = (
            TalentType.Weapon, bench => bench.ShootSilently(isHumanEnemiesMission: false), (true, false),
            bench => bench.ShootSilently(isHumanEnemiesMission: true), (false, false)),
        ["Bark"] = (
            TalentType.Hero, bench => bench.ShootFirst(TestFight.Start()), RotlingTargetingModifiers.PrioritizeHero,
            bench => bench.ShootFirst(TestFight.Start(MissionType.HumanRaiders)), RotlingTargetingModifiers.None),
        ["HeadShot"] = (TalentType.Hero, bench => bench.GetHeadshotChance(), 200, bench => bench.Attack(bench.Rotling), 100),
        ["BetterStruggler"] = (TalentType.Hero, bench => (bench.Bite(1000), bench.Bite(2999)), (0, 0), bench => (bench.Bite(1000), bench.Bite(3000)).Item2, 100),
        ["BetterRescuee"] = (
            TalentType.Hero, bench => (bench.BiteRescuee(1000), bench.BiteRescuee(2999)), (0, 0),
            bench => (bench.BiteRescuee(1000), bench.BiteRescuee(3000)).Item2, 100),
        ["FastRecovery"] = (TalentType.Hero, bench => bench.Power(0.25).Tire("Ada"), 75, bench => bench.Tire("Bea"), 100),
        ["FatigueReduction"] = (TalentType.Perk, bench => bench.Power(0.25).Tire("Bea"), 75, bench => bench.Tire("Wolf" + TalentBase.TalentEnemyTag), 100),
        ["Armored"] = (TalentType.Perk, bench => bench.StandLast(), 3000L, bench => bench.Shoot(bench.Enemy), 100),

        ["MoreSoftCurrency"] = (TalentType.Hero, bench => bench.Power(1).Reward("SoftCurrency"), 200, bench => bench.Reward("SoftCurrency"), 100),
        ["MoreBuildMaterial"] = (TalentType.Hero, bench => bench.Power(2).Reward("SafehouseGunToken"), 300, bench => bench.Power(1).Reward("SoftCurrency"), 100),
        ["MoreStashRewards"] = (TalentType.Perk, bench => bench.Power(1).OpenStash(), 200, bench => bench.Power(1).Reward("SoftCurrency"), 100),
        ["MoreGuildProgress"] = (TalentType.Hero, bench => bench.EndMission(), true, bench => bench.Power(-1).EndMission(), false),
        ["EnergyReplenishment"] = (TalentType.Perk, bench => bench.Win(energyCost: 4), 4, bench => bench.Power(0).Win(energyCost: 4), 0),
        ["FullHealing"] = (TalentType.Perk, bench => bench.Rest(), 0L, bench => bench.Power(-1).Rest(), long.MaxValue),
        ["FreeRoamSpeed"] = (TalentType.Perk, bench => (double)((FreeRoamSpeed)bench.Talent).GetKilometersPerHourSpeedMultiplier(), 0.5, bench => bench.Shoot(bench.Rotling), 100),

        // Weapons may have these, but they do nothing yet.
        ["BulletPenetration"] = (TalentType.Weapon, bench => bench.Shoot(bench.Rotling), 100, bench => bench.Attack(bench.Rotling), 100),
        ["Incendiary"] = (TalentType.Weapon, bench => bench.Shoot(bench.Rotling), 100, bench => bench.Attack(bench.Rotling), 100),
    };

    public static TheoryData<string> Names => [.. s_talents.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_talent_helps_where_it_says(string name)
    {
        var (type, effect, promised, elsewhere, usual) = s_talents[name];

        Assert.Equal(promised, effect(new Bench(name, type)));
        Assert.Equal(usual, elsewhere(new Bench(name, type)));
    }

    [Fact]
    public void Talents_draw_whether_or_not_they_help()
    {
        var bench = new Bench("CriticalShot", TalentType.Hero);

        bench.Shoot(bench.Rotling);

        Assert.Equal(1, bench.Random.CallCount);
    }

    [Fact]
    public void An_item_grows_by_one_talent_only()
    {
        var (bench, other) = (new Bench("MoreSoftCurrency", TalentType.Hero), new Bench("MoreSoftCurrency", TalentType.Hero));
        var gacha = Bench.CreateGacha("SoftCurrency", 100, 5, 0);
        var reward = new GachaParameters(bench.Random, gacha, []);

        bench.Power(1).Events.OnMissionEndGacha.Invoke(reward, null);
        other.Power(1).Events.OnMissionEndGacha.Invoke(reward, null);

        Assert.Equal([200, 10, 0], gacha.Items.Select(item => item.Amount));
        Assert.Equal(2, bench.Random.CallCount);
    }

    /// <summary>Raises the events of a game in which there is one talent. Everything begins with 100, models with 10.</summary>
    private sealed class Bench
    {
        private static readonly Ged s_ged = TestData.Create(ged =>
        {
            ged.Perk!.Find(perk => perk.Id == "PerkExplodingBarrelArea")!.Stat = [new() { Level = 3, Power = 3 }];
            ged.Perk!.Find(perk => perk.Id == "PerkExplodingBarrelDamage")!.Stat = [new() { Level = 4, Power = 5 }, new() { Level = 9, Power = 10 }];
            ged.Perk!.Add(new() { Id = "PerkArmored", Stat = [new() { Level = 1, Power = 3000 }] });
            ged.Configuration!.Add(TestData.Set("Perk.BetterCover.GraphicsUpgradeInterval", 4));
        });

        private readonly Hero _hero = new() { Id = "Ada", WeaponClass = WeaponClass.LMG, Talents = [], RotlingModifier = [] };
        private readonly Weapon _weapon = new() { RotlingModifier = [new() { RotlingType = RotlingType.Regular, DamageMultiplier = 1.1 }] };

        public Bench(string name, TalentType type)
        {
            Talent = TalentBase.Create(name, Events, type == TalentType.Hero ? "Ada" : TalentBase.TalentOwnerId_Player, true);
            Talent.Init(
                new Model.Content.Talent { Id = name, ChancePercentage = 1, SecondaryChancePercentage = 1, Duration = 2, Payload = 0.5 },
                type, 1, 1, 1, 1);
            if (Talent is PerkTalent perk)
                perk.Level = 1;
        }

        public TalentEventProxy Events { get; } = new();

        public TalentBase Talent { get; }

        public RandomModel Random { get; } = new(1);

        public RotlingModel Rotling { get; } = new() { RotlingType = RotlingType.Regular, Health = 10, MaxHealth = 10 };

        public CombatHeroModel Companion { get; } = new() { Id = "Ada", AIMode = AIMode.AttackHostileHeroes };

        public CombatHeroModel Enemy { get; } = new() { Id = "Wolf", AIMode = AIMode.AttackCompanions, Health = 10, MaxHealth = 10 };

        public Bench Power(FixedPoint power)
        {
            Talent.Definition.ChancePercentage = Talent.Definition.Payload = power;
            return this;
        }

        public CombatActorModel Weak(CombatActorModel target)
        {
            target.Health = 1;
            return target;
        }

        public object Shoot(CombatActorModel target, long time = 0, bool isLegShot = false)
        {
            if (target is RotlingModel rotling)
                return Damage(Events.OnPlayerShootRotling, new(Random, rotling, 1, 100, isLegShot, false, _weapon, time));
            return Damage(Events.OnPlayerShootHero, new(_weapon, Random, (CombatHeroModel)target, 100, isLegShot, time));
        }

        public object ShootCover() => Damage(Events.OnPlayerShootCover, new(_weapon, new CoverModel(), 100));

        public object Attack(CombatActorModel target, long time = 0, WeaponClass row = WeaponClass.LMG)
        {
            _hero.WeaponClass = row;
            if (target is RotlingModel rotling)
                return Damage(Events.OnHeroAttacksRotling, new(Random, _hero, Companion, 1, rotling, 100, AoEAttackState.InitialAttack, time), "Ada");
            return Damage(Events.OnHeroAttacksHero, new(Random, _hero, Companion, "", (CombatHeroModel)target, 100, AoEAttackState.InitialAttack, time), "Ada");
        }

        public object AttackArea(bool isMelee = false, WeaponClass row = WeaponClass.LMG)
        {
            _hero.WeaponClass = row;
            Companion.IsMelee = isMelee;
            Companion.AoETargetActors = [Rotling, new RotlingModel()];
            var first = new HeroAttacksRotlingParameters(Random, _hero, Companion, 1, Rotling, 100, AoEAttackState.InitialAttack, 0);
            Events.OnHeroAttacksRotling.Invoke(first, "Ada");
            Assert.Equal((FixedPoint)100, first.Damage);
            return (first.AoEAttackState, (int)Damage(Events.OnHeroAttacksRotling, new(Random, _hero, Companion, 1, Rotling, 100, AoEAttackState.AdditionalAttack, 0), "Ada"));
        }

        public object? Kill() => Do(() => Events.OnHeroKillsRotling.Invoke(null));

        public object? Explode() => Do(() => Events.OnGrenadeExplosion.Invoke(0, null));

        public object? LoseCompanion(int dead) => Do(() => Events.OnCompanionKilled.Invoke(new(0, dead), null));

        public object InitWeapon(Func<WeaponModel, object> select)
        {
            var weapon = new WeaponModel { ClipSize = 10, RateOfFire = 10, ReloadTime = 10, BulletsPerShot = 5, BulletSpread = 10 };
            Events.OnWeaponInit.Invoke(new(WeaponModel.DeepCopy(weapon), weapon), null);
            return select(weapon);
        }

        public object InitHero(Func<CombatHeroModel, object> select)
        {
            (Companion.AttackRate, Companion.BurstInterval) = (10, 10);
            Events.OnRotlingMissionCompanionInit.Invoke(new(CombatHeroModel.DeepCopy(Companion), Companion, _hero), "Ada");
            return select(Companion);
        }

        public object Recoil()
        {
            var recoil = new WeaponRecoilParameters(100);
            Events.OnWeaponRecoil.Invoke(recoil, null);
            return (int)recoil.RecoilRadius;
        }

        /// <summary>Radius and damage.</summary>
        public object Blast()
        {
            var radius = new GrenadeRadiusParameters(100);
            Events.OnGrenadeRadius.Invoke(radius, null);
            return ((int)radius.ExplosionRadius, (int)Damage(Events.OnGrenadeDamage, new(s_ged, 100)));
        }

        /// <inheritdoc cref="Blast"/>
        public object BlastBarrel(int missionLevel)
        {
            var radius = new ExplodingBarrelRadiusParameters(100, missionLevel, s_ged);
            Events.OnExplodingBarrelRadius.Invoke(radius, null);
            return ((int)radius.ExplosionRadius, (int)Damage(Events.OnExplodingBarrelDamage, new(s_ged, missionLevel, 100)));
        }

        public object CreateCover(int level)
        {
            ((PerkTalent)Talent).Level = level;
            var cover = new CreateCompanionCoverParameters("0", 0, s_ged);
            Events.OnCreateCompanionCover.Invoke(cover, TalentBase.TalentOwnerId_Player);
            return (cover.CoverVisualId, cover.HealthPowerLevel);
        }

        public object StayStunned(CombatHeroModel hero)
        {
            hero.TriggerStun(0, 1000);
            Events.OnHeroStunned.Invoke(new(Random, hero), null);
            return hero.IsStunned(0);
        }

        public object ShootFromCover(CombatHeroModel hero)
        {
            Events.OnHeroEntersCover.Invoke(new(Random, hero), null);
            return hero.HasFastReflexesAttack;
        }

        /// <summary>Whether the first and the second shot are silent.</summary>
        public object ShootSilently(bool isHumanEnemiesMission)
        {
            return (IsSilent(), IsSilent());

            bool IsSilent()
            {
                var shot = new PlayerShootParameters(_weapon, 1, isHumanEnemiesMission);
                Events.OnPlayerShoot.Invoke(shot, null);
                return shot.ShotSilencing == ShotSilencing.Talent;
            }
        }

        public object ShootFirst(TestFight fight)
        {
            Talent.TalentOwnerId = fight.Combat.AliveCompanions[0].Id;
            fight.Combat.Rotlings.Add(fight.Combat.Rotlings.FirstOrDefault() ?? new RotlingModel { TemporaryRotlingTargetingModifiers = [] });
            Events.OnFirstShotFired.Invoke(new(fight.Combat, 0), null);
            return fight.Combat.Rotlings[0].TemporaryRotlingTargetingModifiers!.FirstOrDefault()?.Modifiers ?? RotlingTargetingModifiers.None;
        }

        public object GetHeadshotChance()
        {
            var targeting = new HeroTargetingParameters(100);
            Events.OnHeroTargeting.Invoke(targeting, "Ada");
            return (int)targeting.HeadshotChance;
        }

        public int Bite(long time) => (int)Damage(Events.OnRotlingAttacksHero, new(Companion, 100, time), "Ada");

        public int BiteRescuee(long time) => (int)Damage(Events.OnRotlingAttacksRescuee, new(new CombatRescueeModel { RefId = 7 }, 100, time));

        public object Tire(string heroId)
        {
            var fatigue = new HeroAddFatigueParameters(100);
            Events.OnHeroAddFatigue.Invoke(fatigue, heroId);
            return (int)fatigue.Fatigue;
        }

        public object StandLast()
        {
            var lastStand = new ArmoredParameters(0, 0, s_ged);
            Events.OnArmorInit.Invoke(lastStand, null);
            return lastStand.EndTime;
        }

        public object Reward(string itemId)
        {
            var gacha = CreateGacha(itemId, 100);
            Events.OnMissionEndGacha.Invoke(new(Random, gacha, []), null);
            return gacha.Items[0].Amount;
        }

        public object OpenStash()
        {
            var gacha = CreateGacha("SoftCurrency", 100);
            Events.OnOpenStash.Invoke(new(Random, gacha, []), null);
            return gacha.Items[0].Amount;
        }

        public object EndMission()
        {
            var progress = new UpdateQuestProgressData();
            Events.OnMissionEndQuestProgress.Invoke(new(Random, progress), null);
            return progress.IsMoreGuildProgressTalentApplied;
        }

        public object Win(int energyCost)
        {
            var player = new PlayerModel { LastMissionEnergyCost = energyCost, Combat = new CombatModel { Random = Random } };
            player.Inventory.Add(new ItemModel { Id = "Ammo" });
            Events.OnEnergyReplenishment.Invoke(new(player), null);
            return player.GetItemAmount("Ammo");
        }

        public object Rest()
        {
            var hero = new HeroModel { Id = "Ada", FatiguedUntilUtcUnixMs = long.MaxValue };
            Companion.PersistentCompanionModel = new(hero);
            Events.OnEndMissionHeal.Invoke(new(new CombatModel { Random = Random, AliveCompanions = [Companion], DeadCompanions = [] }, 0), null);
            return hero.FatiguedUntilUtcUnixMs;
        }

        public static GachaModel CreateGacha(string itemId, params int[] amounts)
        {
            var gacha = new GachaModel("", 1, GachaSource.EndMission, 0, false);
            gacha.Items.AddRange(amounts.Select(amount => new ItemModel { Id = itemId, Amount = amount }));
            return gacha;
        }

        private static object? Do(Action action)
        {
            action();
            return null;
        }

        private static object Damage<T>(TalentEvent<T> talentEvent, T parameters, string? ownerId = null) where T : AddDamageParameters
        {
            talentEvent.Invoke(parameters, ownerId);
            return (int)parameters.Damage;
        }
    }
}
