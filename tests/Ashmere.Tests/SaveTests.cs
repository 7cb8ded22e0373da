namespace Ashmere.Tests;

using System.Text;
using System.Text.RegularExpressions;
using Ashmere.Model;
using Ashmere.States;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Popup;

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
        var before = Describe(File.ReadAllText(Path.Combine(_folder, "Model.txt"), Encoding.Latin1));
        int rewards;
        using (var game = new GameRun(_folder))
        {
            DeviceClock.Source = new ScriptClock(game.World.Clock);
            game.EnterMap();
            Assert.Equal(before, (Player.Info!.PlayerName, $"{Player.Level}", $"{Player.GetItemAmount(CurrencyHelpers.HardCurrency)}"));
            var fight = game.World.Routines.Start(null, ScriptFight.Open(["Encounter"]));
            game.Until(() => fight.Done);
            fight = game.World.Routines.Start(null, ScriptFight.Win(game.World));
            game.Until(() => fight.Done, seconds: 240);
            Assert.True(game.Popup<MissionEndPopup>().IsVictory);
            Assert.Empty(game.Problems);
            rewards = Player.AwardedRewards.Count;
        }

        using var later = new GameRun(_folder);
        later.EnterMap();
        Assert.Equal(rewards, Player.AwardedRewards.Count);
        Assert.Empty(later.Problems);
    }

    [Theory]
    [ClassData<Damages>]
    public void A_save_that_was_damaged_goes_back_to_the_one_before(string kind, Action<string> damage)
    {
        Take("Grown");
        string[] files = Directory.GetFiles(_folder, "*", SearchOption.AllDirectories);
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
