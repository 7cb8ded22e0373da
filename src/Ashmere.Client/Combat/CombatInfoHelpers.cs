/*
 * Turns what happens in a fight into lines for a DebugInfo log. StartLog writes the opening state,
 * and the other methods write one event each. Damage comes either from the healths recorded in a
 * hit or from a stored earlier copy, which RotlingHitLog, HeroHitLog and ThrowableLog take out of
 * the logger again, so callers must store it before the blow. KindOf, NameOf and Short give the
 * lines a common wording.
 */
namespace Ashmere.Combat;

using System.Globalization;
using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

/// <summary>
/// A fight in words, for developers. Before a blow, store a <see cref="StatClone"/> of its target as "Target"; before and after a
/// blast, lists of everybody as "TargetsBefore" and "TargetsAfter".
/// </summary>
public static class CombatInfoHelpers
{
    private const string Line = "------------------------";

    public static void StartLog(DebugInfo logger, PlayerModel player)
    {
        // Leaves before Mission and Combat are dereferenced, so a player without a fight matters
        // only while the log is on.
        if (!logger.Enabled)
            return;
        var mission = player.Mission!.Ref;
        var combat = player.Combat!;
        // Difficulty is a sum: a CurrentLevel of 12 with a PowerLevelDelta of 3 is written as 15.
        Log($"*Mission* Level: {mission.StartLevel} - Difficulty: {mission.CurrentLevel + mission.PowerLevelDelta} (PowerLevelDelta: {mission.PowerLevelDelta}) - "
            + $"Type: {mission.Type} - Flavor: {mission.FlavorId} - Layout: {mission.LayoutId}");
        Log(Line);
        Log($"*Player:* Level: {player.Level} - Power Level: {PlayerModelHelpers.GetPowerLevel(player, Ged.Instance)}, Weapon: {combat.Weapon.Id} level "
            + $"{combat.Weapon.Level}, Throwable: {combat.Throwable?.Id}");
        combat.AliveCompanions.ForEach(hero => Log($"*Hero:* {hero.Id} - Level: {hero.Level}"));
        combat.HumanEnemies.ForEach(hero => Log($"*Opponent hero:* {hero.Id} - Level: {hero.Level}"));
        // Made into a list because the groups are walked twice, once for the counts and once for
        // the health.
        List<IGrouping<RotlingType, RotlingModel>> types = [.. combat.Rotlings.GroupBy(rotling => rotling.RotlingType)];
        Log($"*Rotlings* ({combat.Rotlings.Count}): " + string.Concat(types.Select(type => $"{type.Key}: {type.Count()}, ")));
        // The first rotling of each type speaks for its whole group, so differing healths within a
        // type do not show. A group from GroupBy has at least one member, so First cannot fail.
        var health = "*Rotling Hp:* " + string.Concat(types.Select(type => $"{type.Key}: {type.First().Health}, ")) + $"\n{Line}";
        // Bait missions alone get a heading for wave 1, which counts everybody present at the
        // start; WaveLog writes headings of the same form for other waves.
        Log(mission.GetUnwrappedMissionType(Ged.Instance) == MissionType.Bait ? health + $"\n~*Wave 1*, wave has {combat.Rotlings.Count} rotlings" : health);

        // The text is already built when this is called, so the delegate saves no work here. The
        // check of Enabled at the top does that.
        void Log(string text) => logger.Log(() => text);
    }

    /// <summary>
    /// The text is put together inside the delegate, so it costs nothing until the logger asks for
    /// it. That is why there is no check of Enabled here.
    /// </summary>
    public static void WaveLog(DebugInfo logger, Bait baitWave, int numOfRotlings) => logger.Log(() =>
        $"\n~*Wave {baitWave.Wave}*, incremented with {baitWave.RotlingIncrement} rotlings of type {baitWave.RotlingType}, wave has {numOfRotlings} rotlings now");

    public static void MultiplierLog(DebugInfo logger, float clientMultiplier, float previousClientMultiplier) =>
        logger.Log(() => $" Multiplier: x{Short(clientMultiplier)} (previously {Short(previousClientMultiplier)})");

    public static void PlayerHitLog(DebugInfo logger, CombatPlayerShotHit hit, FixedPoint score, FixedPoint multiplier) =>
        PlayerHitLog(logger, hit, $", Score: {Short((float)score)} with x{Short((float)multiplier)} multiplier");

    public static void PlayerHitLog(DebugInfo logger, CombatPlayerShotHit hit, string extraStuff)
    {
        // A shot that met no actor, or did not land on it, leaves no line. The pattern also binds
        // the actor for the text below.
        if (!logger.Enabled || hit.Details.ActorModel is not { } actor || !hit.Details.HasLandedOnActor)
            return;
        var head = hit.EntityColliderType == ColliderType.Head ? "(Headshot) " : "";
        // Damage is the difference of the two healths kept in the hit, 80 before and 55 after
        // giving 25, so this method needs no stored copy. Health is read from the actor itself.
        logger.Log(() => $"*Player hit:* {hit.Details.EntityType}: {actor.RefId} ({NameOf(actor)}), Damage: "
            + $"{head}{hit.Details.ActorHealthBeforeHit - hit.Details.ActorHealthAfterHit}, Health: {actor.Health} {extraStuff}");
    }

    /// <summary>
    /// Sums up a whole blast in one line, whereas ThrowableLog lists the damage target by target.
    /// </summary>
    public static void PlayerThrowableHit(DebugInfo logger, int numOfTargetsHit, FixedPoint totalScore, FixedPoint multiplier) => logger.Log(() =>
        $"*Player hit with grenade:* Rotlings hit: {numOfTargetsHit}, Total score: {Short((float)totalScore)} with x{Short((float)multiplier)} multiplier");

    public static void ThrowableLog(DebugInfo logger, string explodingEntityId)
    {
        if (!logger.Enabled)
            return;
        // The two lists are matched by index: entry i of both must be the same actor, and the
        // second must be at least as long as the first, or the indexing below throws. Neither may
        // hold a null, which StatClone returns for a kind it does not know.
        var before = (List<CombatActorModel>)logger.PopObject(() => "TargetsBefore")!;
        var after = (List<CombatActorModel>)logger.PopObject(() => "TargetsAfter")!;
        // Only health is taken from the earlier entry; kind, id and name come from the later one,
        // since StatClone copies no ids. An actor going from 100 to 70 is listed with 30, and one
        // with unchanged or higher health is left out.
        var hits = string.Concat(before.Select((old, i) => (Damage: old.Health - after[i].Health, Target: after[i])).Where(hit => hit.Damage > 0).Select(hit =>
            $"{KindOf(hit.Target)}: "
                + $"{(hit.Target is CombatPropModel prop ? prop.Id : hit.Target.RefId)}{(hit.Target is RotlingModel ? $" ({NameOf(hit.Target)})" : "")}, "
                + $"Damage: {hit.Damage}, Health: {hit.Target.Health}; "));
        if (hits != "")
            logger.Log(() => $"*Throwable ({explodingEntityId}) hit:* {hits}");
    }

    public static void RotlingHitLog(DebugInfo logger, RotlingModel rotling, CombatActorModel? target)
    {
        if (!logger.Enabled || target == null)
            return;
        // Taken out before the kind of target is checked, so the stored copy is used up even when
        // no line follows.
        var damage = Pop(logger).Health - target.Health;
        // Just these three kinds get a line. The last arm of the inner switch relies on that:
        // KindOf calls a rescuee "Actor", so whatever is neither player nor hero there must be a
        // rescuee.
        if (target is CombatPlayerModel or CombatHeroModel or CombatRescueeModel)
            logger.Log(() => $"*Rotling: {rotling.RefId} ({rotling.RotlingType}) hit "
                + $"{KindOf(target) switch { "Player" => "player", "Hero" => $"companion ({NameOf(target)})", _ => $"rescuee ({NameOf(target)})" }}*, Damage: "
                + $"{damage}, Health: {target.Health}");
    }

    public static void HeroHitLog(DebugInfo logger, CombatHeroModel hero, CombatActorModel? target)
    {
        if (!logger.Enabled || target == null)
            return;
        // The whole copy is kept, not just its health, because the cover of the earlier state is
        // compared as well.
        var old = Pop(logger);
        var damage = old.Health - target.Health;
        // When a hero behind cover lost no health, the cover is taken to have caught the shot.
        // With the hero at 100 before and after and the cover going from 60 to 45, the line says
        // 15 damage and health 100. If either state has no cover, the last arm writes the hero's
        // own damage.
        logger.Log(() => target switch
        {
            CombatPlayerModel => $"*Hero ({hero.Id}) hit player:* Damage: {damage}, Health: {target.Health}",
            CombatHeroModel { Cover.Ref: { } cover } when damage <= 0 && old is CombatHeroModel { Cover.Ref: { } oldCover } =>
                $"*Hero ({hero.Id}) hit:* Cover: {target.RefId} ({cover.Id}), Damage: {oldCover.Health - cover.Health}, Health: {target.Health}",
            _ => $"*Hero ({hero.Id}) hit:* {KindOf(target)}: {target.RefId} ({NameOf(target)}), Damage: {damage}, Health: {target.Health}",
        });
    }

    /// <summary>As much of an actor as the log compares. No fight knows the copy.</summary>
    public static CombatActorModel? StatClone(CombatActorModel? actor) => actor switch
    {
        RotlingModel rotling => new RotlingModel { RotlingType = rotling.RotlingType, Rarity = rotling.Rarity, Level = rotling.Level, Health = rotling.Health },
        CombatHeroModel hero => new CombatHeroModel
        {
            Rarity = hero.Rarity, Level = hero.Level, Health = hero.Health,
            Cover = hero.Cover is { Ref: { } cover } ? new(new CoverModel { Health = cover.Health }) : null,
        },
        CoverModel => new CoverModel { Health = actor.Health },
        CombatPropModel => new CombatPropModel { Health = actor.Health },
        CombatPlayerModel => new CombatPlayerModel { Health = actor.Health },
        CombatRescueeModel => new CombatRescueeModel { Health = actor.Health },
        _ => null,
    };

    /// <summary>
    /// The stored object must be a CombatActorModel, or the cast throws. The exclamation mark only
    /// quiets the compiler: a null would fail where the caller reads Health.
    /// </summary>
    private static CombatActorModel Pop(DebugInfo logger) => (CombatActorModel)logger.PopObject(() => "Target")!;

    private static string KindOf(CombatActorModel actor) => actor switch
    {
        RotlingModel => "Rotling",
        CombatHeroModel => "Hero",
        CoverModel => "Cover",
        CombatPropModel => "Prop",
        CombatPlayerModel => "Player",
        _ => "Actor",
    };

    /// <summary>
    /// Null for a player, who has no name here; HeroHitLog and RotlingHitLog therefore word that
    /// case without one.
    /// </summary>
    private static string? NameOf(CombatActorModel actor) => actor switch
    {
        RotlingModel rotling => rotling.RotlingType.ToString(),
        CombatHeroModel hero => hero.Id,
        CoverModel cover => cover.Id,
        CombatPropModel prop => prop.Id,
        CombatRescueeModel rescuee => rescuee.Id,
        _ => null,
    };

    /// <summary>
    /// Two decimals with a point whatever the device's language, so 1.5 reads "1.50".
    /// </summary>
    private static string Short(float number) => number.ToString("0.00", CultureInfo.InvariantCulture);
}
