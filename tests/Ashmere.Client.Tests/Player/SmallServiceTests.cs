namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class SmallServiceTests
{
    [Fact]
    public void A_subsystem_is_ready_once_its_last_lock_is_gone()
    {
        var changes = new List<SubsystemState>();
        var info = new SubsystemInfo(SubsystemState.Undefined);
        info.OnStateChange += changed => changes.Add(changed.State);
        info++;
        info++;
        info--;
        Assert.False(info);
        info--;
        Assert.True(info);
        info.State = SubsystemState.Ready;
        Assert.Equal([SubsystemState.Working, SubsystemState.Ready], changes);
    }

    [Fact]
    public void Paper_maps_wait_for_the_midnight_of_the_players_own_place()
    {
        var clock = DeviceClock.Source;
        DeviceClock.Source = new LateInTokyo();
        Assert.Equal(90 * 60_000, new FarhavenMapModel().GetTimeUntilReset());
        DeviceClock.Source = clock;
    }

    [Fact]
    public void Every_weight_has_its_share()
    {
        var random = new Random(1);
        var drawn = new int[4];
        for (var i = 0; i < 4000; i++)
            drawn[new[] { 1, 0, 1, 2 }.WeightedRandom(random)]++;

        Assert.Equal(0, drawn[1]);
        Assert.InRange(drawn[0], 850, 1150);
        Assert.InRange(drawn[2], 850, 1150);
        Assert.InRange(drawn[3], 1850, 2150);
        Assert.Equal(0, new[] { 0, 0 }.WeightedRandom(random));
    }

    [Theory]
    [InlineData(1, "a")]
    [InlineData(0.5, "b")]
    [InlineData(0.34, "b")]
    [InlineData(0.01, "c")]
    [InlineData(0, "c")]
    public void The_smaller_the_number_the_later_the_item(float random, string item) => Assert.Equal(item, PlayerModelClientHelpers.GetRandomItem(["a", "b", "c"], random));

    [Fact]
    public void Rare_cards_are_the_best_reward()
    {
        var (coins, axe, bow) = (new Item { Id = "Coins" }, Card("Axe", ItemRarity.Common), Card("Bow", ItemRarity.Epic));
        Ged.Instance = new Ged { Item = [coins, axe, bow] };
        Ged.Instance.Initialize();
        Assert.Equal([3, 4, 12, 0], new[] { ("Coins", 300), ("Axe", 2), ("Bow", 3), ("Sword", 9) }.Select(item => ExtensionMethods.CalculateValue(item.Item1, item.Item2)));
        Assert.Same(bow, new Gacha_DropItem[] { new() { Item = coins, Amount = 700 }, new() { Item = bow, Amount = 2 }, new() { Item = axe, Amount = 4 } }
            .CalculateBestItem()!.Item);
        Assert.Null(Array.Empty<ItemModel>().CalculateBestItem());

        static Item Card(string id, ItemRarity rarity) => new() { Id = id, Category = ItemCategory.Collectible, Rarity = rarity };
    }

    [Fact]
    public void The_log_s_window_shows_what_other_threads_write()
    {
        var world = new World();
        var console = world.ActiveScene.Add("Console").Add(new LogConsole { Text = new UiText(), Window = world.ActiveScene.Add("Window") });
        var writer = Task.Run(() =>
        {
            for (var i = 0; i < 20_000; i++)
                world.Log.Info($"Line {i}");
        }, TestContext.Current.CancellationToken);
        while (!writer.IsCompleted)
            world.Frame(0.01f);
        world.Frame(0.01f);
        Assert.True(writer.IsCompletedSuccessfully);
        Assert.EndsWith("Info: Line 19998\nInfo: Line 19999", console.Text.Text);
    }

    [Theory]
    [InlineData(10, 900, 50, 900)]
    [InlineData(990, 900, 950, 900)]
    [InlineData(480, 1990, 480, 1920)]
    public void The_badge_of_the_log_goes_to_the_nearest_edge(float x, float y, float toX, float toY) =>
        Assert.Equal(new(toX, toY), DebugLogPopup.SnapToEdge(new(x, y), new(1000, 2000), new(50, 80)));

    [Fact]
    public void Notes_of_a_fight_cost_nothing_while_they_are_off()
    {
        var off = new DebugInfo(false);
        off.Log(() => throw new InvalidOperationException());
        Assert.Null(off.PopObject(() => throw new InvalidOperationException()));
        Assert.Equal("", off.Dump());

        var on = new DebugInfo(true);
        on.Log(() => "Hit");
        on.StoreObject(() => "wave", () => 3);
        Assert.Equal(("Hit", 3), (on.Dump().Trim(), on.PopObject(() => "wave")));
        Assert.Throws<KeyNotFoundException>(() => on.PopObject(() => "wave"));
    }

    private sealed class LateInTokyo : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("Tokyo", TimeSpan.FromHours(9), null, null);

        public override DateTimeOffset GetUtcNow() => new(2027, 6, 21, 13, 30, 0, TimeSpan.Zero);
    }
}
