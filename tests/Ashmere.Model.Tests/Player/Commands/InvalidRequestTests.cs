namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Each refusal has its fixed text, by which the backend's records know it, and leaves the player as is.</summary>
public sealed class InvalidRequestTests
{
    private static readonly Dictionary<string, Func<TestGame, ModelCommand>> s_requests = new()
    {
        ["This operation is not supported for old players"] = game =>
            new SetupNewPlayerCommand(game.Player, new PlayerInfoDiscovery(), null, 0),
        ["RegenerateEnergyCommand executed, but the time interval has not yet passed."] = game =>
        {
            game.Player.EnergyRegeneratedTimestamp = game.Time - 599999;
            return new RegenerateEnergyCommand(game.Player);
        },
        ["EquipWeaponCommand executed with weapon that's not in inventory"] = game => new EquipWeaponCommand(game.Player, "Weapon11"),
        ["EquipCompanionCommand executed with companion that's not in inventory"] = game =>
            new EquipCompanionCommand(game.Player, "Hero11"),
        ["EquipThrowableCommand executed with throwable that's not in inventory"] = game =>
            new EquipThrowableCommand(game.Player, "Bomb"),
        ["Item with id Hero2 of type Weapon could not be found from the Test data"] = game => new EquipWeaponCommand(game.Player, "Hero2"),
        ["Item with id Weapon3 of type Hero could not be found from the Test data"] = game => new EquipCompanionCommand(game.Player, "Weapon3"),
        ["TutorialEquipWeaponMidCombatCommand executed outside tutorial"] = game =>
        {
            game.Player.StoryProgress.SetActiveChapter("None");
            return new TutorialEquipWeaponMidCombatCommand(game.Player, "Weapon3");
        },
        ["Item with id Hero3 of type Weapon could not be found from the Test data"] = game =>
        {
            game.Player.StoryProgress.SetActiveChapter("Chapter1");
            return new TutorialEquipWeaponMidCombatCommand(game.Player, "Hero3");
        },
        ["Tournament 3 doesn't exist or has ended."] = game => new SetTournamentLoadoutCommand(game.Player, 3, 0, 0, [], []),
        ["Trying to heal a hero with consumable itemId that has no items left."] = game =>
            new HealSingleHeroCommand(game.Player, "Bandage", "Hero2"),
        ["Trying to a heal hero, but no heroes!"] = game => new HealSingleHeroCommand(game.Player, "MedPack", "Hero2"),
        ["Trying to a heal hero that is not on fatigue cooldown!"] = game =>
        {
            game.Player.Heroes.Add(new HeroModel { Id = "Hero2" });
            return new HealSingleHeroCommand(game.Player, "MedPack", "Hero2");
        },
        ["Trying to heal a team with consumable itemId that has no amount left."] = game =>
            new HealTeamCommand(game.Player, "Bandage", ["Hero2"]),
        ["Trying to a heal team, but no one to be healed found!"] = game => new HealTeamCommand(game.Player, "MedPack", ["Hero2"]),
        ["Tried to heal a team where no one was injured!"] = game =>
        {
            game.Player.Heroes.Add(new HeroModel { Id = "Hero2" });
            return new HealTeamCommand(game.Player, "MedPack", ["Hero2"]);
        },
        ["Trying to upgrade item (Weapon11) that is not owned!"] = game => new UpgradeItemCommand(game.Player, "Weapon11"),
        ["Can't unlock talent. Player level is 1, should be at least 2."] = game =>
            new UnlockTalentCommand(game.Player, "Hero2", TalentType.Hero, false),
        ["Invalid talent type None for leveling up."] = game =>
        {
            game.Player.Level = 2;
            return new UnlockTalentCommand(game.Player, "Hero2", TalentType.None, false);
        },
        ["Can't level up. Not enough level up tokens found in inventory."] = game =>
        {
            game.Player.Level = 2;
            return new UnlockTalentCommand(game.Player, "Hero2", TalentType.Hero, true);
        },
        ["Failed to unlock new talent for: Grenade."] = game =>
        {
            game.Player.Level = 2;
            game.Give("LevelUpWeaponToken", 9);
            return new UnlockTalentCommand(game.Player, "Grenade", TalentType.Weapon, false);
        },
        ["Failed to unlock new talent for: Weapon11."] = game =>
        {
            game.Player.Level = 2;
            game.Give("LevelUpWeaponToken", 9);
            game.Ged.Get<Weapon>("Weapon11").Talents = [];
            return new UnlockTalentCommand(game.Player, "Weapon11", TalentType.Weapon, false);
        },
        ["Unable to claim level up to 5. Player is only at level 1."] = game => new ClaimLevelUpCommand(game.Player, 5),
        ["Unable to claim level up reward from level 5. Player is only at level 1."] = game =>
            new ClaimLevelUpRewardCommand(game.Player, 5),
        ["Trying to recollect account link reward!"] = game =>
        {
            game.Run(new ClaimAccountLinkRewardCommand(game.Player));
            return new ClaimAccountLinkRewardCommand(game.Player);
        },
        ["Trying to claim tolvars bike reward while tolvars bike subscription is not active"] = game =>
            new ClaimTolvarsBikeRewardCommand(game.Player),
        ["Trying to claim tolvars bike reward while the reward cooldown is still active"] = game =>
        {
            game.Give("TolvarsBike", 1);
            game.Run(new ClaimTolvarsBikeRewardCommand(game.Player));
            game.Time += 3599999;
            return new ClaimTolvarsBikeRewardCommand(game.Player);
        },
        ["Player is not in any tutorial chapter but tried to call RewardTutorialGachaCommand"] = game =>
        {
            game.Player.StoryProgress.SetActiveChapter("None");
            return new RewardTutorialGachaCommand(game.Player, 1, false);
        },
        ["Player is past the TutorialIntroCompleted checkpoint but tried to call RewardTutorialGachaCommand"] = game =>
        {
            game.Player.Checkpoints.SetPassed(Checkpoint.TutorialIntroCompleted, 1);
            return new RewardTutorialGachaCommand(game.Player, 1, false);
        },
        ["Player has claimed Chapter1 tutorial gacha already but tried to call RewardTutorialGachaCommand again"] = game =>
        {
            game.Player.StoryProgress.SetActiveChapter("Chapter1");
            game.Run(new RewardTutorialGachaCommand(game.Player, 1, false));
            return new RewardTutorialGachaCommand(game.Player, 1, false);
        },
        ["Video ads cannot be started in the past."] = game =>
        {
            game.Player.VideoAdStartedTime = game.Time + 1;
            return new VideoAdStartedCommand(game.Player, 0);
        },
        ["Video ad cannot finish before it started."] = game =>
        {
            game.Player.VideoAdStartedTime = game.Time + 1;
            return new PromoAdFinishedCommand(game.Player, VideoAdFinishedCommand.ViewResult.Finished);
        },
        ["Amount to remove must be positive (attempted 0 Weapon3)"] = game => new RemoveItemCommand(game.Player, "Weapon3", 0),
        ["Cant RemoveItem if its not in the inventory"] = game => new RemoveItemCommand(game.Player, "Weapon11", 1),
        ["Tried to use farhaven map when there are no farhaven maps in inventory"] = game =>
            new ResetMissionsCommand(game.Player, default),
        ["Player dont have FreeRoam items to start the mode"] = game => new StartFreeRoamCommand(game.Player),
        ["Player is not in FreeRoam mode"] = game => new UpdateFreeRoamLastLocationCommand(game.Player, 1, 1, true),
        ["Player FreeRoam movement is not allowed"] = game =>
        {
            game.Give("FreeRoamFuel", 1);
            game.Run(new StartFreeRoamCommand(game.Player));
            game.Time += 600001;
            return new UpdateFreeRoamLastLocationCommand(game.Player, 1, 1, false);
        },
        ["Player is past the tutorial stage, can't enter a fake location outside tutorial"] = game =>
        {
            game.Player.Checkpoints.SetPassed(Checkpoint.RealWorldAccessed, 1);
            return new MoveToFakeLocationCommand(game.Player, "Farm");
        },
        ["Player is in Rally Flag Flag7, can't enter fake location while in rally flag"] = game =>
        {
            game.Player.CurrentlyVisitedRallyFlagId = "Flag7";
            return new MoveToFakeLocationCommand(game.Player, "Farm");
        },
        ["Tried to reset fake location missions but could not find fakelocation: Moon"] = game =>
            new ResetFakeLocationMissionsCommand(game.Player, "Moon"),
        ["ShootCommand executed with no ammo"] = game =>
        {
            var fight = TestFight.Enter(game);
            fight.Combat.Weapon.ClipAmmo = 0;
            return new StartChargingWeaponCommand(fight.Combat);
        },
        ["Hit amount too small at! HitAmount: 0"] = game => new InitMultiHitCommand(TestFight.Enter(game).Combat, 0),
        ["Invalid hit amount proposed for InitMultiHitCommand! HitAmount: 4 / 3"] = game =>
            new InitMultiHitCommand(TestFight.Enter(game).Combat, 4),
        ["EndCombatCommand InvalidOperationException: Rotlings still alive: 6"] = game =>
            new EndCombatCommand(TestFight.Enter(game).Player, 60),
        ["ThrowThrowableCommand executed with no throwables left"] = game =>
        {
            var fight = TestFight.Enter(game);
            game.Player.GetCurrentThrowableItem()!.Amount = 0;
            return new ThrowThrowableCommand(fight.Player);
        },
        ["Trying to consume item (ConsumableStaminaRegainSingle) that is not owned!"] = game =>
        {
            var fight = TestFight.Enter(game);
            return new ReviveCompanionCommand(fight.Combat.AliveCompanions[0], fight.Player, fight.Combat);
        },
        ["Player does not have enough Ammo to enter the encounter."] = game =>
        {
            game.Player.GetItem("Ammo")!.SetAmount(2);
            return TestMissions.Start(game, MissionType.Encounter);
        },
        ["Not able to enter encounter with fatigued hero.Hero2"] = game => Tire(game, MissionType.Encounter),
        ["Not able to enter encounter with fatigued hero."] = game => Tire(game, MissionType.HumanRaiders),
        ["Mission still in cooldown."] = game => StartAgain(game, MissionType.Encounter),
        ["Mission still on cooldown."] = game => StartAgain(game, MissionType.InfestedSite),
        ["Player does not have enough Ammo to enter the bait combat."] = game =>
        {
            game.Player.GetItem("Ammo")!.SetAmount(2);
            return TestMissions.StartBait(game, default, new BaitModel { Id = "1" });
        },
        ["Not able to enter bait combat with fatigued hero."] = game =>
        {
            Tire(game, MissionType.Encounter);
            return TestMissions.StartBait(game, default, new BaitModel { Id = "1" });
        },
        ["Player has not asked for permission to play this bait or is trying to play a full Bait and has not yet played that Bait!"] =
            game =>
            {
                game.Player.AllowStartBait(default, "2");
                return TestMissions.StartBait(game, default, new BaitModel { Id = "1" });
            },
        ["TournamentMission with invalid Id:0_0"] = game => StartTournament(game, "0_0"),
        ["Invalid Tournament Combat 0_0_1_0"] = game => StartTournament(game, "0_0_1_0"),
        ["Invalid Tournament Round state Over on Combat 0_0_0_0"] = game =>
        {
            game.Time += 30 * TestData.DayMs;
            return StartTournament(game, "0_0_0_0");
        },
        ["Not able to enter tournament combat with fatigued hero.Hero2"] = game =>
        {
            Tire(game, MissionType.Encounter);
            return StartTournament(game, "0_0_0_0");
        },
        ["Player doesn't have a ticket for that tournament or that tournament doesn't exist."] = game =>
            StartTournament(game, "0_0_0_0"),
        ["Tried to end non-existent mission."] = game => new EndInfestedMissionCommand(game.Player, true, false),
        ["Player wasn't granted an attempt for this tournament."] = game =>
        {
            game.Player.SetTournamentLoadOut(0, ["Hero2", "Hero3", "Hero4"], ["Weapon3", "Weapon3", "Weapon3"]);
            game.Give("TournamentTicket", 1);
            game.Run(StartTournament(game, "0_0_0_0"));
            game.Run(new TestMissions.FightCommand(game.Player));
            game.Player.Tournament.Data[0].CanAttempt = false;
            return new EndTournamentMissionCommand(game.Player, true);
        },
        ["Trying to collect completion reward for null mission!"] = game => new ClaimCompletionRewardCommand(game.Player),
        ["Trying to collect completion reward before completion!"] = game =>
        {
            game.Player.UnclaimedInfestedSite = new MissionSnapshot { Tier = 2, TierCount = 3 };
            return new ClaimCompletionRewardCommand(game.Player);
        },
        ["Can't build safehouse. Selected safehouse(SafehouseGunToken) not found in player's inventory."] = game =>
            new BuildSafehouseToRegionCommand(game.Player, default, 0, 0, "SafehouseGunToken", true),
        ["Can't build safehouse. Selected safehouse(SafehouseGunToken) amount is not enough."] = game =>
        {
            game.Give("SafehouseGunToken", 1);
            game.Player.GetItem("SafehouseGunToken")!.SetAmount(0);
            return new BuildSafehouseToRegionCommand(game.Player, default, 0, 0, "SafehouseGunToken", false);
        },
        ["Can't build safehouse. SoftCurrency is no blueprint."] = game =>
            new BuildSafehouseToRegionCommand(game.Player, default, 0, 0, "SoftCurrency", false),
        ["Can't build rally flag (flare). SoftCurrency is no rally flag."] = game =>
        {
            game.Player.GuildId = new Guid(1, 0, 0, new byte[8]);
            return new BuildRallyFlagForGuildCommand(game.Player, 0, 0, "SoftCurrency");
        },
        ["Can't build bait. Selected bait (BaitEasy) not found in player's inventory."] = game =>
            new BuildBaitToRegionCommand(game.Player, default, 1, 0, 0, "BaitEasy", false),
        ["Can't build bait. SoftCurrency is no bait."] = game =>
            new BuildBaitToRegionCommand(game.Player, default, 1, 0, 0, "SoftCurrency", false),
        ["Can't build bait, count less than 1"] = game =>
        {
            game.Give("BaitEasy", 1);
            game.Player.GetItem("BaitEasy")!.SetAmount(0);
            return new BuildBaitToRegionCommand(game.Player, default, 1, 0, 0, "BaitEasy", false);
        },
        ["Item with id BaitOdd of type MissionSubtype could not be found from the Test data"] = game =>
        {
            game.Give("BaitOdd", 1);
            return new BuildBaitToRegionCommand(game.Player, default, 1, 0, 0, "BaitOdd", false);
        },
        ["No rescuees in player inventory."] = game => new LeaveRescueesCommand(game.Player, default, new SafehouseModel(), []),
        ["No safehouse upgrade definition found for level: 10"] = game =>
        {
            game.Give("Rescuee", 1);
            return new LeaveRescueesCommand(game.Player, default, new SafehouseModel { Level = 10 }, []);
        },
        ["Can't upgrade safehouse from level 10 to 11. Target level is too damn high."] = game =>
            new UpgradeSafehouseWithHCCommand(game.Player, default, new SafehouseModel { Level = 10 }, [], 11),
        ["Can't upgrade safehouse from level 2 to 3. Player does not have enough hard currency."] = game =>
            new UpgradeSafehouseWithHCCommand(
                game.Player, default, new SafehouseModel { Level = 2, RescueeCountAtCurrentLevel = 4 }, [], 3),
        ["ShopTransaction with with invalid id"] = game => TestShop.Buy(game, ""),
        ["ShopItemId Moon did not translate to valid item."] = game => TestShop.Buy(game, "Moon"),
        ["Purchase count exceeded for item Chest"] = game =>
        {
            TestShop.Price(game, "Chest", 10).MaxPurchaseTimesTotal = 1;
            game.Give("SoftCurrency", 100);
            game.Run(TestShop.Buy(game, "Chest"));
            return TestShop.Buy(game, "Chest");
        },
        ["Attempting to buy expired product, Chest"] = game =>
        {
            TestShop.Price(game, "Chest", 10).EndDate = game.Time;
            return TestShop.Buy(game, "Chest");
        },
        ["Item Chest is sold for real money only"] = game =>
        {
            TestShop.Price(game, "Chest", 0, "Iap");
            return TestShop.Buy(game, "Chest");
        },
        ["Item Chest is not offered to the player"] = game =>
        {
            TestShop.Price(game, "Chest", 0, "Free").GuildBoardTierRequired = 1;
            return TestShop.Buy(game, "Chest");
        },
        ["Consumed value needs to be positive!"] = game =>
        {
            TestShop.Price(game, "Chest", 0);
            return TestShop.Buy(game, "Chest");
        },
        ["Insufficient count of HardCurrency (9) trying to reduce 10"] = game =>
        {
            TestShop.Price(game, "Chest", 10, "HardCurrency");
            game.Give("HardCurrency", 1);
            game.Player.GetItem("HardCurrency")!.SetAmount(9);
            return TestShop.Buy(game, "Chest");
        },
        ["Item Broken has nothing to give."] = game =>
        {
            TestShop.Price(game, "Broken", 10);
            game.Give("SoftCurrency", 100);
            return TestShop.Buy(game, "Broken");
        },
    };

    public static TheoryData<string> Messages => [.. s_requests.Keys];

    [Theory]
    [MemberData(nameof(Messages))]
    public void An_invalid_request_is_refused_and_changes_nothing(string message)
    {
        var game = TestGame.Start();
        var command = s_requests[message](game);
        var state = game.State();

        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => game.Run(command)).Message);
        Assert.Equal(state, game.State());
    }

    private static StartMissionCommand Tire(TestGame game, MissionType type)
    {
        game.Run(new EquipCompanionCommand(game.Player, "Hero2"));
        game.Run(new SetHeroTeamCommand(game.Player, ["Hero3", "Hero2", "Hero4"]));
        game.Player.Heroes.Add(new HeroModel { Id = "Hero2", FatiguedUntilUtcUnixMs = game.Time + 1 });
        return TestMissions.Start(game, type);
    }

    private static StartMissionCommand StartAgain(TestGame game, MissionType type)
    {
        game.Run(TestMissions.Start(game, type));
        game.Player.VisitedMissions["r/p1"].Tier = 9;
        game.Player.Heroes.Clear();
        return TestMissions.Start(game, type);
    }

    private static StartTournamentMissionCommand StartTournament(TestGame game, string missionId) =>
        new(game.Player, missionId, "Stages", 0, 0, 0, "Hero2", "Weapon3");
}
