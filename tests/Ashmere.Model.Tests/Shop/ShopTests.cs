namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class ShopTests
{
    private readonly TestGame _game = TestGame.Start(ged =>
    {
        ged.ShopProduct!.ForEach(product => product.Name = product.Id);
        ged.ShopSections = [TestShop.Section("Chests", "Chest", "ChestSale")];
    });

    private ShopModel Shop => _game.Player.ShopModelRef!.Ref!;

    private ShopProduct Chest => _game.Ged.Get<ShopProduct>("Chest");

    private ShopProduct ChestSale => _game.Ged.Get<ShopProduct>("ChestSale");

    [Fact]
    public void A_purchase_takes_its_price_and_gives_all_its_goods()
    {
        TestShop.Price(_game, "Chest", 10);
        _game.Give("SoftCurrency", 100);
        var (money, rewards) = (_game.Count("SoftCurrency"), _game.Player.AwardedRewards.Count);

        _game.Run(TestShop.Buy(_game, "Chest"));
        var backend = new TestGame(_game.Ged, _game.Save()) { Time = _game.Time };
        backend.Run(_game.Run(TestShop.Buy(_game, "Chest")));

        Assert.Equal(_game.State(), backend.State());
        Assert.Equal(money - 20, _game.Count("SoftCurrency"));
        var given = _game.Player.AwardedRewards.Skip(rewards).ToList();
        Assert.Equal(["ShopChest", "ShopCards", "ShopChest", "ShopCards"], given.Select(reward => reward.ID));
        Assert.All(given, reward => Assert.True(reward.AllowOverflow));
        Assert.Equal(4, Shop.ShopGachaRandom!.CallCount);
        Assert.Equal((2, _game.Time), (Shop.GetPurchaseCount(Chest), Shop.GetShopItemModel("Chest")!.LastBoughtDate));
    }

    [Fact]
    public void The_limit_of_a_day_ends_with_the_day()
    {
        TestShop.Price(_game, "Chest", 0, "Free").MaxPurchaseTimesPerDay = 1;
        Assert.Equal(1, Shop.GetAvailablePurchaseCountForToday(Chest));
        _game.Run(TestShop.Buy(_game, "Chest"));
        _game.Time += TestData.DayMs - 1;
        _game.Run(new RefreshShopModelCommand(_game.Player));
        Assert.True(Shop.MaxPurchaseExceeded(Chest));

        _game.Time++;
        _game.Run(new RefreshShopModelCommand(_game.Player));

        Assert.False(Shop.MaxPurchaseExceeded(Chest));
        Assert.Equal(1, Shop.GetPurchaseCount(Chest));
        Assert.Equal(int.MaxValue, Shop.GetAvailablePurchaseCountForToday(ChestSale));
    }

    [Theory]
    [InlineData("Chest:Broken", "Broken")]
    [InlineData("Chest:ChestSale ChestSale:Broken", "Broken")]
    [InlineData("Chest:Chest", null)]
    [InlineData("Chest:ChestSale ChestSale:Chest", null)]
    [InlineData("Chest:ChestSale ChestSale:ChestSale", null)]
    [InlineData("Chest:Moon", null)]
    [InlineData("", null)]
    public void A_product_at_its_limit_has_the_first_substitute_that_can_be_bought(string chain, string? substitute)
    {
        foreach (var link in chain.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            _game.Ged.Get<ShopProduct>(link.Split(':')[0]).PurchaseCountExceededSubstitute = link.Split(':')[1];
        foreach (var product in new[] { Chest, ChestSale })
        {
            product.MaxPurchaseTimesTotal = 1;
            Shop.ItemDatas.Add(new ShopItemModel { Id = product.Id, PurchaseTotalCount = 1 });
        }

        Assert.Equal(substitute, Shop.GetPurchaseCountExceededSubstitute(Chest, _game.Player, _game.Ged)?.Id);
    }

    [Fact]
    public void Of_two_level_up_offers_the_second_waits_for_the_first()
    {
        foreach (var product in new[] { Chest, ChestSale })
            (product.IsLevelUpOffer, product.TimeToPurchaseAfterUnlocked) = (true, 3600);
        var start = _game.Time;
        _game.Run(new RefreshShopModelCommand(_game.Player));
        _game.Time = start + 3600000;
        _game.Run(new RefreshShopModelCommand(_game.Player));
        Assert.Equal(["Chest"], Shop.ItemDatas.Select(item => item.Id));
        Assert.False(Chest.HasExpired(_game.Player, _game.Time));

        _game.Time++;
        _game.Run(new RefreshShopModelCommand(_game.Player));

        Assert.True(Chest.HasExpired(_game.Player, _game.Time));
        Assert.Equal([start, _game.Time], Shop.ItemDatas.Select(item => item.UnlockTime));
    }

    [Fact]
    public void A_section_is_open_while_its_player_can_buy_something_there()
    {
        var changes = new Dictionary<string, Action<ShopSection>>
        {
            ["inactive"] = section => section.Active = false,
            ["over"] = section => section._validTo = _game.Time,
            ["for others"] = section => section.MinPlayerLevel = 2,
            ["without its event"] = section => section.EventId = "Fair",
            ["without its campaign"] = section => section.IsUserRelativeCampaign = true,
            ["empty"] = section => section.ShopItemNames = ["chest"],
        };
        Assert.Single(_game.Ged.GetShopSections(_game.Player, _game.Time));
        foreach (var (name, change) in changes)
        {
            var section = TestShop.Section("Chests", "Chest");
            change(section);
            Assert.False(section.IsOpen(_game.Player, _game.Ged, _game.Time), name);
        }
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0, 1, false)]
    [InlineData(-1, 0, false)]
    [InlineData(-1, 1, true)]
    [InlineData(60, 0, false)]
    [InlineData(60, 60000, true)]
    [InlineData(60, 60001, false)]
    public void A_subscription_offer_follows_the_time_left(long asked, long left, bool isOffered)
    {
        (Chest.ReferenceSubscriptionId, Chest.SubscriptionTimeRemaining) = ("TolvarsBike", asked);
        _game.Player.ProductSubscriptions.Add(new() { Id = "TolvarsBike", ExpirationDate = _game.Time + left });

        Assert.Equal(isOffered, Chest.IsOfferedTo(_game.Player, _game.Ged, _game.Time));
    }

    [Theory]
    [InlineData(3, 2, false)]
    [InlineData(3, 3, true)]
    [InlineData(3, 4, false)]
    [InlineData(4, 5, true)] // A guild above all tiers is in the highest.
    [InlineData(4, 9, false)] // The tutorial's.
    public void What_a_guild_has_earned_by_its_tier_is_on_offer_in_that_tier(int asked, int tier, bool isOffered)
    {
        _game.Ged.QuestStackSchedule = [new() { Id = "Week", BoardColumn = 1 }];
        _game.Ged.QuestBoardTierStack = [new() { Id = "4", Tier = 4, Stack = [new() { Id = "Village", BoardSetId = "Village" }] }];
        _game.Ged.TutorialGuildDetails = [new() { Id = "1", Active = true, ActiveTutorialBoardTier = 9 }];
        Chest.GuildBoardTierRequired = asked;
        _game.Player.QuestBoardStatus.CurrentBoardTier = tier;
        Assert.False(Chest.IsOfferedTo(_game.Player, _game.Ged, _game.Time));
        _game.Player.GuildId = new Guid(5, 0, 0, new byte[8]);
        Assert.Equal(isOffered, Chest.IsOfferedTo(_game.Player, _game.Ged, _game.Time));
    }

    [Fact]
    public void A_campaign_runs_pauses_and_passes()
    {
        var section = TestShop.Section("Mine", "Chest");
        var start = _game.Time;
        const long Hour = 3600000;
        (section.IsUserRelativeCampaign, section.CampaignDuration, section.CampaignCooldown) = (true, 3600, 1800);
        (section.CampaignStartDate, section.CampaignEndDate, section.MinPlayerLevel) = (start, start + 2 * Hour, 2);
        _game.Ged.ShopSections = [section];

        Assert.Equal(CampaignState.Inactive, At(0));
        _game.Player.Level = 2;
        Assert.Equal(CampaignState.Active, At(0));
        Assert.Single(_game.Ged.GetShopSections(_game.Player, _game.Time));
        Assert.Equal(CampaignState.Active, At(Hour - 1));
        Assert.Equal(CampaignState.Cooldown, At(Hour));
        Assert.Equal(CampaignState.Inactive, At(Hour * 3 / 2));
        Assert.Null(At(2 * Hour));

        CampaignState? At(long time)
        {
            _game.Time = start + time;
            _game.Run(new UpdateUserRelativeCampaignsCommand(_game.Player));
            return _game.Player.UserRelativeCampaigns.SingleOrDefault()?.State;
        }
    }

    [Fact]
    public void A_pending_purchase_is_registered_once_and_cleared()
    {
        var id = Guid.NewGuid();
        for (var i = 0; i < 2; i++)
            _game.Run(new RegisterPendingPurchaseCommand(_game.Player, id, "Chest", _game.Time, false));
        Assert.Equal("Chest", Assert.Single(_game.Player.PendingIAPList).ShopProductId);

        _game.Run(new ClearPendingPurchaseCommand(_game.Player, [Guid.NewGuid(), id]));

        Assert.Empty(_game.Player.PendingIAPList);
        Assert.Contains(_game.Platform.Calls, call => call.Contains("LoggingService.Error"));
    }

    [Fact]
    public void News_of_an_event_are_valid_while_its_shop_has_a_header()
    {
        var section = TestShop.Section("Fair", "ChestSale", "Chest");
        section.EventId = "Fair";
        _game.Ged.ShopSections = [section];
        (Chest.Name, Chest.Style, section.ShopItemNames) = ("Header", ShopSectionButtonStyle.Header, ["ChestSale", "Header"]);
        var news = new NewsItem { EventId = "Fair" };
        var start = 10 * TestData.DayMs;

        Assert.Same(Chest, ShopGedExtensions.GetEventShopHeader(news, start + 1, _game.Player, _game.Ged));
        Assert.False(ShopGedExtensions.IsValidNewsItem(news, start, _game.Player, _game.Ged));
        Assert.True(ShopGedExtensions.IsValidNewsItem(new NewsItem(), start, _game.Player, _game.Ged));
    }

    [Fact]
    public void A_promotion_is_seen_at_its_first_time_and_can_be_forgotten()
    {
        var first = _game.Time;
        _game.Run(new PromoSeenCommand(_game.Player, "Sale"));
        _game.Time++;
        _game.Run(new PromoSeenCommand(_game.Player, "Sale"));
        Assert.Equal(first, _game.Player.PromosSeen["Sale"]);

        _game.Run(new PromoSeenCleanCommand(_game.Player, ["Other", "Sale"]));

        Assert.Empty(_game.Player.PromosSeen);
        Assert.Equal(ProminenceEnum.Passive, new PromoItem { Prominence = "" }.GetProminence());
        Assert.Equal(ProminenceEnum.Forced, new PromoItem { Prominence = "Forced" }.GetProminence());
        Assert.Throws<ArgumentException>(() => new PromoItem { Prominence = "forced" }.GetProminence());
    }
}
