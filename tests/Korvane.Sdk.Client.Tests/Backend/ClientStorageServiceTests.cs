namespace Korvane.Sdk.Client.Tests.Backend;

using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;

public sealed partial class ClientStorageServiceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("storage").FullName;
    private ClientStorageService _storage = null!;

    public ClientStorageServiceTests()
    {
        LogManager.ConsoleWriter = (_, _) => { };
        StartGame();
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Models_are_kept_by_id_and_offered_by_checksum()
    {
        Assert.Empty(_storage.LoadModel(""));
        Assert.Null(_storage.GetModelChecksum(""));
        Save([new("", Page("primary"))]);
        Save([new("42", Page("shop"))]);

        Assert.Equal(Page("primary"), _storage.LoadModel(""));
        Assert.Equal(Page("shop"), _storage.LoadModel("42"));
        Assert.True(File.Exists(Path.Combine(_folder, "Model42.txt")));
        Assert.Equal(MD5.HashData(Page("primary")), _storage.GetModelChecksum(""));
        Assert.Null(new ClientStorageService(new ClientLoggingService("Test"), false).GetModelChecksum(""));

        _storage.DeleteModel("42");
        ClientStorageService.ClearClientStorage();
        ClientStorageService.ClearClientStorage();
        Assert.Empty(Directory.GetFiles(_folder));
    }

    /// <summary>A save writes these files in this order; the game may end after each of them.</summary>
    [Theory]
    [InlineData("old", "Model.txt.new=ne")]
    [InlineData("old", "Model.txt.new=new", "Model42.txt.new=new")]
    [InlineData("old", "Model.txt.new=new", "Model42.txt.new=new", "Model.finished.new=Model.t")]
    [InlineData("new", "Model.txt.new=new", "Model42.txt.new=new", "Model.finished=Model.txt\nModel42.txt")]
    [InlineData("new", "Model.txt=", "Model.txt.old=old", "Model.txt.new=new", "Model42.txt.new=new", "Model.finished=Model.txt\nModel42.txt")]
    [InlineData("new", "Model.txt=new", "Model42.txt.new=new", "Model.finished=Model.txt\nModel42.txt")]
    [InlineData("new", "Model.txt=new", "Model42.txt=new", "Model.finished=Model.txt\nModel42.txt")]
    [InlineData("old", "Model.finished=\0\n../Model.txt\n\n/")]
    public void Models_that_belong_together_are_all_old_or_all_new(string expected, params string[] filesAtTheEnd)
    {
        Save([new("", Page("old")), new("42", Page("old"))]);
        foreach (var file in filesAtTheEnd)
        {
            var (path, content) = (Path.Combine(_folder, file.Split('=')[0]), file.Split('=')[1]);
            if (content.Length == 0)
                File.Delete(path);
            else if (path.Contains("finished"))
                File.WriteAllText(path, content);
            else
                File.WriteAllBytes(path, Page(content));
        }

        Assert.Equal(MD5.HashData(Page(expected)), _storage.GetModelChecksum(""));
        Assert.Equal([expected, expected], [Read(""), Read("42")]);

        Save([new("", Page("next"))]);
        Assert.Equal("next", Read(""));
    }

    [Theory]
    [ClassData<Damages>]
    public void All_models_go_back_together_when_one_is_damaged(string kind, Action<string> damage)
    {
        Save([new("", Page("good")), new("42", Page("good"))]);
        foreach (var id in (string[])["", "42"])
        {
            Save([new("", Page("last")), new("42", Page("last"))]);
            damage(ClientStorageService.GetModelPath(id));
            Assert.Equal(["good", "good"], [Read(""), Read("42")]);
            // Nothing is thrown away, and what was damaged doesn't come back.
            Assert.Equal(kind != "missing" || id == "42", Path.Exists(ClientStorageService.GetModelPath("") + ".aside"));
            Assert.Equal(["good", "good"], [Read(""), Read("42")]);
        }
    }

    /// <summary>Another program holds a file of it for a moment.</summary>
    [Fact]
    public void A_save_that_got_stuck_twice_is_whole_at_the_next_start()
    {
        Save([new("", Page("yesterday")), new("42", Page("yesterday"))]);
        Save([new("", Page("noon")), new("42", Page("noon"))]);
        File.Delete(ClientStorageService.GetModelPath("42"));
        var obstacle = Directory.CreateDirectory(ClientStorageService.GetModelPath("42"));
        for (var i = 0; i < 2; i++)
            Assert.ThrowsAny<IOException>(() => Save([new("", Page("today")), new("42", Page("today"))]));
        obstacle.Delete();
        StartGame();
        Assert.Equal(["today", "today"], [Read(""), Read("42")]);
        Save([new("", Page("next"))]);
        Assert.Equal(["next", "today"], [Read(""), Read("42")]);
    }

    [Fact]
    public void The_copies_are_of_one_save_also_after_one_that_got_stuck()
    {
        Save([new("", Page("1")), new("42", Page("1"))]);
        Save([new("", Page("2"))]);
        File.Delete(ClientStorageService.GetModelPath("42"));
        var obstacle = Directory.CreateDirectory(ClientStorageService.GetModelPath("42"));
        Assert.ThrowsAny<IOException>(() => Save([new("", Page("3")), new("42", Page("3"))]));
        obstacle.Delete();
        Save([new("", Page("4"))]);
        File.Delete(ClientStorageService.GetModelPath(""));
        Assert.Equal(["3", "3"], [Read(""), Read("42")]);
    }

    [Theory]
    [ClassData<Damages>]
    public void Only_when_nothing_readable_is_left_the_player_is_new(string kind, Action<string> damage)
    {
        Save([new("", Page("good")), new("42", Page("good"))]);
        Save([]);
        damage(ClientStorageService.GetModelPath("42"));
        damage(ClientStorageService.GetModelPath("42") + ".old");
        Assert.Equal("good", Read(""));
        Assert.Empty(_storage.LoadModel("42"));

        damage(ClientStorageService.GetModelPath(""));
        damage(ClientStorageService.GetModelPath("") + ".old");
        Assert.Empty(_storage.LoadModel(""));
        Assert.Equal(kind == "missing" ? 0 : 4, Directory.GetFileSystemEntries(_folder, "*.aside").Length);
        Save([new("", Page("new"))]);
        Assert.Equal("new", Read(""));
    }

    [Fact]
    public void A_save_that_fails_is_told_once_and_the_next_session_goes_on_from_there()
    {
        Save([new("", Page("old")), new("42", Page("old")), new("43", Page("old"))]);
        var told = 0;
        _storage.OnSaveFailed += () => told++;
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "Model42.txt.new.new"));
        foreach (var text in (string[])["lost", "new"])
            Assert.ThrowsAny<SystemException>(() => Save([new("", Page(text)), new("42", Page(text))]));
        Assert.Equal(1, told);

        var restarted = New();
        Assert.Equal(["new", "new", "old"], [Read("", restarted), Read("42", restarted), Read("43", restarted)]);
        Assert.True(restarted.HasMore);
        obstacle.Delete();
        var world = World.Current;
        StartGame();
        Assert.Equal(["old", "old"], [Read(""), Read("42")]);

        // On the error screen there is no session that could save.
        world.Quit();
        StartGame();
        Assert.Equal(["new", "new", "old"], [Read(""), Read("42"), Read("43")]);
    }

    [Theory]
    [InlineData("Model.txt held")]
    [InlineData("Model42.txt held")]
    [InlineData("Discovery/RegionDiscovery_1.txt held")]
    [InlineData("locked")]
    [InlineData("moved")]
    public void What_can_not_be_read_ends_the_start_and_nothing_is_missing_while_the_game_runs(string how)
    {
        _storage.SaveFileWithNext("Discovery/RegionDiscovery_1.txt", [7]);
        Save([new("", Page("good")), new("42", Page("good"))]);
        var told = 0;
        var next = New();
        next.OnLocked += () => told++;
        using (Lock(how))
        {
            Assert.ThrowsAny<SystemException>(() => next.LoadModel(""));
            Assert.Equal("good", Read("42", _storage));
            Assert.Equal([7], _storage.ReadFile(Assert.Single(_storage.FindFiles("Discovery", "Region")))!);
        }

        Assert.Equal(1, told);
        Assert.Equal(["good", "good"], [Read("", next), Read("42", next)]);
        Assert.Empty(Directory.GetFileSystemEntries(_folder, "*.aside"));
    }

    [Fact]
    public void A_start_waits_for_a_program_that_holds_a_file_for_a_moment()
    {
        Save([new("", Page("good"))]);
        World.Current.Use<Folders>().Patience = TimeSpan.FromMinutes(1);
        var held = Hold(ClientStorageService.GetModelPath(""));
        using var release = new Timer(_ => held.Dispose(), null, 200, Timeout.Infinite);
        Assert.Equal("good", Read(""));
    }

    [Theory]
    [InlineData("")]
    [InlineData("42")]
    public void The_game_does_without_the_copies_while_another_program_holds_one(string id)
    {
        var path = ClientStorageService.GetModelPath(id);
        Save([new("", Page("first")), new("42", Page("first"))]);
        Save([]);
        using (Hold(path + ".old"))
        {
            Save([new("42", Page("second"))]);
            Save([new("", Page("second"))]);
            Assert.Equal(["second", "second"], [Read(""), Read("42")]);

            // What only the copy can bring back is not lost, so nobody begins anew.
            File.Delete(path);
            Assert.Throws<IOException>(() => _storage.LoadModel(""));
        }

        Assert.Equal(["first", "first"], [Read(""), Read("42")]);
        Save([]);
        using (Hold(path + ".old"))
        {
            Save([new("42", Page("third"))]);
            Assert.Equal("first", Read(""));
            Save([new("", Page("third"))]);
        }

        // The next save makes all copies that are missing, also of what it doesn't change.
        Save([new("", Page("fourth"))]);
        File.Delete(path);
        Assert.Equal(["third", "third"], [Read(""), Read("42")]);
    }

    [Fact]
    public void The_game_does_without_a_copy_that_can_not_be_replaced()
    {
        Save([new("", Page("1")), new("42", Page("1"))]);
        Directory.CreateDirectory(ClientStorageService.GetModelPath("42") + ".old");
        Save([new("", Page("2")), new("42", Page("2"))]);
        Save([new("", Page("3"))]);
        StartGame();
        Assert.Equal(["3", "2"], [Read(""), Read("42")]);
        Save([new("", Page("4"))]);
        File.Delete(ClientStorageService.GetModelPath(""));
        Assert.Equal(["3", "2"], [Read(""), Read("42")]);
    }

    [Theory]
    [InlineData("Model.txt", "3.0.0")]
    [InlineData("Model42.txt", "3.0.0")]
    [InlineData("Model.txt", "1.5.0")]
    [InlineData("Model.txt", "newest")]
    [InlineData("Model42.txt", "1.0.0", "Album")]
    [InlineData("Model.txt.old", "3.0.0")]
    [InlineData("Model.txt.new", "3.0.0")]
    public void What_a_newer_game_saved_stays_as_it_is(string file, string version, string type = nameof(Diary))
    {
        Save([new("", Page("good")), new("42", Page("good"))]);
        var newer = Encoding.Latin1.GetString(ModelEnvelope.Save(typeof(Diary), version, Page("newer"))).Replace(nameof(Diary), type);
        File.WriteAllBytes(Path.Combine(_folder, file), SealedFile.Seal(Encoding.Latin1.GetBytes(newer)));
        // The newer game was cut off before all was in place.
        File.WriteAllText(Path.Combine(_folder, "Model.finished"), "Model.txt");
        var before = Look();

        Assert.True(ClientStorageService.IsNewer(_folder));
        Assert.Throws<InvalidOperationException>(() => _storage.LoadModel(""));
        Assert.Equal(before, Look());

        IEnumerable<string> Look() => [.. Directory.GetFiles(_folder).Order().Select(path => path + Convert.ToHexString(File.ReadAllBytes(path)))];
    }

    [Fact]
    public void A_save_that_a_newer_game_did_not_finish_keeps_nobody_from_the_one_before()
    {
        Save([new("", Page("good"))]);
        File.WriteAllBytes(Path.Combine(_folder, "Model.txt.new"), SealedFile.Seal(ModelEnvelope.Save(typeof(Diary), "3.0.0", Page("newer"))));
        Assert.False(ClientStorageService.IsNewer(_folder));
        Assert.Equal("good", Read(""));
    }

    /// <summary>Its type reads like one that only a newer game knows.</summary>
    [Fact]
    public void A_damaged_save_from_before_there_were_checksums_goes_back_to_the_one_before()
    {
        Save([new("", Page("good"))]);
        Save([]);
        var damaged = Encoding.Latin1.GetString(ModelEnvelope.Save(typeof(Diary), "1.0.0", Page("last"))).Replace(nameof(Diary), "D\0ary");
        File.WriteAllText(Path.Combine(_folder, "Model.txt"), damaged, Encoding.Latin1);
        Assert.Equal("good", Read(""));
    }

    [Fact]
    public void What_is_on_its_way_to_the_disk_reads_as_if_it_were_there()
    {
        Save([new("", Page("old")), new("42", Page("old"))]);
        for (var i = 0; i < 50; i++)
        {
            _storage.SaveModels([new("", Page($"{i}"))]);
            Assert.Equal("old", Read("42"));
        }

        _storage.Finish();
        Assert.Equal(["49", "old"], [Read(""), Read("42")]);
    }

    [Theory]
    [InlineData("moved")]
    [InlineData("moved and brought back")]
    [InlineData("cleaned")]
    [InlineData("partly cleaned")]
    [InlineData("partly damaged")]
    public void A_folder_that_goes_while_the_game_runs_is_written_anew(string how)
    {
        var record = Path.Combine("Discovery", "RegionDiscovery_1.txt");
        _storage.SaveFileWithNext(record, [7]);
        Save([new("", Page("old")), new("42", Page("old")), new("43", Page("old"))]);
        // The files are those of an earlier evening, and this one changes only the player.
        Assert.Equal("old", Read(""));
        if (how.StartsWith("moved"))
            Directory.Move(_folder, _folder + "-moved");
        else if (how == "cleaned")
            Directory.Delete(_folder, recursive: true);
        else if (how == "partly cleaned")
            File.Delete(ClientStorageService.GetModelPath("42"));
        else
            File.WriteAllText(ClientStorageService.GetModelPath("42"), "md5 damaged");

        Assert.Equal(how != "partly damaged", _storage.HasMore);
        if (how == "moved and brought back")
        {
            Save([new("", Page("paid")), new("43", Page("bought"))]);
            Directory.Delete(_folder, recursive: true);
            Directory.Move(_folder + "-moved", _folder);
            // Some drives keep only even seconds, rounded up.
            var file = ClientStorageService.GetModelPath("43");
            File.SetLastWriteTimeUtc(file, File.GetLastWriteTimeUtc(file).AddSeconds(2));
            Assert.Equal("bought", Read("43", _storage));
            Assert.True(_storage.HasMore);
        }

        Save([new("", Page("new"))]);
        // The copies follow.
        Assert.True(_storage.HasMore);
        Save([]);
        Assert.False(_storage.HasMore);
        Assert.Equal(["new", "old", how == "moved and brought back" ? "bought" : "old"], [Read(""), Read("42"), Read("43")]);
        Assert.Equal([7], _storage.ReadFile(record)!);
        if (how == "moved")
            Directory.Delete(_folder + "-moved", recursive: true);
    }

    /// <summary>The drive was away when the game began, or a sync program had not brought the save yet.</summary>
    [Theory]
    [InlineData("before the first save")]
    [InlineData("after some saves")]
    [InlineData("after a session that could not save")]
    public void A_new_player_gives_way_to_a_save_that_comes_late(string when)
    {
        Save([new("", Page("old")), new("42", Page("old"))]);
        Directory.Move(_folder, _folder + "-away");
        Directory.CreateDirectory(_folder);
        StartGame();
        Assert.Empty(_storage.LoadModel(""));
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, when.EndsWith("not save") ? "Model.txt.new.new" : "nothing"));
        for (var saves = 0; saves < 2 && !when.StartsWith("before"); saves++)
            _ = Record.Exception(() => Save([new("", Page("new")), new("42", Page("new"))]));
        obstacle.Delete();
        if (when.EndsWith("not save"))
        {
            _storage = New();
            Assert.Equal("new", Read(""));
        }

        var found = 0;
        _storage.OnFound += () => found++;
        Directory.Delete(_folder, recursive: true);
        Directory.CreateDirectory(_folder);
        foreach (var file in (string[])["Model.txt", "Model42.txt"])
        {
            // A sync program brings one after the other, and takes its time.
            File.Move(Path.Combine(_folder + "-away", file), Path.Combine(_folder, file));
            // A window that is minimised saves twice at once.
            Save([new("", Page("newer"))]);
            Save([]);
            Assert.Equal(0, found);
            World.Current.Frame(10);
        }

        Save([]);
        Assert.Equal(1, found);
        _storage = New();
        Assert.Equal(["old", "old"], [Read(""), Read("42")]);
        Directory.Delete(_folder + "-away", recursive: true);
    }

    /// <summary>The power was cut, and the drive is slow since.</summary>
    [Fact]
    public void A_new_player_never_takes_the_place_of_a_good_copy()
    {
        var found = 0;
        Assert.Empty(_storage.LoadModel(""));
        _storage.OnFound += () => found++;
        File.WriteAllBytes(ClientStorageService.GetModelPath(""), new byte[99]);
        File.WriteAllBytes(ClientStorageService.GetModelPath("") + ".old", SealedFile.Seal(Page("old")));
        for (var looks = 0; looks < 2; looks++)
        {
            Save([new("", Page("new"))]);
            World.Current.Frame(10);
        }

        Assert.Equal(1, found);
        Assert.Equal("old", Read("", New()));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_file_stays_the_same_when_a_drive_or_a_sync_program_rounds_its_time(int up)
    {
        Assert.Empty(_storage.LoadModel(""));
        _storage.OnFound += () => Assert.Fail("It is the player's own.");
        Save([new("", Page("new")), new("42", Page("new"))]);
        Save([]);
        var (player, shop) = (ClientStorageService.GetModelPath(""), ClientStorageService.GetModelPath("42"));
        foreach (var path in (string[])[player, shop])
            File.SetLastWriteTimeUtc(path, DateTimeOffset.FromUnixTimeSeconds(new DateTimeOffset(File.GetLastWriteTimeUtc(path)).ToUnixTimeSeconds() + up).UtcDateTime);

        var rounded = File.GetLastWriteTimeUtc(shop);
        Assert.False(_storage.HasMore);
        for (var saves = 0; saves < 2; saves++)
        {
            Save([new("", Page($"{saves}"))]);
            World.Current.Frame(10);
        }

        Assert.Equal("1", Read(""));
        Assert.Equal(rounded, File.GetLastWriteTimeUtc(shop));
    }

    [Fact]
    public void Of_two_computers_that_share_a_folder_the_last_one_that_saves_wins()
    {
        Save([new("", Page("old")), new("42", Page("old"))]);
        Assert.Equal("old", Read(""));
        _storage.OnFound += () => Assert.Fail("It began with a save.");
        foreach (var id in (string[])["", "42"])
        {
            File.WriteAllBytes(ClientStorageService.GetModelPath(id), SealedFile.Seal(Page("other")));
            File.SetLastWriteTimeUtc(ClientStorageService.GetModelPath(id), DateTime.UtcNow.AddMinutes(1));
        }

        // Nobody plays here now.
        Assert.False(_storage.HasMore);
        Assert.Equal("old", Read("42", _storage));
        for (var saves = 0; saves < 3; saves++)
            Save([new("", Page("new"))]);
        StartGame();
        Assert.Equal(["new", "old"], [Read(""), Read("42")]);
    }

    [Fact]
    public void A_record_goes_with_the_model_to_which_it_leads()
    {
        var (id, record, other) = ($"{Guid.NewGuid()}", Path.Combine("Discovery", "RegionDiscovery_1.txt"), Path.Combine("Discovery", "RegionDiscovery_2.txt"));
        _storage.SaveFileWithNext(record, Encoding.UTF8.GetBytes($"leads to {id}"));
        _storage.SaveFileWithNext(other, [.. "has 42 houses"u8]);
        Save([new("", Page("good")), new("42", Page("shop")), new(id, Page("street"))]);
        Assert.NotNull(_storage.ReadFile(record));
        foreach (var lost in (string[])["42", id])
            File.WriteAllBytes(ClientStorageService.GetModelPath(lost), new byte[99]);
        StartGame();
        Assert.Equal("good", Read(""));
        Assert.Null(_storage.ReadFile(record));
        Assert.NotNull(_storage.ReadFile(other));
    }

    /// <summary>The sync program has brought the copies first.</summary>
    [Fact]
    public void Models_without_a_player_wait_for_him()
    {
        Save([new("", Page("old")), new("42", Page("old"))]);
        Save([]);
        var (player, shop) = (ClientStorageService.GetModelPath(""), ClientStorageService.GetModelPath("42"));
        var late = new[] { player, player + ".old", shop }.ToDictionary(path => path, File.ReadAllBytes);
        foreach (var path in late.Keys)
            File.Delete(path);

        StartGame();
        Assert.Empty(_storage.LoadModel(""));
        foreach (var (path, data) in late)
            File.WriteAllBytes(path, data);
        Assert.Equal(["old", "old"], [Read(""), Read("42")]);
    }

    /// <summary>Makes this thread open files with the rights of another user, and answers whose it had.</summary>
    [LibraryImport("libc", EntryPoint = "setfsuid")]
    private static partial int ActFor(int user);

    private static ClientStorageService New() => new(new ClientLoggingService("Test"), enableModelCaching: true);

    private static FileStream Hold(string path) => new(path, FileMode.Open, FileAccess.Read, FileShare.None);

    private static byte[] Page(string text) => new JsonSerializer().SerializeWithType(new Diary { Lines = [text] });

    private static string Read(string id, ClientStorageService storage) => new JsonSerializer().DeserializeWithType<Diary>(storage.LoadModel(id))!.Lines[0];

    private string Read(string id) => Read(id, _storage);

    private void StartGame()
    {
        new World().Use<Folders>().Persistent = _folder;
        _storage = New();
    }

    private void Save(IReadOnlyList<KeyValuePair<string, byte[]>> models)
    {
        _storage.SaveModels(models);
        _storage.Finish();
    }

    private Undo Lock(string how)
    {
        if (how.EndsWith(" held"))
            return new(Hold(Path.Combine(_folder, how[..^" held".Length])).Dispose);
        if (how == "moved" || !OperatingSystem.IsLinux())
        {
            Directory.Move(_folder, _folder + "-moved");
            return new(() => Directory.Move(_folder + "-moved", _folder));
        }

        // Only there a single thread can do without an administrator's rights.
        var user = ActFor(65534);
        return new(() => ActFor(user));
    }

    private sealed class Undo(Action act) : IDisposable
    {
        public void Dispose() => act();
    }
}
