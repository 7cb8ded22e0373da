namespace Ashmere.Model.Tests.Support;

using System.Text;
using Ashmere.Model.Content;
using Ashmere.Model.Support;
using Korvane.Sdk.ModelFramework;

public sealed class SupportViewsTests
{
    private static readonly Dictionary<string, string> s_texts = new() { ["Event.Name"] = "Fair token", ["Hero0.Name"] = "Ada" };

    private readonly TestGame _game = TestGame.Start(ged =>
    {
        ged.StorylineMission = [.. Enumerable.Range(0, 4).Select(uid => new StorylineMission { Id = $"{uid}", Uid = uid })];
        ged.Item!.Add(new() { Id = "Past", Type = ItemType.EventToken, Tags = "" });
        ged.Item.Add(new() { Id = "Now", Type = ItemType.EventToken, Tags = "" });
        ged.EventCalendar =
        [
            new() { Id = "a", Active = true, RewardItem = "Past", StartTime = 1, ShopDuration = 60 },
            new() { Id = "b", Active = true, RewardItem = "Now", StartTime = 1, ShopDuration = 60_000_000_000 },
            new() { Id = "c", RewardItem = "Now", StartTime = 1, ShopDuration = 60 },
        ];
    });

    private PlayerModel Player => _game.Player;

    [Fact]
    public void Currencies_say_whether_their_event_is_open()
    {
        Keep("Event", "Past", "Now", "Ammo");
        Player.ExpiredInventory.Add(new ExpiredItemModel { Id = "Event", Level = 1, Amount = 4 });

        AssertRows(
            SupportViews.GetCurrenciesJson(Player, ItemCategory.Currency, _game.Ged, s_texts),
            """["Ammo","",20,"-","-"]""",
            """["Event","Fair token",2,"Expiring event token","OPEN"]""",
            """["Past","",2,"Event token","CLOSED"]""",
            """["Now","",2,"Event token","OPEN"]""",
            """["Event","Fair token",1,4,"Expiring event token","CLOSED"]""");
    }

    [Fact]
    public void Cards_show_what_their_next_level_needs()
    {
        Keep("Hero0", "PerkAmmo");
        _game.Run(_ => Player.GetItem("PerkAmmo")!.Level = 99);

        AssertRows(
            SupportViews.GetCollectiblesJson(Player, ItemCategory.Collectible, _game.Ged, s_texts),
            $"""["Hero0","Ada",1,{_game.Count("Hero0")},2,"{_game.Ged.Get<Hero>("Hero0").WeaponClass}","Common","Hero"]""",
            """["PerkAmmo","",99,2,0,"-","Common","Perk"]""");
    }

    [Fact]
    public void Subscriptions_show_their_history()
    {
        _game.Give("TolvarsBike", 2);

        AssertRows(
            SupportViews.GetSubscriptionsJson(Player, s_texts),
            """["TolvarsBike","TolvarsBike","","","","13.04.1970 00:00:00"]""",
            """["","","Purchase","11.04.1970 00:00:00",2,"13.04.1970 00:00:00"]""");
    }

    [Fact]
    public void The_campaign_is_shown_of_a_player_who_has_only_been_loaded()
    {
        Player.StorylineProgress!.CompletionBits = [0b101];
        var loaded = new TestGame(_game.Ged, _game.Save()).Player;

        var rows = Encoding.UTF8.GetString(SupportViews.GetStorylineJson(_game.Ged.StorylineLookup, loaded));

        Assert.Equal(4, rows.Split("],[").Length);
        Assert.Matches("""Completed".*Completed \(pending reward\)".*Completed".*In progress"]]$""", rows);
    }

    [Fact]
    public void Texts_come_from_the_first_language_that_there_is()
    {
        Keep("MedPack");
        Assert.Null(SupportViews.GetConsumablesView(CreateContent(null), Player));
        AssertRows(
            SupportViews.GetConsumablesView(CreateContent("zh-CN"), Player)!,
            $"""["MedPack","药",1,{_game.Count("MedPack")}]""");
    }

    private static void AssertRows(byte[] table, params string[] rows) =>
        Assert.Equal($"[{string.Join(",", rows)}]", Encoding.UTF8.GetString(table));

    /// <summary>Leaves the player nothing but these, with at least two of each.</summary>
    private void Keep(params string[] ids)
    {
        foreach (var id in ids.Where(id => Player.GetItem(id) == null))
            _game.Give(id, 2);
        _game.Run(_ => Player.Inventory.RemoveAll(item => !ids.Contains(item.Id)));
    }

    private ContentManager CreateContent(string? language)
    {
        var manager = new ContentManager(
            [
                new ContentDefinition { Type = Game.MainData, Deserialize = (_, _) => _game.Ged },
                new ContentDefinition
                {
                    Type = "BinaryLocalizationData",
                    MaxCount = 0,
                    Deserialize = (_, _) => new Dictionary<string, string> { ["MedPack.Name"] = "药" },
                },
            ],
            null);
        manager.ConsumeContent([], Game.MainData, Game.MainData);
        if (language != null)
            manager.ConsumeContent([], "BinaryLocalizationData", "BinaryLocalizationData/" + language);
        return manager;
    }
}
