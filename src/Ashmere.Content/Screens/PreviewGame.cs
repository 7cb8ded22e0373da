namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;

/// <summary>What previews show: the game that runs, or the player of the scene Screen.</summary>
public sealed class PreviewGame
{
    public static PreviewGame Current { get; } = new();

    public CommandPipeline Pipeline => StoryManager.Instance.Pipeline!;
    public PlayerController Player => StoryManager.Instance.PlayerController!;

    /// <summary>What is published besides the game data.</summary>
    public IContentManager Content => Pipeline.ContentManager!;

    public ShopProductController Shop => StoryManager.Instance.GlobalState?.ShopProductController
        ?? new ShopProductController(Pipeline, Player.Player, new PurchaseManager(Pipeline, Player.Player, new NoStore(), new NoStore()), false, null);

    /// <summary>Only in the running game.</summary>
    public PlayerInfoController? PlayerInfo => StoryManager.Instance.GlobalState?.PlayerInfoController;

    /// <summary>Only in the running game.</summary>
    public GuildController? Guilds => StoryManager.Instance.GlobalState?.GuildController;
}
