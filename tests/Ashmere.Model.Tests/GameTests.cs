namespace Ashmere.Model.Tests;

using System.Text;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Tests.ModelFramework;
using Vexo.Sdk;

public sealed class GameTests
{
    [Theory]
    [InlineData("""{"QuestId":"a"}{"QuestId":"b"}""")]
    [InlineData("""  [{"QuestId":"a"}, {"QuestId":"b"}]""")]
    [InlineData("", 0)]
    public void Lists_are_read_with_and_without_brackets(string json, int count = 2)
    {
        var definition = new Game().ContentDefinitions.Single(definition => definition.Type == "PlatformAchievement[]");
        var achievements = (PlatformAchievement[])definition.Deserialize(Encoding.UTF8.GetBytes(json), null!);
        Assert.Equal(new[] { "a", "b" }.Take(count), achievements.Select(achievement => achievement.QuestId));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_session_begins_with_an_empty_player(bool disableAnalytics)
    {
        var platform = new TestPlatform();
        platform.Answers["CreateSessionContext.Identification"] = new IdentificationDescriptor { PublicId = TestGame.PublicId };
        var game = new Game(disableAnalytics);
        var session = (GameManager)game.CreateSession(platform.Create<ICreateSessionContext>());
        session.LoadModel(null, null);

        Assert.Equal(0, Assert.IsType<PlayerModel>(session.Primary).Level);
        Assert.Equal(!disableAnalytics, session.AnalyticsManager.Enabled);
        Assert.Equal(["Currencies", "Collectibles", "Consumables", "Subscriptions", "Storyline"], session.SupportViews);
        Assert.Contains("\"GroupRank\":\"None\"", Encoding.UTF8.GetString(session.BuildSupportSearchIndex(null)!));
        Assert.Throws<NotSupportedException>(() => game.CreateSession((CreateSessionContext)null!));
    }
}
