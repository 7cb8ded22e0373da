/*
 * Tells the model framework which contents exist, how their bytes become objects and how a
 * player's session is made. DefineContents builds the content list once, and all sessions share
 * it. ReadGed turns the main content into a Ged: it takes the result prepared by ReadGameDataAhead
 * if there is a usable one, and otherwise calls ReadGameData itself. A prepared result waits in
 * the static s_readAhead and counts only if its source bytes equal the session's, so
 * ReadGameDataAhead helps only when called before the main content is deserialized.
 */
namespace Ashmere.Model;

using System.Text;
using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;
using Ashmere.Model.Map;
using Ashmere.Model.Storyline;
using Ashmere.Model.Support;
using Korvane.Sdk.Localization;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// Where a host starts the game for one player, be it the backend or the client's own pipeline: here the model
/// framework learns which content there is and what a player is.
/// </summary>
public sealed class Game(bool disableAnalytics) : IGameEntryPoint2
{
    internal const string MainData = "BinaryMultipartGameDataMain";
    private const string ShopData = "BinaryMultipartGameDataShop";
    private const string QuestsData = "BinaryMultipartGameDataQuests";
    private const string TutorialData = "BinaryMultipartGameDataTutorial";
    private const string ShopSections = "ShopSection";

    /// <summary>
    /// The payloads ReadGameData adds to the main one. A new part also needs a definition and a
    /// dependency of main in DefineContents. ShopSection is not listed, since it is JSON and read
    /// on its own.
    /// </summary>
    private static readonly string[] s_parts = [ShopData, QuestsData, TutorialData];

    private static readonly SupportSearchIndexDefinition s_supportSearchIndexDefinition =
        new() { GetParameters = SearchIndex.GetParameters };

    private static readonly SupportViewDefinition[] s_supportViewDefinitions =
    [
        new() { Name = "Currencies", GetView = SupportViews.GetCurrenciesView },
        new() { Name = "Collectibles", GetView = SupportViews.GetCollectiblesView },
        new() { Name = "Consumables", GetView = SupportViews.GetConsumablesView },
        new() { Name = "Subscriptions", GetView = SupportViews.GetSubscriptionsView },
        new() { Name = "Storyline", GetView = SupportViews.GetStorylineView },
    ];

    private static readonly ContentDefinition[] s_contentDefinitions = DefineContents();

    private static readonly Func<IPrimaryModel> s_createPlayer = () => new PlayerModel();

    /// <summary>
    /// Null when no read ahead is waiting. One slot serves all Game instances, so a second
    /// ReadGameDataAhead replaces the first.
    /// </summary>
    private static Lazy<GameDataReadAhead>? s_readAhead;

    public Game() : this(false) { }

    public ContentDefinition[] ContentDefinitions => s_contentDefinitions;

    public SupportViewDefinition[] SupportViewDefinitions => s_supportViewDefinitions;

    public IGameSession CreateSession(ICreateSessionContext context)
    {
        // Each session gets its own manager and serializer, but the definitions are the static
        // ones, so a change to one of them reaches all sessions.
        var manager = new GameManager(
            new JsonSerializer(),
            s_contentDefinitions,
            s_supportViewDefinitions,
            s_supportSearchIndexDefinition,
            s_createPlayer,
            context,
            modelMigrationService: null);
        // False leaves the manager's own setting alone; it does not switch analytics on.
        if (disableAnalytics)
            manager.AnalyticsManager.Enabled = false;
        return manager;
    }

    /// <summary>
    /// Always throws; a host has to pass its context as ICreateSessionContext to reach the working
    /// overload.
    /// </summary>
    public IGameSession CreateSession(CreateSessionContext context) =>
        throw new NotSupportedException("Use IGameEntryPoint2::CreateSession(ICreateSessionContext context)");

    /// <summary>Joins the contents that make up the game data.</summary>
    /// <param name="getContent">Gives a content by its name.</param>
    public static Ged ReadGameData(Func<string, byte[]> getContent)
    {
        var deserializer = new FlatBuffersDeserializer().WithPayload(getContent(MainData), MainData);
        foreach (var part in s_parts)
            deserializer.WithPayload(getContent(part), part);
        var ged = deserializer.Deserialize<Ged>();
        var sections = ReadList<ShopSection>(getContent(ShopSections));
        // The sort is stable: sections with the Orders 2, 1, 1 come out as the second, the third
        // and then the first.
        ged.ShopSections = [.. sections.OrderBy(section => section.Order)];
        ged.ShopSections.ForEach(section => section.PrepareShopItemNames());
        ged.DeserializationInfos = deserializer.DeserializationInfos;
        // The lookups are built from tables that Deserialize filled. Initialize comes last, when
        // the sections and both lookups are set.
        ged.StorylineLookup = new StorylineLookup(ged.StorylineMission);
        ged.TournamentLookup = new TournamentLookup(
            ged.TournamentConfig, ged.TournamentDivisionConfig, ged.TournamentDivisionRoundConfig, ged.Gacha);
        ged.Initialize();
        return ged;
    }

    /// <summary>Reads the game data before anybody asks. The next session takes it, if its contents are still the same.</summary>
    /// <returns>The work, to be done on another thread.</returns>
    public static Action ReadGameDataAhead(Func<string, byte[]> getContent)
    {
        // Nothing is read yet: the Lazy runs when the returned action or TakeReadAhead first asks
        // for its Value. The local keeps the action bound to this read even if the field is
        // cleared or replaced meanwhile.
        var ahead = s_readAhead = new(() =>
        {
            Dictionary<string, byte[]> contents = [];
            // The assignment also yields the bytes, so each content is recorded under its name
            // while ReadGameData receives it.
            return new GameDataReadAhead(contents, ReadGameData(name => contents[name] = getContent(name)));
        });
        return () => _ = ahead.Value;
    }

    /// <summary>
    /// Gives null when nothing was prepared, the read failed or a content has changed; ReadGed then
    /// reads afresh. The slot is emptied first, so a later session does not get the same Ged.
    /// </summary>
    private static Ged? TakeReadAhead(Func<string, byte[]> getContent)
    {
        (var ahead, s_readAhead) = (s_readAhead, null);
        try
        {
            // Value waits for a read still running on another thread, does the read here if nobody
            // has begun it, and rethrows its failure. One differing content discards the whole
            // result.
            return ahead?.Value is { } read && !FlatBuffersDeserializer.WarningsAsErrors
                && read.Contents.All(content => getContent(content.Key).AsSpan().SequenceEqual(content.Value)) ? read.Ged : null;
        }
        catch (Exception)
        {
            // It fails again where somebody hears of it.
            return null;
        }
    }

    private static ContentDefinition[] DefineContents()
    {
        var shop = DefineData(ShopData);
        var sections = DefineData(ShopSections, maxCount: 0);
        var quests = DefineData(QuestsData);
        var tutorial = DefineData(TutorialData);
        var main = DefineData(MainData);
        main.Deserialize = ReadGed;
        // Has to name what ReadGed fetches from the content manager: s_parts plus ShopSections.
        main.Dependencies =
        [
            shop.CreateDependency(ShopData),
            quests.CreateDependency(QuestsData),
            sections.CreateDependency(ShopSections),
            tutorial.CreateDependency(TutorialData),
        ];
        var localization = DefineData("BinaryLocalizationData");
        localization.Deserialize = (data, _) => LocalizationReader.Read(Encoding.UTF8.GetString(data), null);

        return
        [
            shop,
            sections,
            quests,
            tutorial,
            main,
            localization,
            DefineRecord<RegionDiscovery>(),
            DefineRecord<GuildDiscovery>(),
            DefineRecord<PlayerInfoDiscovery>(),
            DefineRecord<PlayerFullStatsDiscovery>(),
            DefineList<QuestsContent>(ContentLoad.Server),
            DefineList<BattlePassConfig>(ContentLoad.Server),
            DefineList<FeatureAccessibilityConfig>(ContentLoad.Server),
            DefineList<NewsItem>(ContentLoad.Client),
            DefineList<StoreProduct>(ContentLoad.Server),
            DefineList<QuestBoardImageItem>(ContentLoad.Client),
            DefineList<AssetBundleCollection>(ContentLoad.Client),
            DefineList<AssetBundle>(ContentLoad.Client),
            DefineList<PlatformAchievement>(ContentLoad.Client),
            DefineList<MapDatasetManifest>(ContentLoad.Client),
            DefineList<MissionPointBlacklist>(ContentLoad.Client),
            DefineList<ShopProductImageOverrideItem>(ContentLoad.Client),
            DefineList<PromoItem>(ContentLoad.Client),
            DefineRecord<PvpDiscovery>(),
            DefineList<MissionSubtypeIcon>(ContentLoad.Client),
            DefineList<DownloadableImage>(ContentLoad.Client),
            DefineList<RewardedAdConfiguration>(ContentLoad.Server),
        ];
    }

    private static ContentDefinition DefineData(string type, int maxCount = 1) =>
        new() { Type = type, Load = ContentLoad.Server, MaxCount = maxCount, Shareable = true };

    private static ContentDefinition DefineRecord<T>() where T : class => new()
    {
        // The class name is the content's type, so renaming the class renames the content.
        // DefineList adds brackets, as in "NewsItem[]".
        Type = typeof(T).Name,
        Load = ContentLoad.Client,
        Deserialize = (data, _) => new JsonSerializer().Deserialize<T>(data)!,
    };

    private static ContentDefinition DefineList<T>(ContentLoad load) => new()
    {
        Type = typeof(T).Name + "[]",
        Load = load,
        Deserialize = (data, _) => ReadList<T>(data).ToArray(),
    };

    private static Ged ReadGed(byte[] data, IContentManager contentManager)
    {
        var ged = TakeReadAhead(GetContent) ?? ReadGameData(GetContent);
        // Released only now, because both the comparison in TakeReadAhead and ReadGameData fetch
        // these bytes. The main content is not among them, as its bytes came in as an argument.
        foreach (var part in (string[])[.. s_parts, ShopSections])
            contentManager.ReleaseContent(part);
        return ged;

        byte[] GetContent(string content) => content == MainData ? data : contentManager.GetContent<byte[]>(content);
    }

    /// <summary>Lists are published as values one after another; tools also write them as one array.</summary>
    private static List<T> ReadList<T>(byte[] data) =>
        data.AsSpan().TrimStart(" \t\r\n"u8).StartsWith("["u8)
            ? new JsonSerializer().Deserialize<List<T>>(data)! : new JsonSerializer().DeserializeList<T>(data);

    private sealed record GameDataReadAhead(Dictionary<string, byte[]> Contents, Ged Ged);
}
