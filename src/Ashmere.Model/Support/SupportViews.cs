namespace Ashmere.Model.Support;

using System.Globalization;
using System.Text;
using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Sdk.ModelFramework;
using Newtonsoft.Json;

/// <summary>
/// What customer support sees of a player: tables as JSON, an array of rows, each an array of texts and whole numbers.
/// They run outside commands, so they may read the clock.
/// </summary>
public static class SupportViews
{
    public const string CONSUMABLE_OUTCAST_NAME = "Tutorial";
    public const string EVENT_TOKEN_NAME = "Event token";
    public const string EXPIRING_EVENT_TOKEN_NAME = "Expiring event token";
    public const string OPEN_STATE = "OPEN";
    public const string CLOSED_STATE = "CLOSED";

    private const string None = "-";

    private static readonly string[] s_supportedLanguages =
    [
        "en-US", "zh-CN", "zh-TW", "de-DE", "es-ES", "es-XL", "fr-FR", "it-IT", "ja-JP", "pt-BR", "ru-RU", "ko-KR",
    ];

    public enum SupportViewType
    {
        Collectibles = 0,
        Consumables = 1,
        Currencies = 2,
        Subscriptions = 3,
        Storyline = 4,
    }

    public static byte[]? GetCurrenciesView(IContentManager contentManager, IPrimaryModel model) =>
        GetItemsTable(contentManager, model, ItemCategory.Currency, SupportViewType.Currencies);

    public static byte[]? GetCollectiblesView(IContentManager contentManager, IPrimaryModel model) =>
        GetItemsTable(contentManager, model, ItemCategory.Collectible, SupportViewType.Collectibles);

    public static byte[]? GetConsumablesView(IContentManager contentManager, IPrimaryModel model) =>
        GetItemsTable(contentManager, model, ItemCategory.Consumable, SupportViewType.Consumables);

    public static byte[]? GetSubscriptionsView(IContentManager contentManager, IPrimaryModel model) =>
        GetItemsTable(contentManager, model, null, SupportViewType.Subscriptions);

    public static byte[]? GetStorylineView(IContentManager contentManager, IPrimaryModel model) =>
        GetItemsTable(contentManager, model, null, SupportViewType.Storyline);

    /// <summary>Null when the game data or all texts are missing.</summary>
    public static byte[]? GetItemsTable(
        IContentManager contentManager, IPrimaryModel model, object? filter, SupportViewType viewType)
    {
        var player = (PlayerModel)model;
        if (TryGetContent<Ged>(contentManager, Game.MainData) is not { } ged
            || s_supportedLanguages
                .Select(language => TryGetContent<Dictionary<string, string>>(contentManager, "BinaryLocalizationData/" + language))
                .FirstOrDefault(texts => texts != null) is not { } loc)
            return null;
        return viewType switch
        {
            SupportViewType.Collectibles => GetCollectiblesJson(player, filter, ged, loc),
            SupportViewType.Consumables => GetConsumablesJson(player, filter, ged, loc),
            SupportViewType.Currencies => GetCurrenciesJson(player, filter, ged, loc),
            SupportViewType.Subscriptions => GetSubscriptionsJson(player, loc),
            SupportViewType.Storyline => GetStorylineJson(ged.StorylineLookup, player),
            _ => null,
        };
    }

    public static byte[] GetCollectiblesJson(PlayerModel player, object? filter, Ged ged, Dictionary<string, string> loc) =>
        ToJson(player.FilterItemsWith(ged, filter).Select(stack =>
        {
            var item = ged.Find<Item>(stack.Id);
            var upgrade = ged.Where<Upgrade>(row => row.Rarity == item?.Rarity && row.Level == stack.Level).FirstOrDefault();
            return (object[])
            [
                stack.Id, GetName(stack, loc), stack.Level, stack.Amount, upgrade?.CardGachaToUpgrade ?? 0,
                item == null ? None : GetConsumableClassName(item.Type, item.Id, ged),
                item?.Rarity.ToString() ?? None, item?.Type.ToString() ?? None,
            ];
        }));

    public static byte[] GetConsumablesJson(PlayerModel player, object? filter, Ged ged, Dictionary<string, string> loc) =>
        ToJson(
            from stack in player.FilterItemsWith(ged, filter)
            where !stack.Id.Contains(CONSUMABLE_OUTCAST_NAME, StringComparison.Ordinal)
            select (object[])[stack.Id, GetName(stack, loc), stack.Level, stack.Amount]);

    public static byte[] GetCurrenciesJson(PlayerModel player, object? filter, Ged ged, Dictionary<string, string> loc) =>
        ToJson(
        [
            .. player.FilterItemsWith(ged, filter).Select(stack =>
                (object[])[stack.Id, GetName(stack, loc), stack.Amount, .. GetKindAndState(ged, stack.Id)]),
            .. player.ExpiredInventory.Select(item =>
                (object[])[item.Id, GetName(item, loc), item.Level, item.Amount, EXPIRING_EVENT_TOKEN_NAME, CLOSED_STATE]),
        ]);

    public static byte[] GetSubscriptionsJson(PlayerModel player, Dictionary<string, string> loc) =>
        ToJson(player.ProductSubscriptions.SelectMany(subscription => (object[][])
        [
            [
                subscription.Id, loc.GetValueOrDefault(subscription.Id, subscription.Id), "", "", "",
                GetDate(subscription.ExpirationDate),
            ],
            .. subscription.ProductSubscriptionHistoryItems.Select(entry => (object[])
            [
                "", "", entry.ActionType.ToString(), GetDate(entry.ActionDate), entry.Amount, GetDate(entry.ExpirationDate),
            ]),
        ]));

    public static byte[] GetStorylineJson(StorylineLookup storylineLookup, PlayerModel player)
    {
        // A copy, because a player who has only been loaded isn't bound to the campaign yet, and a view changes nothing.
        var progress = new StorylineProgress { CompletionBits = [.. player.StorylineProgress?.CompletionBits ?? []] };
        progress.Load(storylineLookup);
        var rows = progress.GetFinishedMissions(storylineLookup).ConvertAll(mission =>
            GetRow(mission, progress.HasMissionBeenSkipped(mission) ? "Completed (pending reward)" : "Completed"));
        if (progress.CurrentMission is { } current)
            rows.Add(GetRow(current, "In progress"));
        return ToJson(rows);

        static object[] GetRow(StorylineChapterMission mission, string state) =>
            [mission.Chapter.IndexVisual, mission.IndexVisual, state];
    }

    public static string GetConsumableClassName(ItemType type, string consumableId, Ged ged) => type switch
    {
        ItemType.Hero => ged.Find<Hero>(consumableId)?.WeaponClass.ToString(),
        ItemType.Weapon => ged.Find<Weapon>(consumableId)?.WeaponClass.ToString(),
        _ => null,
    } ?? None;

    private static string[] GetKindAndState(Ged ged, string itemId) => ged.Find<Item>(itemId)?.Type switch
    {
        null => [],
        ItemType.EventToken => [EVENT_TOKEN_NAME, GetEventState(ged, itemId)],
        ItemType.ExpiringEventToken => [EXPIRING_EVENT_TOKEN_NAME, OPEN_STATE],
        _ => [None, None],
    };

    /// <summary>The calendar counts starts in milliseconds and durations in seconds.</summary>
    private static string GetEventState(Ged ged, string itemId) =>
        ged.Where<EventCalendar>(row => row.Active && row.RewardItem == itemId).LastOrDefault() is not { } row ? None
        : DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() < row.StartTime + row.ShopDuration * 1000 ? OPEN_STATE : CLOSED_STATE;

    private static string GetName(ItemModel item, Dictionary<string, string> loc) =>
        loc.GetValueOrDefault(item.Id + ".Name", "");

    private static string GetDate(long time) => DateTimeOffset.FromUnixTimeMilliseconds(time)
        .ToString("dd.MM.yyyy HH:mm:ss", CultureInfo.InvariantCulture);

    private static byte[] ToJson(IEnumerable<object[]> rows) => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(rows));

    private static T? TryGetContent<T>(IContentManager contentManager, string path) where T : class
    {
        try
        {
            return contentManager.GetContent<T>(path);
        }
        catch (Exception)
        {
            return null; // Not every backend has every content.
        }
    }
}
