namespace Korvane.Sdk.Client.Tests.Backend;

using Korvane.Engine;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Moderation;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Iap;

public sealed class OfflineTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("offline").FullName;

    private OfflineSession? _running;

    private string ModelFile => Path.Combine(_folder, "Model.txt");

    public void Dispose()
    {
        _running?.Dispose();
        DeviceClock.Source = TimeProvider.System;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_session_stands_without_a_backend()
    {
        var session = Start();

        Assert.Equal("0.0.0-offline", session.Version);
        Assert.Equal([0], session.Token!);
        Assert.Equal(new Guid("00ff00ff-00ff-00ff-00ff-00ff00ff00ff"), session.Pipeline.PublicId);
        Assert.Equal(ConnectionState.Connected, session.Pipeline.State);
        Assert.Empty(session.Diary.Lines);
        Assert.Empty(session.Errors);
    }

    [Fact]
    public void A_device_may_sleep_as_long_as_it_likes()
    {
        var clock = new TestClock();
        DeviceClock.Source = clock;
        var session = Start();
        clock.NowMs += 8 * 3_600_000;
        session.RunSeconds(2);
        session.Write("good morning");
        session.RunSeconds(2);
        Assert.Equal((ConnectionState.Connected, 0), (session.Pipeline.State, session.Pipeline.WaitingRequests));
        Assert.Equal(["good morning"], session.Diary.Lines);
        Assert.Empty(session.Errors);
    }

    public static TheoryData<string, Action<OfflineSession>> WaysToEnd => new()
    {
        { "quit", session => session.World.Quit() },
        { "back to the start screen", session => ClientCommandPipeline.Destroy(session.Pipeline) },
        { "killed while paused", session => session.World.SetPaused(true) },
        { "killed in the background", session => session.World.SetFocused(false) },
        { "crashed ten seconds later", session => session.RunSeconds(11) },
    };

    [Theory]
    [MemberData(nameof(WaysToEnd))]
    public void Everything_is_there_after(string way, Action<OfflineSession> end)
    {
        var first = Start();
        first.Write(way);
        first.Pipeline.ExecuteCommand(new BuyBook { Title = "Maps" });
        end(first);

        var second = Start();
        Assert.Equal([way, "bought Maps"], second.Diary.Lines);
        second.Pipeline.LoadDynamicModel(second.Diary.Shelf!, shelf => second.Write(string.Join(", ", shelf.Books)));
        second.Run(3);
        Assert.Equal("Maps", second.Diary.Lines[^1]);
        Assert.Empty(second.Errors);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("\0\x01\0\0\0Vexo\0\x05")]
    public void A_player_who_can_not_be_read_is_kept_aside_and_a_new_one_begins(string content)
    {
        File.WriteAllText(ModelFile, content);

        var first = Start();
        Assert.Empty(first.Diary.Lines);
        first.Write("anew");
        first.World.Quit();

        Assert.Equal(["anew"], Start().Diary.Lines);
        Assert.Equal(content, File.ReadAllText(ModelFile + ".aside"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_shelf_that_is_lost_or_another_players_begins_anew(bool isAnothers)
    {
        var first = Start();
        first.Pipeline.ExecuteCommand(new BuyBook { Title = "Maps" });
        first.World.Quit();
        var shelf = Path.Combine(_folder, $"Model{first.Diary.Shelf!.RefId}.txt");
        if (isAnothers)
            File.WriteAllText(shelf, File.ReadAllText(shelf).Replace("\"RefId\":2", "\"RefId\":1"));
        else
            File.Delete(shelf);
        File.Delete(shelf + ".old");

        for (var i = 0; i < 2; i++)
        {
            var next = Start();
            next.Pipeline.LoadDynamicModel(next.Diary.Shelf!, _ => { });
            next.Run(3);
            next.Pipeline.ExecuteCommand(new BuyBook { Title = "Tides" });
            Assert.Equal(Enumerable.Repeat("Tides", i + 1), next.Diary.Shelf!.Ref!.Books);
            Assert.Empty(next.Errors);
            next.World.Quit();
        }
    }

    [Theory]
    [InlineData("0.0.0", "Dawn")]
    [InlineData("1.0.0", "Dawn")]
    [InlineData("2.0.0", "Pages")]
    public void A_save_of_an_earlier_version_is_migrated_before_the_game_reads_it(string version, string line)
    {
        var json = """{"Pages":["Dawn"],"Lines":["Pages"],"RefId":1,"RunningRefId":1}"""u8.ToArray();
        File.WriteAllBytes(ModelFile, ModelEnvelope.Save(typeof(Diary), version, new JsonSerializer().Pack(typeof(Diary), json)));

        var first = Start();
        Assert.Equal([line], first.Diary.Lines);
        first.Write("Dusk");
        first.World.Quit();
        Assert.Equal([line, "Dusk"], Start().Diary.Lines);
    }

    [Theory]
    [InlineData("kept")]
    [InlineData("damaged")]
    [InlineData("gone")]
    public void A_club_is_found_again_by_its_name_and_thanks_for_every_member(string record)
    {
        var first = Start();
        first.Pipeline.ExecuteCommand(new FoundClub { Name = "Chess" });
        first.Run(2);
        var (id, club) = Assert.Single(first.SharedModels);
        first.Pipeline.ExecuteCommand(new JoinClub { ClubId = id, Names = ["Ada", "Bo"] });
        first.Run(10);
        Assert.Equal(["Ada", "Bo"], ((Club)club!).Members);
        Assert.Equal(["thanks for Ada", "thanks for Bo"], first.Diary.Lines);
        first.World.Quit();
        var path = Path.Combine(Path.GetDirectoryName(ModelFile)!, "Discovery", "ClubAddress_Chess.txt");
        if (record == "damaged")
            File.WriteAllBytes(path, new byte[99]);
        else if (record == "gone")
            File.Delete(path);

        var second = Start();
        ClubAddress[] addresses = [];
        second.Pipeline.GetDiscoverable<ClubAddress>(["Chess", "Go"], found => addresses = found);
        second.Run(2);
        Assert.Equal(id, Assert.Single(addresses).ClubId);
        second.Pipeline.ExecuteCommand(new VisitClub { ClubId = id });
        second.Run(2);
        second.Pipeline.ExecuteCommand(new JoinClub { ClubId = id, Names = ["Cy"] });
        second.Run(10);
        Assert.Equal(["Ada", "Bo", "Cy"], ((Club)second.SharedModels[id]!).Members);
        Assert.Equal("thanks for Cy", second.Diary.Lines[^1]);
    }

    [Fact]
    public void Commands_for_a_club_that_nobody_looks_at_run_on_the_stored_one()
    {
        var session = Start();
        session.Pipeline.ExecuteCommand(new FoundClub());
        session.Run(2);
        var id = session.SharedModels.Keys.Single();
        session.Pipeline.ExecuteCommand(new JoinClub { ClubId = id, Names = ["while leaving"] });
        session.Pipeline.ExecuteCommand(new VisitClub { ClubId = id, Leave = true });
        session.Pipeline.ExecuteCommand(new JoinClub { ClubId = id, Names = ["from outside"] });
        session.Pipeline.ExecuteCommand(new JoinClub { ClubId = Guid.NewGuid(), Names = ["nowhere"] });
        session.Pipeline.ExecuteCommand(new VisitClub { ClubId = id });
        session.Run(20);

        Assert.Equal(["while leaving", "from outside"], ((Club)session.SharedModels[id]!).Members);
        Assert.Equal(["thanks for while leaving", "thanks for from outside"], session.Diary.Lines);
        Assert.Empty(session.Errors);
    }

    /// <summary>As when the player's folder is shared between two machines.</summary>
    [Fact]
    public void A_club_that_a_newer_game_saves_meanwhile_stays_closed()
    {
        var session = Start();
        var id = Guid.NewGuid();
        var file = ClientStorageService.GetModelPath(id.ToString());
        var newer = SealedFile.Seal(ModelEnvelope.Save(typeof(Club), "3.0.0", new JsonSerializer().SerializeWithType(new Club { Members = ["Ada"] })));
        File.WriteAllBytes(file, newer);

        session.Pipeline.ExecuteCommand(new VisitClub { ClubId = id });
        session.Pipeline.ExecuteCommand(new JoinClub { ClubId = id, Names = ["Bo"] });
        session.Run(10);
        session.World.Quit();
        Assert.Equal([null], session.SharedModels.Values);
        Assert.Equal(newer, File.ReadAllBytes(file));
    }

    /// <summary>The member is paid with a line in the diary, and the answer to it is another one.</summary>
    [Theory]
    [MemberData(nameof(WaysToEnd))]
    public void Nothing_under_way_is_lost_after(string way, Action<OfflineSession> end)
    {
        var first = Start();
        first.Pipeline.ExecuteCommand(new FoundClub { Name = way });
        first.Run(2);
        var id = first.SharedModels.Keys.Single();
        first.Pipeline.ExecuteCommand(new JoinClub { ClubId = id, Names = ["Ada", "Bo", "Cy"] });
        end(first);

        var second = Start();
        second.Pipeline.ExecuteCommand(new VisitClub { ClubId = id });
        second.Run(2);
        Assert.Equal(["Ada", "Bo", "Cy"], ((Club)second.SharedModels[id]!).Members);
        Assert.Equal(["thanks for Ada", "thanks for Bo", "thanks for Cy"], second.Diary.Lines);
    }

    [Fact]
    public void Each_request_is_acknowledged_one_a_frame_and_none_stays()
    {
        var session = Start();
        var done = new List<int>();
        session.Pipeline.RegisterPnsHandle("phone");
        session.Pipeline.ExecuteCommand(new WriteLine(), () => done.Add(1));
        session.Pipeline.ExecuteCommand(new WriteLine(), () => done.Add(2));

        session.Run(2);
        Assert.Equal([1], done);
        session.Run(1);
        Assert.Equal([1, 2], done);
        Assert.Equal(0, session.Pipeline.WaitingRequests);

        session.Write("before the connection is renewed");
        session.Pipeline.ForceReconnect();
        session.Run(3);
        Assert.Equal(ConnectionState.Connected, session.Pipeline.State);
        Assert.Equal(0, session.Pipeline.WaitingRequests);
    }

    [Fact]
    public void A_second_session_counts_anew_and_keeps_what_was_done()
    {
        var session = Start();
        for (var i = 0; i < 20; i++)
            session.Write($"{i}");

        session.Pipeline.Logout();
        session.Pipeline.CreateSession(session.Token);
        session.Run(60);

        Assert.Equal(20, session.Diary.Lines.Count);
        Assert.Equal(0, session.Pipeline.WaitingRequests);
        Assert.Empty(session.Errors);
    }

    [Fact]
    public void Content_comes_from_the_package_and_from_nowhere_else()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "packaged", "poems"));
        File.WriteAllText(Path.Combine(_folder, "packaged", "poems", "1"), "Roses");
        File.WriteAllText(Path.Combine(_folder, "secret"), "token");
        var session = Start();
        object? poem = null;
        session.Pipeline.LoadContent("Poem", "poems/1", content => poem = content);
        session.RunUntil(() => poem != null);
        Assert.Equal("Roses", poem);

        session.Pipeline.LoadContent("Poem", "../secret", _ => Assert.Fail());
        session.RunUntil(() => session.Errors.Count > 0);
        Assert.Contains("'../secret' is no content of the game", Assert.Single(session.Errors));
    }

    [Fact]
    public void Leaderboards_and_moderation_answer_later()
    {
        var session = Start();
        var answers = new List<string>();
        session.Pipeline.OnGetLeaderboard += (id, count, skip, entries) =>
            answers.Add($"{id} {count} {skip}: {string.Join(", ", entries.Select(entry => $"{entry.Id} {entry.Score}"))}");
        session.Pipeline.OnLeaderboardGetEntryIndex += (request, status, _, entry, index) => answers.Add($"{request} {status} {entry} {index}");
        session.Pipeline.OnModerationResponse += response =>
            answers.Add($"{response.RequestId} {response.Status} {(response as TextModerationResponse)?.ModeratedText}");

        session.Pipeline.ExecuteCommand(new AskAround());
        Assert.Empty(answers);
        session.Run(10);
        Assert.Empty(session.Errors);
        Assert.Equal(
            ["pages 3 0: Bo 7, Ada 5, Di 5", "1 OK Di 2", "2 NotFound Ed -1", "3 Pass ", "4 Pass Dear diary"], answers);
    }

    [Fact]
    public void Purchases_stand_in_the_wallet_after_a_restart()
    {
        var first = Start();
        first.Pipeline.ExecuteCommand(new LoadWalletCommand());
        first.Run(2);
        var book = new PurchaseProduct(new StoreProduct { StoreProductId = "book" });
        first.Pipeline.ExecuteCommand(new StartPurchaseCommand(Purchase.Create(book)));
        first.Pipeline.ExecuteCommand(new PurchasePaidCommand(Guid.NewGuid(), false, book, new PurchaseReceipt()));
        first.World.Quit();

        var second = Start();
        second.Pipeline.ExecuteCommand(new LoadWalletCommand());
        second.Run(2);
        Assert.Equal("book", Assert.Single(second.Context.WalletService.GetPendingPurchases()).Product!.StoreProductId);
        Assert.Empty(second.Errors);
    }

    [Fact]
    public void Records_are_found_by_id_in_the_order_asked()
    {
        var session = Start();
        session.Context.DiscoveryService.SaveDiscoverable("a", new Note { Text = "A" });
        session.Context.DiscoveryService.SaveDiscoverable("c", new Note { Text = "C" });
        Note[]? found = null;
        session.Pipeline.GetDiscoverable<Note>(["c", "b", "a"], notes => found = notes);
        session.Run(2);
        Assert.Equal(["C", "A"], found!.Select(note => note.Text));

        session.Pipeline.Discover<Note>("ByText", ["A", "B"], notes => found = notes);
        session.Run(2);
        Assert.Empty(session.Errors);
        Assert.Equal(["A"], found!.Select(note => note.Text));
        Assert.Throws<UnauthorizedAccessException>(() => session.Context.DiscoveryService.SaveDiscoverable("/../../../x", new Note()));
    }

    private OfflineSession Start()
    {
        _running?.Dispose();
        return _running = new OfflineSession(_folder, new DiaryGame());
    }
}
