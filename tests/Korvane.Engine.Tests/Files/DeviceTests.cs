namespace Korvane.Engine.Tests.Files;

public sealed class DeviceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("https://example.com/news?id=1", true)]
    [InlineData("mailto:help@example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("calc.exe", false)]
    [InlineData("", false)]
    public void Only_web_and_mail_addresses_leave_the_game(string address, bool opens)
    {
        Uri? opened = null;
        var device = new World().Use<Device>();
        device.Opener = uri => opened = uri;
        Assert.Equal(opens, device.Open(address));
        Assert.Equal(opens, opened != null);
    }

    [Theory]
    [InlineData(null, "en")]
    [InlineData("de_CH.UTF-8", "de")]
    [InlineData("zh", "zh")]
    [InlineData("zh_CN.UTF-8", "zh")]
    [InlineData("zh_TW.UTF-8", "zh-Hant")]
    [InlineData("zh_HK", "zh-Hant")]
    public void Chinese_has_two_scripts(string? locale, string language) => Assert.Equal(language, Device.ToLanguage(locale));

    [Theory]
    [InlineData("de_CH", null, "C.UTF-8", "de-CH")]
    [InlineData("en_IN", "kok_IN", "en_IN", null)] // Konkani, not Korean
    [InlineData("ja", "", "ja", "de-DE")]
    [InlineData(null, null, "POSIX", "")]
    public void The_first_language_that_the_system_names_counts(string? locale, string? all, string? language, string? windows) =>
        Assert.Equal(locale, Device.FindLocale(all, language, windows));

    [Fact]
    public void Secrets_outlive_the_game_and_only_the_player_can_read_them()
    {
        Start().Set("DeviceToken", "c2VjcmV0");
        Assert.Equal("c2VjcmV0", Start().Get("DeviceToken"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(Path.Combine(_folder, "secrets")));
        Start().Delete("DeviceToken");
        Assert.Equal("", Start().Get("DeviceToken"));
    }

    [Fact]
    public void A_secret_that_could_not_be_saved_is_saved_at_the_end()
    {
        var store = Start();
        var obstacle = Path.Combine(_folder, "secrets", "store.json.new");
        Directory.CreateDirectory(obstacle);
        Assert.ThrowsAny<SystemException>(() => store.Set("DeviceToken", "c2VjcmV0"));
        Directory.Delete(obstacle);
        store.World.Quit();
        Assert.Equal("c2VjcmV0", Start().Get("DeviceToken"));
    }

    private SecureStore Start()
    {
        var world = new World();
        world.Use<Folders>().Persistent = _folder;
        return world.Use<SecureStore>();
    }
}
