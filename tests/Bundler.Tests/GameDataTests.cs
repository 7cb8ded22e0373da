namespace Bundler.Tests;

using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Math;

/// <summary>Holes in the tables that players would be the first to find.</summary>
public sealed class GameDataTests
{
    private const int MaxLevel = 60;

    private readonly Ged _ged = ShippedContent.Ged;

    [Theory]
    [InlineData(10)]
    [InlineData(MaxLevel)]
    public void No_reward_is_empty(ushort playerLevel)
    {
        var empty = _ged.Gacha!
            .Where(row => row.Different > 0 || row.Loot?.Count > 0 || row.DropItem?.Count > 0)
            .Where(row => new GachaGenerator(
                _ged, row.Name, row.Level, new PlayerModel { Level = playerLevel }, row.Level, 1, GachaSource.EndMission, 1, 1, 1, 1, null, 0)
                .GetGacha().Items.Count == 0);

        Assert.Empty(empty.Select(row => row.Id));
    }

    /// <summary>All of them draw with the same seed, so that only their rows tell them apart.</summary>
    [Fact]
    public void No_chest_of_the_story_holds_the_cards_of_the_one_before()
    {
        var campaign = new StorylineLookup(_ged.StorylineMission!);
        foreach (var playerLevel in Enumerable.Range(3, 20))
        {
            var player = new PlayerModel { Level = (ushort)playerLevel };
            string[] chests = [.. _ged.StorylineMission!.Where(row => _ged.Get<MissionSubtype>(row.Id).StaticDifficulty <= playerLevel).Select(row => string.Join(' ',
                new StorylineProgress().GetMissionGachaSimulated(_ged, player, campaign.GetMissionByUid(row.Uid), 1)!.Items
                    .Select(item => item.Id).Where(id => _ged.Get<Item>(id).Category == ItemCategory.Collectible).Order()))];
            Assert.True(chests.Length > 2);
            Assert.All(chests.Zip(chests.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        }
    }

    [Fact]
    public void The_story_fights_where_its_people_talk_and_never_twice_in_a_row_at_the_same_place()
    {
        var last = "";
        foreach (var mission in _ged.StorylineMission!.OrderBy(row => row.Uid))
        {
            var subtype = _ged.Get<MissionSubtype>(mission.Id);
            string[] places = [.. Enumerable.Range(subtype.StaticDifficulty, subtype.TierCount).Select(level => GetPlace(subtype, level))];
            Assert.StartsWith($"5,{places[0]};", mission.Intro);
            foreach (var place in places)
            {
                Assert.True(place != last, $"{mission.Id} goes on at {place}");
                last = place;
            }
        }

        string GetPlace(MissionSubtype subtype, int level) => subtype.ForceEnvironment is { Length: > 0 } forced ? forced
            : Assert.Single(_ged.MissionLayout!.Where(layout => layout.MissionLevelMin <= level && level <= layout.MissionLevelMax
                    && _ged.MissionFlavor!.Exists(flavor => flavor.FlavorType == subtype.UseMissionFlavor && flavor.LayoutType == layout.LayoutType
                        && flavor.MissionLevelMin <= level && level <= flavor.MissionLevelMax))
                .Select(layout => layout.OverrideEnvironment).Distinct());
    }

    /// <summary>Only survivors come along by themselves.</summary>
    [Fact]
    public void What_a_mission_guarantees_is_in_its_reward()
    {
        var promises = _ged.MissionSubtype!.Where(row => !string.IsNullOrEmpty(row.CustomRewardId) && row.CustomRewardId != CurrencyHelpers.Rescuee);
        var broken = promises.Where(row => _ged.Gacha!.Exists(gacha =>
            gacha.Name == row.CompletionGacha && gacha.DropItem?.Exists(drop => drop.Item.Id == row.CustomRewardId) != true));

        Assert.NotEmpty(promises);
        Assert.Empty(broken.Select(row => row.Id));
    }

    [Fact]
    public void Whoever_beats_raiders_anywhere_has_beaten_raiders() => Assert.Empty(_ged.MissionSubtype!
        .Where(row => row.MissionType is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase && !TagHelpers.FitsTag("AnyRaider", row.Tags))
        .Select(row => row.Id));

    [Fact]
    public void Every_mission_finds_enemies_and_room_for_them_at_every_level()
    {
        List<string> holes = [];
        foreach (var subtype in _ged.MissionSubtype!.Where(row => !string.IsNullOrEmpty(row.UseMissionFlavor)))
            foreach (var missionLevel in subtype.StaticDifficulty > 0 ? [subtype.StaticDifficulty] : Enumerable.Range(1, MaxLevel))
            {
                var level = missionLevel + subtype.PowerLevelDelta;
                var layoutTypes = subtype.MissionType is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase
                    ? _ged.HumanEnemyMissionLayout!.Where(row => row.LayoutType == subtype.UseMissionFlavor && IsWithin(row.MissionLevelMin, row.MissionLevelMax)).Select(_ => "")
                    : _ged.MissionFlavor!.Where(row => row.FlavorType == subtype.UseMissionFlavor && IsWithin(row.MissionLevelMin, row.MissionLevelMax))
                    .Select(row => row.LayoutType);
                if (!layoutTypes.Any())
                    holes.Add($"{subtype.Id} has nobody at level {level}");
                foreach (var type in layoutTypes.Where(type => type != ""))
                    if (!_ged.MissionLayout!.Exists(row => row.LayoutType == type && IsWithin(row.MissionLevelMin, row.MissionLevelMax)))
                        holes.Add($"{type} has no layout at level {level}");

                bool IsWithin(int min, int max) => min <= level && level <= max;
            }
        holes.AddRange(_ged.MissionLayout!
            .Where(row => row.Node!.Sum(node => node.RotlingBudget) < row.LayoutPointsMax)
            .Select(row => $"{row.Id} has no room for {row.LayoutPointsMax}"));

        Assert.Empty(holes.Distinct());
    }

    /// <summary>Cards show whole numbers, and nobody pays for "+0".</summary>
    [Fact]
    public void Every_upgrade_shows()
    {
        List<string> unseen = [];
        foreach (var card in _ged.Item!.Where(item => item.Type is ItemType.Weapon or ItemType.Hero && item.Category == ItemCategory.Collectible))
        {
            List<FixedPoint> stats = card.Type == ItemType.Hero
                ? [_ged.Get<Hero>(card.Id).DamageMultiplier, _ged.Get<Hero>(card.Id).HealthMultiplier]
                : [_ged.Get<Weapon>(card.Id).BulletDamageMultiplier];
            foreach (var row in _ged.Upgrade!.Where(row => row.Rarity == card.Rarity && row.CardGachaToUpgrade > 0))
                foreach (var stat in stats)
                    if (Shown(stat, row.Level + 1) <= Shown(stat, row.Level))
                        unseen.Add($"{card.Id} from level {row.Level}");

            int Shown(FixedPoint stat, int level) => (int)MathF.Round(
                (float)(stat * PowerCurveHelpers.GetStat(level, card.Rarity, _ged, card.CustomStartPower, card.CustomStartPowerNormalizationLevel)), MidpointRounding.AwayFromZero);
        }

        Assert.Empty(unseen);
    }

    /// <summary>Whoever has risen reads what it was good for.</summary>
    [Fact]
    public void No_level_is_without_anything_new() => Assert.DoesNotContain(
        Enumerable.Range(2, MaxLevel - 1),
        level => !_ged.Item!.Exists(item => item.UnlockLevel == level)
            && !FeatureUnlock.GetFeatureUnlocksByCheckpoints(_ged, [Checkpoint.PlayerLevel((ushort)level)]).Any(row => row.IsAccomplishment)
            && !_ged.MissionSubtype!.Exists(row => row.MinPlayerXPLevel == level && row.MissionType == MissionType.Encounter && string.IsNullOrEmpty(row.EventID)));

    /// <summary>Whoever joins in the shop's lesson introduces himself there.</summary>
    [Fact]
    public void No_chest_holds_a_card_of_somebody_who_joins_later()
    {
        var welcome = _ged.Gacha!.Find(row => row.Name == "ShopWelcome")!;
        var newcomer = Assert.Single(welcome.DropItem!, drop => drop.Item.Type == ItemType.Hero).Item;

        Assert.True(newcomer.UnlockLevel > MaxLevel);
        Assert.DoesNotContain(_ged.Gacha!, row => row.Name != welcome.Name && row.DropItem?.Exists(drop => drop.Item.Id == newcomer.Id) == true);
    }

    /// <summary>A year's end, a leap day or the last row must not leave players without anything to do.</summary>
    [Fact]
    public void The_calendar_has_no_hole_for_ten_years()
    {
        var (start, end) = (new DateTimeOffset(2026, 12, 1, 0, 0, 0, default), new DateTimeOffset(2037, 1, 1, 0, 0, 0, default));
        var weeks = _ged.QuestStackSchedule!.Select(week => week.StartTime).Order().ToList();
        Assert.Equal(start.ToUnixTimeMilliseconds(), weeks[0]);
        Assert.All(weeks.Zip(weeks.Skip(1)), pair => Assert.Equal(TimeSpan.FromDays(7).TotalMilliseconds, pair.Second - pair.First));
        Assert.True(weeks[^1] > end.ToUnixTimeMilliseconds());

        for (var month = new DateTimeOffset(2027, 1, 1, 0, 0, 0, default); month < end; month = month.AddMonths(1))
            Assert.Single(_ged.TournamentConfig!, cup => IsIn(month, month.AddMonths(1), cup.StartTime));
        for (var year = new DateTimeOffset(2027, 1, 1, 0, 0, 0, default); year < end; year = year.AddYears(1))
            Assert.Equal(5, _ged.EventCalendar!.Count(fair => IsIn(year, year.AddYears(1), fair.StartTime)));

        static bool IsIn(DateTimeOffset from, DateTimeOffset to, long time) => from.ToUnixTimeMilliseconds() <= time && time < to.ToUnixTimeMilliseconds();
    }
}
