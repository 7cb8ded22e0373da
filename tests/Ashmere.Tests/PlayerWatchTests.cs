namespace Ashmere.Tests;

public sealed class PlayerWatchTests
{
    [Fact]
    public void A_screen_that_changes_the_player_by_itself_is_noticed()
    {
        using var game = new GameRun();
        game.EnterMap();
        var player = GameRun.States.GlobalState!.Player!;
        // In some frames the game itself has commands to carry out.
        var noticed = Assert.ThrowsAny<Exception>(() =>
        {
            for (var i = 0; i < 50; i++)
            {
                game.World.Use<MainThread>().Post(() => player.Inventory[0].Amount++);
                game.Run(0.05f);
            }
        });
        Assert.Contains("without a command", noticed.Message);
        game.Run(1);
    }
}
