namespace Ashmere.Client.Services;

/// <summary>
/// What the player takes along: his best cards of those that are rested, so that fights are judged by what he can do. What he
/// chooses himself stays, in the next session as well.
/// </summary>
public static class Loadout
{
    private const string Team = "Loadout.Team";

    private static Preferences Chosen => World.Current.Use<Preferences>();

    /// <summary>The player has chosen his companion or weapon himself.</summary>
    public static void Keep(ItemType type) => Chosen.Set(NameOf(type), 1);

    /// <summary>It was a lesson's choice, and held for one fight.</summary>
    public static void Release(ItemType type) => Chosen.Delete(NameOf(type));

    public static void KeepTeam() => Chosen.Set(Team, 1);

    /// <param name="type">A hero or a weapon.</param>
    /// <param name="rarity">Some missions ask for rarer cards than the strongest.</param>
    /// <param name="enemies">Whom the player is about to meet. Null while he only walks around.</param>
    public static void TakeBest(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity, MissionFlavor? enemies)
    {
        var current = GetCurrent(player, type);
        var best = FindBest(player, pipeline, type, rarity, enemies);
        if (best == current)
        {
            // Among equals it was still the player who chose, and what he took against some enemies he keeps for the next of them.
            if (enemies != null && !player.FilterItemsWith(Ged.Instance, type)
                .Exists(card => card.Id != current && GetWorth(card, enemies).CompareTo(GetWorth(player.GetItem(current)!, enemies)) >= 0))
                Chosen.Delete(NameOf(type));
        }
        else if (best != null && !Chosen.Has(NameOf(type)))
            pipeline.ExecuteCommand(type == ItemType.Hero ? new EquipCompanionCommand(player, best) : new EquipWeaponCommand(player, best));
    }

    /// <summary>Of equals, the one that comes along already.</summary>
    public static string? FindBest(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity, MissionFlavor? enemies) =>
        Rank(player, pipeline, type, rarity, enemies, id => id == GetCurrent(player, type)).FirstOrDefault();

    /// <summary>Who would come along if he weren't resting. Null where the player has chosen, or misses nobody.</summary>
    public static string? FindMissed(PlayerModel player, CommandPipeline pipeline, MissionFlavor? enemies = null)
    {
        var best = player.FilterItemsWith(Ged.Instance, ItemType.Hero).MaxBy(card => GetWorth(card, enemies))?.Id;
        return best != player.CurrentCompanionId && !Chosen.Has(NameOf(ItemType.Hero)) && IsResting(player, pipeline, best) ? best : null;
    }

    /// <summary>Whoever stays in the team keeps his place.</summary>
    public static void TakeBestTeam(PlayerModel player, CommandPipeline pipeline, ItemRarity rarity)
    {
        var team = player.AttackTeam;
        var size = Ged.Instance.GetConfig<int>("RequiredAttackTeamSize");
        List<string> best = [.. Rank(player, pipeline, ItemType.Hero, rarity, null, team.Contains).Take(size)];
        var coming = new Queue<string>(best.Except(team));
        if (team.Count == size && coming.Count == 0)
            Chosen.Delete(Team);
        else if (best.Count == size && !(Chosen.Has(Team) && team.Count == size))
            pipeline.ExecuteCommand(new SetHeroTeamCommand(player, team.Count == size ? team.ConvertAll(id => best.Contains(id) ? id : coming.Dequeue()) : best));
    }

    private static string NameOf(ItemType type) => $"Loadout.{type}";

    private static string? GetCurrent(PlayerModel player, ItemType type) => type == ItemType.Hero ? player.CurrentCompanionId : player.CurrentWeaponId;

    private static bool IsResting(PlayerModel player, CommandPipeline pipeline, string? id) => player.GetHero(id)?.FatiguedUntilUtcUnixMs > pipeline.Time;

    /// <summary>The power on the card, since all sheets count with it. Among equals, how much more of it these enemies feel.</summary>
    private static (int Power, float Effect) GetWorth(ItemModel card, MissionFlavor? enemies)
    {
        var ged = Ged.Instance;
        var power = PlayerModelHelpers.GetPowerDisplayValue(card, ged);
        if (enemies is not { RotlingType.Count: > 0 })
            return (power, 1);
        var effects = (ged.Find<Weapon>(card.Id)?.RotlingModifier?.Select(entry => (entry.RotlingType, entry.DamageMultiplier))
            ?? ged.Find<Hero>(card.Id)?.RotlingModifier?.Select(entry => (entry.RotlingType, entry.DamageMultiplier)) ?? []).ToList();
        return (
            power,
            enemies.RotlingType.Sum(enemy => enemy.Weight
                * effects.Where(effect => effect.RotlingType == enemy.Type).Select(effect => (float)effect.DamageMultiplier).FirstOrDefault(1))
            / enemies.RotlingType.Sum(enemy => enemy.Weight));
    }

    /// <summary>The best first. Of equals, whoever comes along already goes on doing so.</summary>
    private static IEnumerable<string> Rank(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity, MissionFlavor? enemies, Predicate<string> isTaken)
    {
        var ged = Ged.Instance;
        return player.FilterItemsWith(ged, type)
            .Where(card => type == ItemType.Hero ? ged.Find<Hero>(card.Id) != null : ged.Find<Weapon>(card.Id) != null)
            .OrderByDescending(card => ged.Get<Item>(card.Id).Rarity >= rarity)
            .ThenBy(card => IsResting(player, pipeline, card.Id))
            .ThenByDescending(card => GetWorth(card, enemies))
            .ThenByDescending(card => isTaken(card.Id))
            .Select(card => card.Id);
    }
}
