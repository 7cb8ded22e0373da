namespace Ashmere.Client.Services;

/// <summary>
/// What the player takes along: his strongest cards of those that are rested, so that fights are judged by what he can do. What he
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
        var current = type == ItemType.Hero ? player.CurrentCompanionId : player.CurrentWeaponId;
        // Of equals, the one that comes along already.
        var best = Rank(player, pipeline, type, rarity, enemies, id => id == current).FirstOrDefault();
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

    /// <summary>Who would come along if he weren't resting. Null where the player has chosen, or misses nobody.</summary>
    public static string? FindMissed(PlayerModel player, CommandPipeline pipeline, MissionFlavor? enemies = null)
    {
        var best = player.FilterItemsWith(Ged.Instance, ItemType.Hero).MaxBy(card => GetWorth(card, enemies))?.Id;
        return best != player.CurrentCompanionId && !Chosen.Has(NameOf(ItemType.Hero)) && IsResting(player, pipeline, best) ? best : null;
    }

    /// <summary>
    /// Who would go where rarer cards are asked for. Null for the one at hand: he is the best for all other missions, so that few signs on the map
    /// have to look for somebody.
    /// </summary>
    public static string? FindRarer(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity) =>
        rarity == ItemRarity.Common || Chosen.Has(NameOf(type)) ? null : Rank(player, pipeline, type, rarity, null, _ => false).FirstOrDefault();

    /// <summary>The same for the whole team.</summary>
    public static List<string>? FindRarerTeam(PlayerModel player, CommandPipeline pipeline, ItemRarity rarity) =>
        rarity == ItemRarity.Common || Chosen.Has(Team) ? null : [.. Rank(player, pipeline, ItemType.Hero, rarity, null, _ => false).Take(player.AttackTeam.Count)];

    /// <summary>The best go first, since the last of them only waits until somebody falls.</summary>
    public static void TakeBestTeam(PlayerModel player, CommandPipeline pipeline, ItemRarity rarity)
    {
        var team = player.AttackTeam;
        var size = Ged.Instance.GetConfig<int>("RequiredAttackTeamSize");
        List<string> best = [.. Rank(player, pipeline, ItemType.Hero, rarity, null, team.Contains).Take(size)];
        if (team.SequenceEqual(best))
            Chosen.Delete(Team);
        else if (best.Count == size && !(Chosen.Has(Team) && team.Count == size))
            pipeline.ExecuteCommand(new SetHeroTeamCommand(player, best));
    }

    private static string NameOf(ItemType type) => $"Loadout.{type}";

    private static bool IsResting(PlayerModel player, CommandPipeline pipeline, string? id) => player.GetHero(id)?.FatiguedUntilUtcUnixMs > pipeline.Time;

    /// <summary>The power, by which signs and sheets tell how hard a fight is. Among equals, how much more of it these enemies feel.</summary>
    private static (float Power, float Effect) GetWorth(ItemModel card, MissionFlavor? enemies)
    {
        var ged = Ged.Instance;
        var effects = ged.Find<Weapon>(card.Id)?.RotlingModifier?.Select(row => (row.RotlingType, row.DamageMultiplier))
            ?? ged.Find<Hero>(card.Id)?.RotlingModifier?.Select(row => (row.RotlingType, row.DamageMultiplier)) ?? [];
        return (
            PlayerModelHelpers.GetPowerLevel(card, ged),
            effects.Where(effect => enemies?.RotlingType?.Exists(enemy => enemy.Type == effect.RotlingType) == true).Sum(effect => (float)effect.DamageMultiplier - 1));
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
