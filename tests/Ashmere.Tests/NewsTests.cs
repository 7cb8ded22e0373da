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
            DeviceClock.Source = Clock(game);
            Assert.Equal(["Cup2", "GoodEvening"], GameRun.States.GlobalState!.NewsItemController.GetCurrentNews().Select(news => news.Id));
            game.World.Find<UX.NewsButton>()!.OnClick();
            Assert.Equal("Canal Cup", game.Popup<NewsArticle>().TitleLabel.Text);
            game.Run(1);
        }

        using (var game = new GameRun(_folder))
        {
            game.EnterMap();
            DeviceClock.Source = Clock(game);
            Assert.Equal([true, false], GameRun.States.GlobalState!.NewsItemController.GetCurrentNews().Select(news => GameRun.States.GlobalState!.NewsItemController.HasSeenNews(news.Id)));
            Assert.Empty(game.Problems);
        }
    }

    public void Dispose() => GameRun.Delete(_folder);

    private static ScriptClock Clock(GameRun game)
    {
        var clock = new ScriptClock(game.World.Clock);
        clock.Set(new DateTimeOffset(2027, 3, 6, 12, 0, 0, TimeSpan.Zero));
        return clock;
    }
}
