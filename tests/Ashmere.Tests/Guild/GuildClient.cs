namespace Ashmere.Tests.Guild;

using Ashmere.Content;
using Ashmere.GuildQuest;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.Core;
using GuildDiscovery = Ashmere.Model.GuildDiscovery;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>One player's game as far as it knows of guilds: everything but the screens.</summary>
internal sealed class GuildClient
{
    private readonly BackendTown _town;

    public GuildClient(BackendTown town, int number, string name)
    {
        _town = town;
        Play = town.Join(new Guid(number, 0, 0, new byte[8]));
        Model = (PlayerModel)Play.Model;
        GameFeatureManager.Instance.Init(Model);
        Inbox = new InboxController(Play.Pipeline, Model);
        Infos = new PlayerInfoController(Model, Play.Pipeline);
        var card = new PlayerInfoDiscovery { PlayerId = Id, PlayerName = name, NameProfanityStatus = ProfanityStatus.Clean };
        Play.Pipeline.ExecuteCommand(new SetupNewPlayerCommand(Model, card, "FI", 1));
        town.Settle();
        Infos.CacheOwnInfo(Model.Info!);
        Infos.UpdatePlayerInfo(name, null, null, null);
        Guilds = new GuildController(Play.Pipeline, Inbox, Infos);
        Guilds.Init();
        Boards = new GuildQuestController(Model, Play.Pipeline, Guilds);
        Guilds.GuildStateChanged += (state, _) => States.Add(state);
        town.World.Routines.Start(null, Inbox.CoProcessJoinRequestResponses(Guilds));
        Settle();
    }

    public BackendPlay Play { get; }

    public PlayerModel Model { get; }

    public InboxController Inbox { get; }

    public PlayerInfoController Infos { get; }

    public GuildController Guilds { get; }

    public GuildQuestController Boards { get; }

    public List<GuildState> States { get; } = [];

    public Guid Id => Play.Pipeline.PublicId;

    /// <summary>A town whose players can read, with all of the game's features.</summary>
    public static BackendTown Found()
    {
        var town = new BackendTown(new GuildGame());
        town.Clock.NowMs = new DateTimeOffset(2026, 12, 22, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        town.World.Use<Folders>().Packaged = GameRun.Shipped;
        AssetHolder.Resources = DesignerAssets.Make;
        Localization.Instance = new PackagedTexts();
        Ged.Instance = GuildGame.Data;
        return town;
    }

    /// <summary>Answers may ask for more, and routines need a frame to notice them.</summary>
    public void Settle()
    {
        for (var i = 0; i < 5; i++)
        {
            _town.Settle();
            _town.World.Frame(0.5f);
        }
    }

    public GuildDiscovery? Discover(Guid guildId)
    {
        GuildDiscovery? guild = null;
        Guilds.GetGuildInfoById(guildId, (found, _) => guild = found);
        _town.Settle();
        return guild;
    }

    public List<string> Lines => [.. Guilds.Messages.Select(line => line.Message).OfType<ChatSharedMessage>().Select(message => message.Message!)];
}
