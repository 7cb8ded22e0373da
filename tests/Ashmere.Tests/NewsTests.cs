namespace Ashmere.Tests;

public sealed class NewsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    [Fact]
    public void What_was_read_stays_read_and_news_come_in_their_order()
    {
        using (var game = new GameRun(_folder))
        {
            game.EnterMap(17);
            WaitForNews(game);
            DeviceClock.Source = Clock(game, new(2027, 3, 6, 12, 0, 0, TimeSpan.Zero));
            Assert.Equal(["CanalCup2027.1", "GoodEvening"], GameRun.States.GlobalState!.NewsItemController.GetCurrentNews().Select(news => news.Id));
            game.World.Find<AshCarouselFeedController>()!.Refresh();
            game.Run(1);
            var cup = Item(game, "CanalCup2027.1");
            var compass = game.Popup<MapHUD>().MapOrientationButton.Get<UiGroup>()!;
            Assert.Equal(1, compass.Alpha);
            cup.OpenItem();
            game.Run(1);
            Assert.True(cup.IsOpen);
            // The buttons that made room stand there.
            Assert.Equal(0, compass.Alpha);
            Assert.StartsWith("From Mar 12, 2027.", cup.FeedItemViewModel.News!.Description);

            // Closed again, it makes room for what is still unread.
            cup.OpenItem();
            game.Run(2);
            Assert.Equal((0, 1, 1), (cup.Get<UiGroup>()!.Alpha, Item(game, "GoodEvening").Get<UiGroup>()!.Alpha, compass.Alpha));

            // Whoever leaves the map while something opens finds nothing in his way when he comes back.
            Item(game, "GoodEvening").OpenItem();
            game.Run(0.1f);
            game.Popup<MapHUD>().Initialize(GameRun.States.GlobalState!, GameRun.States.CurrentState!.GetParent<MapState>().Controller!);
            game.Run(1);
            var feed = game.World.Find<CarouselFeedController>()!;
            Assert.True(feed is { IsAtRest: true, IsDarkening: false });
        }

        using (var game = new GameRun(_folder))
        {
            game.EnterMap(17);
            WaitForNews(game);
            DeviceClock.Source = Clock(game, new(2027, 3, 6, 12, 0, 0, TimeSpan.Zero));
            Assert.Equal(
                [true, false],
                GameRun.States.GlobalState!.NewsItemController.GetCurrentNews().Select(news => GameRun.States.GlobalState!.NewsItemController.HasSeenNews(news.Id)));
            Assert.Empty(game.Problems);
        }
    }

    [Fact]
    public void The_end_of_a_fair_tells_when_the_stalls_pack_up()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(17);
        WaitForNews(game);
        DeviceClock.Source = Clock(game, new(2027, 2, 11, 12, 0, 0, TimeSpan.Zero));
        Assert.Equal("ThawFair", Fair()?.Id);
        DeviceClock.Source = Clock(game, new(2027, 2, 13, 12, 0, 0, TimeSpan.Zero));
        Assert.Equal("The stalls pack up on Feb 14, 2027.", new NewsViewModel(Fair()!, GameRun.States.GlobalState!.Player!).Description);
        Assert.Empty(game.Problems);

        static NewsItem? Fair() => GameRun.States.GlobalState!.NewsItemController.GetCurrentNews().Find(news => news.EventId == "ThawFair");
    }

    [Fact]
    public void Another_language_is_spoken_at_once_by_news_and_numbers_and_for_who_has_no_name()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(17);
        WaitForNews(game);
        game.Run(2);
        var coins = game.Popup<MainHUD>().CurrencyHuds.Find(hud => hud.CurrencyId == CurrencyHelpers.SoftCurrency)!;
        coins.Refresh(12_345, 0);
        game.Until(() => coins.Amount!.Text == "12,345");
        var feed = game.World.Find<CarouselFeedController>()!;
        foreach ((var language, var amount, var title, var you) in (ReadOnlySpan<(string, string, string, string)>)
            [("de-DE", "12.345", "Hallo", "Du"), ("en-US", "12,345", "Hello", "You")])
        {
            Korvane.Sdk.UX.Globalization.Localization.Instance.ChangeLanguage(language);
            game.Until(() => coins.Amount!.Text == amount && feed.Owner.GetAllBelow<CarouselFeedItem>().Exists(item => item.FeedItemViewModel.News?.NewsItem.Title == title));
            Assert.Equal(you, game.Popup<MainHUD>().PlayerNameLabel.Text);
        }

        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Links_lead_to_a_shelf_of_the_shop_and_to_a_piece_of_news()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(8);
        WaitForNews(game);
        game.Run(2);
        var links = GameRun.States.GlobalState!.DeepLinkController!;
        links.DeepLinkReceived("ashmere://news/0/GoodEvening");
        game.Run(1);
        var news = Item(game, "GoodEvening");
        Assert.True(news.IsOpen);
        game.World.Find<CarouselFeedController>()!.MviControl.ViewModel!.Event("OnReadFullArticleButtonClicked", news.FeedItemViewModel, null);
        Assert.Equal("Hello", game.Popup<NewsArticle>().TitleLabel.Text);
        game.Run(1);
        // It waits until nothing covers the map.
        links.DeepLinkReceived("ashmere://shop/Shop/Coins");
        Assert.Single(links.PendingDeeplinks);
        game.Popup<NewsArticle>().OnClickClose();
        game.Run(1);
        links.ShowPendingDeepLink();
        var shop = game.Popup<ShopPopup>();
        game.Run(2);
        Assert.True(shop.Owner.GetBelow<ScrollView>()!.Content!.AnchoredPosition.Y > 500);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void One_panel_is_open_at_a_time_and_the_others_make_room()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(17);
        WaitForNews(game);
        game.Run(2);
        CarouselFeedItem news = Item(game, "GoodEvening"), offer = Item(game, "LevelOffer10");
        var feed = game.World.Find<CarouselFeedController>()!;
        var rest = Heights();
        news.OpenItem();
        Assert.Equal(rest, Heights());
        game.Run(1);
        Assert.True(Heights()[1] < rest[1] - 300);
        // A tap in the middle of a movement waits for its end.
        offer.OpenItem();
        game.Run(0.1f);
        news.OpenItem();
        game.Run(1);
        Assert.Equal((false, true, offer), (news.IsOpen, offer.IsOpen, feed.SingleOpen));
        Assert.Equal(rest[1], Heights()[1], 1f);
        // It stays open in a window of another size.
        game.World.Use<Screen>().Size = new(2560, 1080);
        game.Run(1);
        Assert.True(offer.IsOpen);
        offer.OpenItem();
        game.Run(1);
        Assert.True(feed.IsAtRest);
        Assert.Equal(rest, Heights());
        Assert.True(GameRun.States.GlobalState!.PromoItemController.HasSeenPromo("LevelOffer10"));
        Assert.Empty(game.Problems);

        float[] Heights() => [.. feed.Column.Owner.GetAllBelow<CarouselFeedCategory>().Select(category => MathF.Round(category.Rect.AnchoredPosition.Y))];
    }

    [Fact]
    public void After_a_fight_an_offer_opens_by_itself()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(17);
        WaitForNews(game);
        game.Run(2);
        var session = GameRun.States.GlobalState!;
        // Only what costs less than usual is worth a sign on the map.
        Assert.All(session.PromoItemController.PromoItems, promo => Assert.True(Ged.Instance.Get<ShopProduct>(promo.ShopProductId!).DiscountPercentage > 0));
        session.MapSessionState.ShowPromoAfterCombat = true;
        session.PromoItemController.OnPromoItemsLoaded([.. session.PromoItemController.PromoItems]);
        game.Run(2);
        Assert.True(Item(game, "LevelOffer10").IsOpen);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_published_picture_has_its_own_height_but_for_the_words_and_for_who_reads_already()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(17);
        WaitForNews(game);
        game.Run(2);
        var item = Item(game, "GoodEvening");
        var news = item.FeedItemViewModel.News!.NewsItem;
        news.ImageUrl = "picture.png";
        var published = new SpriteData { Name = $"{news.Title}-ImageUrl" };
        SpriteDefinitions.Instance.DownloadedSprites.Add(published);
        var words = Open();
        Assert.Equal(words + 900, Open(1032, 900), 1f);
        Assert.Equal(words + 136, Open(3000, 100), 1f);
        Assert.Equal(1320, Open(600, 1600), 1f);
        Assert.Empty(game.Problems);

        // The next one arrives while somebody reads.
        float Open(int width = 0, int height = 0)
        {
            published.Icon = width == 0 ? null : new Sprite(new Picture(width, height));
            item.OpenItem();
            game.Run(1);
            var before = item.MeasurePanel();
            published.Icon = new Sprite(new Picture(100, 50));
            game.World.Find<CarouselFeedController>()!.MviControl.ViewModel!.MarkDirty();
            game.Run(1);
            Assert.Equal((true, before), (item.IsOpen, item.MeasurePanel()));
            item.OpenItem();
            game.Run(1);
            return before;
        }
    }

    [Fact]
    public void Each_thing_of_a_gift_says_what_it_is()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(8);
        var (player, id) = (GameRun.States.GlobalState!.Player!, Guid.NewGuid());
        player.GiveItemSupportMessages.AddRange([new(id, "SoftCurrency", 200, ""), new(id, "HardCurrency", 7, "")]);
        game.World.Find<AshCarouselFeedController>()!.Refresh();
        foreach (var (item, amount, words) in (ReadOnlySpan<(string, int, string)>)[("SoftCurrency", 200, "200 Coins"), ("HardCurrency", 7, "7 Gems")])
        {
            var before = player.GetItemAmount(item);
            game.Until(() => Gifts().Exists(gift => gift.Message.EndsWith(words, StringComparison.Ordinal)));
            Assert.Single(Gifts()).Event("OnButtonClick", null, null);
            Assert.Equal(before + amount, player.GetItemAmount(item));
        }

        game.Until(() => Gifts().Count == 0);
        Assert.Empty(game.Problems);

        List<PlayerSupportViewModel> Gifts() =>
            [.. game.World.Find<CarouselFeedController>()!.Owner.GetAllBelow<CarouselFeedItem>().Select(item => item.FeedItemViewModel.Support).OfType<PlayerSupportViewModel>()];
    }

    public void Dispose() => GameRun.Delete(_folder);

    private static CarouselFeedItem Item(GameRun game, string id) =>
        game.World.Find<CarouselFeedController>()!.Owner.GetAllBelow<CarouselFeedItem>().Single(item => item.FeedItemViewModel.Id == id);

    private static void WaitForNews(GameRun game) => game.Until(() => GameRun.States.GlobalState!.NewsItemController.NewsItems.Length > 0);

    private static ScriptClock Clock(GameRun game, DateTimeOffset time)
    {
        var clock = new ScriptClock(game.World.Clock);
        clock.Set(time);
        return clock;
    }
}
