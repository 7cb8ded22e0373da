namespace Ashmere.Client.Services;

/// <summary>
/// What the player takes along: his strongest cards of those that are rested, so that fights are judged by what he can do.
/// What he chooses himself stays until the game ends.
/// </summary>
public sealed class Loadout : WorldService
{
    private readonly HashSet<ItemType> _chosen = [];
    private bool _isTeamChosen;

    /// <summary>The player has chosen his companion or weapon himself.</summary>
    public void Keep(ItemType type) => _chosen.Add(type);

    public void KeepTeam() => _isTeamChosen = true;

    /// <param name="type">A hero or a weapon.</param>
    /// <param name="rarity">Some missions ask for rarer cards than the strongest.</param>
    public void TakeBest(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity)
    {
        var current = type == ItemType.Hero ? player.CurrentCompanionId : player.CurrentWeaponId;
        var best = Rank(player, pipeline, type, rarity, id => id == current).FirstOrDefault();
        if (best == current)
            _chosen.Remove(type);
        else if (best != null && !_chosen.Contains(type))
            pipeline.ExecuteCommand(type == ItemType.Hero ? new EquipCompanionCommand(player, best) : new EquipWeaponCommand(player, best));
    }

    /// <summary>Whoever stays in the team keeps his place.</summary>
    public void TakeBestTeam(PlayerModel player, CommandPipeline pipeline, ItemRarity rarity)
    {
        var team = player.AttackTeam;
        var size = Ged.Instance.GetConfig<int>("RequiredAttackTeamSize");
        List<string> best = [.. Rank(player, pipeline, ItemType.Hero, rarity, team.Contains).Take(size)];
        var coming = new Queue<string>(best.Except(team));
        if (team.Count == size && coming.Count == 0)
            _isTeamChosen = false;
        else if (best.Count == size && !(_isTeamChosen && team.Count == size))
            pipeline.ExecuteCommand(new SetHeroTeamCommand(player, team.Count == size ? team.ConvertAll(id => best.Contains(id) ? id : coming.Dequeue()) : best));
    }

    /// <summary>The best first. Of equals, whoever comes along already goes on doing so.</summary>
    private static IEnumerable<string> Rank(PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity, Predicate<string> isTaken)
    {
        var ged = Ged.Instance;
        return player.FilterItemsWith(ged, type)
            .Where(card => type == ItemType.Hero ? ged.Find<Hero>(card.Id) != null : ged.Find<Weapon>(card.Id) != null)
            .OrderByDescending(card => ged.Get<Item>(card.Id).Rarity >= rarity)
            .ThenBy(card => player.GetHero(card.Id)?.FatiguedUntilUtcUnixMs > pipeline.Time)
            .ThenByDescending(card => PlayerModelHelpers.GetPowerLevel(card, ged))
            .ThenByDescending(card => isTaken(card.Id))
            .Select(card => card.Id);
    }
}
