namespace Ashmere.Client.Services;

using Ashmere.Model.Combat;

/// <summary>
/// What the player takes along: his best cards of those that are rested, or that a soup of his wakes, so that fights are judged by
/// what he can do. What he chooses himself stays, in the next session as well.
/// </summary>
public static class Loadout
{
    private const string Team = "Loadout.Team";

    /// <summary>With so much less on one of the two cards, a fight is told to be harder by a word.</summary>
    private const int PowerOfAWord = 20;

    private static Preferences Chosen => World.Current.Use<Preferences>();

    /// <summary>Enemies who aren't rotlings, or aren't known.</summary>
    public static MissionFlavor Anybody { get; } = new();

    /// <summary>The player has chosen his companion or weapon himself.</summary>
    public static void Keep(ItemType type) => Chosen.Set(NameOf(type), 1);

    /// <summary>It was a lesson's choice, and held for one fight.</summary>
    public static void Release(ItemType type) => Chosen.Delete(NameOf(type));

    public static void KeepTeam() => Chosen.Set(Team, 1);

    /// <param name="type">A hero or a weapon.</param>
    /// <param name="rarity">Some missions ask for rarer cards than the strongest.</param>
    /// <param name="enemies">Whom the player is about to meet. Null while he only walks around.</param>
    /// <param name="difficulty">Of that mission.</param>
    /// <param name="except">Stays behind.</param>
    /// <param name="isSettled">A sheet shows already who goes with what.</param>
    public static void TakeBest(
        PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity, MissionFlavor? enemies, int difficulty = 0, string? except = null,
        bool isSettled = false)
    {
        var current = GetCurrent(player, type);
        var best = FindBest(hasSoup: false);
        // Soup is for fights that are too hard for who is rested. The signs on the map reckon with it.
        if (type == ItemType.Hero && player.GetFood(Ged.Instance)?.Amount >= Ged.Instance.GetConfig<int>("Healing.SingleCharacterCost")
            && (enemies == null || player.GetCurrentPowerLevel(Ged.Instance, best, null) < difficulty))
            best = FindBest(hasSoup: true);
        if (best == current)
        {
            // Among equals it was still the player who chose, and what he took against some enemies he keeps for the next of them.
            if (enemies != null && Order(player, type, player.FilterItemsWith(Ged.Instance, type), enemies, id => id != current).FirstOrDefault()?.Id == current)
                Chosen.Delete(NameOf(type));
        }
        else if (best != null && !isSettled && !Chosen.Has(NameOf(type)))
            pipeline.ExecuteCommand(type == ItemType.Hero ? new EquipCompanionCommand(player, best) : new EquipWeaponCommand(player, best));

        // Of equals, the one that comes along already.
        string? FindBest(bool hasSoup) => Rank(player, pipeline, type, rarity, enemies, id => id == current, except, hasSoup).FirstOrDefault();
    }

    /// <summary>Who would come along if he weren't resting. Null where the player has chosen, or misses nobody.</summary>
    public static string? FindMissed(PlayerModel player, CommandPipeline pipeline, MissionFlavor? enemies = null)
    {
        var best = Order(player, ItemType.Hero, player.FilterItemsWith(Ged.Instance, ItemType.Hero), enemies).FirstOrDefault()?.Id;
        return best != player.CurrentCompanionId && !Chosen.Has(NameOf(ItemType.Hero)) && IsResting(player, pipeline, best) ? best : null;
    }

    /// <summary>The weapon that wins there with less power than the strongest, and how many per cent more damage it does. Null where the strongest wins.</summary>
    public static (string Best, string Strongest, int Gain)? FindBetterThanStrongest(PlayerModel player, CommandPipeline pipeline, ItemRarity rarity, MissionFlavor? enemies)
    {
        var ged = Ged.Instance;
        List<ItemModel> cards =
        [
            .. Rank(player, pipeline, ItemType.Weapon, rarity, enemies, id => id == player.CurrentWeaponId)
                .Select(id => player.GetItem(id)!).Where(card => ged.Get<Item>(card.Id).Rarity >= rarity)
        ];
        if (cards.Count == 0)
            return null;
        ItemModel best = cards[0], strongest = cards.MaxBy(GetPower)!;
        var gain = (int)MathF.Round(100 * (float)(ExpectedDamage.Get(best, enemies?.RotlingType, ged) / ExpectedDamage.Get(strongest, enemies?.RotlingType, ged) - 1));
        return GetPower(best) < GetPower(strongest) && gain > 0 ? (best.Id, strongest.Id, gain) : null;
    }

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

    /// <summary>Those that come close to the strongest: with any other, the fight would be told to be harder by more than a word.</summary>
    public static IEnumerable<ItemModel> GetStrong(IReadOnlyCollection<ItemModel> cards, int margin = PowerOfAWord)
    {
        var least = cards.Select(GetPower).DefaultIfEmpty().Max() - margin;
        return cards.Where(card => GetPower(card) >= least);
    }

    private static string NameOf(ItemType type) => $"Loadout.{type}";

    private static string? GetCurrent(PlayerModel player, ItemType type) => type == ItemType.Hero ? player.CurrentCompanionId : player.CurrentWeaponId;

    private static bool IsResting(PlayerModel player, CommandPipeline pipeline, string? id) => player.GetHero(id)?.FatiguedUntilUtcUnixMs > pipeline.Time;

    private static int GetPower(ItemModel card) => PlayerModelHelpers.GetPowerDisplayValue(card, Ged.Instance);

    /// <summary>
    /// What wins comes first: the strongest hero, who lives longest as well, and of the weapons with which the fight is told to be as hard as with the
    /// strongest the one that does most to these enemies. Who only walks around has his strongest cards, as the signs on the map tell by them how hard a fight is.
    /// </summary>
    private static IEnumerable<ItemModel> Order(
        PlayerModel player, ItemType type, IReadOnlyCollection<ItemModel> cards, MissionFlavor? enemies, Predicate<string>? isTaken = null)
    {
        var strong = GetStrong(cards, margin: 0).ToHashSet();
        if (type == ItemType.Weapon && enemies != null && strong.FirstOrDefault() is { } strongest)
            strong.UnionWith(cards.Where(card => GetLevels(card) == GetLevels(strongest)));
        return cards.OrderByDescending(strong.Contains)
            .ThenByDescending(card => ExpectedDamage.Get(card, enemies?.RotlingType, Ged.Instance))
            .ThenByDescending(card => isTaken?.Invoke(card.Id));

        // That of the companion, and that of the team.
        (int, int) GetLevels(ItemModel weapon) =>
            (player.GetCurrentPowerLevel(Ged.Instance, null, weapon.Id), player.GetCurrentTeamPowerLevel(Ged.Instance, player.AttackTeam, weapon.Id));
    }

    /// <summary>The best first. Of equals, whoever comes along already goes on doing so.</summary>
    private static IEnumerable<string> Rank(
        PlayerModel player, CommandPipeline pipeline, ItemType type, ItemRarity rarity, MissionFlavor? enemies, Predicate<string> isTaken, string? except = null,
        bool hasSoup = false)
    {
        var ged = Ged.Instance;
        return player.FilterItemsWith(ged, type)
            .Where(card => card.Id != except && (type == ItemType.Hero ? ged.Find<Hero>(card.Id) != null : ged.Find<Weapon>(card.Id) != null))
            .GroupBy(card => (IsUnfit: ged.Get<Item>(card.Id).Rarity < rarity, IsResting: !hasSoup && IsResting(player, pipeline, card.Id)))
            .OrderBy(group => group.Key)
            .SelectMany(group => Order(player, type, [.. group], enemies, isTaken))
            .Select(card => card.Id);
    }
}
