namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class InventoryTests
{
    private readonly TestGame _game = TestGame.Start(ged =>
    {
        ged.Item!.Add(new Item { Id = "Fish", Type = ItemType.Food, InitialAmountCap = 10, Tags = "" });
        ged.Item.Add(new Item { Id = "Honey", InitialAmountCap = 10, HardCap = 15, Tags = "" });
        ged.ItemAmountOverflowAllowance!.Add(
            new() { Id = "Honey", Condition = ItemAmountOverflowAllowanceCondition.NotStashOriginated });
    });

    private PlayerModel Player => _game.Player;

    [Theory]
    [InlineData("Fish", 8, 5, ItemAdditionFlags.UseSoftCapOnly, GachaSource.None, 2)]
    [InlineData("Fish", 12, 5, ItemAdditionFlags.UseSoftCapOnly, GachaSource.None, 0)]
    [InlineData("Fish", 12, 5, ItemAdditionFlags.UseSoftCapOnly, GachaSource.ShopTransaction, 5)]
    [InlineData("Fish", 12, 5, ItemAdditionFlags.AllowOverflow, GachaSource.None, 5)]
    [InlineData("Fish", 12, 5, ItemAdditionFlags.GivenBySupport, GachaSource.None, 5)]
    [InlineData("Honey", 8, 9, ItemAdditionFlags.UseSoftCapOnly, GachaSource.OpenStash, 2)]
    [InlineData("Honey", 8, 9, ItemAdditionFlags.UseSoftAndHardCaps, GachaSource.OpenStash, 7)]
    [InlineData("Honey", 8, 9, ItemAdditionFlags.UseSoftAndHardCaps, GachaSource.EndMission, 9)]
    public void A_grant_stops_at_the_cap(
        string id, int held, int granted, ItemAdditionFlags flags, GachaSource source, int added)
    {
        _game.Give(id, held);
        var cards = Player.Blackboard.GetCounter(BlackboardModel.CounterCardsCollected, 0);

        Assert.Equal(added, Add(id, granted, flags, source));

        Assert.Equal(held + added, _game.Count(id));
        Assert.Equal(cards, Player.Blackboard.GetCounter(BlackboardModel.CounterCardsCollected, 0));
    }

    [Fact]
    public void Perks_raise_caps()
    {
        _game.Give("PerkAmmo", 1, level: 2);
        Assert.Equal(60, Player.GetItemSoftCap("Ammo", _game.Ged));
        Assert.Equal(10, Player.GetItemSoftCap("Rescuee", _game.Ged));
        Assert.Equal(12, Player.GetTotalRescueeCount(_game.Ged));
    }

    /// <summary>Whoever tries again after a failure must not get anything twice.</summary>
    [Fact]
    public void A_reward_with_an_unknown_item_gives_nothing_at_all()
    {
        Player.AwardedRewards = [CreateReward("SoftCurrency"), CreateReward("HardCurrency", "Unicorn")];
        var (soft, hard) = (_game.Count("SoftCurrency"), _game.Count("HardCurrency"));
        for (var i = 0; i < 2; i++)
            Assert.Equal(
                "Trying to add unknown item Unicorn",
                Assert.Throws<Exception>(() => _game.Run(new CollectRewardsCommand(Player))).Message);
        Assert.Equal((soft + 7, hard, 1), (_game.Count("SoftCurrency"), _game.Count("HardCurrency"), Player.AwardedRewards.Count));

        static GachaModel CreateReward(params string[] ids) =>
            new("Chest", 1, GachaSource.EndMission, 0, false) { Items = [.. ids.Select(id => new ItemModel { Id = id, Amount = 7 })] };
    }

    [Theory]
    [InlineData("Fish", 0, "Consumed value needs to be positive!")]
    [InlineData("Fish", 1, "Trying to consume item (Fish) that is not owned!")]
    [InlineData("Ammo", 21, "Insufficient count of Ammo (20) trying to reduce 21")]
    public void Nobody_spends_more_than_there_is(string id, int amount, string message) =>
        Assert.Equal(
            message,
            Assert.Throws<InvalidOperationException>(
                () => Player.ConsumeItem(new ItemModel { Id = id, Amount = amount })).Message);

    [Fact]
    public void Lost_equipment_is_replaced()
    {
        Player.AttackTeam = ["Hero2", "Hero3"];
        Player.CurrentWeaponId = "Weapon3";
        Player.CurrentCompanionId = "Hero2";
        _game.Run(new RemoveItemCommand(Player, "Weapon3", 1));
        _game.Run(new RemoveItemCommand(Player, "Hero2", 1));

        Assert.NotNull(Player.GetCurrentWeaponItem());
        Assert.NotNull(Player.GetCurrentCompanionItem());
        Assert.Equal("Hero3", Player.AttackTeam[0]);
        Assert.Equal(2, Player.AttackTeam.Distinct().Count());

        _game.Run(new RemoveItemCommand(Player, Player.CurrentWeaponId, 1));
        Assert.Equal("", Player.CurrentWeaponId);
    }

    [Fact]
    public void Spending_uses_up_first_what_expires_first()
    {
        Player.ItemExpirations!.Clear();
        Player.AddItemExpiration("Fish", 10, 5);
        Player.AddItemExpiration("Fish", 20, 3);
        Player.AddItemExpiration("Fish", 20, 1);
        Player.TryReduceItemExpirationAmounts("Fish", 5);
        Assert.Equal([(20, 4)], Expirations());
        Player.TryReduceItemExpirationAmounts("Fish", 3);
        Assert.Equal([(20, 1)], Expirations());
        Player.TryReduceItemExpirationAmounts("Fish", 1);
        Assert.Empty(Player.ItemExpirations);

        IEnumerable<(long, int)> Expirations() => Player.ItemExpirations!["Fish"].Select(entry => (entry.Key, entry.Value.Amount));
    }

    /// <summary>Healing spends food past the account of what expires when.</summary>
    [Fact]
    public void Food_that_was_eaten_does_not_expire()
    {
        Player.GetItem("MedPack")!.ConsumeAmount(4);
        _game.Give("MedPack", 2);
        _game.Time += 3 * TestData.DayMs;

        _game.Run(new GeneralExpirationCommand(Player, GeneralExpirationFlags.Item));

        Assert.Equal(0, _game.Count("MedPack"));
        Assert.Empty(Player.ItemExpirations!);
    }

    [Fact]
    public void Tokens_last_as_long_as_an_event_takes_them()
    {
        _game.Ged.EventCalendar!.Add(new() { Id = "Next", StartTime = 20 * TestData.DayMs, ShopDuration = 86400, RewardItem = "Event" });
        _game.Give("Event", 5);
        _game.Time = 10 * TestData.DayMs + 1;
        _game.Run(context => ExpiredItemCleanupCommand.ExecuteCleanup(context, new(Player)));
        Assert.Equal(5, _game.Count("Event"));

        // Older saves don't say where they are from, and the clock is behind for a start.
        Player.TokenEvents.Clear();
        foreach (var time in new[] { 9 * TestData.DayMs, 10 * TestData.DayMs + 1 })
        {
            _game.Time = time;
            _game.Run(context => ExpiredItemCleanupCommand.ExecuteCleanup(context, new(Player)));
            Assert.Equal(5, _game.Count("Event"));
        }

        _game.Time = 20 * TestData.DayMs + 1;
        _game.Run(context => ExpiredItemCleanupCommand.ExecuteCleanup(context, new(Player)));
        Assert.Equal(5, _game.Count("Event"));

        _game.Time = 21 * TestData.DayMs;
        _game.Run(context => ExpiredItemCleanupCommand.ExecuteCleanup(context, new(Player)));
        Assert.Equal(0, _game.Count("Event"));
        Assert.Equal((5, _game.Time), (Player.ExpiredInventory[0].Amount, Player.ExpiredInventory[0].ExpirationTime));
    }

    [Fact]
    public void A_subscription_item_turns_into_days_after_those_that_are_left()
    {
        _game.Give("TolvarsBike", 3);
        _game.Time += TestData.DayMs;
        _game.Give("TolvarsBike", 1);

        var subscription = Assert.Single(Player.ProductSubscriptions);
        Assert.Equal(_game.Time + 3 * TestData.DayMs, subscription.ExpirationDate);
        Assert.Equal(0, _game.Count("TolvarsBike"));
        subscription.ClearProductSubscriptionTime(_game.Time + 1);
        Assert.False(subscription.IsActive(_game.Time + 1));
        Assert.Equal([3, 1, 3], subscription.ProductSubscriptionHistoryItems.Select(item => item.Amount));
    }

    [Fact]
    public void Amounts_stop_at_the_largest_number()
    {
        var (item, raised) = (new ItemModel { Id = "Fish", Amount = 2000000000 }, 0);
        item.AmountChanged += (_, amount) => raised += amount;
        item.AddAmount(200000000);
        item.ConsumeAmount(0);
        Assert.Equal((int.MaxValue, 200000000), (item.Amount, raised));
        Assert.Throws<InvalidOperationException>(() => item.AddAmount(0));
        Assert.Throws<InvalidOperationException>(() => item.ConsumeAmount(-1));
    }

    private int Add(string id, int amount, ItemAdditionFlags flags, GachaSource source)
    {
        var added = 0;
        _game.Run(context => added = Player.AddItem(
            context.ModelService,
            new ItemModel { Id = id, Amount = amount },
            _game.Ged,
            context.AnalyticsManager,
            _game.Time,
            flags,
            new GachaModel("Test", 1, source, 0, false),
            0));
        return added;
    }
}
