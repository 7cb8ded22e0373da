namespace Ashmere.Tests;

using Korvane.Sdk.Tests.ModelFramework;
using Vexo.Sdk;

/// <summary>The game's own data, as it is shipped, lets a new player begin.</summary>
public sealed class NewPlayerTests
{
    [Fact]
    public void A_new_player_starts_with_the_shipped_game_data()
    {
        var platform = new TestPlatform { Time = 1800000000000 };
        platform.Answers["CreateSessionContext.Identification"] = new IdentificationDescriptor { PublicId = Guid.NewGuid() };
        var game = new Game();
        var session = (GameManager)game.CreateSession(platform.Create<ICreateSessionContext>());
        Assert.Equal(27, game.ContentDefinitions.Length);
        foreach (var definition in game.ContentDefinitions)
        {
            var path = definition.Type.Replace("[]", "");
            var file = Path.Combine(AppContext.BaseDirectory, "StreamingAssets", path);
            if (File.Exists(file))
                session.ContentManager.ConsumeContent(File.ReadAllBytes(file), definition.Type, path);
        }
        session.LoadPrimaryModel<IPrimaryModel>(null);
        var player = (PlayerModel)session.Primary;

        session.ExecuteCommand(platform.Context, new SetupNewPlayerCommand(player, new PlayerInfoDiscovery { PlayerName = "Ada" }, "FI", 1));
        session.ExecuteCommand(platform.Context, new InitFeatureAccessibilityCommand(player));
        session.ExecuteCommand(platform.Context, new RefreshPlayerCommand(player, 1));

        var ged = session.ContentManager.GetContent<Ged>("BinaryMultipartGameDataMain");
        Assert.All(
            [player.GetCurrentWeaponItem(), player.GetCurrentCompanionItem(), player.GetCurrentThrowableItem()],
            Assert.NotNull);
        Assert.True(player.GetItemAmount(CurrencyHelpers.Ammo) > 0 && player.GetItem(CurrencyHelpers.XP) != null);
        Assert.True(player.GetCurrentPowerLevel(ged) >= 1);
        Assert.True(ged.StorylineLookup.MissionCount > 0 && ged.TournamentLookup.Tournaments.Count > 0);
        Assert.Equal(ged.ShopSections.OrderBy(section => section.Order), ged.ShopSections);
        Assert.DoesNotContain(platform.Calls, call => call.Contains("LoggingService.Warn") || call.Contains("LoggingService.Error"));
    }
}
