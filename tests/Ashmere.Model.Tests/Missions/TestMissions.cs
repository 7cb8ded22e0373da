namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Missions of all kinds, by the commands that the client would give.</summary>
public static class TestMissions
{
    public const long HourMs = 3600000;

    /// <summary>What missions, safehouses and baits need of the game data.</summary>
    public static void AddRows(Ged ged)
    {
        foreach (var level in ged.PlayerLevel!)
            level.FatigueCooldownMinutes = 60;
        foreach (var weapon in ged.Weapon!)
            weapon.AmmoCost = 1;
        foreach (var id in new[] { "SafehouseGunToken", "TutorialSafehouseGun", "SafehouseSoftCurrencyToken", "TournamentTicket" })
            ged.Item!.Add(new() { Id = id, Type = id.StartsWith("Safehouse") ? ItemType.Blueprint : ItemType.Currency, InitialAmountCap = 3, Tags = "House" });
        foreach (var id in new[] { "BaitEasy", "BaitHard", "BaitOdd" })
            ged.Item!.Add(new() { Id = id, Type = ItemType.Bait, Tags = "Bait" });
        ged.MissionFlavor ??= [new() { Id = "EasyBait", FlavorType = "Easy" }];
        ged.MissionSubtype!.RemoveAll(row => row.Id == "Horde");
        ged.MissionSubtype.AddRange(
        [
            Subtype("Horde", MissionType.Encounter),
            Subtype("DailyHorde", MissionType.DynamicEncounter), Subtype("Nest", MissionType.InfestedSite, 3),
            Subtype("DailyNest", MissionType.DynamicInfestedSite, 3),
            Subtype("Raid", MissionType.HumanRaiders), Subtype("Boss", MissionType.HumanBoss),
            Subtype("Camp", MissionType.RaiderBase, 3), Subtype("Chest", MissionType.Stash),
            Subtype("DailyChest", MissionType.DynamicStash), Subtype("BaitEasy", MissionType.Bait, 2),
            Subtype("BaitHard", MissionType.Bait, 2), Subtype("Story", MissionType.Encounter, gacha: ""),
            Subtype("Lesson", MissionType.Encounter), Subtype("Stages", MissionType.Bait, 2),
        ]);
        ged.MissionSubtype.Single(row => row.Id == "BaitHard").StaticDifficulty = (int)DifficultyLevel.Hard;
        ged.MissionSubtype.Single(row => row.Id == "Lesson").IsFTUEMission = true;
        ged.MissionSubtype.Single(row => row.Id == "Story").Weight = 0;
        var placements = ged.MissionPlacement!;
        placements[0].RespawnMinutes = 60;
        placements.AddRange(
        [
            .. Enum.GetNames<MissionType>().Except(["Encounter"]).Select(id => new MissionPlacement
            {
                Id = id, RespawnMinutes = 60, MissionSubtypeMinutes = 180, LevelProgressFrequency = 3, Dynamic = id.StartsWith("Dynamic"),
            }),
            new() { Id = "Safehouse", MinPlacementDistance = 150 },
        ]);
        ged.SafehouseUpgrade =
        [
            .. Enumerable.Range(1, 9).Select(level => new SafehouseUpgrade
            {
                Id = $"{level}", UpgradeCostRescuees = 5 * level, UpgradeCostHardCurrency = 2, EvacuationMinutes = 1440,
                GachaLevel = level, MessageRewardPerRescuee = 2, CardMultiplier = 1, SCMultiplier = 1,
                FounderBonus = 0.25, GovernorBonus = 0.25, InboxFounderBonus = 0.25, InboxGovernorBonus = 0.25,
            }),
        ];
        (ged.Bait ??= []).AddRange(
        [
            .. new[] { (1, 100), (2, 500), (3, 900) }.Select(reward => new Bait
            {
                Id = $"Reward{reward.Item1}", BaitType = "Easy", RewardGacha = "Mission",
                RewardLevel = reward.Item1, ScoreRequirement = reward.Item2,
            }),
        ]);
        ged.Gacha!.AddRange(
        [
            .. new[] { "SafehouseGunToken", "SafehouseSoftCurrencyToken", "StoryGacha" }.SelectMany(name =>
                Enumerable.Range(1, 9).Select(level => new Gacha
                {
                    Id = $"{name}{level}", Name = name, Level = level, Tags = "card", Amount = 1, Different = 1,
                    WeightCommon = 1, CardWeightCommon = 1, DropItem = [new() { Id = "1", Item = ged.Item![1], Amount = 1 }],
                })),
        ]);
        ged.StorylineMission!.AddRange([new() { Id = "Story", Uid = 0 }, new() { Id = "Sequel", Uid = 1 }]);
        ged.TournamentConfig =
            [new() { Id = "1", StartTime = 90 * TestData.DayMs, TicketItemId = "TournamentTicket" }];
        ged.TournamentDivisionConfig = [new() { Id = "1_1" }];
        ged.TournamentDivisionRoundConfig =
            [new() { Id = "1_1_1", PlayDuration = 30 * TestData.DayMs, GroupCount = 1, AttemptGachaName = "Mission" }];
        ged.Configuration!.AddRange(
        [
            TestData.Set("Combat.BaitFatigueMinutes", 10), TestData.Set("Bait.FounderEnergyCost", 0),
            TestData.Set("Bait.MaxPlayerAmount", 20), TestData.Set("BaitHard.Timer", 120),
            TestData.Set("Map.MissionVisitExpirationMinutes", 60), TestData.Set("Safehouse.InitialCost", 1),
            TestData.Set("Safehouse.Tutorial.InitialCost", 1), new() { Id = "Map.PlayableLocations.EnableGeoblocking" },
        ]);
    }

    private static MissionSubtype Subtype(string id, MissionType type, int tiers = 1, string gacha = "Mission") => new()
    {
        Id = id, MissionType = type, Weight = 1, TierCount = tiers, AmmoCost = 2, InitialFatigue = 50, Tags = id,
        UseMissionFlavor = type == MissionType.Bait ? "Easy" : "",
        CompletionGacha = gacha, IntermediateGacha = gacha, MinDifficultyIncreasePerTier = 1, MaxDifficultyIncreasePerTier = 2,
    };

    /// <summary>What the client sends for a point of that kind.</summary>
    public static StartMissionCommand Start(TestGame game, MissionType type, string id = "p1")
    {
        var player = game.Player;
        return type switch
        {
            MissionType.Encounter => new StartEncounterCommand(player, id, "r", "Horde", type, "Street", 3, 0, 24.9, 60.2, null, -1, null, null),
            MissionType.DynamicEncounter => new StartEncounterCommand(player, id, "r", "DailyHorde", type, null, 3, 0, 24.9, 60.2, null, -1, null, null),
            MissionType.Storyline => new StartEncounterCommand(player, id, "r", "Story", type, null, 3, 0, 24.9, 60.2, null, 0, null, null),
            MissionType.InfestedSite => new StartInfestedCommand(player, id, "r", "Nest", type, null, 3, 0, 24.9, 60.2, null, -1, null, null),
            MissionType.DynamicInfestedSite => new StartInfestedCommand(player, id, "r", "DailyNest", type, null, 3, 0, 24.9, 60.2, null, -1, null, null),
            MissionType.HumanRaiders => new StartHumanEnemiesMissionCommand(player, id, "r", "Raid", type, null, 3, 0, 24.9, 60.2, -1, null, ""),
            MissionType.HumanBoss => new StartHumanEnemiesMissionCommand(player, id, "r", "Boss", type, null, 3, 0, 24.9, 60.2, -1, null, ""),
            MissionType.RaiderBase => new StartHumanEnemiesMissionCommand(player, id, "r", "Camp", type, null, 3, 0, 24.9, 60.2, -1, null, ""),
            MissionType.Stash => new OpenStashCommand(player, id, "r", "Chest", type, 3, 0, 24.9, 60.2),
            MissionType.DynamicStash => new OpenStashCommand(player, id, "r", "DailyChest", type, 3, 0, 24.9, 60.2),
            _ => throw new ArgumentException(null, nameof(type)),
        };
    }

    public static StartBaitCommand StartBait(TestGame game, Guid region, BaitModel bait) => new(
        game.Player, bait.Id!, "r", "BaitEasy", "EasyBait", 1, 0, 24.9, 60.2, region, bait.BaitStartedTime, bait, false);

    /// <summary>What the client sends when the fight of the mission in play is over.</summary>
    public static EndMissionCommand End(TestGame game, bool isVictory = true)
    {
        var player = game.Player;
        var mission = player.Mission?.Ref;
        return mission?.GetUnwrappedBaseMissionType(game.Ged) switch
        {
            MissionType.InfestedSite => new EndInfestedMissionCommand(player, isVictory, false),
            MissionType.RaiderBase => new EndRaiderBaseMissionCommand(player, isVictory, false),
            MissionType.Bait when mission.IsTournamentMission => new EndTournamentMissionCommand(player, true),
            MissionType.Bait => new EndBaitMissionCommand(player, true, false, player.BaitSharedRegionId),
            _ => new EndEncounterMissionCommand(player, isVictory, false),
        };
    }

    /// <summary>A whole fight in one command.</summary>
    public sealed class FightCommand : ModelCommand
    {
        public ModelRef<PlayerModel> Player = null!;
        public int SavedRescuees;
        public int LostRescuees;
        public int Score;
        public int CompanionHealth = 100;

        public FightCommand() { }

        public FightCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

        public override void Execute(ModelCommandContext context)
        {
            if (Player.Ref.Mission == null)
                return;
            new InitCombatCommand(Player.Ref).Execute(context);
            var combat = Player.Ref.Combat!;
            combat.Rescuees =
            [
                .. Enumerable.Range(0, SavedRescuees + LostRescuees).Select(i => new CombatRescueeModel
                {
                    Id = $"Miller{i}", Health = i < SavedRescuees ? 1 : 0,
                }),
            ];
            combat.AliveCompanions = [];
            combat.DeadCompanions = [];
            foreach (var id in combat.CompanionIds!)
                (CompanionHealth > 0 ? combat.AliveCompanions : combat.DeadCompanions).Add(new CombatHeroModel
                {
                    Id = id,
                    Health = CompanionHealth,
                    MaxHealth = 100,
                    PersistentCompanionModel = Player.Ref.GetHero(id) is { } hero ? new ModelRef<HeroModel>(hero) : null,
                });
            combat.KillCounts.Add(new CombatActorCount { Id = "Regular", RotlingType = RotlingType.Regular, Count = 6 });
            combat.ShotsFiredCounts = 9;
            combat.Score = Score;
            combat.InfiniteModeCurrentWave = Score / 100;
        }
    }
}
