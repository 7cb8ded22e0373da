/*
 * Holds the game data as one list of rows for each row type and answers lookups by row type and
 * id. Reflection finds the list properties once, in s_tables; Initialize then runs those getters
 * on its instance and builds _index, which leads from row type to id to row. Get and Find read
 * _index, so they need Initialize to have run after the lists were filled, while Where and All
 * read the lists directly. Both paths key on the exact row type, so a base type or interface
 * matches no table.
 */
namespace Ashmere.Model.Content;

using System.Collections.ObjectModel;
using System.Diagnostics.CodeAnalysis;

/// <summary>
/// All tables that designers made: every item, enemy, mission, reward and tunable of the game. Built once for each
/// session and read-only from then on, so any thread may look rows up.
/// </summary>
public sealed partial class Ged : IGedRoot
{
    /// <summary>
    /// Row type to the getter of its list. Shared by all instances, so each getter takes the Ged to
    /// read from.
    /// </summary>
    private static readonly Dictionary<Type, Func<Ged, IEnumerable<IGedItem>?>> s_tables = FindTables();

    /// <summary>
    /// Empty until Initialize has run; until then Find returns null and Get throws. A list replaced
    /// or changed later isn't reflected here until Initialize runs again.
    /// </summary>
    private Dictionary<Type, Dictionary<string, IGedItem>> _index = [];

    /// <summary>The data of the client's session; null outside a session.</summary>
    [AllowNull]
    public static Ged Instance { get; set; } = null!;

    /// <summary>
    /// Names this data set in the messages of failed lookups.
    /// </summary>
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public string CreatedByUserName { get; set; } = null!;

    public string CreatedByMachineName { get; set; } = null!;

    public long TimestampUtc { get; set; }

    /// <summary>Where each part of the data comes from, in the order in which the parts were read.</summary>
    public List<DeserializationInfo> DeserializationInfos { get; set; } = null!;

    /// <summary>The sections of the shop, sorted by their order. Not a table: no lookup finds them.</summary>
    public List<ShopSection> ShopSections { get; set; } = null!;

    /// <summary>
    /// From here on each list is a table. A null list is left out of the index and its type counts
    /// as not supported; with an empty list the type is supported, and Get reports a missing row
    /// instead. A new table needs only a property of this form, provided no other table has the
    /// same row type.
    /// </summary>
    public List<Achievement>? Achievement { get; set; }

    public List<Bait>? Bait { get; set; }

    public List<CareerQuest>? CareerQuest { get; set; }

    public List<ChestCustomization>? ChestCustomization { get; set; }

    public List<Configuration>? Configuration { get; set; }

    public List<Cover>? Cover { get; set; }

    public List<DailyQuest>? DailyQuest { get; set; }

    public List<DebugPlayerLevelUpData>? DebugPlayerLevelUpData { get; set; }

    public List<EventCalendar>? EventCalendar { get; set; }

    public List<EventHook>? EventHook { get; set; }

    public List<FakeLocation>? FakeLocation { get; set; }

    public List<FakeLocationMarkers>? FakeLocationMarkers { get; set; }

    public List<FeatureUnlocks>? FeatureUnlocks { get; set; }

    public List<FTUEConfiguration>? FTUEConfiguration { get; set; }

    public List<Gacha>? Gacha { get; set; }

    public List<GuildDiscovery>? GuildDiscovery { get; set; }

    public List<GuildDiscoveryQuery>? GuildDiscoveryQuery { get; set; }

    public List<GuildQuest>? GuildQuest { get; set; }

    public List<GuildRank>? GuildRank { get; set; }

    public List<GuildReward>? GuildReward { get; set; }

    public List<HelpshiftErrorFAQ>? HelpshiftErrorFAQ { get; set; }

    public List<Hero>? Hero { get; set; }

    public List<HumanEnemyMissionLayout>? HumanEnemyMissionLayout { get; set; }

    public List<HumanPlaytest>? HumanPlaytest { get; set; }

    public List<IdleFramerateThrottleConfig>? IdleFramerateThrottleConfig { get; set; }

    public List<IntroductionPopup>? IntroductionPopup { get; set; }

    public List<InvalidShareActivities>? InvalidShareActivities { get; set; }

    public List<Item>? Item { get; set; }

    public List<ItemAmountOverflowAllowance>? ItemAmountOverflowAllowance { get; set; }

    public List<LootList>? LootList { get; set; }

    public List<MissionFlavor>? MissionFlavor { get; set; }

    public List<MissionLayout>? MissionLayout { get; set; }

    public List<MissionPlacement>? MissionPlacement { get; set; }

    public List<MissionSubtype>? MissionSubtype { get; set; }

    public List<Perk>? Perk { get; set; }

    public List<PlayableArea>? PlayableArea { get; set; }

    public List<PlayerLevel>? PlayerLevel { get; set; }

    public List<PopupBorder>? PopupBorder { get; set; }

    public List<PowerCurve>? PowerCurve { get; set; }

    public List<Prop>? Prop { get; set; }

    public List<PvpLeague>? PvpLeague { get; set; }

    public List<PvpSeason>? PvpSeason { get; set; }

    public List<PvpTier>? PvpTier { get; set; }

    public List<QuestBoardTask>? QuestBoardTask { get; set; }

    public List<QuestBoardTierStack>? QuestBoardTierStack { get; set; }

    public List<Quests>? Quests { get; set; }

    public List<QuestStackSchedule>? QuestStackSchedule { get; set; }

    public List<Rescuee>? Rescuee { get; set; }

    public List<SafehouseUpgrade>? SafehouseUpgrade { get; set; }

    public List<ShopProduct>? ShopProduct { get; set; }

    public List<StartupItem>? StartupItem { get; set; }

    public List<StorylineMission>? StorylineMission { get; set; }

    public List<StorylineQuest>? StorylineQuest { get; set; }

    public List<Talent>? Talent { get; set; }

    public List<Throwable>? Throwable { get; set; }

    public List<TournamentCombatConfig>? TournamentCombatConfig { get; set; }

    public List<TournamentConfig>? TournamentConfig { get; set; }

    public List<TournamentDivisionConfig>? TournamentDivisionConfig { get; set; }

    public List<TournamentDivisionRoundConfig>? TournamentDivisionRoundConfig { get; set; }

    public List<TournamentEnvironmentConfig>? TournamentEnvironmentConfig { get; set; }

    public List<TutorialGuildDetails>? TutorialGuildDetails { get; set; }

    public List<TutorialGuildMembers>? TutorialGuildMembers { get; set; }

    public List<TutorialQuestBoardStatus>? TutorialQuestBoardStatus { get; set; }

    public List<Upgrade>? Upgrade { get; set; }

    public List<Rotling>? Rotling { get; set; }

    public List<Weapon>? Weapon { get; set; }

    /// <summary>Builds the index by which rows are found. Called once, before anyone looks a row up by its id.</summary>
    public void Initialize() =>
        _index = s_tables
            .Select(table => (Type: table.Key, Rows: table.Value(this)))
            .Where(table => table.Rows != null)
            .ToDictionary(table => table.Type, table => ToDictionary(table.Rows!));

    /// <summary>The row with that id; throws when there is none.</summary>
    public T Get<T>(string id) where T : class => Get<T>(id, true)!;

    /// <summary>The row with that id, or null.</summary>
    public T? Find<T>(string id) where T : class => Get<T>(id, false);

    /// <summary>
    /// With false, null stands for both no table and no row. With true, the exception tells them
    /// apart: TypeArgumentException for the table, KeyNotFoundException for the row.
    /// </summary>
    public T? Get<T>(string id, bool throwExceptionIfNotFound) where T : class
    {
        if (!_index.TryGetValue(typeof(T), out var rows))
            return throwExceptionIfNotFound ? throw NotSupported<T>() : null;
        // Ids match by exact case; a null id throws here even when throwExceptionIfNotFound is
        // false.
        if (rows.TryGetValue(id, out var row))
            return (T)row;
        return throwExceptionIfNotFound ? throw RowNotFound<T>(id, Id) : null;
    }

    /// <summary>The rows that satisfy the predicate, in table order; without one the table itself, not a copy.</summary>
    public List<T> Where<T>(Predicate<T>? predicate) where T : class
    {
        // The pattern also fails on a null list, so a table the data lacks throws like an unknown
        // type. A predicate that matches nothing gives an empty list, not an exception.
        if (!s_tables.TryGetValue(typeof(T), out var table) || table(this) is not List<T> rows)
            throw NotSupported<T>();
        return predicate == null ? rows : rows.FindAll(predicate);
    }

    /// <summary>
    /// A read-only view over the table itself, not a copy; it throws as Where does.
    /// </summary>
    public ReadOnlyCollection<T> All<T>() where T : class => Where<T>(null).AsReadOnly();

    /// <summary>The rows by id; of rows with the same id the last one counts.</summary>
    public static Dictionary<string, IGedItem> ToDictionary(System.Collections.IEnumerable list)
    {
        var rows = new Dictionary<string, IGedItem>();
        // The indexer overwrites where Add would throw: ids a, b, a give two entries, and a leads
        // to the third row. A null row ends the whole build with an exception.
        foreach (IGedItem? row in list)
            rows[row != null ? row.Id : throw new InvalidDataException("A row is of an unknown type")] = row;
        return rows;
    }

    internal static KeyNotFoundException RowNotFound<T>(string id, string rootId) =>
        new($"Item with id {id} of type {typeof(T).Name} could not be found from the {rootId} data");

    private TypeArgumentException NotSupported<T>() => new(typeof(T), $"Not supported by {Id}");

    /// <summary>
    /// Chooses properties by type, not name: IEnumerable is covariant, so List&lt;Hero&gt; passes
    /// as IEnumerable&lt;IGedItem&gt;, and its generic argument Hero becomes the key. Two tables
    /// with the same row type would make ToDictionary throw and the static initialisation of Ged
    /// fail. The delegates are bound to no instance, and calling them avoids reflection on each
    /// lookup.
    /// </summary>
    private static Dictionary<Type, Func<Ged, IEnumerable<IGedItem>?>> FindTables() =>
        typeof(Ged).GetProperties()
            .Where(property => property.PropertyType.IsAssignableTo(typeof(IEnumerable<IGedItem>)))
            .ToDictionary(
                property => property.PropertyType.GetGenericArguments()[0],
                property => property.GetMethod!.CreateDelegate<Func<Ged, IEnumerable<IGedItem>?>>());
}
