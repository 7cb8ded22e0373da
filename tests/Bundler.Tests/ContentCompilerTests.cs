namespace Bundler.Tests;

using System.Text;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;
using Ashmere.Model.Map;
using Bundler.Source;
using Korvane.Sdk.Localization;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Talent = Ashmere.Model.Content.Talent;

public sealed class ContentCompilerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly Problems _problems = new();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_calendar_is_written_by_a_rule()
    {
        Write("events.txt", """
            [EventCalendar]
            | Id           | StartTime              |
            | Fair         | 2026-12-19 12:00       |
            repeat y = 27..28, n = 0..1
            | Fair{y}.{n}  | 20{y}-2 Fri 1 12:00    |
            | Feast{y}.{n} | 20{y}-03-01 + {7*n} days |
            [rules EventCalendar]
            Id = text {0}
            """);
        Write("en-US/fairs.txt", "Fair = Thaw Fair\nFair27. = First\nFair28. = Second\nFeast27. = Third\nFeast28. = Fourth");

        Assert.Equal(
            [
                "Fair 2026-12-19 12:00", "Fair27.0 2027-02-05 12:00", "Feast27.0 2027-03-01 00:00", "Fair27.1 2027-02-05 12:00", "Feast27.1 2027-03-08 00:00",
                "Fair28.0 2028-02-04 12:00", "Feast28.0 2028-03-01 00:00", "Fair28.1 2028-02-04 12:00", "Feast28.1 2028-03-08 00:00",
            ],
            Compile().All<EventCalendar>().Select(row => $"{row.Id} {DateTimeOffset.FromUnixTimeMilliseconds(row.StartTime):yyyy-MM-dd HH:mm}"));
    }

    [Fact]
    public void Rows_take_over_what_they_are_like_and_refer_to_each_other_in_any_order()
    {
        Write("weapons.txt", """
            # Comments and blank lines may stand anywhere.
            [Weapon]
            default
                ReloadTime = 2     # for all of the section
            template Pistol
                WeaponClass = Pistol
                ClipSize = 8
                Talents = DeadEye, DeadEye

            Lantern < Pistol
                ClipSize = 3 * 3
                RotlingModifier
                    | RotlingType | DamageMultiplier |
                    |-------------|------------------|
                    | Armored     | 50%              |

            | Id    | <       | Item |
            | Twin  | Lantern | Coin |

            [Talent]
            DeadEye

            [Item]
            Lantern
            Coin
                Active = no
                Lifespan = 2027-03-01 06:30

            [QuestBoardTask]
            Square
                Board = 2, - 5 - Pistol

            [ChestCustomization]
            Wood
                MainColor = #8a5a32

            [Configuration]
            Some.Number = 1.5
            Some.Whole = 10_000
            Some.Switch = yes
            """);
        var ged = Compile();

        var (lantern, twin) = (ged.Get<Weapon>("Lantern"), ged.Get<Weapon>("Twin"));
        Assert.Equal(["Lantern", "Twin"], ged.All<Weapon>().Select(weapon => weapon.Id));
        Assert.Equal((WeaponClass.Pistol, 9, new FixedPoint(2)), (lantern.WeaponClass, lantern.ClipSize, lantern.ReloadTime));
        Assert.Equal((9, "Coin"), (twin.ClipSize, twin.Item.Id));
        Assert.Same(ged.Get<Item>("Lantern"), lantern.Item);
        Assert.Equal(["Lantern.1", "Lantern.2"], lantern.Talents.Select(slot => slot.Id));
        Assert.All(lantern.Talents, slot => Assert.Same(ged.Get<Talent>("DeadEye"), slot.TalentType));
        Assert.Equal(new FixedPoint(0.5), twin.RotlingModifier.Single().DamageMultiplier);
        Assert.Equal((false, 1803882600000), (twin.Item.Active, twin.Item.Lifespan));
        Assert.Equal(
            [(2, 0, ""), (0, 5, "Pistol")],
            ged.Get<QuestBoardTask>("Square").Board.Select(entry => (entry.GachaLevel, entry.Count, entry.CardTag)));
        Assert.Equal("#8a5a32", ged.Get<ChestCustomization>("Wood").MainColor);
        Assert.Equal(1.5f, ged.GetConfig<float>("Some.Number"));
        Assert.Equal((10_000, 10_000L), (ged.GetConfig<int>("Some.Whole"), ged.GetConfig<long>("Some.Whole")));
        Assert.True(ged.GetConfig<bool>("Some.Switch"));
    }

    [Fact]
    public void Rows_between_the_corners_of_a_curve_are_filled_in()
    {
        Write("levels.txt", """
            [PlayerLevel]
            | Id | XPToNextLevel | HealthMultiplier | SCAmountPerRescuee |
            | 1  | 100           | 1.00             | 5                  |
            | ..5| 1_100         | 2.00             |                    |
            [Item]
            XP
            [Gacha]
            template Chest
                DisplayName = Chest
            | Id       | <     | Name   | Level | DropItem |
            | Reward.1 | Chest | Reward | 1     | XP 10    |
            | ..3      |       |        | 3     | XP 20    |
            | ..4      |       |        | 4     | XP 99    |
            [Perk]
            Pouch
                Stat
                    | Id  | Level | Power |
                    | 1   | 1     | 5     |
                    | ..3 | 3     | 7     |
            Belt
                Stat
                    | Id  | Level | Power |
                    | 1   | 1     | 10    |
                    | ..3 | 3     | 30    |
            """);
        var ged = Compile();

        Assert.Equal([100, 350, 600, 850, 1100], ged.All<PlayerLevel>().Select(level => level.XPToNextLevel));
        Assert.Equal([1, 1.25, 1.5, 1.75, 2], ged.All<PlayerLevel>().Select(level => (double)level.HealthMultiplier));
        Assert.All(ged.All<PlayerLevel>(), level => Assert.Equal(new FixedPoint(5), level.SCAmountPerRescuee));
        Assert.Equal(
            [("Reward.1", 1, 10), ("Reward.2", 2, 15), ("Reward.3", 3, 20), ("Reward.4", 4, 99)],
            ged.All<Gacha>().Select(gacha => (gacha.Id, gacha.Level, gacha.DropItem.Single().Amount)));
        Assert.All(ged.All<Gacha>(), gacha => Assert.Equal(("Reward", "Chest"), (gacha.Name, gacha.DisplayName)));
        Assert.Equal([5, 6, 7, 10, 20, 30], ged.All<Perk>().SelectMany(perk => perk.Stat).Select(stat => stat.Power));
    }

    [Theory]
    [InlineData("[Item]\n|Id|\n|Coin.5|\n|..5|", "..5 must follow a row whose name ends with a smaller number")]
    [InlineData("Coin", "a table's name in brackets, like [Weapon], must come first")]
    [InlineData("[Itm]\nCoin", "there is no table Itm (did you mean Item?)", 1)]
    [InlineData("[Item]\nCoin\nCoin", "Item Coin exists already: a.txt(2)")]
    [InlineData("[Item]\nCoin\n  Rarty = Rare", "Item has no field Rarty (did you mean Rarity?)")]
    [InlineData("[Item]\nCoin\n  Rarity = rare", "\"rare\" is none of Common, Rare, Epic, Legendary")]
    [InlineData("[Item]\nCoin\n  HardCap = 5_000_000_000", "5_000_000_000 is too large or too small")]
    [InlineData("[Item]\nCoin\n  HardCap = 0.5", "\"0.5\" must be a whole number")]
    [InlineData("[Item]\nCoin\n  HardCap = 1\n  HardCap = 2", "HardCap is given twice")]
    [InlineData("[Item]\nCoin\nGem < Cion", "there is no Item Cion (did you mean Coin?)")]
    [InlineData("[Item]\nCoin < Coin", "Coin is like itself")]
    [InlineData("[Gacha]\nChest\n  DiminshingReturnsSubstitute = Chest", "Chest leads back to itself, or over more than 19 rows", 2)]
    [InlineData("[Item]\n|Id|\n|Coin|3|", "2 cells, but the heading has 1")]
    [InlineData("[Weapon]\nGun", "Weapon Gun needs the field Item, as no Item is called Gun")]
    [InlineData("[Item]\nGun\n  Type = Weapon", "there is no Weapon Gun", 2)]
    [InlineData("[Gacha]\nChest\n  DropItem = XP 5", "there is no Item XP")]
    [InlineData("[Item]\nCoin\n[rules Item]\nHardCap = 1..9", "Coin: HardCap must be in 1..9", 2)]
    [InlineData("[DownloadableImage]\nLake\nPier\n  PixelsPerUnit = many\n[rules DownloadableImage]\nPixelsPerUnit = 1..", "Pier: PixelsPerUnit must be in 1..", 4)]
    [InlineData("[Item]\nCoin\n[Perk]\nPocket\n  AffectsValue = Cone\n[rules Perk]\nAffectsValue = Item or \"All\"",
        "Pocket: AffectsValue \"Cone\" names no Item or \"All\" (did you mean Coin?)", 5)]
    [InlineData("[rules Talent]\nId = TalentBase\n[Talent]\nHeadShoot", "HeadShoot: Id \"HeadShoot\" names no TalentBase (did you mean HeadShot?)")]
    [InlineData("[Talent]\nStun\n[rules Hero_Talents]\nTalentType = text Talent.{0}.Description\n[Item]\nAda\n[Hero]\nAda\n  Talents = Stun",
        "Ada.1: TalentType needs a text Talent.Stun.Description in en-US")]
    [InlineData("[Talent]\nPistolSupport\nAssaultSupport\n[Item]\nAda\n[Hero]\nAda\n  WeaponClass = Pistol\n  Talents = PistolSupport, AssaultSupport",
        "Ada: AssaultSupport supports heroes with Assault, and there are none")]
    [InlineData("[ShopSection]\nOffers\n  MinPlayerLevel = -1\n  SectionId = Offers", "Offers: MinPlayerLevel: Value may not be less than 0", 3)]
    [InlineData("[ShopSection]\nOffers", "Offers: SectionId: Value is null or empty")]
    [InlineData("[Item]\nCoin\n[rules Item]\nHardCap = 1..nine", "\"nine\" is no number")]
    [InlineData("[Item]\nCoin\n[rules Item]\nTags =", "a rule is written as Field = rule")]
    [InlineData("[Weapon]\nGun\n  Item = Coin\n[Item]\nCoin\n[rules Weapon]\nTalents = 1..", "only a number has a range")]
    public void A_mistake_is_named_with_its_line(string table, string message, int? line = null)
    {
        Write("a.txt", table);
        Compiler.Compile(_folder);
        Assert.Equal($"a.txt({line ?? table.Split('\n').Length}): error: {message}", Problems);
    }

    [Fact]
    public void Keys_that_code_reads_must_be_set_in_its_type()
    {
        Write("a.txt", "[Configuration]\nGuild.MemberCap = many\nCost.Rare = 5");
        Write("en-US/a.txt", "Shop.Title = Shop");
        Directory.CreateDirectory(Path.Combine(_folder, "code"));
        Write("code/Some.cs", """
            const string Key = "Shop.Title";
            ged.GetConfig<int>("Guild.MemberCap");
            ged.GetConfig<int>("Cost." + rarity);
            ged.GetConfig<int>($"Cost.{rarity}.Epic");
            ged.GetConfig<int>(key);
            provider.GetText(Key, 5);
            provider.GetText("Shop.Title2");
            ged.GetFTUEConfig<bool>("Guild.MemberCap");
            Localized(Text("a, (b", '"', [1, 2]), "Shop.Title3").BindText("Shop.Title", () => item.Amount);
            node.BindText("Shop.Title4", () => item.Amount).BindText(() => item.Has(1, 2), "Shop.Title",
                "Shop.Title5").BindText(() => item.Kind, "Shop.Title", Key, with: Kind.Rare);
            Localized(node, textId).BindText(Key, () => "Shop.Title6");
            """);
        Compiler.Compile(_folder, Path.Combine(_folder, "code"));
        Assert.Equal("""
            a.txt(2): error: Guild.MemberCap: "many" is no int, as which it is read in code/Some.cs(2)
            code/Some.cs(4): error: Configuration sets no Cost.….Epic
            code/Some.cs(7): error: content/en-US has no text Shop.Title2
            code/Some.cs(8): error: FTUEConfiguration sets no Guild.MemberCap
            code/Some.cs(9): error: content/en-US has no text Shop.Title3
            code/Some.cs(10): error: content/en-US has no text Shop.Title4
            code/Some.cs(11): error: content/en-US has no text Shop.Title5
            """, Problems);
    }

    [Fact]
    public void Texts_reach_the_game_as_they_were_written_and_gaps_show_English()
    {
        Write("en-US/shop.txt", "Title = The \"Trader\"\nLong = One\n    two\\nthree {0}\nOnly.English = Hello");
        Write("en-US/startup.txt", "Loading = Loading");
        Write("de-DE/shop.txt", "Title = Der „Händler“\nLong = Eins {0}");
        var files = Compiler.Compile(_folder);

        Assert.Equal("", Problems);
        Assert.Equal(
            new() { ["Title"] = "The \"Trader\"", ["Long"] = "One two\nthree {0}", ["Only.English"] = "Hello", ["Loading"] = "Loading" },
            Read("BinaryLocalizationData/en-US"));
        Assert.Equal(
            new() { ["Title"] = "Der „Händler“", ["Long"] = "Eins {0}", ["Only.English"] = "Hello", ["Loading"] = "Loading" },
            Read("BinaryLocalizationData/de-DE"));
        Assert.Equal(new() { ["Loading"] = "Loading" }, Read("AppPackageLocalization/ja-JP"));
        Assert.NotEqual(files["BinaryLocalizationData/fr-FR"], files["BinaryLocalizationData/it-IT"]);

        Dictionary<string, string> Read(string path) => new(LocalizationReader.Read(Encoding.UTF8.GetString(files[path]), null));
    }

    [Fact]
    public void News_are_told_in_each_language()
    {
        Write("news.txt", "[NewsItem]\nFair\n  Title = Fair\n  Abstract = Fair.Short\n  Content = Fair.Long");
        Write("en-US/fair.txt", "Fair = Fair\nFair.Short = Soon\nFair.Long = Come all");
        Write("de-DE/fair.txt", "Fair = Markt\nFair.Long = Kommt alle");
        var files = Compiler.Compile(_folder);
        Assert.Equal(["Markt Soon Kommt alle", "Fair Soon Come all"], new[] { "de-DE", "en" }.Select(Read));

        string Read(string language)
        {
            var item = new JsonSerializer().Deserialize<NewsItem>(files["NewsItem/" + language]);
            return $"{item!.Title} {item.Abstract} {item.Content}";
        }
    }

    [Fact]
    public void A_translation_can_not_ask_for_more_than_the_original()
    {
        Write("en-US/a.txt", "Title = Shop of {0}\nno key here");
        Write("de-DE/a.txt", "Title = {1}\nTitel = Laden");
        Compiler.Compile(_folder);
        Assert.Equal("""
            de-DE/a.txt(1): error: en-US has no {1} in the text Title
            de-DE/a.txt(2): error: en-US has no text Titel (did you mean Title?)
            en-US/a.txt(2): error: the text has no key: texts are written as Some.Key = text
            """, Problems);
    }

    [Fact]
    public void A_folder_that_does_not_exist_is_no_empty_game()
    {
        var output = Path.Combine(_folder, "output");
        Assert.Equal(2, typeof(ContentCompiler).Assembly.EntryPoint!.Invoke(null, [new[] { Path.Combine(_folder, "contnet"), output }]));
        Assert.False(Directory.Exists(output));
    }

    [Fact]
    public void The_game_s_own_content_is_sound()
    {
        var files = Compiler.Compile(ShippedContent.Folder);
        Assert.Equal("", Problems);

        var definitions = new Game().ContentDefinitions;
        var manager = new ContentManager(definitions, null);
        foreach (var (path, content) in files.OrderBy(file => file.Key == "BinaryMultipartGameDataMain"))
        {
            var type = path.Split('/')[0];
            var definition = definitions.FirstOrDefault(definition => definition.Type == type || definition.Type == $"{type}[]");
            if (definition != null)
                manager.ConsumeContent(content, definition.Type, path);
        }

        var ged = manager.GetContent<Ged>("BinaryMultipartGameDataMain");
        Assert.NotEqual(0, ged.StorylineLookup.MissionCount);
        Assert.NotEmpty(ged.ShopSections[0].ShopItemNames);
        Assert.Contains(manager.GetContent<MapDatasetManifest[]>("MapDatasetManifest"), manifest => manifest.Status == "Completed");
        Assert.NotEmpty(manager.GetContent<FeatureAccessibilityConfig[]>("FeatureAccessibilityConfig"));
    }

    /// <summary>Among the game's own content, and by its rules.</summary>
    [Fact]
    public void What_nobody_could_read_do_win_or_see_stops_the_build()
    {
        foreach (var file in Directory.EnumerateFiles(ShippedContent.Folder, "*.txt", SearchOption.AllDirectories))
            Write(Path.GetRelativePath(ShippedContent.Folder, file), File.ReadAllText(file));
        Write("new.txt", """
            [Quests]
            | Id     | <        | QuestHook   | LocalizationId | EnemyTag  | MissionTag |
            | Slip   | WinThree | WinBatle    |                |           |            |
            | Silent | WinThree | CollectCard |                |           |            |
            | Words  | WinThree |             | KillEnemy      |           | AnyRaider  |
            | Tag    | WinThree | GrenadeKill | GrenadeKill    | AnyRotlin |            |
            Vain < WinThree
                GachaPlayerLevelDependent = PlayerLevelUpGacha
            [GuildQuest]
            Collect
                QuestHook = CollectCard
            [QuestBoardTask]
            | Id     | <         | QuestId      | Board               |
            | Pistol | Village.1 | KillTogether | - 4 - Pistol Rotten |
            | Cards  | Village.1 | Collect      | - 4                 |
            [EventHook]
            Lamps < Thorns
                MissionTag = Lamps
            Light < Thorns
                QuestHook = LightLamp
            [MissionSubtype]
            Nest < InfestedSite
                CompletionGacha = StashGolden
            [MissionPlacement]
            Ferry < Safehouse
                ThrottleMax = 0
            """);
        Compiler.Compile(_folder);
        Assert.Equal("""
            new.txt(3): error: Slip: QuestHook "WinBatle" names no QuestHook (did you mean WinBattle?)
            new.txt(3): error: Slip: QuestWords has no words for WinBatle
            new.txt(4): error: Silent: QuestWords has no words for CollectCard
            new.txt(5): error: Words: LocalizationId needs a text GuildQuest.KillEnemy.Against in en-US
            new.txt(6): error: Tag: EnemyTag "AnyRotlin" names no Rotling.Tags or Item.Tags (did you mean AnyRotling?)
            new.txt(6): error: Tag: LocalizationId needs a text AnyRotlin.Name in en-US
            new.txt(8): error: Vain: GachaPlayerLevelDependent PlayerLevelUpGacha has no row for players of level 1
            new.txt(10): error: Collect: Id needs a text GuildQuest.Collect in en-US
            new.txt(11): error: Collect: QuestWords has no words for CollectCard
            new.txt(14): error: Pistol: Board needs a text GuildQuest.KillTogether.With in en-US
            new.txt(18): error: Lamps: MissionTag "Lamps" names no MissionSubtype.Tags
            new.txt(20): error: Light: QuestHook "LightLamp" names no QuestHook
            new.txt(23): error: Nest: CompletionGacha StashGolden has no row for missions of level 2
            new.txt(26): error: Ferry: ThrottleMax must be in 1..
            """, Problems);
    }

    private ContentCompiler Compiler => new(_problems, "anna", "forge", DateTimeOffset.UnixEpoch);

    private string Problems => _problems.ToString().Replace(_folder + Path.DirectorySeparatorChar, "").Replace('\\', '/');

    private Ged Compile()
    {
        var files = Compiler.Compile(_folder);
        Assert.Equal("", Problems);
        return GameData.Load(files);
    }

    private void Write(string file, string text)
    {
        var path = Path.Combine(_folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
