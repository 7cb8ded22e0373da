namespace Ashmere.Client.Services;

/// <summary>
/// What the player takes along: his strongest cards of those that are rested, so that fights are judged by what he can do.
/// What he chooses himself stays, in the next session as well.
/// </summary>
public static class Loadout
{
    private const string Team = "Loadout.Team";

    private static Preferences Chosen => World.Current.Use<Preferences>();

    /// <summary>The player has chosen his companion or weapon himself.</summary>
    public static void Keep(ItemType type)
    {
        Chosen.Set(NameOf(type), 1);
        Chosen.Delete(NewsOf(type));
    }

    /// <summary>It was a lesson's choice, and held for one fight.</summary>
    public static void Release(ItemType type) => Chosen.Delete(NameOf(type));

    /// <summary>A stronger card has taken the place of another, and the player hasn't fought with it yet.</summary>
    public static bool IsNews(ItemType type) => Chosen.Has(NewsOf(type));

    /// <summary>The player goes to fight, and has seen with whom.</summary>
    public static void ForgetNews()
    {
        Chosen.Delete(NewsOf(ItemType.Hero));
        Chosen.Delete(NewsOf(ItemType.Weapon));
    }

    public static void KeepTeam() => Chosen.Set(Team, 1);

    /// <param name="type">A hero or a weapon.</param>
    /// <param name="rarity">Some missions ask for rarer cards than the strongest.</param>
    public static void TakeBest(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity)
    {
        var current = type == ItemType.Hero ? player.CurrentCompanionId : player.CurrentWeaponId;
        var best = Rank(player, pipeline, type, rarity, id => id == current).FirstOrDefault();
        if (best == current)
        {
            // Among equals it was still the player who chose.
            if (!player.FilterItemsWith(Ged.Instance, type).Exists(card => card.Id != current && GetPower(card) >= GetPower(player.GetItem(current)!)))
                Chosen.Delete(NameOf(type));
        }
        else if (best != null && !Chosen.Has(NameOf(type)))
        {
            // The game may have given up the former one.
            if (player.GetItem(current) is { } former && Ged.Instance.Find<Item>(former.Id) != null && GetPower(player.GetItem(best)!) > GetPower(former))
                Chosen.Set(NewsOf(type), 1);
            else
                Chosen.Delete(NewsOf(type));
            pipeline.ExecuteCommand(type == ItemType.Hero ? new EquipCompanionCommand(player, best) : new EquipWeaponCommand(player, best));
        }
    }

    /// <summary>Who would come along if he weren't resting. Null where the player has chosen, or misses nobody.</summary>
    public static string? FindMissed(PlayerModel player, CommandPipeline pipeline)
    {
        var best = player.FilterItemsWith(Ged.Instance, ItemType.Hero).MaxBy(GetPower)?.Id;
        return best != player.CurrentCompanionId && !Chosen.Has(NameOf(ItemType.Hero)) && player.GetHero(best)?.FatiguedUntilUtcUnixMs > pipeline.Time ? best : null;
    }

    /// <summary>Whoever stays in the team keeps his place.</summary>
    public static void TakeBestTeam(PlayerModel player, CommandPipeline pipeline, ItemRarity rarity)
    {
        var team = player.AttackTeam;
        var size = Ged.Instance.GetConfig<int>("RequiredAttackTeamSize");
        List<string> best = [.. Rank(player, pipeline, ItemType.Hero, rarity, team.Contains).Take(size)];
        var coming = new Queue<string>(best.Except(team));
        if (team.Count == size && coming.Count == 0)
            Chosen.Delete(Team);
        else if (best.Count == size && !(Chosen.Has(Team) && team.Count == size))
            pipeline.ExecuteCommand(new SetHeroTeamCommand(player, team.Count == size ? team.ConvertAll(id => best.Contains(id) ? id : coming.Dequeue()) : best));
    }

    private static string NameOf(ItemType type) => $"Loadout.{type}";

    private static string NewsOf(ItemType type) => $"Loadout.{type}.News";

    private static float GetPower(ItemModel card) => PlayerModelHelpers.GetPowerLevel(card, Ged.Instance);

    /// <summary>The best first. Of equals, whoever comes along already goes on doing so.</summary>
    private static IEnumerable<string> Rank(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity, Predicate<string> isTaken)
    {
        var ged = Ged.Instance;
        return player.FilterItemsWith(ged, type)
            .Where(card => type == ItemType.Hero ? ged.Find<Hero>(card.Id) != null : ged.Find<Weapon>(card.Id) != null)
            .OrderByDescending(card => ged.Get<Item>(card.Id).Rarity >= rarity)
            .ThenBy(card => player.GetHero(card.Id)?.FatiguedUntilUtcUnixMs > pipeline.Time)
            .ThenByDescending(GetPower)
            .ThenByDescending(card => isTaken(card.Id))
            .Select(card => card.Id);
    }
}
