/*
 * Plays one seeded stream of commands, offline and against a backend with accidents, and settles
 * only now and then, so that a kill can strike while work is still under way. Check audits the
 * books after each kill: it loads what is held apart, visits the clubs, and compares the sums with
 * the diary's own totals. Find turns the pipeline's callback queries into plain return values by
 * settling the play.
 */
namespace Korvane.Sdk.Client.Tests.Backend;

using System.Globalization;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>
/// Ten thousand random commands move coins between a player, what he stores apart, and the clubs he founds. The game is
/// killed again and again, and after each start every coin has to be somewhere, and only once.
/// </summary>
public sealed class RandomPlayTests
{
    private const int Commands = 10_000;
    private const int CommandsBetweenKills = 80;

    /// <summary>
    /// The fixed seed makes a failure repeatable, and xUnit builds the class anew for each case, so
    /// both places start from the same seed.
    /// </summary>
    private readonly Random _random = new(7);
    /// <summary>
    /// Serves as the count of clubs endowed so far and as the name of the next one, and is not
    /// rolled back when the game is killed.
    /// </summary>
    private int _clubs;

    public static TheoryData<string, Func<IPlay>> Places => new()
    {
        { "offline", () => new OfflinePlay(new DiaryGame()) },
        { "on a backend", () => new BackendTown(new DiaryGame()) { Accidents = 10 }.Join(new Guid(7, 0, 0, new byte[8])) },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void No_coin_is_lost_or_made_however_the_game_ends(string place, Func<IPlay> start)
    {
        using var play = start();
        var (restarts, earned) = (0, 0);
        for (var i = 0; i < Commands; i++)
        {
            play.Pipeline.ExecuteCommand(ChooseCommand(play));
            if (_random.Next(10) == 0)
                play.Settle();
            if (_random.Next(CommandsBetweenKills) != 0)
                continue;

            play.Kill();
            restarts++;
            earned = int.Max(earned, Check(play));
        }

        TestContext.Current.TestOutputHelper!.WriteLine($"{place}: {restarts} restarts, {earned} coins, {_clubs} clubs");
        // Guards against a run in which little happened: about 2,000 of the commands earn 4.5
        // coins on average, some 9,000 in all, and 1,000 must be reached.
        Assert.True(earned > Commands / 10, $"{earned}");
        Assert.Empty(play.Errors);
    }

    private IModelCommand ChooseCommand(IPlay play)
    {
        var diary = (Diary)play.Model;
        var clubs = play.SharedModels.Keys.ToList();
        // A guard that fails passes the roll on: a 3 after six clubs becomes a donation, and a 4
        // without clubs ends as a written line.
        return _random.Next(10) switch
        {
            0 or 1 => new EarnCoins { Amount = _random.Next(10) },
            2 => new ShelveCoins { Amount = _random.Next(-20, 20) },
            3 when _clubs < 6 || clubs.Count == 0 => new EndowClub { Name = $"{_clubs++}", Amount = _random.Next(10) },
            4 when clubs.Count > 0 => new VisitClub { ClubId = clubs[_random.Next(clubs.Count)], Leave = _random.Next(2) == 0 },
            5 => new AskAround(),
            _ when clubs.Count > 0 => new DonateCoins { ClubId = clubs[_random.Next(clubs.Count)], Amount = _random.Next(-30, 30) },
            _ => new WriteLine { Text = $"{diary.Coins}" },
        };
    }

    /// <summary>Answers how many coins were ever earned.</summary>
    private static int Check(IPlay play)
    {
        var diary = (Diary)play.Model;
        // The shelf must be loaded before the sum below can read its Ref.
        if (diary.Shelf is { } shelf)
            play.Pipeline.LoadDynamicModel(shelf, _ => { });

        var clubs = Find<ClubAddress>(play, (done) => play.Pipeline.Discover("All", [], done)).Select(address => address.ClubId).ToList();
        // Visiting brings each club into SharedModels, where the sums below look it up.
        foreach (var club in clubs)
            play.Pipeline.ExecuteCommand(new VisitClub { ClubId = club });
        play.Settle();

        var held = clubs.Sum(id => ((Club)play.SharedModels[id]!).Coins);
        Assert.Equal(diary.Earned, diary.Coins + (diary.Shelf?.Ref!.Coins ?? 0) + held);

        foreach (var id in clubs)
        {
            var note = Find<Note>(play, done => play.Pipeline.GetDiscoverable([id.ToString()], done)).SingleOrDefault();
            if (note != null)
                Assert.Equal(((Club)play.SharedModels[id]!).Coins, int.Parse(note.Text, CultureInfo.InvariantCulture));
        }

        var paid = 0;
        play.Pipeline.OnGetLeaderboard += OnGetLeaderboard;
        play.Pipeline.ExecuteCommand(new ReadLeaderboard { Name = "paid" });
        play.Settle();
        play.Pipeline.OnGetLeaderboard -= OnGetLeaderboard;
        Assert.Equal(diary.Paid, paid);
        return diary.Earned;

        void OnGetLeaderboard(string id, int count, int skip, List<LeaderboardEntry> entries) => paid = entries.Sum(entry => entry.Score);
    }

    /// <summary>
    /// The answer is there only after Settle. If the callback never ran, null is returned in spite
    /// of the signature, and the caller fails on it.
    /// </summary>
    private static T[] Find<T>(IPlay play, Action<Action<T[]>> ask)
    {
        T[]? found = null;
        ask(records => found = records);
        play.Settle();
        return found!;
    }
}
