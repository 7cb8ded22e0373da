namespace Ashmere.Model.Tests;

using System.Text;
using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;
using Korvane.Sdk.Tests.ModelFramework;

/// <summary>A running session of one player on <see cref="TestData"/>.</summary>
public sealed class TestGame
{
    public static readonly Guid PublicId = new("a3f00000-0000-0000-0000-000000000001");

    private static readonly JsonSerializer s_serializer = new();

    private long _time;

    /// <param name="saved">What <see cref="Save"/> returned; null for a new player.</param>
    /// <param name="publicId">Null for <see cref="PublicId"/>.</param>
    /// <param name="migrations">What a backend has, and the game without one has not.</param>
    public TestGame(
        Ged ged, Dictionary<string, byte[]>? saved = null, Guid? publicId = null, IModelMigrationService? migrations = null)
    {
        Ged = ged;
        var contents = new Dictionary<string, object>
        {
            ["BinaryMultipartGameDataMain"] = ged,
            ["RewardedAdConfiguration"] = RewardedAds,
            ["FeatureAccessibilityConfig"] = FeatureAccess,
            ["QuestsContent"] = QuestCategories,
            ["BattlePassConfig"] = BattlePasses,
        };
        var contentManager = new ContentManager(
            [.. contents.Select(content => new ContentDefinition { Type = content.Key, Deserialize = (_, _) => content.Value })],
            null);
        foreach (var type in contents.Keys)
            contentManager.ConsumeContent([], type, type);

        Models = new ModelManager(s_serializer, () => new PlayerModel(), contentManager, new ModelAnalyticsManager(), migrations);
        Models.SetPublicId(publicId ?? PublicId);
        Models.LoadPrimaryModel<IPrimaryModel>(saved?[""]);
        foreach (var (id, data) in saved ?? [])
            if (id != "")
                Models.LoadModel(id, data);
        Time = 100 * TestData.DayMs;
    }

    public Ged Ged { get; }

    public ModelManager Models { get; }

    public TestPlatform Platform { get; } = new();

    public PlayerModel Player => (PlayerModel)Models.Primary;

    public long Time
    {
        get => _time;
        set => Platform.Time = _time = value;
    }

    public RewardedAdConfiguration[] RewardedAds { get; } =
        [new() { AvailabilityHourInLocalTime1 = 8, GachaId1 = "Video", AvailabilityHourInLocalTime3 = 20, GachaId3 = "Video" }];

    public FeatureAccessibilityConfig[] FeatureAccess { get; } =
        [new() { Items = [new() { CheckpointToBePassed = "Open" }, new() { CheckpointToBePassed = "" }] }];

    public QuestsContent[] QuestCategories { get; } = [new() { Content = [] }];

    public BattlePassConfig[] BattlePasses { get; } =
        [new() { Id = "None", ProgressItemId = "None", _validTo = 1 }, new() { Id = "Never", ProgressItemId = "Never", _validTo = 1 }];

    /// <summary>A player who has been set up.</summary>
    public static TestGame Start(Action<Ged>? change = null) => Start(new TestGame(TestData.Create(change)));

    public static TestGame Start(TestGame game)
    {
        game.Run(new SetupNewPlayerCommand(game.Player, new PlayerInfoDiscovery { PlayerName = "Ada" }, "FI", 7));
        return game;
    }

    /// <summary>Executes the command and returns it as it travels to the backend.</summary>
    public byte[] Run(IModelCommand command) => Models.ExecuteCommand(Platform.Context, command);

    public void Run(byte[] command) => Models.ExecuteCommand(Platform.Context, command, allowTrusted: false);

    public void Run(Action<ModelCommandContext> action) => Run(new ActionCommand { Action = action });

    /// <summary>Gives items past their caps.</summary>
    public void Give(string id, int amount, int level = 1) => Run(context => Player.AddItem(
        context.ModelService,
        new ItemModel { Id = id, Amount = amount, Level = level },
        Ged,
        context.AnalyticsManager,
        Time,
        ItemAdditionFlags.AllowOverflow,
        null,
        0));

    public int Count(string id) => Player.GetItemAmount(id);

    /// <summary>The player and the shop as they are saved.</summary>
    public string State() =>
        Encoding.UTF8.GetString(s_serializer.Serialize(Player))
        + (Player.ShopModelRef?.Ref is { } shop ? Encoding.UTF8.GetString(s_serializer.Serialize(shop)) : "");

    public Dictionary<string, byte[]> Save()
    {
        var store = new MemoryStore(Platform);
        Models.SaveModels(store);
        return store.Stored;
    }

    private sealed class ActionCommand : ModelCommand
    {
        internal Action<ModelCommandContext>? Action { get; init; }

        public override void Execute(ModelCommandContext context) => Action!(context);
    }
}
