namespace Ashmere.Tests;

using Ashmere.Tests.Guild;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;

public sealed class SafehouseTests
{
    private const int Given = 60;
    private const string Token = "SafehouseGunToken", Rescuee = "Rescuee";

    [Fact]
    public void A_safehouse_stands_and_is_paid_for_once_however_the_game_was_killed()
    {
        using var play = new OfflinePlay(new GuildGame());
        var player = new GuildPlayer(play).Start();
        player.Run(new CreateSharedRegionCommand(player.Model, "46920bcd"));
        player.Run(new Gift { Player = new(player.Model) });
        play.Settle();
        play.Pipeline.SaveModels();
        var regionId = play.SharedModels.Single(entry => entry.Value is SharedRegionModel).Key;

        for (var i = 0; i < 16; i++)
        {
            var region = (SharedRegionModel)play.SharedModels[regionId]!;
            if (region.Safehouses.Find(house => house.RescueeCount == 0) is { } empty)
                player.Run(new LeaveRescueesCommand(player.Model, regionId, empty, []));
            player.Run(new BuildSafehouseToRegionCommand(player.Model, regionId, 60 + i * 0.01, 24, Token, false));
            if (i % 2 == 0)
                play.Settle();
            play.Kill();

            player.Start();
            player.Run(new LoadRegionCommand(player.Model, regionId));
            play.Settle();
            region = (SharedRegionModel)play.SharedModels[regionId]!;
            Assert.Equal(Given, player.Model.GetItemAmount(Token) + region.Safehouses.Count);
            Assert.Equal(Given, player.Model.GetItemAmount(Rescuee) + region.Safehouses.Sum(house => house.RescueeCount));
            Assert.Equal(region.Safehouses.Count(house => house.RescueeCount > 0), player.Model.AwardedRewards.Count);
        }

        Assert.True(player.Model.AwardedRewards.Count > 3, $"Only {player.Model.AwardedRewards.Count} visits were kept.");
        Assert.Empty(play.Errors);
    }

    private sealed class Gift : ModelCommand
    {
        public ModelRef<PlayerModel> Player = null!;

        public override void Execute(ModelCommandContext context)
        {
            Player.Ref.Inventory.RemoveAll(item => item.Id is Token or Rescuee);
            Player.Ref.Inventory.AddRange([new ItemModel { Id = Token, Amount = Given }, new ItemModel { Id = Rescuee, Amount = Given }]);
        }
    }
}
