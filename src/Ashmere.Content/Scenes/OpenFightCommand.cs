namespace Ashmere.Content;

using Ashmere.Model;
using Ashmere.Model.Combat;
using Korvane.Sdk.ModelFramework;

/// <summary>Gives a developer's player whatever a fight needs, and a mission to fight in.</summary>
public sealed class OpenFightCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public MissionType Type;
    public string? SubtypeId;
    public int Level;
    public string WeaponId = "";
    public string CompanionId = "";
    public string? LayoutId;
    public string? FlavorId;
    public bool HasNothingToThrow;

    /// <param name="words">A kind of mission or one subtype of it, a class or id of a weapon, a hero, a layout and a level, in any order; each may miss.</param>
    public static OpenFightCommand Choose(PlayerModel player, IReadOnlyCollection<string> words)
    {
        var ged = Ged.Instance;
        var subtype = ged.MissionSubtype!.Find(row => Say(row.Id));
        var kind = Pick(Enum.GetValues<WeaponClass>(), value => value.ToString()) ?? WeaponClass.Pistol;
        return new OpenFightCommand
        {
            Player = new ModelRef<PlayerModel>(player),
            Type = subtype?.MissionType ?? Pick(Enum.GetValues<MissionType>(), value => value.ToString()) ?? MissionType.Encounter,
            SubtypeId = subtype?.Id,
            Level = Math.Max(1, words.Select(word => int.TryParse(word, out var level) ? level : 0).DefaultIfEmpty().Max()),
            WeaponId = (ged.Weapon!.Find(weapon => Say(weapon.Id)) ?? ged.Weapon.Find(weapon => weapon.WeaponClass == kind))!.Id,
            CompanionId = ged.Hero!.Find(hero => Say(hero.Id[4..]))?.Id ?? "",
            HasNothingToThrow = Say("Empty"),
            LayoutId = ged.MissionLayout!.Find(layout => Say(layout.Id))?.Id,
        };

        T? Pick<T>(T[] values, Func<T, string> name) where T : struct => values.Where(value => Say(name(value))).Select(value => (T?)value).FirstOrDefault();

        bool Say(string word) => words.Contains(word, StringComparer.OrdinalIgnoreCase);
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        var player = Player.Ref;
        var isAgainstRaiders = Type is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase;
        if (isAgainstRaiders)
            player.AttackTeam =
            [
                .. new[] { CompanionId }.Concat(ged.Hero!.Select(hero => hero.Id)).Where(id => id != "" && !id.StartsWith("Raider", StringComparison.Ordinal)).Distinct().Take(2)
            ];
        // Missions of this level are for players who are a little further.
        player.Level = (ushort)Math.Max(player.Level, Math.Min(Level * 4 / 3, ged.GetConfig<int>("PlayerLevelCap")));
        var thrown = HasNothingToThrow ? "Hornets" : "BogApple";
        foreach (var id in player.AttackTeam.Append(CompanionId).Append(WeaponId).Append(thrown))
            Give(context, ged, id);

        player.CurrentWeaponId = WeaponId;
        player.CurrentCompanionId = CompanionId;
        player.CurrentThrowableId = thrown;
        if (HasNothingToThrow)
            player.FilterItemsWith(ged, ItemType.Grenade).ForEach(item => item.Amount = 0);
        var subtype = ged.MissionSubtype!.First(row => SubtypeId == null ? row.MissionType == Type : row.Id == SubtypeId);
        var mission = context.ModelService.Create<MissionModel>();
        mission.Initialize(
            $"Fight{context.Time}", context.Time, Type, 0, 0, subtype.Id, Level, Level, 0, 1, 1, DifficultyLevel.Easy, storylineMissionUid: -1, null, null,
            isTournamentMission: false);
        mission.FlavorId = FlavorId ?? ged.MissionFlavor!.Find(row => row.MissionType == Type && (SubtypeId == null || row.FlavorType == subtype.UseMissionFlavor))?.Id;
        mission.LayoutId = LayoutId ?? (isAgainstRaiders ? ged.HumanEnemyMissionLayout!.Last(row =>
            row.LayoutType == subtype.UseMissionFlavor && row.MissionLevelMin <= Level).Id : null);
        player.VisitedMissions.Add(mission.Id, mission);
        if (Type == MissionType.Bait)
            player.GetBaitInfoById(mission.Id, mission.Difficulty, player.BaitSharedRegionId, addIfNotFound: true);
        player.Mission = new ModelRef<MissionModel>(mission);
    }

    private void Give(ModelCommandContext context, Ged ged, string id)
    {
        var player = Player.Ref;
        if (id == "")
            return;
        var item = player.GetItem(id);
        if (item == null)
            player.Inventory.Add(item = new ItemModel { Id = id });
        (item.Amount, item.Level) = (Math.Max(item.Amount, 9), Level);
        if (ged.Find<Hero>(id) == null || player.GetHero(id) != null)
            return;
        var hero = context.ModelService.Create<HeroModel>();
        hero.Id = id;
        player.Heroes.Add(hero);
    }
}
