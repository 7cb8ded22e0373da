namespace Ashmere.Tests.Guild;

using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>The game's rules on its own data, with all features open, for many players at once.</summary>
internal sealed class GuildGame : IGameEntryPoint2
{
    private const string GameData = "BinaryMultipartGameDataMain";

    public static Ged Data { get; } = ReadData();

    private static readonly ContentDefinition[] s_contents =
    [
        new() { Type = GameData, Deserialize = (_, _) => Data },
        Record<Model.GuildDiscovery>(),
        Record<PlayerInfoDiscovery>(),
    ];

    public IGameSession CreateSession(ICreateSessionContext context)
    {
        var game = new GameManager(
            new JsonSerializer(), s_contents, [], new SupportSearchIndexDefinition(), () => new PlayerModel(), context, null);
        game.AnalyticsManager.Enabled = false;
        game.ContentManager.ConsumeContent([], GameData, GameData);
        return game;
    }

    public IGameSession CreateSession(CreateSessionContext context) => throw new NotSupportedException();

    private static Ged ReadData()
    {
        var data = Game.ReadGameData(name => File.ReadAllBytes(Path.Combine(GameRun.Shipped, name)));
        data.FeatureUnlocks!.Clear();
        data.Initialize();
        return data;
    }

    private static ContentDefinition Record<T>() where T : class =>
        new() { Type = typeof(T).Name, Deserialize = (data, _) => new JsonSerializer().Deserialize<T>(data)! };
}
