namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.StoryEngine;
using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// What previews show: the running game, or where none runs a player in the middle of it, who owns most cards. Nothing
/// that such a player does is saved.
/// </summary>
public sealed class PreviewGame : WorldService
{
    private const int SampleLevel = 17;

    public static PreviewGame Current => World.Current.Use<PreviewGame>();

    public CommandPipeline Pipeline { get; private set; } = null!;
    public PlayerController Player { get; private set; } = null!;

    /// <summary>What is published besides the game data.</summary>
    public IContentManager Content { get; private set; } = null!;

    public ShopProductController Shop => field ??= StoryManager.Instance.Pipeline != null ? ShopHelpers.ShopProductController
        : new ShopProductController(Pipeline, Player.Player, new PurchaseManager(Pipeline, Player.Player, new NoStore(), new NoStore()), false, null);

    /// <summary>Only in the running game.</summary>
    public PlayerInfoController? PlayerInfo => StoryManager.Instance.GlobalState?.PlayerInfoController;

    /// <summary>Only in the running game.</summary>
    public GuildController? Guilds => StoryManager.Instance.GlobalState?.GuildController;

    protected override void OnAttach()
    {
        if (StoryManager.Instance is { Pipeline: { } pipeline, PlayerController: { } player })
        {
            (Pipeline, Player, Content) = (pipeline, player, pipeline.ContentManager!);
            return;
        }

        Ged.Instance = Game.ReadGameData(Read);
        var content = new ContentManager([.. new Game(disableAnalytics: true).ContentDefinitions], null);
        content.ConsumeContent(Read("BattlePassConfig"), "BattlePassConfig[]", "BattlePassConfig");
        Content = content;
        var host = new SceneObject("Preview");
        World.Keep(host);
        Pipeline = ClientCommandPipeline.Create(new Game(disableAnalytics: true), ClientCommandExecutionContext.CreateDefault(host, offline: true, enableModelCaching: false));
        var model = new PlayerModel { Level = SampleLevel };
        foreach (var row in Ged.Instance.All<Item>().Where((row, i) => row.UnlockLevel <= SampleLevel && (row.Category == ItemCategory.Collectible ? i % 6 != 5 : row.Category != ItemCategory.Invisible)))
            model.Inventory.Add(new ItemModel { Id = row.Id, Level = 2 + model.Inventory.Count * 7 % 9, Amount = 12 + model.Inventory.Count * 13 % 40 });
        (model.CurrentCompanionId, model.CurrentWeaponId, model.CurrentThrowableId) = (Last<Hero>(), Last<Weapon>(), Last<Throwable>());
        model.AttackTeam = [.. model.Inventory.Where(item => Ged.Instance.Find<Hero>(item.Id) != null).Select(item => item.Id).TakeLast(Ged.Instance.GetConfig<int>("RequiredAttackTeamSize"))];
        foreach (var victories in (string[])[BlackboardModel.LocksEncounterLevelWon, BlackboardModel.LocksInfestedLevelWon, BlackboardModel.LocksRaiderLevelWon])
            model.Blackboard.SetCounter(victories, SampleLevel / 2);
        for (var level = 2; level <= SampleLevel; level++)
            model.Checkpoints.SetPassed($"PlayerLevel{level}", 0);
        GameFeatureManager.Instance.Init(model);
        Player = new PlayerController(model);
        model.ShopModelRef = new DynamicModelRef<ShopModel>(new ShopModel());

        byte[] Read(string name) => File.ReadAllBytes(Folders.PathBelow(World.Use<Folders>().Packaged, name));

        string? Last<T>() where T : class => model.Inventory.FindLast(item => Ged.Instance.Find<T>(item.Id) != null)?.Id;
    }
}
