namespace Bundler;

using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;
using Bundler.Checks;
using Bundler.Source;
using Bundler.Tables;
using Bundler.Texts;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;

/// <summary>Compiles the designers' folder into the files that the game asks for, by their path.</summary>
internal sealed class ContentCompiler(Problems problems, string userName, string machineName, DateTimeOffset time)
{
    private const string MainPart = "BinaryMultipartGameDataMain";

    /// <summary>The tables that the game reads from parts of their own.</summary>
    private static readonly Dictionary<string, string[]> s_otherParts = new()
    {
        ["BinaryMultipartGameDataShop"] = [nameof(ShopProduct)],
        ["BinaryMultipartGameDataQuests"] =
        [
            nameof(Achievement), nameof(CareerQuest), nameof(DailyQuest), nameof(GuildQuest), nameof(QuestBoardTask),
            nameof(QuestBoardTierStack), nameof(Quests), nameof(QuestStackSchedule), nameof(StorylineMission),
            nameof(StorylineQuest),
        ],
        ["BinaryMultipartGameDataTutorial"] =
        [
            nameof(FakeLocation), nameof(FakeLocationMarkers), nameof(FTUEConfiguration), nameof(TutorialGuildDetails),
            nameof(TutorialGuildMembers), nameof(TutorialQuestBoardStatus),
        ],
    };

    /// <summary>Content that the game reads as JSON records of these types.</summary>
    private static readonly string[] s_jsonContents =
    [
        "AssetBundle", "AssetBundleCollection", "BattlePassConfig", "DownloadableImage", "FeatureAccessibilityConfig",
        "MapDatasetManifest", "MissionPointBlacklist", "MissionSubtypeIcon", "NewsItem", "PlatformAchievement", "PromoItem",
        "QuestBoardImageItem", "QuestsContent", "RewardedAdConfiguration", "ShopProductImageOverrideItem", "ShopSection",
        "StoreProduct",
    ];

    private static readonly Dictionary<string, Type> s_tables = RecordType.Of(typeof(Ged)).Members
        .Select(member => member.ElementType)
        .Where(type => type != null && type.IsAssignableTo(typeof(IGedItem)))
        .ToDictionary(type => type!.Name, type => type!);

    private static readonly Dictionary<string, Type> s_records = typeof(Ged).Assembly.GetTypes()
        .Concat(typeof(IModel).Assembly.GetTypes())
        .Where(type => s_jsonContents.Contains(type.Name))
        .ToDictionary(type => type.Name);

    private static readonly string[] s_languages =
    [
        "en-US", "zh-CN", "zh-TW", "de-DE", "es-ES", "es-XL", "fr-FR", "it-IT", "ja-JP", "pt-BR", "ru-RU", "ko-KR",
    ];

    /// <summary>Finds all problems of the folder; without any, the result holds every file that the game asks for.</summary>
    /// <param name="codeFolders">Code whose tunables and texts must exist.</param>
    public Dictionary<string, byte[]> Compile(string contentFolder, params string[] codeFolders)
    {
        var languages = ReadLanguages(contentFolder);
        var tables = ReadTables(contentFolder, codeFolders, languages);
        return problems.Any
            ? []
            : WriteGameData(tables).Concat(WriteRecords(tables)).Concat(WriteNews(tables, languages)).Concat(WriteTexts(languages)).ToDictionary();
    }

    /// <summary>For editors of content: how records of its annotated types are written.</summary>
    public static Dictionary<string, byte[]> WriteSchemas() => ContentAnnotations.WriteSchemas(typeof(Ged).Assembly.GetTypes());

    private Dictionary<string, Language> ReadLanguages(string contentFolder)
    {
        var languages = s_languages.ToDictionary(code => code, code => new Language(code, problems));
        foreach (var (code, language) in languages)
            foreach (var file in FindFiles(Path.Combine(contentFolder, code)))
                language.Add(file, File.ReadLines(file));
        foreach (var language in languages.Values)
            language.CheckAgainst(languages["en-US"]);
        return languages;
    }

    private List<Table> ReadTables(string contentFolder, string[] codeFolders, Dictionary<string, Language> languages)
    {
        var textFolders = languages.Keys.Select(code => Path.Combine(contentFolder, code) + Path.DirectorySeparatorChar);
        var sections = FindFiles(contentFolder)
            .Where(file => !textFolders.Any(file.StartsWith))
            .SelectMany(file => new TableParser(file, problems).Parse(File.ReadLines(file)))
            .ToLookup(section => section.Name.StartsWith(RuleChecker.SectionPrefix));

        var builder = new TableBuilder(s_tables.Concat(s_records).ToDictionary(), problems);
        foreach (var section in sections[false])
            builder.Add(section);
        builder.Build();
        LevelChests.Fill(builder.Records);

        new NestingChecker(builder.Records, problems).Check();
        ContentAnnotations.Check(builder.Records, problems);
        var textKeys = languages["en-US"].Texts.Keys;
        var ruleChecker = new RuleChecker(builder.Records, textKeys, problems);
        foreach (var section in sections[true])
            ruleChecker.Check(section);
        new QuestChecker(builder.Records, [.. textKeys, .. ruleChecker.SharedTexts.Keys], problems).Check();
        new ChestChecker(builder.Records, problems).Check();
        new TalentChecker(builder.Records, problems).Check();
        new CardChecker(builder.Records, problems).Check();
        foreach (var language in languages.Values)
            language.Share(ruleChecker.SharedTexts);
        var keyChecker = new KeyChecker(builder.Records, textKeys, problems);
        foreach (var use in CodeScanner.FindKeys(codeFolders))
            keyChecker.Check(use);
        return [.. builder.Tables];
    }

    /// <summary>Always in the same order, as the order of the rows has a meaning in some tables.</summary>
    private static IEnumerable<string> FindFiles(string folder) =>
        Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            : [];

    private IEnumerable<KeyValuePair<string, byte[]>> WriteGameData(List<Table> tables)
    {
        var others = s_otherParts.Values.SelectMany(names => names).ToArray();
        yield return new(MainPart, WritePart(
            MainPart, tables.Where(table => s_tables.ContainsKey(table.Name) && !others.Contains(table.Name))));
        foreach (var (part, names) in s_otherParts)
            yield return new(part, WritePart(part, tables.Where(table => names.Contains(table.Name))));
    }

    private byte[] WritePart(string name, IEnumerable<Table> tables)
    {
        var root = new Ged { Id = "game", Active = true };
        foreach (var table in tables)
        {
            var rows = ((RowListMember)RowType.Of(typeof(Ged)).FindMember(table.Name)!).GetOrCreate(root);
            foreach (var row in table.Rows)
                rows.Add(row.Record);
        }

        var serializer = new FlatBuffersSerializer(userName, machineName, time.ToUnixTimeMilliseconds())
            .WithMetadata("ContentType", name);
        if (name != MainPart)
            serializer.WithMetadata("ReferredContentType", MainPart);
        return serializer.Serialize(root);
    }

    /// <summary>The game asks for every one of these, so content without records is an empty file.</summary>
    private static IEnumerable<KeyValuePair<string, byte[]>> WriteRecords(List<Table> tables)
    {
        foreach (var name in s_jsonContents.Union(tables.Select(table => table.Name)).Except(s_tables.Keys.Append(nameof(NewsItem))))
            yield return new(name, WriteLines(tables.Find(table => table.Name == name)?.Rows.Select(row => row.Record!) ?? []));
    }

    /// <summary>Each language has a file of its own, and "en" is for players whose language has none.</summary>
    private static IEnumerable<KeyValuePair<string, byte[]>> WriteNews(List<Table> tables, Dictionary<string, Language> languages)
    {
        var english = languages["en-US"];
        var articles = tables.Find(table => table.Name == nameof(NewsItem))?.Rows
            .Select(row => (NewsItem)row.Record!).Select(item => (Item: item, Keys: (item.Title!, item.Abstract!, item.Content!))).ToArray() ?? [];
        foreach (var (code, language) in languages.Append(new("en", english)))
        {
            foreach (var (item, (title, summary, content)) in articles)
                (item.Title, item.Abstract, item.Content, item.LanguageCode) = (Find(title), Find(summary), Find(content), code);
            yield return new($"{nameof(NewsItem)}/{code}", WriteLines(articles.Select(article => article.Item)));

            string Find(string key) => language.Texts.GetValueOrDefault(key, english.Texts[key]).Text;
        }
    }

    private static byte[] WriteLines(IEnumerable<object> records)
    {
        var serializer = new JsonSerializer();
        return [.. records.SelectMany(record => serializer.Serialize(record).Append((byte)'\n'))];
    }

    /// <summary>Texts of files named startup.txt also come with the program, for what shows before any content.</summary>
    private static IEnumerable<KeyValuePair<string, byte[]>> WriteTexts(Dictionary<string, Language> languages)
    {
        var english = languages["en-US"];
        foreach (var (code, language) in languages)
        {
            yield return new($"BinaryLocalizationData/{code}", language.Write(english, _ => true));
            yield return new(
                $"AppPackageLocalization/{code}",
                language.Write(english, text => Path.GetFileName(text.Line.File) == "startup.txt"));
        }
    }
}
