/*
 * Builds game data and a fresh player for running rules in a test. Build reads the data first,
 * because ResetPlayer takes the starting items from it; a later ResetPlayer replaces the player
 * and keeps the data. The data also becomes the shared Ged.Instance, so building a state changes
 * what other code reads there.
 */
namespace Ashmere.Test;

using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>The game data and a new player, to run the game's rules without a session.</summary>
public sealed class MockState
{
    private static readonly ILog s_log = LogManager.GetLogger<MockState>();

    public Ged Ged { get; private init; } = null!;

    public PlayerModel PlayerModel { get; private set; } = null!;

    public MockAnalytics MockAnalytics { get; } = new();

    public static MockState Build()
    {
        var state = new MockState { Ged = BuildGed() };
        state.ResetPlayer();
        return state;
    }

    /// <summary>As it was packaged with the game.</summary>
    public static Ged BuildGed()
    {
        var packaged = World.Current.Use<Folders>().Packaged;
        return Ged.Instance = Game.ReadGameData(name => File.ReadAllBytes(Folders.PathBelow(packaged, name)));
    }

    public PlayerModel ResetPlayer()
    {
        var player = new PlayerModel { Level = 1, ShopModelRef = new DynamicModelRef<ShopModel>(new ShopModel()) };
        // A row with variants gives one of them at random, so two resets can differ; a row without
        // gives its own id. Without rows the inventory stays empty.
        foreach (var row in Ged.StartupItem ?? [])
            player.Inventory.Add(new ItemModel
            {
                Id = row.Variant is { Count: > 0 } variants ? variants[Random.Shared.Next(variants.Count)].VariantId : row.Id, Amount = row.Amount, Level = 1
            });

        // The seed is the hash of a new id at each reset, so the log line is the only trace of
        // which seed a run had.
        var mission = Guid.NewGuid().ToString();
        s_log.Warn(() => $"Initializing new MissionEndGachaRandom with dummy mission Id: {mission}");
        player.MissionEndGachaRandom = new RandomModel(mission.GetFnv1aHashCode());
        return PlayerModel = player;
    }
}
