/*
 * Fills a fight that InitCombatCommand has already opened with the player, enemies, rescuees,
 * companion and props. Execute resets the fight's lists, then takes one of three paths: debug
 * humans, mission humans, or rotlings. The rotling path draws the layout, the rotlings and the
 * rescuees from one seeded stream, so the order of those steps decides who appears.
 * CreateDebugCombatActorsCommand overrides that path and reuses the protected helpers.
 * StartRotlings has to run before AddRotling, and AddCompanion before StartTalents, because the
 * later step reads what the earlier one left on the fight.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using static Ashmere.Model.Combat.CreateCombatActorsHelpers;

// The SDK's mathematics has a generator of the same name.
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>
/// Brings everybody into the fight. The same mission of the same level always brings the same rotlings: the draws come
/// from a stream of the mission's own.
/// </summary>
public partial class CreateCombatActorsCommand : ModelCommand, IReadOnlyModelCommand, IDesyncCheckingCommand
{
    private const int EnemySpawnPointAmount = 4;
    private const int CompanionSpawnPointAmount = 2;

    public ModelRef<PlayerModel> Player = null!;

    public CreateCombatActorsCommand() { }

    public CreateCombatActorsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    protected CombatModel Combat => Player.Ref.Combat!;

    protected MissionModel Mission => Player.Ref.Mission!.Ref;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        context.AnalyticsManager.RegisterAnalyzable(Combat, null);
        context.AnalyticsManager.RegisterAnalyzable(Mission, null);

        var playerActor = context.ModelService.Create<CombatPlayerModel>();
        playerActor.Init(ged.GetPlayerLevel(player.Level).HealthMultiplier);
        // Emptied before the branches below, since AddCompanion and AddProp append to these lists
        // and expect them to exist. The rotling and human enemy lists are not reset here; on the
        // rotling path StartRotlings does that.
        Combat.Covers = [];
        Combat.AliveCompanions = [];
        Combat.DeadCompanions = [];
        Combat.Props = [];
        // Debug data wins over the mission's type, so a rotling mission can still be played
        // against humans.
        if (player.TempHEData is { } debugData)
            CreateHumanEnemiesDebugActors(context, ged, debugData);
        else if (Mission.GetUnwrappedMissionType(ged)
            is MissionType.RaiderBase or MissionType.HumanRaiders or MissionType.HumanBoss)
            CreateHumanEnemiesActors(context, ged);
        else
            CreateRotlingMissionActors(context, ged);
        Combat.InitPlayer(playerActor);
        // Used up by one fight. CreateCombatWeaponsCommand reads the same data for its weapon and
        // level, so it must run before this command if the debug weapon is to count.
        player.TempHEData = null;
    }

    public virtual Model GetModelForDesyncCheck() => Combat;

    /// <summary>
    /// Draws in a fixed order: the layout if the mission has none, then the rotlings, then the
    /// rescuees. ForeseeRescuee replays that order to show the same person on the map, so a draw
    /// added or moved here must be matched there.
    /// </summary>
    protected virtual void CreateRotlingMissionActors(ModelCommandContext context, Ged ged)
    {
        var level = GetRotlingLevel(BaitHelpers.GetBaitTypeFromFlavorId(ged, Mission.FlavorId), ged);
        var random = CreateLayoutRandom(level);
        var flavor = ged.Get<MissionFlavor>(Mission.FlavorId!);
        var layout = GetLayout(random, flavor, ged);
        // The filter is the one DrawRotlings uses, so the greatest distance covers each place that
        // may be drawn, even one that ends up with no rotling.
        StartRotlings(layout.Node.Where(node => node.RotlingBudget > 0).Select(node => node.NodeId));
        // The sequence is lazy, so the stream advances as this loop runs, and the loop must finish
        // before the rescuees are drawn. The last rotling may cost more than is left: with 2
        // points and a cost of 1.5, two come, because the remaining 0.5 still admits one.
        foreach (var (spawn, type) in DrawRotlings(random, layout, flavor, level, ged))
        {
            var timing = (
                spawn.ActivationDelayInMillisecondsAfterCombatStart,
                spawn.ActivationOnPercentageOfInitialRotlingsAlive,
                spawn.RotlingSpawnDelayInMilliseconds);
            AddRotling(context, ged, type, level, spawn.Id, flavor.RotlingFallOddsPerSecond, timing);
        }

        AddRescuees(context, ged, random, layout, level);
        AddCompanion(context, ged, Combat.CompanionId);
        foreach (var prop in layout.Prop)
            AddProp(context, ged, prop.PropId, prop.NodeId, level, rotationYOffset: -1);
        StartTalents(ged, Player.Ref.TalentEvents.OnRotlingMissionCompanionInit);
    }

    /// <summary>The mission's level, or that of the bait's first wave.</summary>
    protected int GetRotlingLevel(string baitType, Ged ged) =>
        Combat.InfiniteMode && ged.Bait?.Find(row => row.BaitType == baitType && row.Wave == 1) is { } wave
            ? BaitHelpers.GetRotlingPowerLevel(wave)
            : Mission.CurrentLevel + Mission.PowerLevelDelta;

    /// <summary>
    /// The seed is the hash of the mission's id plus the level, so the same pair gives the same
    /// stream, while a changed level gives a different seed.
    /// </summary>
    protected RandomModel CreateLayoutRandom(int level) => CreateCombatActorsHelpers.CreateLayoutRandom(Mission.Id, level);

    /// <summary>A mission without a layout draws one and keeps it.</summary>
    protected MissionLayout GetLayout(RandomModel random, MissionFlavor flavor, Ged ged)
    {
        if (Mission.LayoutId != null)
            return ged.Get<MissionLayout>(Mission.LayoutId);
        // Layouts are picked by the mission's own level, even at a bait, where the rotlings may
        // take their level from the first wave instead.
        var layout = DrawLayout(random, flavor, Mission.CurrentLevel + Mission.PowerLevelDelta, ged);
        Mission.LayoutId = layout.Id;
        return layout;
    }

    protected void StartRotlings(IEnumerable<string> spawnIds)
    {
        Combat.InitRotlings([]);
        Combat.InitRotlingGroups([]);
        Combat.HumanEnemies = [];
        Combat.DeadHumanEnemies = [];
        // Without any places this becomes 0, which AddRotling raises to 1 before it divides.
        Combat.MaxSpawnDistance = spawnIds.Select(CombatLayoutHelper.ParseSpawnDistanceFromSpawnId).DefaultIfEmpty().Max();
    }

    /// <param name="timing">When the rotling's place opens, as designers write it.</param>
    protected RotlingModel AddRotling(
        ModelCommandContext context,
        Ged ged,
        RotlingType type,
        int level,
        string spawnId,
        FixedPoint crawlingOdds,
        (int ActivationDelay, int ActivationPercentage, int SpawnDelay) timing)
    {
        var rotling = context.ModelService.Create<RotlingModel>();
        rotling.Init(
            type,
            DamageHelpers.GetRotlingHealth(type, ItemRarity.Common, level, ged),
            level,
            spawnId,
            DamageHelpers.GetRotling(type, ged).Tags,
            crawlingOdds);
        rotling.InitSpawnParameters(new(timing.ActivationDelay, timing.ActivationPercentage, timing.SpawnDelay));
        Combat.Rotlings.Add(rotling);

        // The first rotling of a place creates its group. Later ones only join by their spawn id,
        // so their timing doesn't change the group's.
        if (!Combat.RotlingGroups.Exists(group => group.SpawnId == spawnId))
        {
            // The nearest herd tolerates the least.
            var (min, max) = (ged.GetConfig<FixedPoint>("Combat.Aggro.Min"), ged.GetConfig<FixedPoint>("Combat.Aggro.Max"));
            // The cast comes before the division to keep the fraction. With Min 2, Max 10 and a
            // greatest distance of 8, a place at distance 4 gives 0.5, and the group gets 0.5 * 8
            // + 2 = 6; the farthest place gets Max.
            var distance = (FixedPoint)rotling.SpawnDistance / Math.Max(Combat.MaxSpawnDistance, 1);
            var group = context.ModelService.Create<RotlingGroupModel>();
            group.Init(
                spawnId,
                distance * (max - min) + min,
                timing.ActivationDelay,
                timing.ActivationPercentage,
                timing.SpawnDelay);
            Combat.RotlingGroups.Add(group);
        }
        return rotling;
    }

    protected void AddRescuees(ModelCommandContext context, Ged ged, RandomModel random, MissionLayout layout, int level)
    {
        Combat.InitRescuees([]);
        foreach (var node in layout.RescueeNode)
        {
            // Each node draws by weight from the full list, so the same person can turn up at two
            // nodes. The first node's draw is the one that ForeseeRescuee foretells.
            var definition = GetRandomRescuee(random, ged.Where<Rescuee>(null));
            var rescuee = context.ModelService.Create<CombatRescueeModel>();
            rescuee.Init(
                definition.Id,
                DamageHelpers.GetRescueeHealth(definition, level, ged),
                node.NodeId,
                definition.AttackRate,
                definition.MaxRange);
            Combat.Rescuees!.Add(rescuee);
        }
    }

    /// <summary>Nobody comes when the player doesn't have the hero.</summary>
    protected void AddCompanion(ModelCommandContext context, Ged ged, string? id)
    {
        var player = Player.Ref;
        if (player.GetItem(id) is not { Id: not null } item)
            return;
        var (hero, card) = (context.ModelService.Create<CombatHeroModel>(), ged.Get<Item>(item.Id));
        hero.Init(
            item.Id,
            DamageHelpers.GetHeroHealth(item, ged, 0),
            item.Level,
            card.Rarity,
            ged.Get<Hero>(item.Id),
            "Hero",
            AIMode.AttackRotlings,
            availableAtStart: true,
            card.Tags,
            player.GetHero(item.Id));
        Combat.AliveCompanions.Add(hero);
    }

    protected void AddProp(
        ModelCommandContext context, Ged ged, string propId, string spawnId, int level, int rotationYOffset)
    {
        var (prop, definition) = (context.ModelService.Create<CombatPropModel>(), ged.Get<Prop>(propId));
        prop.Init(
            DamageHelpers.GetPropHealth(definition, level, ItemRarity.Common, ged),
            definition.Id,
            definition.Type,
            definition.VisualId,
            spawnId,
            tags: null,
            rotationYOffset);
        Combat.Props.Add(prop);
    }

    /// <summary>
    /// Goes over the companions already in the fight; with none, no event is raised. Human enemies
    /// have their talents prepared too, but companionInit is invoked for companions only.
    /// </summary>
    protected void StartTalents(Ged ged, TalentEvent<HeroInitParameters> companionInit)
    {
        var player = Player.Ref;
        player.InitHeroTalents(ged, [.. Combat.AliveCompanions.Concat(Combat.HumanEnemies).Select(player.GetTalentHeroId)]);
        // The copy is made before the event, so handlers get the hero's values from that moment
        // beside the hero that really fights.
        foreach (var hero in Combat.AliveCompanions)
            companionInit.Invoke(
                new(CombatHeroModel.DeepCopy(hero), hero, ged.Get<Hero>(hero.Id)), player.GetTalentHeroId(hero));
    }
}
