namespace Ashmere.Model.Tests;

public sealed class SetupNewPlayerCommandTests
{
    [Fact]
    public void A_new_player_can_play_at_once()
    {
        var game = TestGame.Start();
        var player = game.Player;

        Assert.Equal(1, player.Level);
        Assert.Equal("Ada", player.Info!.PlayerName);
        Assert.Equal(TestGame.PublicId, player.Info.PlayerId);
        Assert.Equal("FI", player.Country);
        Assert.Equal(20, game.Count("Ammo"));
        Assert.NotNull(player.GetCurrentWeaponItem());
        Assert.NotNull(player.GetCurrentCompanionItem());
        Assert.Equal("Grenade", player.CurrentThrowableId);
        Assert.NotNull(player.ShopModelRef?.Ref);
        Assert.Contains(game.Platform.Calls, call => call.StartsWith("DiscoveryService.SaveDiscoverable("));
        Assert.Equal(game.State(), TestGame.Start().State());
    }
}
