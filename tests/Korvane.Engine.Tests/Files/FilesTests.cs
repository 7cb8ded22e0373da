namespace Korvane.Engine.Tests.Files;

public sealed class FilesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("shop.txt", true)]
    [InlineData("maps/city/1", true)]
    [InlineData("maps/../shop.txt", true)]
    [InlineData("../shop.txt", false)]
    [InlineData("maps/../../shop.txt", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("", false)]
    public void Names_can_t_lead_out_of_their_folder(string name, bool inside)
    {
        if (inside)
            Assert.StartsWith(_folder + Path.DirectorySeparatorChar, Folders.PathBelow(_folder, name));
        else
            Assert.Throws<UnauthorizedAccessException>(() => Folders.PathBelow(_folder, name));
    }

    [Fact]
    public void Preferences_outlive_the_game()
    {
        var first = Start();
        first.Set("name", "Ada");
        first.Save();
        // Some drives keep only whole seconds.
        File.SetLastWriteTimeUtc(Path.Combine(_folder, "preferences.json"), DateTimeOffset.FromUnixTimeSeconds(DateTimeOffset.UtcNow.ToUnixTimeSeconds()).UtcDateTime);
        first.Set("volume", 0.5f);
        first.Set("level", 7);
        first.Set("gone", 1);
        first.Delete("gone");
        first.World.Quit();

        var second = Start();
        Assert.Equal("Ada", second.GetText("name"));
        Assert.Equal(0.5f, second.GetFloat("volume"));
        Assert.Equal(7, second.GetInt("level"));
        Assert.False(second.Has("gone"));
        Assert.Equal(3, second.GetInt("gone", 3));
    }

    [Fact]
    public void Preferences_are_safe_soon_after_the_frame_that_set_them()
    {
        var first = Start();
        first.Set("name", "Ada");
        first.World.Frame(0.02f);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(_folder, "preferences.json")), TimeSpan.FromMinutes(1)));
        Assert.Equal("Ada", Start().GetText("name"));
        first.Save(); // The copy may still be on its way into the folder.
    }

    [Fact]
    public void Preferences_are_kept_also_when_another_service_fails_at_the_end()
    {
        var world = new World();
        world.Use<Failing>();
        world.Use<Folders>().Persistent = _folder;
        world.Use<Preferences>().Set("name", "Ada");
        world.Quit();
        Assert.Equal("Ada", Start().GetText("name"));
    }

    [Fact]
    public void Unreadable_preferences_start_anew_with_a_warning()
    {
        File.WriteAllText(Path.Combine(_folder, "preferences.json"), "{ half");
        var world = new World();
        var warnings = new List<string>();
        world.Log.Written += (text, _, _) => warnings.Add(text);
        world.Use<Folders>().Persistent = _folder;

        Assert.Equal("", world.Use<Preferences>().GetText("name"));
        Assert.Single(warnings);
        Assert.Equal("{ half", File.ReadAllText(Path.Combine(_folder, "preferences.json")));
        world.Use<Preferences>().Set("name", "Ada");
        world.Quit();
        Assert.Equal("{ half", File.ReadAllText(Path.Combine(_folder, "preferences.json.aside")));
    }

    [Theory]
    [InlineData("{ half")]
    [InlineData(null)]
    public void Preferences_have_a_copy(string? damage)
    {
        var first = Start();
        first.Set("name", "Ada");
        first.World.Quit();
        var path = Path.Combine(_folder, "preferences.json");
        File.Delete(path);
        if (damage != null)
            File.WriteAllText(path, damage);
        Assert.Equal("Ada", Start().GetText("name"));
    }

    [Theory]
    [InlineData("")]
    [InlineData(".old")]
    public void Preferences_that_can_not_be_read_at_the_start_or_come_late_stay(string whole)
    {
        var path = Path.Combine(_folder, "preferences.json");
        var late = Start();
        late.Set("zoom", 2);
        late.Save();
        // A power cut may have damaged the file, but not its copy.
        File.WriteAllBytes(path, new byte[9]);
        File.WriteAllText(path + whole, """{ "name": "Ada", "zoom": "1" }""");
        late.Set("zoom", 3);
        late.Save();
        late.TakeOver();
        Assert.Equal(("Ada", 1), (late.GetText("name"), late.GetInt("zoom")));
        late.Set("volume", 3);
        late.World.Quit();

        using (new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.Throws<IOException>(Start);
        var next = Start();
        Assert.Equal(("Ada", 1, 3), (next.GetText("name"), next.GetInt("zoom"), next.GetInt("volume")));
    }

    /// <summary>The disk was full, or somebody has cleaned the folder.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Preferences_that_the_disk_lacks_are_written_again(bool hasFailed)
    {
        var path = Path.Combine(_folder, "preferences.json");
        var preferences = Start();
        // It stands in the way of the unfinished file.
        var obstacle = Directory.CreateDirectory(path + (hasFailed ? ".new" : ".none"));
        preferences.Set("name", "Ada");
        preferences.Save();
        Assert.Equal(!hasFailed, File.Exists(path));
        obstacle.Delete();
        File.Delete(path);
        preferences.World.Quit();
        Assert.Equal("Ada", Start().GetText("name"));
    }

    [Fact]
    public void What_stands_in_a_file_s_way_is_kept_beside_it()
    {
        var path = Path.Combine(_folder, "maps", "city");
        File.WriteAllText(Path.Combine(_folder, "maps"), "a file");
        SafeFile.Write(path, "1"u8);
        for (var i = 0; i < 2; i++)
        {
            File.Delete(path);
            Directory.CreateDirectory(path);
            SafeFile.Write(path, "2"u8);
        }

        Assert.Equal("2", File.ReadAllText(path));
        Assert.Equal("a file", File.ReadAllText(Path.Combine(_folder, "maps.aside")));
        Assert.True(Directory.Exists(path + ".aside") && Directory.Exists(path + ".aside2"));
    }

    private sealed class Failing : WorldService
    {
        protected internal override void OnQuit()
        {
            World.Use<MainThread>();
            throw new InvalidOperationException("broken");
        }
    }

    private Preferences Start()
    {
        var world = new World();
        world.Use<Folders>().Persistent = _folder;
        return world.Use<Preferences>();
    }
}
