namespace Ashmere.Tests;

using Ashmere.Client.Services;
using Ashmere.States;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

public sealed class NewsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    [Fact]
    public void What_was_read_stays_read_and_news_come_in_their_order()
    {
        using (var game = new GameRun(_folder))
        {
            game.EnterMap();
            WaitForNews(game);
            DeviceClock.Source = Clock(game);
            Assert.Equal(["Cup2", "GoodEvening"], GameRun.States.GlobalState!.NewsItemController.GetCurrentNews().Select(news => news.Id));
            game.World.Find<UX.NewsButton>()!.OnClick();
            Assert.Equal("Canal Cup", game.Popup<NewsArticle>().TitleLabel.Text);
            game.Run(1);
        }

        using (var game = new GameRun(_folder))
        {
            game.EnterMap();
            WaitForNews(game);
            DeviceClock.Source = Clock(game);
            Assert.Equal([true, false], GameRun.States.GlobalState!.NewsItemController.GetCurrentNews().Select(news => GameRun.States.GlobalState!.NewsItemController.HasSeenNews(news.Id)));
            Assert.Empty(game.Problems);
        }
    }

    [Fact]
    public void Links_lead_to_a_shelf_of_the_shop_and_to_a_piece_of_news()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(5);
        WaitForNews(game);
        game.Run(2);
        var links = GameRun.States.GlobalState!.DeepLinkController!;
        links.DeepLinkReceived("ashmere://news/0/GoodEvening");
        Assert.Equal("Good evening", game.Popup<NewsArticle>().TitleLabel.Text);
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

    public void Dispose() => GameRun.Delete(_folder);

    private static void WaitForNews(GameRun game) => game.Until(() => GameRun.States.GlobalState!.NewsItemController.NewsItems.Length > 0);

    private static ScriptClock Clock(GameRun game)
    {
        var clock = new ScriptClock(game.World.Clock);
        clock.Set(new DateTimeOffset(2027, 3, 6, 12, 0, 0, TimeSpan.Zero));
        return clock;
    }
}
