namespace Ashmere.Tests;

using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Ashmere.StoryEngine;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;

/// <summary>
/// A player keeps his game for years. The folder Saves has one of every version that players got, a new and a grown one:
/// each starts, and plays on.
/// </summary>
public sealed partial class SaveTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    private static string Saves => Path.Combine(AppContext.BaseDirectory, "Saves");

    private static PlayerModel Player => GameRun.States.GlobalState!.Player!;

    public static TheoryData<string> All => [.. Directory.GetDirectories(Saves).Select(folder => Path.GetFileName(folder))];

    public void Dispose()
    {
        DeviceClock.Source = TimeProvider.System;
        GameRun.Delete(_folder);
    }

    [Theory]
    [MemberData(nameof(All))]
    public void A_save_of_any_version_plays_on(string save)
    {
        Take(save);
        PlayOn("2027-01-10 12:00");
    }

    [Theory]
    // The clock was set back, as by an empty battery.
    [InlineData("1970-01-01 00:10")]
    // Years later, with heroes, weapons, missions and lessons that this version doesn't know.
    [
        InlineData(
            "2031-07-01 08:00", "HeroSereth HeroNobody", "Floodgate NoWeapons", "BogApple NoApples", "BaitEasy NoBaitNo",
            "Rescue.Siege Rescue.Nobod", "Birthday NoChance")
    ]
    public void A_save_that_does_not_fit_plays_on(string time, params string[] changes)
    {
        Take("Evening");
        foreach (var file in Directory.GetFiles(_folder, "Model*.txt"))
        {
            // Without the checksum, which files of the first versions lack too.
            var model = File.ReadAllText(file, Encoding.Latin1)[20..];
            foreach (var words in changes.Select(change => change.Split(' ')))
                model = model.Replace(words[0], words[1]);
            File.WriteAllText(file, model, Encoding.Latin1);
        }

        PlayOn(time);
    }

    [Theory]
    [ClassData<Damages>]
    public void A_save_that_was_damaged_goes_back_to_the_one_before(string kind, Action<string> damage)
    {
        Take("Grown");
        var files = Directory.GetFiles(_folder, "*", SearchOption.AllDirectories);
        foreach (var file in files)
        {
            File.Copy(file, file + ".old");
            damage(file);
        }

        using var game = new GameRun(_folder);
        game.EnterMap();
        Assert.True(Player.Level == 17, kind);
        Assert.NotEqual(Guid.Empty, Player.GuildId);
    }

    /// <summary>The drive was away, so the game has begun with a new player.</summary>
    [Fact]
    public void A_save_that_comes_after_the_start_plays_on()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        // Another thread writes the analytics.
        foreach (var file in Directory.GetFiles(_folder, "*", SearchOption.AllDirectories).Where(file => !file.Contains("Analytics")))
            File.Delete(file);
        Take("Grown");
        // A sync program still holds a file when the game finds them.
        using (new FileStream(Path.Combine(_folder, "preferences.json"), FileMode.Open, FileAccess.Read, FileShare.None))
            game.Until(() => game.Problems.Count > 0);
        game.Problems.Clear();
        game.Until(() => GameRun.States.CurrentState is LoadingState);
        game.EnterMap();
        Assert.Equal(17, Player.Level);
        Assert.Equal("", string.Join("\n", game.Problems));
    }

    [Fact]
    public void A_disk_that_stays_full_is_told_at_each_return_to_the_map()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        // It stands in the way of every save.
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "Model.txt.new.new"));
        for (var times = 0; times < 3; times++)
        {
            Assert.Equal("Your game can't be saved", game.Popup<WarningPopup>().TitleLabel.Text);
            VisitCards();
        }

        obstacle.Delete();
        game.Run(12);
        VisitCards();
        game.Run(2);
        Assert.False(PopupManager.Instance.IsOpen<WarningPopup>());

        void VisitCards()
        {
            PopupManager.Instance.CloseAll();
            GameRun.States.ApplyStateTransition("inventory");
            game.Popup<CollectionPopup>();
            GameRun.States.ApplyStateTransition("close");
            game.Until(() => GameRun.IsOnMap);
        }
    }

    [Fact]
    public void Whoever_played_before_free_roam_had_lessons_has_them_now()
    {
        Take("Grown");
        using var game = new GameRun(_folder, change: GameRun.AsShipped);
        game.EnterMap();
        game.Popup<FreeRoamUnlockedPopUp>();
    }

    [Fact]
    public void Whoever_won_in_the_harbour_before_anybody_noted_it_is_led_on()
    {
        Take("Harbour");
        using var game = new GameRun(_folder, change: GameRun.AsShipped);
        game.EnterMap();
        Assert.Equal((true, true), (StoryManager.Instance.IsRunningChapter<WaitForWeaponChange>(), Player.Checkpoints.IsPassed(Checkpoint.Rescue101Cleared)));
    }

    [Fact]
    public void What_players_share_is_migrated_when_it_is_opened()
    {
        Take("Evening");
        foreach (var file in Directory.GetFiles(_folder, "Model*-*.txt"))
            File.WriteAllBytes(file, SealedFile.Seal(FormerModel.Make(SealedFile.Open(File.ReadAllBytes(file)))));

        for (var start = 0; start < 2; start++)
        {
            using var game = new GameRun(_folder);
            SetClock(game, "2027-01-09 20:00");
            game.EnterMap();
            var global = GameRun.States.GlobalState!;
            var regions = global.MapSessionState.SharedRegionController!;
            game.Until(() => regions.GetAllRegionBrokers().Any(id => regions.GetSharedRegion(id)?.Safehouses.Count > 0));
            game.Until(() => global.GuildQuestController.GuildQuest is { CurrentTasks.Count: > 0 });
            Assert.Single(global.GuildController.Guild!.Members);
            Assert.Equal("", string.Join("\n", game.Problems));
        }

        var stored = Directory.GetFiles(_folder, "Model*-*.txt").Select(file => ModelEnvelope.Load(SealedFile.Open(File.ReadAllBytes(file)), null).ModelType).ToList();
        Assert.All([typeof(SharedRegionModel), typeof(GuildModel), typeof(QuestBoardModel)], type => Assert.Contains(type, stored));
    }

    private void PlayOn(string time)
    {
        var before = Describe(File.ReadAllText(Path.Combine(_folder, "Model.txt"), Encoding.Latin1));
        int rewards;
        using (var game = new GameRun(_folder))
        {
            SetClock(game, time);
            game.EnterMap();
            Assert.Equal(before, (Player.Info!.PlayerName, $"{Player.Level}", $"{Player.GetItemAmount(CurrencyHelpers.HardCurrency)}"));
            var fight = game.World.Routines.Start(null, ScriptFight.Open(["Encounter"]));
            game.Until(() => fight.Done);
            fight = game.World.Routines.Start(null, ScriptFight.Win(game.World));
            game.Until(() => fight.Done, seconds: 240);
            Assert.True(game.Popup<MissionEndPopup>().IsVictory);
            Assert.Equal("", string.Join("\n", game.Problems));
            rewards = Player.AwardedRewards.Count;
        }

        using var later = new GameRun(_folder);
        SetClock(later, time);
        later.EnterMap();
        Assert.Equal(rewards, Player.AwardedRewards.Count);
        Assert.Equal("", string.Join("\n", later.Problems));
    }

    private static void SetClock(GameRun game, string time)
    {
        var clock = new ScriptClock(game.World.Clock);
        clock.Set(DateTimeOffset.Parse(time, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal));
        DeviceClock.Source = clock;
    }

    private void Take(string save)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(Saves, save), "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(_folder, Path.GetRelativePath(Path.Combine(Saves, save), file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private static (string Name, string Level, string Gems) Describe(string model) => (
        NameOfPlayer().Match(model).Groups[1].Value, LevelOfPlayer().Match(model).Groups[1].Value, Gems().Match(model).Groups[1].Value);

    [GeneratedRegex("\"PlayerName\":\"([^\"]*)\"")]
    private static partial Regex NameOfPlayer();

    [GeneratedRegex("\"Level\":(\\d+)")]
    private static partial Regex LevelOfPlayer();

    [GeneratedRegex("\"Amount\":(\\d+),[^}]*\"Id\":\"HardCurrency\"")]
    private static partial Regex Gems();
}
