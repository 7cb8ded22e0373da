namespace Bundler.Economy;

using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;

/// <summary>
/// Plays the life of a player from the data alone, with the game's own rules for rewards, levels, mission levels
/// and upgrades. Only who plays how much, and how often somebody loses, is assumed.
/// </summary>
internal sealed partial class Simulation
{
    private const int HourMs = 60 * 60 * 1000;

    private readonly Ged _ged;
    private readonly List<BattlePassMilestone> _lights;
    private readonly PlayStyle _style;
    private readonly PlayerModel _player = new() { Level = 1 };
    private readonly ModelAnalyticsManager _analytics = new();
    private readonly RandomModel _random;
    private long _time = DateTimeOffset.Parse("2027-01-04Z").ToUnixTimeMilliseconds();
    private long _ammoTime;
    // The levels of the first hour bring no chests.
    private int _claimedLevel = 3;
    private int _fights, _cards, _upgrades, _coinsEarned;

    public Simulation(Ged ged, List<BattlePassMilestone> lights, PlayStyle style, int seed)
    {
        (_ged, _lights, _style, _random, _ammoTime) = (ged, lights, style, new RandomModel(seed), _time);
        foreach (var item in ged.All<StartupItem>())
            Add(new ItemModel { Id = item.Id, Amount = item.Amount }, ItemAdditionFlags.AllowOverflow, null);
        _player.Blackboard.SetCounter(BlackboardModel.LocksEncounterLevelWon, 1);
        // The lessons lead everybody to it, and chests hold more cards of who joins with it.
        Buy("TutorialForcedPurchase");
    }

    /// <summary>Day by day, up to the evening on which the last level is reached.</summary>
    public IEnumerable<DayReport> Play()
    {
        for (var day = 1; _player.Level < _ged.GetConfig<int>("PlayerLevelCap"); day++)
        {
            (_fights, _cards, _upgrades, _coinsEarned) = (0, 0, 0, 0);
            var midnight = _time;
            foreach (var hour in _style.Hours)
            {
                _time = midnight + hour * HourMs;
                PlaySession(isSiteDay: day % _style.SiteEvery == 0 && hour == _style.Hours[^1]);
            }
            PlayEvening(day);
            UpgradeCards();
            _time = midnight + 24 * HourMs;
            yield return new DayReport(
                day, _player.Level, Power, _player.Blackboard.GetCounter(BlackboardModel.LocksEncounterLevelWon, 1), _fights, _cards,
                _upgrades, _coinsEarned, Count(CurrencyHelpers.SoftCurrency), GetReach(),
                GetCards().Count(LacksOnlyCoins), Count(CurrencyHelpers.HardCurrency));
        }
    }

    private int Power => Math.Max(1, PlayerModelHelpers.GetPowerLevel(_player, _ged));

    private int Count(string id) => _player.GetItemAmount(id);

    private void PlaySession(bool isSiteDay)
    {
        RegenerateAmmo();
        for (var i = 0; i < _style.Stashes; i++)
            Collect(Draw(MissionType.Stash).CompletionGacha, 1);
        if (isSiteDay)
            PlaySite();
        for (var subtype = Draw(MissionType.Encounter); Fight(subtype) is { } mission; subtype = Draw(MissionType.Encounter))
        {
            Collect(mission.Gacha, mission.Level);
            if (subtype.UseMissionFlavor == "Rescue")
                _survivors++;
        }
        UpgradeCards();
    }

    private void PlaySite()
    {
        var site = Draw(MissionType.InfestedSite);
        for (var tier = 1; tier <= site.TierCount; tier++)
        {
            // Whoever runs dry buys a pouch, or comes back in the morning: the site is still there.
            if (Fight(site) is not { } mission)
                return;
            Collect(tier < site.TierCount ? site.IntermediateGacha : site.CompletionGacha, mission.Level);
        }
    }

    /// <summary>A fight to the win, with the defeats on the way to it; null when the ammunition doesn't reach.</summary>
    private (string Gacha, int Level)? Fight(MissionSubtype subtype)
    {
        var weaponId = _player.GetBestCardId(_ged, out _, ItemType.Weapon);
        var cost = subtype.AmmoCost + _ged.Get<Weapon>(weaponId).AmmoCost;
        var level = ChooseLevel(subtype);
        while (Count(CurrencyHelpers.Ammo) >= cost)
        {
            _player.ConsumeItem(new ItemModel { Id = CurrencyHelpers.Ammo, Amount = cost });
            _fights++;
            if (_random.Next(100) >= GetWinChance(level + subtype.PowerLevelDelta - Power))
                continue;

            var key = subtype.MissionType == MissionType.Encounter ? BlackboardModel.LocksEncounterLevelWon : BlackboardModel.LocksInfestedLevelWon;
            _player.Blackboard.SetCounter(key, Math.Max(level, _player.Blackboard.GetCounter(key, 0)));
            return (subtype.CompletionGacha, level);
        }
        return null;
    }

    /// <summary>The map offers many missions, and nobody takes one that is rather lost than won.</summary>
    private int ChooseLevel(MissionSubtype subtype)
    {
        while (true)
        {
            var level = MissionModel.GenerateDifficultyLevel(
                _ged, _random.Next(1000), _player, Power, "", subtype.MissionType, subtype, _random.Next(100), 0, -1);
            if (GetWinChance(level + subtype.PowerLevelDelta - Power) >= 50)
                return level;
        }
    }

    /// <summary>Percent, by how far the mission is above the player.</summary>
    private static int GetWinChance(int difficulty) => Math.Min(98, 92 - 12 * difficulty);

    /// <summary>What waits at some place of the map today: in the weeks of a fair, its stalls, too.</summary>
    private MissionSubtype Draw(MissionType type)
    {
        while (true)
        {
            var subtype = MissionModelHelpers.GetSubtype(_time, _ged, type, $"Place{_random.Next(int.MaxValue)}", 0, _player.Level);
            if (subtype.CardRarityRequirement == ItemRarity.Common)
                return subtype;
        }
    }

    private void RegenerateAmmo()
    {
        var interval = _ged.Get<PlayerLevel>(_player.Level.ToString()).EnergyRegenerationInterval;
        Add(
            new ItemModel { Id = CurrencyHelpers.Ammo, Amount = (int)((_time - _ammoTime) / interval) },
            ItemAdditionFlags.UseSoftCapOnly,
            new GachaModel("", 1, GachaSource.RegenerateEnergy, _time, false));
        _ammoTime = _time;
    }

    private void Collect(string name, int level)
    {
        var reward = new GachaGenerator(_ged, name, level, _player, _random.Next(int.MaxValue), _time, GachaSource.EndMission, 1, 1, 1, 1, null, 0).GetGacha();
        if (reward.Items.Count == 0)
            throw new InvalidOperationException($"{name} has nothing at level {level}");
        foreach (var item in reward.Items)
        {
            if (_ged.Get<Item>(item.Id).Category == ItemCategory.Collectible)
                _cards += item.Amount;
            if (item.Id == CurrencyHelpers.SoftCurrency)
                _coinsEarned += item.Amount;
            Add(item, ItemAdditionFlags.UseSoftAndHardCaps, reward);
        }
        while (_claimedLevel < _player.Level)
            Collect("PlayerLevelUpGacha", ++_claimedLevel);
    }

    /// <summary>What comes without a chest.</summary>
    private void Earn(string id, int amount)
    {
        if (id == CurrencyHelpers.SoftCurrency)
            _coinsEarned += amount;
        Add(new ItemModel { Id = id, Amount = amount }, ItemAdditionFlags.AllowOverflow, null);
    }

    private void Add(ItemModel item, ItemAdditionFlags flags, GachaModel? reward) =>
        _player.AddItem(null!, item, _ged, _analytics, _time, flags, reward, 0);

    /// <summary>For as long as there is anything to upgrade.</summary>
    private void UpgradeCards()
    {
        while (UpgradeItemHelpers.FindStrongest(_ged, _player) is { } card)
        {
            UpgradeItemHelpers.UpgradeAndGrantXP(_ged, _player, card.Id, _analytics);
            _player.RefreshLevel(_ged, _time);
            _upgrades++;
        }
    }

    private bool LacksOnlyCoins(ItemModel card)
    {
        UpgradeItemHelpers.CanUpgrade(_ged, _player, card.Id, card.Amount, card.Level, out var hasCards, out var canUpgrade);
        return hasCards && !canUpgrade;
    }

    private int GetReach() => GetCards()
        .Select(card => UpgradeItemHelpers.GetCost(_ged, _ged.Get<Item>(card.Id), card.Level)?.SoftCurrencyToUpgrade ?? 0)
        .OrderDescending().Take(3).Sum();

    private IEnumerable<ItemModel> GetCards() => _player.Inventory.Where(item => _ged.Get<Item>(item.Id).Category == ItemCategory.Collectible);
}
