namespace Ashmere.Tests;

using Korvane.Engine;

public sealed class PlayerWatchTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void A_screen_that_changes_the_player_by_itself_is_noticed()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var player = GameRun.States.GlobalState!.Player!;
        game.World.Use<MainThread>().Post(() => player.Inventory[0].Amount++);
        Assert.Contains("without a command", Assert.ThrowsAny<Exception>(() => game.Run(0.1f)).Message);
        game.Run(1);
    }
}
