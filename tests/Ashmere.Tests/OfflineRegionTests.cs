using Ashmere.Model;

namespace Ashmere.Tests;

public sealed class OfflineRegionTests : IDisposable
{
    private const string Region = "47a851";

    private readonly string _folder = Directory.CreateTempSubdirectory("regions").FullName;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void A_region_is_founded_once_and_found_again_after_a_restart()
    {
        Guid founded;
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            var pipeline = GameRun.States.GlobalState!.Pipeline!;
            pipeline.OnSharedModel += (id, _) => founded = id;
            founded = Guid.Empty;
            pipeline.ExecuteCommand(new CreateSharedRegionCommand(GameRun.States.GlobalState.Player!, Region));
            first.Until(() => founded != Guid.Empty);
        }

        using var second = new GameRun(_folder);
        second.EnterMap();
        var state = GameRun.States.GlobalState!;
        RegionDiscovery[]? found = null;
        state.Pipeline!.GetDiscoverable<RegionDiscovery>([Region], records => found = records);
        second.Until(() => found != null);
        Assert.Equal(founded, Assert.Single(found!).SafeHouseBrokerId);

        SharedRegionModel? region = null;
        state.Pipeline.OnSharedModel += (_, model) => region = model as SharedRegionModel;
        state.Pipeline.ExecuteCommand(new LoadRegionCommand(state.Player!, founded));
        second.Until(() => region != null);
        Assert.Equal(Region, region!.Region);
        Assert.Empty(second.Problems);
    }
}
