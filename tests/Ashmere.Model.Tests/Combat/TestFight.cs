namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// A running fight. Level 1 gives everybody 10 health times ten, all weapons do 10 damage, and four regular rotlings and
/// two tanks stand at the places 3_1 and 5_1.
/// </summary>
public sealed class TestFight
{
    public const string WeaponId = "Weapon3";
    public const string HeroId = "Hero2";

    private TestFight(TestGame game) => Game = game;

    public TestGame Game { get; }

    public PlayerModel Player => Game.Player;

    public CombatModel Combat => Player.Combat!;

    /// <summary>The clock of the fight.</summary>
    public long Time => Game.Time - Combat.PauseDuration;

    public static TestFight Start(MissionType type = MissionType.Encounter, Action<Ged>? change = null) =>
        Enter(TestGame.Start(change), type);

    /// <summary>Ten seconds into the fight of a new mission.</summary>
    public static TestFight Enter(TestGame game, MissionType type = MissionType.Encounter)
    {
        game.Run(new EquipWeaponCommand(game.Player, WeaponId));
        game.Run(new EquipCompanionCommand(game.Player, HeroId));
        game.Run(new SetHeroTeamCommand(game.Player, [HeroId, "Hero3", "Hero4"]));
        game.Run(context =>
        {
            var mission = context.ModelService.Create<MissionModel>();
            mission.Initialize(
                "Mission", game.Time, type, 0, 0, "Horde", 1, 1, 0, 1, 1, DifficultyLevel.Easy, -1, null, null, false);
            mission.FlavorId = type == MissionType.Bait ? "EasyBait" : "Street";
            mission.LayoutId = mission.IsHumanEnemiesMission() ? "Camp" : null;
            game.Player.Mission = new ModelRef<MissionModel>(mission);
        });
        game.Run(new InitCombatCommand(game.Player));
        game.Run(new CreateCombatWeaponsCommand(game.Player));
        game.Run(new CreateCombatActorsCommand(game.Player));
        game.Time += 10000;
        return new TestFight(game);
    }

    public void Run(ModelCommand command, long afterMs = 0)
    {
        Game.Time += afterMs;
        Game.Run(command);
    }

    /// <summary>One shot, a second later, that hits all targets.</summary>
    public CombatPlayerShotHit[] Shoot(ColliderType part, params CombatActorModel?[] targets)
    {
        List<CombatPlayerShotHit> hits =
        [
            .. targets.Select((target, depth) => new CombatPlayerShotHit
            {
                EntityColliderType = part,
                PenetrationDepth = depth,
                Details = new()
                {
                    ActorModel = target,
                    EntityType = target switch
                    {
                        RotlingModel => CombatEntityType.Rotling,
                        CombatHeroModel => CombatEntityType.Hero,
                        CoverModel => CombatEntityType.Cover,
                        null => CombatEntityType.Scene,
                        _ => CombatEntityType.Prop,
                    },
                },
            }),
        ];
        if (hits.Count > 1)
            Run(new InitMultiHitCommand(Combat, hits.Count));
        var command = new ShootCommand(Player);
        command.UpdateTargets(hits);
        Run(command, 1000);
        return [.. command.Hits];
    }

    /// <summary>What a fight needs of the game data.</summary>
    public static void AddRows(Ged ged)
    {
        foreach (var level in ged.PlayerLevel!)
            level.HealthMultiplier = 500;
        foreach (var curve in ged.PowerCurve!)
            curve.Rotling =
            [
                .. Enum.GetValues<RotlingType>().Select(
                    type => new PowerCurve_Rotling { RotlingType = type, MissionSpawnCost = 1, Armor = 0.5 }),
            ];
        foreach (var weapon in ged.Weapon!)
        {
            weapon.WeaponClass = WeaponClass.Assault;
            weapon.FireMode = FireMode.Single;
            weapon.ClipSize = 8;
            weapon.ReloadTime = 2;
            weapon.RateOfFire = 0.5;
            weapon.BulletsPerShot = 1;
            weapon.BulletPenetrationAmount = 2;
            weapon.BulletPenetrationDamageMultiplier = 0.5;
            weapon.BulletDamageMultiplier = 1;
            weapon.CoverDamageMultiplier = 2;
            weapon.AggroAmount = 5;
            weapon.Recoil = 2;
            weapon.RecoilMax = 3;
            weapon.RotlingModifier = [new() { RotlingType = RotlingType.Tank, DamageMultiplier = 0.5 }];
        }
        foreach (var hero in ged.Hero!)
        {
            hero.HealthMultiplier = hero.HumanHealthMultiplier = 10;
            hero.DamageMultiplier = hero.HumanDamageMultiplier = 1;
            hero.AttackRate = 1;
            hero.AggroAmount = 2;
            hero.MaxRange = 20;
            hero.RotlingModifier = [];
        }
        ged.Throwable = [new() { Id = "Grenade", DamageMultiplier = 5, RateOfFire = 3, ExplosionRadius = 4, RotlingModifier = [] }];
        ged.Rotling =
        [
            .. Enum.GetValues<RotlingType>().Select(type => new Rotling
            {
                Id = $"{type}", RotlingType = type, HealthMultiplier = 10, DamageMultiplier = 1, Tags = $"{type}",
            }),
        ];
        ged.Rescuee = [new() { Id = "Miller", SpawnWeight = 1, HealthMultiplier = 10, AttackRate = 2, MaxRange = 9 }];
        ged.Cover = [new() { Id = "PlayerCover", HealthMultiplier = 10, DamageThrough = 0.25, Tags = "" }];
        ged.Prop =
        [
            new() { Id = "Barrel", Type = PropType.Destructible, HealthMultiplier = 1 },
            new() { Id = "Fence", Type = PropType.Fence },
        ];
        ged.MissionFlavor =
        [
            new()
            {
                Id = "Street", FlavorType = "Street", LayoutType = "Street",
                RotlingType =
                    [new() { Type = RotlingType.Regular, Weight = 2 }, new() { Type = RotlingType.Tank, Weight = 1 }],
            },
            new()
            {
                Id = "EasyBait", FlavorType = "Easy", LayoutType = "Street",
                RotlingType = [new() { Type = RotlingType.Regular, Weight = 1 }],
            },
        ];
        ged.MissionLayout =
        [
            new()
            {
                Id = "Crossing", Active = true, LayoutType = "Street", MissionLevelMin = 1, MissionLevelMax = 9,
                LayoutPointsMin = 6, LayoutPointsMax = 6,
                Node =
                [
                    new() { NodeId = "3_1", Weight = 1, RotlingBudget = 3, ActivationOnPercentageOfInitialRotlingsAlive = 100 },
                    new() { NodeId = "5_1", Weight = 1, RotlingBudget = 3, ActivationOnPercentageOfInitialRotlingsAlive = 50 },
                ],
                RescueeNode = [new() { NodeId = "2_1" }],
                Prop = [new() { PropId = "Barrel", NodeId = "4_1" }, new() { PropId = "Fence", NodeId = "4_2" }],
            },
        ];
        ged.HumanEnemyMissionLayout =
        [
            new()
            {
                Id = "Camp", Active = true,
                OpposingTeam = [.. Enumerable.Range(5, 6).Select(i => new HumanEnemyMissionLayout_OpposingTeam { Hero = ged.Hero[i] })],
                Cover = [.. Enumerable.Range(1, 4).Select(i => new HumanEnemyMissionLayout_Cover { Id = $"{i}", Cover = ged.Cover[0] })],
            },
        ];
        ged.Bait =
        [
            .. Enumerable.Range(1, 35).Select(wave => new Bait
            {
                Id = $"Easy{wave}", BaitType = "Easy", Wave = wave, WavePower = wave,
                WaveMaxMultiplier = 2, MultiplierPerKill = 0.5, MultiplierDecrease = 0.25,
            }),
        ];
        ged.Configuration!.AddRange(
        [
            TestData.Set("Combat.Aggro.Min", 4), TestData.Set("Combat.Aggro.Max", 24), TestData.Set("Combat.Aggro.ShortRange", 2),
            .. new[] { "Hushling", "ExtraRegular" }.SelectMany(kind => new[] { "GroupBeingHit", "SilentShots", "Bows" }.Select(
                (reason, i) => TestData.Set($"Combat.Aggro.{kind}AggroAmountTo{reason}", kind == "Hushling" ? 10 + i : i))),
            TestData.Set("Combat.Recoil.DecreaseRate", 1), TestData.Set("Combat.RotlingFallOddsPerSecond", 1),
            TestData.Set("Bait.RotlingFallOddsPerSecond", 1), TestData.Set("Combat.LastStandTime", 5000),
            TestData.Set("HumanEnemies.DefaultCoverPowerLevel", 1), TestData.Set("HumanEnemies.DefaultCoverFastReflexesChance", 0),
            TestData.Set("HumanEnemies.ExitCoverIntervalMinSeconds", 2), TestData.Set("HumanEnemies.ExitCoverIntervalMaxSeconds", 4),
            TestData.Set("HumanEnemies.MeleeEnemiesCoverExitDelaySeconds", 4),
            TestData.Set("HumanEnemies.CompanionPeekIntervalSeconds", 3),
            TestData.Set("HumanEnemies.PlayerWeaponDamageMultiplier", 2), TestData.Set("HumanEnemies.HealMultiplier", 1),
            TestData.Set("HumanEnemies.DestructibleDamageMultiplier", 3), TestData.Set("HumanEnemies.ThrowableDamageMultiplier", 2),
        ]);
    }
}
