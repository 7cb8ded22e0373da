namespace Bundler.Tests;

using Ashmere.Model;
using Ashmere.Model.Content;
using Bundler.Economy;

/// <summary>The shipped data keeps what docs/economy.md promises, up to the last level.</summary>
public sealed class EconomyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void There_is_always_something_to_upgrade_and_never_too_many_coins(int seed)
    {
        var casual = new Simulation(ShippedContent.Ged, ShippedContent.Lights, PlayStyle.Casual, seed).Play().ToArray();
        var keen = new Simulation(ShippedContent.Ged, ShippedContent.Lights, PlayStyle.Keen, seed).Play().ToArray();

        Assert.All(keen, day => Assert.True(day.Upgrades > 0, $"nothing to upgrade on day {day.Day}"));
        Assert.All(casual.Zip(casual.Skip(1)), days => Assert.True(days.First.Upgrades + days.Second.Upgrades > 0, $"nothing to upgrade on day {days.First.Day} and the next"));
        Assert.All(casual.Concat(keen), day => Assert.True(day.Coins < day.Reach, $"{day.Coins} coins are left on day {day.Day}"));
        Assert.True(keen.Length < casual.Length);
    }

    /// <summary>A card, or a place on the map; what else a level brings is no news to tell.</summary>
    [Fact]
    public void No_two_levels_in_a_row_open_nothing()
    {
        var ged = ShippedContent.Ged;
        Assert.DoesNotContain(Enumerable.Range(1, 59), level => !Opens(level) && !Opens(level + 1));

        bool Opens(int level) =>
            ged.Item!.Exists(item => item.UnlockLevel == level)
            || ged.MissionSubtype!.Exists(row => row.MinPlayerXPLevel == level && row.MissionType == MissionType.Encounter && string.IsNullOrEmpty(row.EventID));
    }

    /// <summary>They are shown to whoever has just risen, before he opens it.</summary>
    [Fact]
    public void The_chest_of_a_level_holds_the_best_of_the_cards_that_it_opens() => Assert.All(
        from chest in ShippedContent.Ged.Gacha!
        where chest.Name == "PlayerLevelUpGacha"
        join card in ShippedContent.Ged.Item!.FindAll(item => item is { Category: ItemCategory.Collectible, Rarity: < ItemRarity.Legendary })
            on chest.Level equals card.UnlockLevel into cards
        where cards.Any()
        select (chest, cards),
        level => Assert.Contains(
            level.chest.DropItem!, drop => drop.Item.UnlockLevel == level.chest.Level && drop.Item.Rarity == level.cards.Max(card => card.Rarity)));

    [Fact]
    public void The_last_chest_of_a_road_is_its_best_and_none_is_worth_less_than_the_one_before()
    {
        var falls = from level in Enumerable.Range(1, 60)
                    from road in GetRoads(new Worth(ShippedContent.Ged, level))
                    where road.Chests[^1] <= road.Chests[^2] || road.Chests.Zip(road.Chests.Skip(1)).Any(pair => pair.Second < pair.First)
                    select $"{road.Name} at level {level}: {string.Join(", ", road.Chests)}";

        Assert.Empty(falls);
    }

    /// <summary>A chest waits for the other squares of its row and its column, except for chests.</summary>
    [Fact]
    public void The_first_chest_of_a_board_opens_after_five_tasks_at_most() => Assert.All(
        ShippedContent.Ged.QuestBoardTask!.GroupBy(square => square.BoardId),
        board => Assert.InRange(
            board.Where(IsChest).Min(chest => board.Count(square => !IsChest(square) && (square.RowId == chest.RowId || square.ColumnId == chest.ColumnId))), 3, 5));

    [Fact]
    public void A_street_fight_pays_more_than_three_crates_that_lie_about()
    {
        var ged = ShippedContent.Ged;
        var crates = ged.Where<MissionSubtype>(row => row is { MissionType: MissionType.Stash, IsFTUEMission: false });
        Assert.All(Enumerable.Range(8, 53), level =>
        {
            var worth = new Worth(ged, level);
            Assert.True(worth.Of("EncounterCards") > 3 * crates.Sum(row => row.Weight * worth.Of(row.CompletionGacha, 1)) / crates.Sum(row => row.Weight));
        });
    }

    [Theory]
    [InlineData("SafehouseSoftCurrencyToken")]
    [InlineData("SafehouseGunToken")]
    public void A_survivor_is_worth_about_as_much_as_a_street_fight(string plan)
    {
        var ged = ShippedContent.Ged;
        var house = ged.Get<SafehouseUpgrade>("1");
        Assert.All(Enumerable.Range(6, 55), level =>
        {
            var worth = new Worth(ged, level);
            var amount = plan == CurrencyHelpers.SafehouseSoftCurrencyToken
                ? CurrencyHelpers.GetSafehouseSoftCurrencyDropAmountReal(ged, house, 1, true, true, level)
                : CurrencyHelpers.GetSafehouseCardDropAmountReal(ged, house, 1, true, true, level);
            var fight = worth.Of("EncounterCards");
            Assert.InRange(amount * worth.Of(plan, house.GachaLevel) + house.MessageRewardPerRescuee, fight / 2, fight * 3 / 2);
        });
    }

    [Fact]
    public void Raiders_pay_more_than_a_street_fight_and_an_attempt_at_the_cup_more_than_three()
    {
        var ged = ShippedContent.Ged;
        Assert.All(Enumerable.Range(1, 60), level =>
        {
            var worth = new Worth(ged, level);
            Assert.True(worth.Of("RaiderReward") > worth.Of("EncounterCoins"));
            // Deeper water pays more.
            List<int> attempts = [.. new[] { "1_1_1", "1_2_1", "1_3_1" }.Select(round => worth.Of(ged.Get<TournamentDivisionRoundConfig>(round).AttemptGachaName))];
            Assert.True(attempts[0] > 3 * worth.Of("EncounterCards") && attempts[1] > attempts[0] && attempts[2] > attempts[1]);
        });
    }

    /// <summary>Somebody who saves his tokens for it counts the rare cards that he could have had instead.</summary>
    [Fact]
    public void The_first_prize_of_a_fair_is_the_best_that_its_tokens_buy()
    {
        var ged = ShippedContent.Ged;
        var prize = ged.Get<ShopProduct>("EventChest");
        var others = ged.Where<ShopProduct>(row => row.PriceCurrency == prize.PriceCurrency && row != prize && row.Id != "EventHeader");
        Assert.Contains(others, row => row.Id == "EventCards");
        Assert.All(Enumerable.Range(7, 54), level =>
        {
            var worth = new Worth(ged, level);
            Assert.All(others, other =>
            {
                Assert.True(Of(prize, worth.Of) > Of(other, worth.Of), $"{other.Id} is worth more at level {level}");
                Assert.True(Of(prize, CountRare) > Of(other, CountRare), $"{other.Id} has more rare cards at level {level}");
            });

            int CountRare(string chest) => ged.FindGacha(chest, level)! is var row && row.CardWeightCommon == 0 ? row.Amount : row.GuaranteedRare;
        });

        static double Of(ShopProduct product, Func<string, int> count) => (double)count(product.Content[0].GachaName) / product.PriceAmount;
    }

    /// <summary>The sheet of a bait shows the chest of its first reward.</summary>
    [Fact]
    public void A_bait_pays_the_same_kind_of_chest_for_every_score()
    {
        var ged = ShippedContent.Ged;
        var kinds = ged.Bait!.Where(row => !string.IsNullOrEmpty(row.RewardGacha))
            .GroupBy(row => row.BaitType, row => ged.FindGacha(row.RewardGacha, row.RewardLevel)!.ChestObject);

        Assert.All(kinds, chests => Assert.Single(chests.Distinct()));
    }

    private static bool IsChest(QuestBoardTask square) => !string.IsNullOrEmpty(square.GachaId);

    private static IEnumerable<(string Name, List<int> Chests)> GetRoads(Worth worth)
    {
        var ged = ShippedContent.Ged;
        yield return ("lights", ShippedContent.Lights.ConvertAll(light => worth.Of(light.FreePassGachaPlayerLevelDependent!)));
        yield return ("lights of the pass", ShippedContent.Lights.ConvertAll(light => worth.Of(light.PremiumPassGachaPlayerLevelDependent!)));

        foreach (var tier in ged.QuestBoardTierStack!)
            foreach (var stack in tier.Stack)
            {
                List<int> boards = [.. new[] { stack.GachaLevel1st, stack.GachaLevel2nd, stack.GachaLevel3rd }.Select(level => worth.Of(stack.GachaName, level))];
                yield return ($"season of tier {tier.Tier}", [.. boards, worth.Of(stack.SeasonEndGachaName, stack.SeasonEndGachaLevel)]);
                // The squares of a board are done in any order.
                var squares = ged.Where<QuestBoardTask>(square => square.BoardId == stack.BoardSetId);
                foreach (var (i, board) in boards.Index())
                    yield return ($"board {i + 1} of tier {tier.Tier}", [squares.Max(square => GetWorth(square, square.Board[i])), board]);
            }

        foreach (var site in ged.MissionSubtype!.Where(row => row is { IsFTUEMission: false, IntermediateGacha.Length: > 0, CompletionGacha.Length: > 0 }))
            yield return (site.Id, [worth.Of(site.IntermediateGacha), worth.Of(site.CompletionGacha)]);

        // Whoever has won a round and not the next one has at least not lost by going on.
        var cup = ged.Where<TournamentDivisionConfig>(row => row.Id.StartsWith("1_"));
        foreach (var (division, next) in cup.Zip(cup.Skip(1)))
            yield return (next.Id, [worth.Of(division.PromotionGachaName, 1), worth.Of(next.ConsolationGachaName, 1), worth.Of(next.FinalGachaName, 26)]);

        int GetWorth(QuestBoardTask square, QuestBoardTask_Board task) =>
            square.GachaId is { Length: > 0 } chest ? worth.Of(chest, task.GachaLevel) : task.RewardAmount;
    }
}
