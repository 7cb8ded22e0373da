namespace Ashmere.Tests;

using System.Numerics;
using System.Reflection;
using Ashmere.StoryEngine;
using Korvane.Sdk.Iap;
using Korvane.Sdk.UX.Globalization;

public sealed class ShopTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    private static PlayerModel Player => StoryManager.Instance.Player!;

    private static CommandPipeline Pipeline => StoryManager.Instance.Pipeline!;

    private static ShopProductController Shop => ShopHelpers.ShopProductController;

    [Fact]
    public void In_a_month_of_shopping_each_day_brings_new_limits_and_the_fair_comes_and_goes()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        Shop.ShopViewModel.RefreshSections();
        Assert.NotNull(Listed("LevelOffer10"));
        var (crates, fairs, apples) = (0, new HashSet<string>(), 0);
        for (var day = new DateTime(2027, 1, 20, 18, 0, 0, DateTimeKind.Utc); day < new DateTime(2027, 2, 20); day = day.AddDays(1))
        {
            clock.Set(day);
            Player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount = 10_000;
            Shop.ShopViewModel.RefreshSections();
            Assert.Equal(Shop.SectionList.Count, Shop.SectionList.Select(section => section.Id + section.EventId).Distinct().Count());
            Shop.OnPurchase(Listed("DailyCrate")!);
            Shop.ShopViewModel.RefreshSections();
            Assert.Null(Listed("DailyCrate"));
            crates++;
            for (; Listed("BogApples") is { } product; Shop.ShopViewModel.RefreshSections())
                Shop.OnPurchase(product);
            // The sixth costs more.
            apples += Listed("BogAppleLast") == null ? 0 : 1;
            Assert.Null(Listed("LevelOffer10"));
            fairs.UnionWith(Shop.ShopViewModel.ShopTabItems.Select(tab => tab.TabId));
            if (day.Day == 16 && day.Month == 2)
                Assert.Equal([ShopViewModel.ShopTabName], Shop.ShopViewModel.ShopTabItems.Select(tab => tab.TabId));
        }

        Assert.Equal((31, 31), (crates, apples));
        Assert.Equal([ShopViewModel.ShopTabName, "ThawFair"], fairs);
        Assert.Equal(31 * 6, Player.AwardedRewards.Count);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Nobody_finds_a_way_into_the_shop_before_its_lesson()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        foreach (var checkpoint in (string[])[Checkpoint.ShopTutorialCompleted, Checkpoint.TutorialIntroCompleted])
            Player.Checkpoints.Checkpoints.Remove(checkpoint);
        // It leaves open what the player has.
        StoryManager.Instance.BeginChapter<CardUpgradeFromCollectionTutorial>();
        GameRun.States.GlobalState!.DeepLinkController!.DeepLinkReceived("ashmere://shop");
        game.World.Find<MapHUD>()!.ShopButton.Clicked.Tell();
        game.Run(1);
        Assert.True(GameRun.IsOnMap);
        ShopUtil.OpenOutOfCurrencyPopup(CurrencyHelpers.SoftCurrency, withGoShop: true);
        Assert.False(game.Popup<ShopOutOfCurrencyPopup>().RightButton.Owner.Active);
    }

    /// <summary>He may have bought with it just before a power cut.</summary>
    [Fact]
    public void Whoever_comes_home_without_his_voucher_still_has_the_lessons_after_that_of_the_shop()
    {
        using var game = new GameRun(_folder, change: _ => FirstHour.Choose(isPlayed: false, isFollowed: true));
        game.EnterMap();
        Player.GetItem("TutorialCompletionToken")!.Amount = 0;
        StoryManager.Instance.MarkCheckpoint(Checkpoint.MapMarkersFirstTimeReveal);
        StoryManager.Instance.BeginChapter<FirstTimeMapMarkerRevealContextTutorial>();
        game.Run(2);
        StoryManager.Instance.Event(GameEvent.AdvanceSequence, null);
        game.Until(StoryManager.Instance.IsRunningChapter<PanContextTutorial>);
    }

    [Fact]
    public void Shelves_say_when_they_close()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        clock.Set(new(2027, 2, 12, 2, 0, 0, TimeSpan.Zero));
        var birthday = Section("Birthday")!;
        Assert.Equal((true, "Ends in 1\u00a0d 0\u00a0h"), (birthday.ShowSectionTimer, birthday.RemainingTimeText));
        // Tokens are earned until noon. The stalls stay two days longer.
        var fair = Section("ThawFair")!;
        var header = fair.Rows[0].Products[0];
        Assert.Equal(("Earn tokens for another 10\u00a0h 0\u00a0min", "Spend your tokens within 2\u00a0d 10\u00a0h."), (header.EventHookTimer, header.EventIsOverMessage));

        // Its banner keeps the row to itself also when nothing else as wide is left.
        Player.GetItem("GenericEventToken")!.Amount = 1000;
        for (; Listed("EventChest") is { } chest; Shop.ShopViewModel.RefreshSections())
            Shop.OnPurchase(chest);
        Assert.Equal("EventHeader", Assert.Single(fair.Rows[0].Products).ItemId);
        clock.Set(new(2027, 2, 14, 2, 0, 0, TimeSpan.Zero));
        Assert.Null(Section("Birthday"));
        Assert.Empty(game.Problems);

        static ShopSectionViewModel? Section(string id)
        {
            Shop.ShopViewModel.RefreshSections();
            return Shop.ShopViewModel.ShopTabItems.SelectMany(tab => tab.Sections).FirstOrDefault(section => section.Id == id);
        }
    }

    [Fact]
    public void A_purse_tells_what_the_player_gets_at_his_level_on_the_shelf_and_on_the_counter()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var purse = Shop.ShopViewModel.GetShopProductViewModel(Listed("SmallPurse")!)!;
        var first = purse.SingleContentAmount;
        Player.Level = 30;
        Shop.ShopViewModel.RefreshSections();
        var later = purse.SingleContentAmount;
        Player.Level = 60;
        Assert.Equal(3, new[] { first, later, new ShopConfirmationViewModel(purse, Player).Rows[0].Amount }.Distinct().Count());
    }

    [Fact]
    public void Chests_promise_perks_from_the_level_on_that_brings_some()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(3);
        var crate = Shop.ShopViewModel.GetShopProductViewModel(Listed("DailyCrate")!)!;
        Assert.Equal("Cards: heroes or weapons", new ShopConfirmationViewModel(crate, Player).Rows[^1].Name);
        Player.Level = 4;
        Assert.Equal("Cards: heroes, weapons or perks", new ShopConfirmationViewModel(crate, Player).Rows[^1].Name);
    }

    [Fact]
    public void Days_by_bike_tell_for_how_long_the_player_still_has_it()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        Player.ProductSubscriptions.Add(new(ProductSubscription.TolvarsBikeID) { ExpirationDate = Pipeline.Time + 3 * 24 * 3600 * 1000 - 5000 });
        Shop.ShopViewModel.RefreshSections();
        var days = new ShopConfirmationViewModel(Shop.ShopViewModel.GetShopProductViewModel(Listed("BikeWeek")!)!, Player).Rows[0];
        Assert.Equal("Yours for another 3\u00a0d 0\u00a0h", days.Note);
    }

    [Fact]
    public void The_offer_for_a_level_names_that_level_on_the_shelf_and_on_the_counter()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(20);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        foreach (var level in (int[])[10, 20])
        {
            Shop.ShopViewModel.RefreshSections();
            var offer = Shop.ShopViewModel.GetShopProductViewModel(Listed($"LevelOffer{level}")!)!;
            var words = Localization.Instance.GetText(offer.DescriptionKey);
            Assert.Contains($"level {level}", words);
            Assert.Equal(words, new ShopConfirmationViewModel(offer, Player).Description);
            // The next one comes when this one has gone.
            clock.Set(clock.GetUtcNow().AddDays(3));
        }
    }

    [Fact]
    public void Who_leaves_before_a_small_purchase_has_flown_to_its_counter_can_buy_again()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        Player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount = 10_000;
        GameRun.States.ApplyStateTransition("shop");
        game.Popup<ShopPopup>();
        Shop.OnPurchase(Listed("BogApples")!);
        Assert.True(Shop.RewardsPending);
        // The map gives whatever waits.
        GameRun.States.ApplyStateTransition("close");
        Pipeline.ExecuteCommand(new CollectRewardCommand(Player, 0, false));
        game.Until(() => !Shop.RewardsPending);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void What_was_paid_for_arrives_once_also_when_the_game_ends_in_between()
    {
        int gems;
        using (var game = Open())
        {
            game.EnterMap(5);
            gems = Player.GetItemAmount(CurrencyHelpers.HardCurrency);
            game.Until(() => Shop.SectionList.Exists(section => section.Id == "Gems") || Refresh());

            Buy(game, "Cancel");
            Refuse(game, "You changed your mind.");
            game.World.Use<TestStore>().Refusal = StorePurchaseFault.PaymentDeclined;
            Buy(game, "Buy");
            Refuse(game, "The payment was declined.");
            game.World.Use<TestStore>().Refusal = null;

            Buy(game, "Buy");
            game.Until(() => Player.DeliveredTransactions.Count == 1);
            game.Run(0.1f);
            // The power fails: whatever the game would still save is lost.
            game.World.Use<Folders>().Persistent = game.World.Use<Folders>().Temporary;
        }

        using (var game = Open())
        {
            game.Popup<WarningPopup>();
            game.Run(1);
            Assert.Single(Player.UncollectedIAPs);
            game.Tap("Collect");
            game.Popup<RewardPopup>();
            Pipeline.ExecuteCommand(new CollectRewardCommand(Player, 0, true));
            Assert.True(Player.GetItemAmount(CurrencyHelpers.HardCurrency) > gems);
            game.Run(2);
            Assert.Single(Player.DeliveredTransactions);
            Assert.Empty(Player.UncollectedIAPs);
            Assert.Empty(game.Problems);
        }
    }

    [Fact]
    public void Two_hundred_products_scroll_by_without_anything_being_built_anew()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        var apples = Ged.Instance.Get<ShopProduct>("BogApples");
        var copy = typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!;
        Ged.Instance.ShopProduct = [.. Ged.Instance.ShopProduct!, .. Enumerable.Range(0, 200).Select(i =>
        {
            var more = (ShopProduct)copy.Invoke(apples, null)!;
            more.Id += i;
            return more;
        })];
        Ged.Instance.Initialize();
        StateManager.Instance.ApplyStateTransition("shop");
        var popup = game.Popup<ShopPopup>();
        game.Run(2);
        Assert.True(Shop.ShopProductDataItemList.Count > 200);

        var shelves = popup.Owner.GetBelow<ScrollView>()!.Content!;
        var before = AllBelow(shelves).ToHashSet();
        Assert.True(before.Count > 2000);
        for (var i = 0; i < 60; i++)
        {
            shelves.AnchoredPosition += new Vector2(0, 400);
            game.World.Frame(1 / 30f);
        }

        Assert.True(before.SetEquals(AllBelow(shelves)));
        Assert.Empty(game.Problems);

        static IEnumerable<Transform> AllBelow(Transform node) => node.Children.SelectMany(child => AllBelow(child).Prepend(child));
    }

    public void Dispose() => GameRun.Delete(_folder);

    private GameRun Open() => new(_folder, change: build => build.EnableFakeStore = true);

    private static bool Refresh()
    {
        Shop.ShopViewModel.RefreshSections();
        return false;
    }

    private static ShopProduct? Listed(string id) => ShopHelpers.GetShopProductById(id)?.ShopProduct;

    /// <summary>Nothing was bought, and the player learns why, on the map as in the shop.</summary>
    private static void Refuse(GameRun game, string reason)
    {
        game.Until(() => Player.PendingIAPList.Count == 0);
        game.Run(1);
        Assert.Contains(game.Popup<IAPPopup>().Owner.GetAllBelow<UiText>(), text => text.Text == reason);
        game.Tap("All right");
        game.Until(() => !PopupManager.Instance.IsOpen<IAPPopup>());
        Assert.Empty(Player.UncollectedIAPs);
    }

    private static void Buy(GameRun game, string answer)
    {
        Shop.OnPurchase(Listed("GemsPouch")!);
        game.Popup<MessagePopup>();
        game.Run(1);
        game.Tap(answer);
    }
}
