namespace Bundler.Economy;

using Ashmere.Model;
using Ashmere.Model.Content;

/// <summary>What pays beside the fights of a day: quests, story, survivors, bait, guild, cups and the trader.</summary>
internal sealed partial class Simulation
{
    private const int Week = 7;
    private const int SeasonWeeks = 4;
    private const int DaysBetweenCups = 30;
    private const int DaysOfPass = 90;

    /// <summary>For fights, for certain rotlings and for the rest.</summary>
    private static readonly string[] s_questRewards = ["FightReward", "HuntReward", "WalkReward"];

    private int _survivors, _quests, _litLights, _storyMissions;

    private void PlayEvening(int day)
    {
        Buy("DailyCrate");
        PlayQuests(day);
        PlayStory();
        BringSurvivors();
        if (Count("BaitEasy") > 0)
            PlayBait();
        PlayBoards(day);
        if (day % DaysBetweenCups == 0)
            PlayCup();
        GoShopping();
    }

    /// <summary>Gems buy what is short, coins or cards; coins that nothing waits for buy cards, too.</summary>
    private void GoShopping()
    {
        UpgradeCards();
        while (Buy(GetCards().Any(LacksOnlyCoins) ? "SmallPurse" : "LanternChest"))
            UpgradeCards();
        foreach (var productId in new[] { "CardsRare", "CardsCommon" })
        {
            for (var i = 0; i < _ged.Get<ShopProduct>(productId).MaxPurchaseTimesPerDay && !GetCards().Any(LacksOnlyCoins) && Buy(productId); i++)
                UpgradeCards();
        }
    }

    private bool Buy(string productId)
    {
        var product = _ged.Get<ShopProduct>(productId);
        if (product.PriceAmount > 0)
        {
            if (Count(product.PriceCurrency) < product.PriceAmount)
                return false;
            _player.ConsumeItem(new ItemModel { Id = product.PriceCurrency, Amount = product.PriceAmount });
        }
        foreach (var content in product.Content)
            Collect(content.GachaName, _player.Level);
        return true;
    }

    /// <summary>Their candles light the season's lanterns.</summary>
    private void PlayQuests(int day)
    {
        if (day % DaysOfPass == 0)
        {
            _player.ConsumeItem(new ItemModel { Id = "Candle", Amount = Count("Candle") });
            _litLights = 0;
        }
        for (var i = 0; i < _style.Quests; i++)
        {
            Collect(s_questRewards[_quests++ % s_questRewards.Length], _player.Level);
            while (_lights.ElementAtOrDefault(_litLights) is { } light && light.TotalNumberOfProgressItems <= Count("Candle"))
            {
                Collect(light.FreePassGachaPlayerLevelDependent!, _player.Level);
                _litLights++;
            }
        }
    }

    /// <summary>A mission of the campaign in an evening, as soon as it is rather won than lost.</summary>
    private void PlayStory()
    {
        var next = _ged.Where<MissionSubtype>(row => row.Id.StartsWith("Story.")).ElementAtOrDefault(_storyMissions);
        if (next != null && GetWinChance(next.StaticDifficulty - Power) >= 50)
            Collect("StoryGacha", ++_storyMissions);
    }

    /// <summary>To a house that one player fills alone: the thanks at once, and those that come when it is full.</summary>
    private void BringSurvivors()
    {
        var house = _ged.Get<SafehouseUpgrade>("2");
        Earn(
            CurrencyHelpers.SoftCurrency,
            CurrencyHelpers.GetSafehouseSoftCurrencyDropAmountReal(_ged, house, _survivors, false, false, _player.Level)
            + _survivors * house.MessageRewardPerRescuee);
        _survivors = 0;
    }

    /// <summary>Waves rise in power by one, so one gets as far as one is strong.</summary>
    private void PlayBait()
    {
        _player.ConsumeItem(new ItemModel { Id = "BaitEasy", Amount = 1 });
        Collect("BaitEasyReward", Math.Clamp(Power, 1, 35));
    }

    /// <summary>Squares pay as soon as they are done, and that is one after the other, all week long.</summary>
    private void PlayBoards(int day)
    {
        var (week, evening) = ((day - 1) / Week + 1, (day - 1) % Week);
        var stack = _ged.Where<QuestBoardTierStack>(row => row.Tier == Math.Min(1 + week / SeasonWeeks, _style.GuildTier)).First().Stack[week % 2];
        var rewards = new[] { stack.GachaLevel1st, stack.GachaLevel2nd, stack.GachaLevel3rd };
        var squares = _ged.Where<QuestBoardTask>(row => row.BoardId == stack.BoardSetId);
        var count = squares.Count * _style.Boards;
        for (var i = count * evening / Week; i < count * (evening + 1) / Week; i++)
        {
            var (board, square) = (i / squares.Count, squares[i % squares.Count]);
            var task = square.Board[board];
            if (string.IsNullOrEmpty(square.GachaId))
                Earn(task.RewardType, task.RewardAmount);
            else
                Collect(square.GachaId, task.GachaLevel);
            if (square == squares[^1])
                Collect(stack.GachaName, rewards[board]);
        }
        if (day % (Week * SeasonWeeks) == 0)
            Collect(stack.SeasonEndGachaName, stack.SeasonEndGachaLevel);
    }

    private void PlayCup()
    {
        for (var division = 1; division <= _style.CupDivisions; division++)
        {
            Collect(_ged.Get<TournamentDivisionRoundConfig>($"1_{division}_1").AttemptGachaName, _player.Level);
            var row = _ged.Get<TournamentDivisionConfig>($"1_{division}");
            Collect(division < _style.CupDivisions ? row.PromotionGachaName : row.ConsolationGachaName, 1);
        }
    }
}
