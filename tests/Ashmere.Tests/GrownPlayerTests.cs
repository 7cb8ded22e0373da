namespace Ashmere.Tests;

using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;

public sealed class GrownPlayerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void A_grown_player_is_one_who_could_have_played_so_far()
    {
        using (var game = new GameRun(_folder))
            game.EnterMap(12);
        using var later = new GameRun(_folder);
        later.EnterMap();
        var player = GameRun.States.GlobalState!.Player!;
        Assert.Equal(12, player.Level);
        Assert.False(player.HasPendingLevelUps(Ged.Instance));
        Assert.InRange(PlayerModelHelpers.GetPowerLevel(player, Ged.Instance), 5, 15);
        Assert.True(player.GetItemAmount(CurrencyHelpers.SoftCurrency) > 0);
        Assert.Empty(later.Problems);
    }
}
