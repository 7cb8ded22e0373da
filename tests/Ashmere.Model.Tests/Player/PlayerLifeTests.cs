namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// Thirty days of a player's life with all kinds of commands, some of them invalid. The client's copy runs without a
/// stop; the other one gets the commands as bytes and is saved and loaded again and again.
/// </summary>
public sealed class PlayerLifeTests
{
    private static readonly JsonSerializer s_serializer = new();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_doubled_or_different_after_loading(int seed)
    {
        var random = new Random(seed);
        var live = TestGame.Start();
        var other = TestGame.Start();
        foreach (var game in new[] { live, other })
        {
            game.Give("SafehouseGunToken", 20);
            game.Give("BaitEasy", 20);
        }
        live.Player.ItemAdded += item => Assert.Single(live.Player.Inventory, stack => stack.Id == item.Id);
        var (succeeded, failed, loads) = (0, 0, 0);
        Execute(new BeginStoryChapterCommand(live.Player, "Chapter1"));
        for (var end = live.Time + 30 * TestData.DayMs; live.Time < end; live.Time += random.Next(1000, 4000000))
        {
            if (random.Next(15) == 0)
            {
                // Saving skips a model that nothing changed, and the first command after loading refreshes it.
                other = new TestGame(other.Ged, other.Save());
                loads++;
                Execute(new RefreshPlayerCommand(live.Player, random.Next(2)));
            }
            if (random.Next(6) == 0)
                PlayMission((MissionType)random.Next((int)MissionType.Storyline + 1));
            else
                Execute(Pick(random, live, other));
        }
        Assert.True(succeeded > 600 && failed > 20 && loads > 20, $"{succeeded} succeeded, {failed} failed, {loads} loads");
        Assert.True(live.Player.Level > 5, $"level {live.Player.Level}");

        // A restart ends a mission in play, so none goes on across a reload.
        void PlayMission(MissionType type)
        {
            if (type is MissionType.Bait or MissionType.Pvp or MissionType.LocationAdSupplyDrop or MissionType.DynamicInfestedSite)
                return;
            Execute(TestMissions.Start(live, type, $"p{random.Next(20)}"));
            if (live.Player.Mission == null)
                return;
            if (live.Player.Mission.Ref.FlavorId == null || live.Player.GetCurrentThrowableItem() == null || live.Player.GetCurrentWeaponItem() == null)
                Execute(new TestMissions.FightCommand(live.Player) { SavedRescuees = random.Next(3), CompanionHealth = random.Next(100) });
            else
                Fight();
            Execute(TestMissions.End(live, random.Next(4) > 0));
            Execute(new AddRescueesCommand(live.Player.Combat!, live.Player));
        }

        // Shots, grenades and wounds, some of them too early. What they cost stays after the fight.
        void Fight()
        {
            var player = live.Player;
            Execute(new InitCombatCommand(player));
            Execute(new CreateCombatWeaponsCommand(player));
            Execute(new CreateCombatActorsCommand(player));
            var combat = player.Combat!;
            for (var i = 0; i < 20 && combat is { Rotlings: [var rotling, ..], AliveCompanions: [var hero, ..] }; i++)
            {
                live.Time += random.Next(200, 3000);
                Execute(random.Next(7) switch
                {
                    0 => new ThrowThrowableCommand(player),
                    1 => new DoThrowableDamageCommand(player, [rotling], [1]),
                    2 => new RotlingAttacksHeroCommand(player, hero.PersistentCompanionModel!.Ref, hero, rotling),
                    3 => new HeroDetermineAttackTargetCommand(player, hero, rotling),
                    4 => new HeroAttacksTargetCommand(hero, player),
                    5 => new PauseCombatCommand(combat, random.Next(2) == 0),
                    _ => new ShootCommand(player) { Hits = [default], Targets = [new ModelRef<CombatActorModel>(rotling)] },
                });
            }
        }

        void Execute(ModelCommand command)
        {
            var bytes = s_serializer.SerializeWithType(command);
            var pending = command is CollectRewardCommand collect ? GetReward(live.Player, collect) : null;
            var before = live.Player.Inventory.ToDictionary(item => item.Id, item => item.Amount);
            other.Time = live.Time;
            try
            {
                Assert.Equal(bytes, live.Run(command));
                other.Run(bytes);
                succeeded++;
            }
            catch (InvalidOperationException)
            {
                // The backend never hears of a command that fails here, so it may have changed nothing.
                failed++;
            }

            Assert.Equal(live.State(), other.State());
            Assert.DoesNotContain(live.Player.Inventory, item => item.Amount < 0 || item.Level < 1);
            if (pending != null)
                AssertAllArrived(live, pending, before);
        }
    }

    private static GachaModel? GetReward(PlayerModel player, CollectRewardCommand command) =>
        (command.IsIAP ? player.UncollectedIAPs : player.AwardedRewards).ElementAtOrDefault(command.RewardIndex);

    /// <summary>What isn't in the inventory now was above the cap, and analytics was told so.</summary>
    /// <remarks>Experience turns into levels, subscriptions into time, and old food is gone.</remarks>
    private static void AssertAllArrived(TestGame game, GachaModel reward, Dictionary<string, int> before)
    {
        Assert.DoesNotContain(reward, game.Player.AwardedRewards.Concat(game.Player.UncollectedIAPs));
        var notes = game.Platform.Events[^1].Treemap!.GetValueOrDefault("ItemModel") ?? [];
        foreach (var item in reward.Items)
            if (item.Id != "XP" && game.Ged.Get<Item>(item.Id) is { Lifespan: 0, Type: not ItemType.Subscription })
            {
                var note = notes.Find(note => note.GetValueOrDefault("model_id") == item.Id);
                Assert.Equal(
                    item.Amount,
                    game.Count(item.Id) - before.GetValueOrDefault(item.Id)
                        + int.Parse(note?.GetValueOrDefault("amount_overflow") ?? "0"));
            }
    }

    private static ModelCommand Pick(Random random, TestGame live, TestGame other)
    {
        var player = live.Player;
        var item = PickOne(player.Inventory).Id;
        var hero = PickOne(player.FilterItemsWith(live.Ged, ItemType.Hero)).Id;
        var weapon = PickOne(player.FilterItemsWith(live.Ged, ItemType.Weapon)).Id;
        return random.Next(36) switch
        {
            0 or 1 => new RegenerateEnergyCommand(player),
            2 => new ClaimCompletionRewardCommand(player),
            3 => new BuildSafehouseToRegionCommand(player, default, 60.2, 24.9, "SafehouseGunToken", random.Next(2) == 0),
            4 => new BuildBaitToRegionCommand(player, default, 1, 60.2, 24.9, "BaitEasy", false),
            5 => new LeaveRescueesCommand(
                player, default, new SafehouseModel { Id = $"{random.Next(3)}", ItemId = "SafehouseGunToken", Level = 1 }, []),
            6 or 7 => new CollectRewardsCommand(player),
            8 or 9 or 10 => new CollectRewardCommand(player, random.Next(3), random.Next(3) == 0),
            11 or 12 or 13 => new UpgradeItemCommand(player, item),
            14 => new EquipWeaponCommand(player, weapon),
            15 => new EquipCompanionCommand(player, hero),
            16 => new SetHeroTeamCommand(player, [hero]),
            17 => new ClaimLevelUpCommand(player, player.Level + random.Next(-1, 2)),
            18 => new ClaimLevelUpRewardCommand(player, player.Level + random.Next(-1, 2)),
            19 => new UnlockTalentCommand(player, hero, TalentType.Hero, false),
            20 => new UnlockTalentCommand(player, weapon, TalentType.Weapon, false),
            21 => new HealSingleHeroCommand(player, "MedPack", hero),
            22 => new HealTeamCommand(player, "MedPack", [hero, .. player.AttackTeam]),
            23 => new CombatVideoShareCommand(player, "Chat", true, 0, "Channel", true),
            24 => new VideoAdStartedCommand(player, 2),
            25 => new VideoAdFinishedCommand(player, (VideoAdFinishedCommand.ViewResult)random.Next(3)),
            26 => new GeneralExpirationCommand(player, GeneralExpirationFlags.Item | GeneralExpirationFlags.GuildReward),
            27 => new BeginStoryChapterCommand(player, random.Next(2) == 0 ? "Chapter1" : "None"),
            28 => new RewardTutorialGachaCommand(player, 1, false),
            29 => random.Next(2) == 0 ? new StartFreeRoamCommand(player) : new PauseFreeRoamCommand(player),
            30 => random.Next(2) == 0 ? new ResumeFreeRoamCommand(player, true) : new StopFreeRoamCommand(player),
            31 => new ResetMissionsCommand(player, new GeoCoordinates(24.9, 60.2)),
            32 when random.Next(5) == 0 && item != "XP" => new RemoveItemCommand(player, item, 1),
            33 => new SavePlayerInfoCommand(
                player, new PlayerInfoDiscovery { PlayerName = $"Ada{random.Next(3)}" }, null, (NameUpdateType)random.Next(4)),
            34 => Buy(),
            _ => new ClaimTolvarsBikeRewardCommand(player),
        };

        T PickOne<T>(List<T> list) => list[random.Next(list.Count)];

        ConsumeAshmerePurchaseCommand Buy()
        {
            var product = PickOne(live.Ged.ShopProduct!);
            var purchase = Purchase.Create(new PurchaseProduct { ProductId = product.IapId }, Guid.NewGuid());
            foreach (var game in new[] { live, other })
                game.Platform.Answers["WalletService.GetPendingPurchases"] = new List<Purchase> { purchase };
            return new ConsumeAshmerePurchaseCommand(purchase.TransactionId, product.IapId, player);
        }
    }
}
