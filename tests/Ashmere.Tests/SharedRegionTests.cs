namespace Ashmere.Tests;

using Ashmere.Map;
using Ashmere.StoryEngine;

/// <summary>What players built in a region, in the running game.</summary>
public sealed class SharedRegionTests : IDisposable
{
    private const string Region = "46920bcd";

    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly List<SharedRegionModel?> _loaded = [];

    private static GlobalState Global => GameRun.States.GlobalState!;

    private static TopFeed Feed => PopupManager.Instance.GetFromCache<MessageFeedPopup>()!.TopFeed;

    private static SharedRegionController Controller => Global.MapSessionState.SharedRegionController!;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void A_region_is_founded_once_and_found_again_with_all_that_stands_in_it()
    {
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            Load(first, 2);
            Assert.Same(_loaded[0], _loaded[1]);

            var built = 0;
            Controller.BuildableBuilt += () => built++;
            Global.Pipeline.ExecuteCommand(new Build { Region = Controller.GetSharedRegionBrokerId(Region) });
            first.Until(() => built == 1);
            Assert.Single(_loaded[0]!.Baits);
            Assert.Empty(first.Problems);
        }

        _loaded.Clear();
        using var second = new GameRun(_folder);
        second.Until(() => GameRun.IsOnMap);
        Load(second, 1);
        Assert.Single(_loaded[0]!.Baits);
        Assert.Same(_loaded[0], Controller.GetSharedRegion(Controller.GetSharedRegionBrokerId(Region)));

        // It goes with the player, and comes back.
        Controller.CleanupSharedRegions(new GeoCoordinates(24.97, 60.17), 1500, Global.Player!);
        Assert.NotNull(Controller.GetSharedRegion(Controller.GetSharedRegionBrokerId(Region)));
        Controller.CleanupSharedRegions(new GeoCoordinates(25.1, 60.17), 1500, Global.Player!);
        Assert.Null(Controller.GetSharedRegion(Controller.GetSharedRegionBrokerId(Region)));
        Load(second, 1);
        Assert.Single(_loaded[1]!.Baits);
        Assert.False(Controller.HasUnavailableRegionBrokers());

        Controller.SetAllowLoad(false);
        Load(second, 1);
        Assert.Null(_loaded[2]);
        Assert.Empty(second.Problems);
    }

    [Fact]
    public void The_map_hears_of_the_guilds_rally_flags()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        Guid guild = default;
        Global.Pipeline.OnSharedModel += (id, model) => guild = model is GuildModel ? id : guild;
        Global.Pipeline.ExecuteCommand(new FoundGuild());
        game.Until(() => guild != default);

        var built = 0;
        Controller.BuildableBuilt += () => built++;
        Global.Pipeline.ExecuteCommand(new RaiseFlag { Guild = guild });
        game.Until(() => built == 1);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Whoever_leaves_the_map_at_a_flare_comes_back_to_it()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(9);
        var guilds = Global.GuildController;
        guilds.CreateNewGuild("Saltgate Owls", "", "OWL", 0, 0, 0, 0, true);
        game.Until(() => guilds.GuildState == GuildState.Normal);
        var hour = (long)TimeSpan.FromHours(1).TotalMilliseconds;
        Global.Pipeline.ExecuteCommand(new RaiseFlag
        {
            Guild = guilds.GuildId,
            Flag = new RallyFlagModel(11.5, 48.2, "RallyFlag", "", Guid.Empty, guilds.GuildId, Region, "", "", Global.Pipeline.Time, hour),
        });
        game.Until(() => guilds.GetRallyFlags().Count == 1);
        guilds.SetCurrentRallyFlag(guilds.GetRallyFlags()[0]);
        guilds.MoveToCurrentRallyFlagLocation();

        Global.DialogueData = new DialogueData("", "map");
        GameRun.States.ApplyStateTransition("dialogue");
        game.Until(() => !GameRun.IsOnMap);
        game.Until(() => GameRun.IsOnMap);
        Assert.True(Global.LocationService.IsRallyFlagLocation);
        Assert.Equal(48.2, StoryManager.Instance.MapController!.GetPlayerLocation().Latitude, 0.001);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Who_comes_back_to_a_region_that_could_not_be_had_gets_an_answer()
    {
        string id;
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            Load(first, 1);
            id = Controller.GetSharedRegionBrokerId(Region).ToString();
        }

        var files = Directory.GetFiles(_folder, $"*{id}*", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        Array.ForEach(files, File.Delete);
        using var second = new GameRun(_folder);
        second.Until(() => GameRun.IsOnMap);
        for (var visit = 0; visit < 2; visit++)
        {
            Load(second, 1);
            Assert.Null(_loaded[^1]);
            Assert.True(Controller.HasUnavailableRegionBrokers());
            // Once for each time that the map is entered.
            if (visit == 0)
                second.Until(() => Feed.ShownMessages is [{ MessageType: MessageType.HeavyTraffic, Sticky: true }]);
            Controller.UnloadSharedRegion(Region, Global.Player!);
            Assert.False(Controller.HasUnavailableRegionBrokers());
        }

        // Any region that comes tells that the line is free again.
        Controller.LoadSharedRegion("46920bc5", Global.Player!, _loaded.Add);
        second.Until(() => _loaded[^1] != null && Feed.ShownMessages.Count == 0);
    }

    private void Load(GameRun game, int times)
    {
        var all = _loaded.Count + times;
        for (var i = 0; i < times; i++)
            Controller.LoadSharedRegion(Region, Global.Player!, _loaded.Add);
        game.Until(() => _loaded.Count == all);
    }

    private sealed class Build : ModelCommand, IReadOnlyModelCommand
    {
        public Guid Region;

        public override void Execute(ModelCommandContext context) => context.PublishCommand(Region, new BuildBaitToRegionSharedCommand
        {
            Bait = new BaitModel(24.94, 60.17, Guid.Empty, "BaitEasy", null, context.Time, DifficultyLevel.Easy),
            CurrentTime = context.Time,
        });
    }

    private sealed class FoundGuild : ModelCommand, IReadOnlyModelCommand
    {
        public override void Execute(ModelCommandContext context) => context.CreateSharedModel(new GuildModel());
    }

    private sealed class RaiseFlag : ModelCommand, IReadOnlyModelCommand
    {
        public Guid Guild;
        public RallyFlagModel Flag = new();

        public override void Execute(ModelCommandContext context) =>
            context.PublishCommand(Guild, new BuildRallyFlagForGuildSharedCommand { RallyFlag = Flag });
    }
}
