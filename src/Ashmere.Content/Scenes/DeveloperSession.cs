namespace Ashmere.Content;

using System.Collections;
using Ashmere.Content.Screens;
using Ashmere.Model;
using Ashmere.States;
using Ashmere.StoryEngine;
using Korvane.Sdk.Core;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Korvane.Sdk.UX.Globalization;

/// <summary>A new player with all the game's data and rules, but without its screens: for scenes that play.</summary>
public sealed class DeveloperSession
{
    private static readonly string[] s_data =
        ["BinaryMultipartGameDataShop", "BinaryMultipartGameDataQuests", "ShopSection", "BattlePassConfig[]", "BinaryMultipartGameDataTutorial", "BinaryMultipartGameDataMain"];

    public PlayerModel Player { get; private set; } = null!;

    public CommandPipeline Pipeline { get; private set; } = null!;

    /// <summary>Run this routine to its end first.</summary>
    /// <param name="world">Where the scene plays.</param>
    /// <param name="raise">Makes something else of the new player.</param>
    public IEnumerator Open(World world, Action<PlayerModel>? raise = null)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        world.SceneSource = SceneDesign.Find;
        Localization.Instance = new PackagedTexts();
        // Screens ask it where they are. The game that it would begin stays out of the scene.
        StateManager.Instance.Enabled = false;
        var folders = world.Use<Folders>();
        folders.Persistent = Path.Combine(folders.Persistent, "fight");
        if (Directory.Exists(folders.Persistent))
            Directory.Delete(folders.Persistent, recursive: true);
        SafeFile.MakeFolder(folders.Persistent);

        var owner = new SceneObject("Execution Context");
        world.Keep(owner);
        Pipeline = ClientCommandPipeline.Create(new Game(disableAnalytics: true), ClientCommandExecutionContext.CreateDefault(owner, offline: true, enableModelCaching: false));
        Pipeline.OnError += (kind, text) => world.Log.Error($"{kind}: {text}");
        Pipeline.OnSessionCreated += (player, _) => Player = (PlayerModel)player;
        Pipeline.Setup(new ClientPipelineOptions("ashmere", "1", "localhost", 1, "", new JsonSerializer()));
        Pipeline.CreateSession(null);
        while (Player == null)
            yield return null;

        GameFeatureManager.Instance.Init(Player);
        foreach (var content in s_data)
        {
            var loaded = false;
            Pipeline.LoadContent(content, content.TrimEnd('[', ']'), data =>
            {
                Ged.Instance = data as Ged ?? Ged.Instance;
                loaded = true;
            });
            while (!loaded)
                yield return null;
        }

        Pipeline.ExecuteCommand(new SetupNewPlayerCommand(Player, new PlayerInfoDiscovery { PlayerName = "Developer" }, "", 0));
        raise?.Invoke(Player);
        StoryManager.Instance.Init(null!, Pipeline, new PlayerController(Player));
        StoryManager.Instance.MarkCheckpoint(Checkpoint.TutorialIntroCompleted);
    }
}
