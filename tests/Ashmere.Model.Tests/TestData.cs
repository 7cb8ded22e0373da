namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Math;

/// <summary>A small but complete set of game data. Each call builds a new one, so a test may change its own.</summary>
public static class TestData
{
    public const int LevelCap = 20;
    public const long DayMs = 86400000;

    private static readonly ItemRarity[] s_rarities = Enum.GetValues<ItemRarity>();

    public static Ged Create(Action<Ged>? change = null)
    {
        var ged = new Ged
        {
            Id = "Test",
            Item =
            [
                Currency("XP"), Currency("SoftCurrency"), Currency("HardCurrency"), Currency("ChangeNameToken"),
                Currency("LevelUpHeroToken"), Currency("LevelUpWeaponToken"), Currency("FarhavenMap"),
                new() { Id = "Ammo", Type = ItemType.Currency, InitialAmountCap = 25, Tags = "" },
                new() { Id = "Rescuee", Type = ItemType.Currency, InitialAmountCap = 10, HardCap = 12, Tags = "" },
                new() { Id = "Event", Type = ItemType.ExpiringEventToken, Tags = "" },
                new() { Id = "FreeRoamFuel", Type = ItemType.Fuel, Tags = "" },
                new() { Id = "TolvarsBike", Type = ItemType.Subscription, Tags = "" },
                new() { Id = "MedPack", Type = ItemType.Food, Category = ItemCategory.Consumable, Lifespan = 3 * DayMs, Tags = "" },
                Card("Grenade", ItemType.Grenade, ItemRarity.Common),
                Card("PerkAmmo", ItemType.Perk, ItemRarity.Common),
                Card("PerkStrong", ItemType.Perk, ItemRarity.Rare),
                Card("PerkStronger", ItemType.Perk, ItemRarity.Epic),
                Card("PerkRoam", ItemType.Perk, ItemRarity.Common),
                .. from i in Enumerable.Range(0, 12)
                   from type in new[] { ItemType.Weapon, ItemType.Hero }
                   select Card($"{type}{i}", type, s_rarities[i % 4]),
            ],
            Perk =
            [
                Perk("PerkAmmo", "ItemCap", "Ammo", 30),
                Perk("PerkStrong", "Talent", "GrenadeDamage", 2),
                Perk("PerkStronger", "Talent", "GrenadeDamage", 3),
                Perk("PerkRoam", "Duration", "FreeRoam.Fuel.BaseLifespan", 30),
                Perk("PerkExplodingBarrelDamage", "Talent", "ExplodingBarrelDamage", 1),
                Perk("PerkExplodingBarrelArea", "Talent", "ExplodingBarrelArea", 1),
            ],
            Talent =
            [
                .. new[] { "HeadShot", "RapidReload", "GrenadeDamage", "ExplodingBarrelDamage", "ExplodingBarrelArea" }
                    .Select(id => new Model.Content.Talent { Id = id, ChancePercentageStacks = true, PayloadStacks = true }),
            ],
            ItemAmountOverflowAllowance = [],
            EventCalendar = [new() { Id = "Fair", StartTime = 10 * DayMs, ShopDuration = 86400, HookDuration = 86400, RewardItem = "Event" }],
            PlayerLevel =
            [
                .. Enumerable.Range(1, 40).Select(level => new PlayerLevel
                {
                    Id = $"{level}",
                    XPToNextLevel = 100 * level,
                    EnergyRegenerationInterval = 600000,
                    MaxMissionCooldownPercentage = 0.5,
                    MinMissionLevelModifier = 1,
                    MaxMissionLevelModifier = 2,
                    SCAmountPerRescuee = 2.5,
                }),
            ],
            PowerCurve = [.. Enumerable.Range(0, 41).Select(PowerCurve)],
            Upgrade =
            [
                .. from rarity in s_rarities
                   from level in Enumerable.Range(1, 9)
                   select new Upgrade
                   {
                       Id = $"{rarity}{level}",
                       Rarity = rarity,
                       Level = level,
                       CardGachaToUpgrade = 2 * level,
                       SoftCurrencyToUpgrade = 50 * level,
                       XPGainWhenUpgraded = 10 * level,
                   },
            ],
            MissionSubtype = [new() { Id = "Horde", MissionType = MissionType.Encounter, Weight = 1, TierCount = 1 }],
            MissionPlacement =
            [
                new() { Id = "Encounter", FarhavenMapResetable = true, MissionSubtypeMinutes = 60, LevelProgressFrequency = 3 },
            ],
            FeatureUnlocks = [],
            FakeLocation = [new() { Id = "Farm", Category = "Tutorial" }],
            FakeLocationMarkers = [new() { Id = "FarmMarker", FakeLocationId = "Farm" }],
            StorylineMission = [],
            ShopProduct =
            [
                Product("Chest", 1, "ShopChest", "ShopCards"),
                Product("ChestSale", 1, "ShopChest"),
                Product("Broken", 2, "ShopChest", "NoSuchGacha"),
            ],
        };
        var items = ged.Item.ToDictionary(item => item.Id);
        var talents = ged.Talent.ToDictionary(talent => talent.Id);
        ged.Hero = [.. Ids(ItemType.Hero).Select(id => new Hero { Id = id, Talents = [HeroTalent("HeadShot"), HeroTalent("HeadShot")] })];
        ged.Weapon =
        [
            .. Ids(ItemType.Weapon).Select(id => new Weapon
            {
                Id = id,
                Talents = [WeaponTalent("RapidReload"), WeaponTalent("RapidReload"), WeaponTalent("HeadShot")],
            }),
        ];
        ged.StartupItem =
        [
            Startup("XP", 0), Startup("Ammo", 20), Startup("SoftCurrency", 200), Startup("HardCurrency", 10),
            Startup("ChangeNameToken", 1), Startup("Grenade", 3), Startup("MedPack", 5),
            Startup("Weapon", 1, "Weapon0", "Weapon1", "Weapon2"), Startup("Weapon3", 1),
            Startup("Hero", 1, "Hero0", "Hero1"), Startup("Hero2", 1), Startup("Hero3", 1), Startup("Hero4", 1),
        ];
        ged.LootList =
        [
            new() { Id = "1", Name = "Extra", Weight = 3, ResultItem = items["LevelUpHeroToken"], Count = 2 },
            new() { Id = "2", Name = "Extra", Weight = 1, ResultList = "Rare" },
            .. new[] { "FarhavenMap", "FreeRoamFuel", "TolvarsBike" }.Select(
                id => new LootList { Id = id, Name = "Extra", Weight = 1, ResultItem = items[id], Count = 1 }),
            new() { Id = "3", Name = "Rare", Weight = 1, ResultItem = items["LevelUpWeaponToken"], Count = 5 },
            new() { Id = "4", Name = "Rare", Weight = 1, ResultItem = items["HardCurrency"], Count = 1, UnlockLevel = 99 },
        ];
        ged.Gacha =
        [
            .. Enumerable.Range(2, LevelCap - 1).Select(level => Gacha("PlayerLevelUpGacha", level, 10, 3)),
            .. Enumerable.Range(1, LevelCap).Select(level => Gacha("Mission", level, 6, 2)),
            .. Enumerable.Range(1, LevelCap).Select(level => Gacha("Video", level, 4, 2)),
            Gacha("ShareVideoGacha", 1, 3, 1), Gacha("DailyQuestTolvarsBikeGacha", 1, 3, 2), Gacha("Link", 1, 5, 2),
            Gacha("ShopChest", 0, 20, 4), Gacha("ShopCards", 0, 8, 8), Gacha("Chapter", 1, 2, 1),
        ];
        ged.Configuration =
        [
            Set("PlayerLevelCap", LevelCap), Set("RequiredAttackTeamSize", 3), Set("DiminishingReturnsTimePeriod", 24),
            Set("HumanEnemies.DefaultRaiderLevelsWon", 1), Set("HumanEnemies.DefaultRaiderBaseLevelsWon", 2),
            Set("Guild.Join.CooldownGuildBoard", 1000), Set("FarhavenMap.ResetDistance", 500),
            Set("FarhavenMap.AutomaticResetUntilLevel", 3), Set("TolvarsBike.RewardDelayInMinutes", 60),
            Set("Economy.PlayerPowerLevel.NumberOfWeaponTopCards", 3),
            Set("Economy.PlayerPowerLevel.NumberOfWeaponTopCardsToDiscard", 1),
            Set("Economy.PlayerPowerLevel.NumberOfHeroTopCards", 3),
            Set("Economy.PlayerPowerLevel.NumberOfHeroTopCardsToDiscard", 1),
            Set("Gacha.SoftCurrencyEquivalent.Common", 5), Set("Gacha.SoftCurrencyEquivalent.Rare", 10),
            Set("Gacha.SoftCurrencyEquivalent.Epic", 20), Set("Gacha.SoftCurrencyEquivalent.Legendary", 50),
            Set("Talents.RequiredLevel", 2), Set("Talents.LevelUpCostCommon", 1), Set("Talents.LevelUpCostRare", 2),
            Set("Talents.LevelUpCostEpic", 3), Set("Talents.LevelUpCostLegendary", 4),
            Set("Healing.SingleCharacterCost", 1), Set("Healing.TeamCost", 2), Set("Share.Video.Reward.Cooldown", 60),
            Set("FreeRoam.Fuel.BaseLifespan", 600000), Set("FreeRoam.NoFuel.BaseLifespan", 120000),
            Set("Mission.Difficulty.ReductionPerDay", 1), Set("Mission.Difficulty.MaxReduction", 5),
            Set("Mission.Difficulty.ReductionRemovalPerWin", 1), Set("ForceResetPersistedMissionsTimestamp", 0),
            Set("BaitEasy.Timer", 60),
            new() { Id = "AccountLinking.LinkRewardGachaName", StringValue = "Link" },
        ];
        ged.FTUEConfiguration =
        [
            new() { Id = "FTUE.Chapter1_ExtraGacha", StringValue = "Chapter" }, new() { Id = "FTUE.FakeLocation.Categories", StringValue = "Tutorial" },
        ];
        TestFight.AddRows(ged);
        TestMissions.AddRows(ged);
        change?.Invoke(ged);
        ged.StorylineLookup = new StorylineLookup(ged.StorylineMission);
        ged.TournamentLookup = new TournamentLookup(
            ged.TournamentConfig, ged.TournamentDivisionConfig, ged.TournamentDivisionRoundConfig, ged.Gacha);
        ged.Initialize();
        return ged;

        IEnumerable<string> Ids(ItemType type) => items.Values.Where(item => item.Type == type).Select(item => item.Id);
        Hero_Talents HeroTalent(string id) => new() { Id = id, TalentType = talents[id] };
        Weapon_Talents WeaponTalent(string id) => new() { Id = id, TalentType = talents[id] };
        Gacha Gacha(string name, int level, int amount, int different) => new()
        {
            Id = $"{name}{level}",
            Name = name,
            Level = level,
            Tags = "card",
            Amount = amount,
            Different = different,
            GuaranteedRare = 1,
            WeightCommon = 60,
            WeightRare = 30,
            WeightEpic = 9,
            WeightLegendary = 1,
            CardWeightCommon = 8,
            CardWeightRare = 4,
            CardWeightEpic = 2,
            CardWeightLegendary = 1,
            Loot = [new() { Id = "1", ListId = "Extra" }],
            DropItem =
            [
                new() { Id = "1", Item = items["XP"], Amount = 20 },
                new() { Id = "2", Item = items["SoftCurrency"], Amount = 100 },
                new() { Id = "3", Item = items["MedPack"], Amount = 1 },
            ],
        };
    }

    public static Configuration Set(string key, int value) =>
        new() { Id = key, IntValue = value, LongValue = value, FixedPointValue = value, StringValue = $"{value}" };

    private static Item Currency(string id) => new() { Id = id, Type = ItemType.Currency, Tags = "" };

    private static Item Card(string id, ItemType type, ItemRarity rarity) =>
        new() { Id = id, Type = type, Category = ItemCategory.Collectible, Rarity = rarity, Tags = "card" };

    private static Perk Perk(string id, string type, string affects, int power) => new()
    {
        Id = id,
        PerkType = type,
        AffectsValue = affects,
        Stat = [.. Enumerable.Range(1, 10).Select(level => new Perk_Stat { Level = level, Power = power * level })],
    };

    private static PowerCurve PowerCurve(int level)
    {
        FixedPoint power = level;
        return new PowerCurve
        {
            Id = $"{level}",
            Level = level,
            CommonEquivalent = power,
            RareEquivalent = power + 1,
            EpicEquivalent = power + 2,
            LegendaryEquivalent = power + 3,
            CommonStatCurve = power * 10,
            RareStatCurve = power * 11,
            EpicStatCurve = power * 12,
            LegendaryStatCurve = power * 13,
        };
    }

    private static StartupItem Startup(string id, int amount, params string[] variants) => new()
    {
        Id = id,
        Amount = amount,
        Variant = [.. variants.Select(variant => new StartupItem_Variant { Id = variant, VariantId = variant })],
    };

    private static ShopProduct Product(string id, byte iapId, params string[] gachas) => new()
    {
        Id = id,
        IapId = new Guid(iapId, 0, 0, new byte[8]),
        Content = [.. gachas.Select(gacha => new ShopProduct_Content { Id = gacha, GachaName = gacha })],
    };
}
