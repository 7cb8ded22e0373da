/*
 * Fills the fight with two teams of heroes and their covers, either from the mission's layout or
 * from debug data. Both ways create the enemies first, then the companions, and pair heroes with
 * covers by their position in the team. AddEnemy and AddCompanionBehindCover number a hero by how
 * many his list already holds, so the order of creation decides who starts on the field.
 * FinishHumanEnemies comes last in both and starts the talents once the teams stand.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Analytics;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

// Two teams behind their covers. Who finds no place at first waits until somebody dies.
public partial class CreateCombatActorsCommand
{
    /// <summary>
    /// The index counts from 0: with three spawn points, 0 to 2 are shown and 3 waits.
    /// </summary>
    public static bool IsDisplayedOnCombatStart(int companionIndex) => companionIndex < CompanionSpawnPointAmount;

    private void CreateHumanEnemiesActors(ModelCommandContext context, Ged ged)
    {
        var layout = ged.Get<HumanEnemyMissionLayout>(Mission.LayoutId!);
        Combat.HumanEnemies = [];
        Combat.DeadHumanEnemies = [];
        foreach (var (i, member) in layout.OpposingTeam.Index())
        {
            // A level of 0 in the layout means the mission's own. The delta is added either way:
            // with a mission level of 12 and a delta of 2, a member at 0 becomes 14 and a member
            // at 9 becomes 11.
            var level = (member.HeroLevel != 0 ? member.HeroLevel : Mission.CurrentLevel) + Mission.PowerLevelDelta;
            var enemy = AddEnemy(context, ged, member.Hero.Id, level);
            // The layout may list fewer covers than enemies, or leave an entry empty; such an
            // enemy simply gets none.
            if (layout.Cover.ElementAtOrDefault(i) is { Id: not (null or ""), Cover: { } cover })
                CreateCoverFor(context, cover, cover.Id, enemy, GetEnemyCoverStat(level, ged));
            // Later than any time of the fight, so aggression has no start yet. The debug set-up
            // leaves this value as it is after Init.
            enemy.AggressionStartTime = long.MaxValue;
        }

        var coverLevel = ged.Get<Configuration>("HumanEnemies.DefaultCoverPowerLevel").IntValue;
        var playerCover = new CreateCompanionCoverParameters("1", coverLevel, ged);
        // Has to run before the companions' covers are created, because the loop reads the look
        // and the power level from this object after the talents have had it.
        Player.Ref.TalentEvents.OnCreateCompanionCover.Invoke(playerCover, TalentBase.TalentOwnerId_Player);
        foreach (var id in Combat.CompanionIds!)
        {
            // The player must own an item for each companion, as its level is read without a check
            // for null.
            var companion = AddCompanionBehindCover(context, ged, id, Player.Ref.GetItem(id)!.Level);
            // The companion has just been added, so the count less one is his index. Those who
            // wait get no cover here; StageNextHero hands them that of the dead one.
            if (IsDisplayedOnCombatStart(Combat.AliveCompanions.Count - 1))
                CreateCoverFor(
                    context,
                    ged.Get<Cover>("PlayerCover"),
                    playerCover.CoverVisualId,
                    companion,
                    PowerCurveHelpers.GetStat(playerCover.HealthPowerLevel, ged));
            companion.AggressionStartTime = long.MaxValue;
        }

        // Joins the ids and levels of whole teams, so both lists must be complete.
        TeamCompositionAnalytics(context, ged);
        // Overrides what Init chose for the mission. The debug set-up keeps the choice from its
        // data.
        Combat.IsChargeEnabled = false;
        // Belongs to the class and not to one hero, so a value from an earlier fight would stay.
        // That is why both set-ups assign it.
        CombatHeroModel.AttackWhenInCover = false;
        FinishHumanEnemies(ged);
    }

    private void CreateHumanEnemiesDebugActors(ModelCommandContext context, Ged ged, HumanEnemiesTempDebugData data)
    {
        Combat.HumanEnemies = [];
        Combat.DeadHumanEnemies = [];
        // The levels need an entry for each hero, as they are read by index. The covers may be
        // null or shorter.
        foreach (var (i, id) in data.OpposingTeam!.Index())
        {
            var enemy = AddEnemy(context, ged, id, data.OpposingTeamLevels![i]);
            if (data.OpposingCovers?.ElementAtOrDefault(i) is { Length: > 0 } coverId)
                CreateCoverFor(context, ged.Get<Cover>(coverId), coverId, enemy, GetEnemyCoverStat(enemy.Level, ged));
        }
        foreach (var (i, id) in data.PlayerTeam!.Index())
        {
            var companion = AddCompanionBehindCover(context, ged, id, data.PlayerTeamLevels![i]);
            if (data.PlayerCovers?.ElementAtOrDefault(i) is { Length: > 0 } coverId)
                CreateCoverFor(
                    context,
                    ged.Get<Cover>(coverId),
                    coverId,
                    companion,
                    PowerCurveHelpers.GetStat(companion.Level, Combat.AliveCompanions[0].Rarity, ged));
        }
        CombatHeroModel.AttackWhenInCover = data.HeroesAttackWhenInCover;
        FinishHumanEnemies(ged);
    }

    private CombatHeroModel AddEnemy(ModelCommandContext context, Ged ged, string id, int level)
    {
        // The index is taken before the enemy joins the list, so the first is 0 and gets the spawn
        // id Opponent1.
        var (enemy, card, index) = (context.ModelService.Create<CombatHeroModel>(), ged.Get<Item>(id), Combat.HumanEnemies.Count);
        enemy.Init(
            id,
            DamageHelpers.GetHeroAgainstHeroHealth(new ItemModel { Id = id, Level = level }, ged, 0),
            level,
            card.Rarity,
            ged.Get<Hero>(id),
            $"Opponent{index + 1}",
            AIMode.AttackCompanions,
            availableAtStart: index < EnemySpawnPointAmount,
            card.Tags,
            persistentCompanionModel: null);
        Combat.HumanEnemies.Add(enemy);
        return enemy;
    }

    private CombatHeroModel AddCompanionBehindCover(ModelCommandContext context, Ged ged, string id, int level)
    {
        var (companion, card, index) = (context.ModelService.Create<CombatHeroModel>(), ged.Get<Item>(id), Combat.AliveCompanions.Count);
        var record = Player.Ref.GetHero(id);
        // A hero the player has no record of gets one, and it is added to the player's own heroes,
        // so it remains beyond this fight's lists.
        if (record == null)
        {
            record = context.ModelService.Create<HeroModel>();
            record.Id = id;
            Player.Ref.Heroes.Add(record);
        }
        companion.Init(
            id,
            DamageHelpers.GetHeroAgainstHeroHealth(new ItemModel { Id = id, Level = level }, ged, 0),
            level,
            card.Rarity,
            ged.Get<Hero>(id),
            $"Companion{index + 1}",
            AIMode.AttackHostileHeroes,
            availableAtStart: IsDisplayedOnCombatStart(index),
            card.Tags,
            record);
        // A first value for everybody; StartHumanEnemiesLogic sets it again for those on the
        // field.
        companion.ChargeEndTime = context.Time;
        Combat.AliveCompanions.Add(companion);
        return companion;
    }

    /// <summary>The rarity of the first enemy counts for the covers of all.</summary>
    private FixedPoint GetEnemyCoverStat(int level, Ged ged) =>
        PowerCurveHelpers.GetStat(level, Combat.HumanEnemies[0].Rarity, ged);

    /// <summary>
    /// The stat is scaled by the cover's own multiplier: 200 with a HealthMultiplier of 1.5 gives
    /// 300 health. The cover takes over the spawn id of its hero, so he must have been initialised
    /// before.
    /// </summary>
    private void CreateCoverFor(
        ModelCommandContext context, Cover coverDef, string visualId, CombatHeroModel coveree, FixedPoint powerCurveValue)
    {
        var cover = context.ModelService.Create<CoverModel>();
        cover.Init(
            powerCurveValue * coverDef.HealthMultiplier,
            coverDef.DamageThrough,
            coverDef.Id,
            visualId,
            coveree.SpawnId,
            coverDef.Tags);
        // The cover is known in two places: this list, from which Kill removes it, and the hero
        // behind it.
        Combat.Covers.Add(cover);
        coveree.SetCover(cover);
    }

    private void TeamCompositionAnalytics(ModelCommandContext context, Ged ged)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("PlayerTeamMemberIds", AnalyticsHelpers.JoinHeroIds(Combat.AliveCompanions));
        analytics.RecordField("PlayerTeamMemberPowerLevels", AnalyticsHelpers.JoinPowerLevels(Combat.AliveCompanions, ged));
        analytics.RecordField("OpposingTeamMemberIds", AnalyticsHelpers.JoinHeroIds(Combat.HumanEnemies));
        analytics.RecordField("OpposingTeamMemberPowerLevels", AnalyticsHelpers.JoinPowerLevels(Combat.HumanEnemies, ged));
    }

    private void FinishHumanEnemies(Ged ged)
    {
        // These fights have no rotlings or rescuees, but the lists must exist: code such as
        // AddAttackingRotling uses them without a check for null.
        Combat.InitRotlings([]);
        Combat.InitRescuees([]);
        Combat.InitRotlingGroups([]);
        StartTalents(ged, Player.Ref.TalentEvents.OnHumanMissionCompanionInit);
    }
}
