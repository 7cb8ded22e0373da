namespace Bundler.Fights;

using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Who fights whom. The cards have the player's power, and so has a mission without difference.</summary>
/// <param name="Level">The player's, from 1 to 60.</param>
/// <param name="Difference">Levels between the mission and the player's power.</param>
/// <param name="WeaponId">Null for any, as the strongest card goes along, whatever suits.</param>
/// <param name="FlavorId">Null for any company that fits.</param>
internal sealed record FightSetup(
    MissionType Type, int Level, Skill Skill, int Difference = 0, string? WeaponId = null, string? FlavorId = null, string CompanionId = "HeroCommon01")
{
    /// <summary>One of each class.</summary>
    public static readonly string[] Weapons = ["Lantern9", "Gatepost", "Heron", "Nettle", "Burr", "Threshing", "Withy", "Skillet"];

    private static readonly (int Level, int Power)[] s_powers =
        [(1, 1), (5, 9), (10, 12), (20, 17), (30, 20), (40, 25), (50, 32), (60, 39)];

    /// <summary>How strong cards are by the time that a player reaches the level, as the simulated economy has it.</summary>
    public int Power
    {
        get
        {
            var i = Array.FindLastIndex(s_powers, corner => corner.Level <= Level);
            var (from, to) = (s_powers[i], s_powers[Math.Min(i + 1, s_powers.Length - 1)]);
            return from.Power + (to.Power - from.Power) * (Level - from.Level) / Math.Max(1, to.Level - from.Level);
        }
    }

    private int TalentCount => Level / 15;

    public FightReport Play(Ged ged, int seed) => Play(CreateSession(ged, seed), seed);

    /// <summary>A player who stands before the mission.</summary>
    public Session CreateSession(Ged ged, int seed)
    {
        var session = new Session(ged);
        var player = session.Player;
        player.Level = (ushort)Level;
        var mission = CreateMission(session, new RandomModel(seed));
        var weaponId = WeaponId ?? Weapons[new Random(seed).Next(Weapons.Length)];
        string[] team = [CompanionId, "HeroPiet", "HeroCalder"];
        foreach (var id in team.Append(weaponId))
            Give(id, 1, GetCardLevel(ged, id));
        foreach (var id in team)
        {
            var hero = session.Create<HeroModel>();
            hero.Id = id;
            player.Heroes.Add(hero);
        }
        Give("BogApple", 5, 1);
        Give("ConsumableStaminaRegainSingle", 2, 1);
        (player.CurrentWeaponId, player.CurrentCompanionId, player.CurrentThrowableId) = (weaponId, CompanionId, "BogApple");
        player.AttackTeam = [.. team];
        foreach (var id in team)
            player.UnlockedHeroTalents[id] = Math.Min(TalentCount, ged.Get<Hero>(id).Talents.Count);
        player.UnlockedWeaponTalents[weaponId] = Math.Min(TalentCount, ged.Get<Weapon>(weaponId).Talents.Count);
        player.Mission = new ModelRef<MissionModel>(mission);

        session.Time += seed;
        return session;

        void Give(string id, int amount, int level) =>
            player.Inventory.Add(new ItemModel { Id = id, Amount = amount, Level = level });
    }

    public FightReport Play(Session session, int seed)
    {
        var player = session.Player;
        session.Run(new InitCombatCommand(player));
        session.Run(new CreateCombatWeaponsCommand(player));
        session.Run(new CreateCombatActorsCommand(player));
        var chance = new Random(seed);
        Fight fight = player.Combat!.IsHumanEnemiesMission
            ? new RaiderFight(session, Skill, chance)
            : new RotlingFight(session, Skill, chance);
        return fight.Play();
    }

    private int GetCardLevel(Ged ged, string id)
    {
        var card = ged.Get<Item>(id);
        return Enumerable.Range(1, 50).MinBy(level => Math.Abs((double)PowerCurveHelpers.GetPower(
            level, card.Rarity, ged, card.CustomStartPower, card.CustomStartPowerNormalizationLevel) - Power));
    }

    /// <summary>Nobody lays a bait for rotlings that are too strong from the start.</summary>
    private static int GetFirstWavePower(Ged ged, MissionSubtype bait)
    {
        var type = ged.MissionFlavor!.Find(flavor => flavor.FlavorType == bait.UseMissionFlavor)!.FlavorType;
        return BaitHelpers.GetRotlingPowerLevel(ged.Bait!.Find(wave => wave.BaitType == type && wave.Wave == 1)!);
    }

    private MissionModel CreateMission(Session session, RandomModel random)
    {
        var ged = session.Ged;
        var subtypes = ged.Where<MissionSubtype>(row =>
            row.MissionType == Type && !row.IsFTUEMission && string.IsNullOrEmpty(row.EventID) && (row.MinPlayerXPLevel == 0 || row.MinPlayerXPLevel <= Level));
        if (Type == MissionType.Encounter)
            subtypes.RemoveAll(row => row.CardRarityRequirement > ItemRarity.Common);
        if (Type == MissionType.Bait)
            subtypes = [subtypes.FindLast(row => GetFirstWavePower(ged, row) <= Math.Max(1, Power * 4 / 5))!];
        var flavor = FlavorId == null ? null : ged.Get<MissionFlavor>(FlavorId);
        var subtype = flavor == null
            ? subtypes[random.WeightedNext(subtypes.ConvertAll(row => row.Weight))]
            : subtypes.Find(row => row.UseMissionFlavor == flavor.FlavorType)!;
        var level = Math.Max(1, Power + Difference - subtype.PowerLevelDelta);
        flavor ??= MissionModel.GetMissionFlavor(ged, random, level, subtype);

        var mission = session.Create<MissionModel>();
        mission.Initialize(
            $"Mission{random.Next(1000000)}", 0, Type, 0, 0, subtype.Id, Power, level, subtype.PowerLevelDelta, 1,
            subtype.TierCount, (DifficultyLevel)subtype.StaticDifficulty, -1, null, null, false);
        mission.FlavorId = flavor?.Id;
        if (mission.IsHumanEnemiesMission())
            mission.LayoutId = MissionModel.GetMissionHumanEnemyLayout(
                ged, random, level, subtype, flavor?.LayoutType ?? subtype.UseMissionFlavor)!.Id;
        return mission;
    }
}
