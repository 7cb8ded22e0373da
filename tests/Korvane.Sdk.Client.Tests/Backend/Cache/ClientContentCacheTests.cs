namespace Korvane.Sdk.Client.Tests.Backend.Cache;

using Korvane.Engine;
using Korvane.Sdk.Cache;

public sealed class ClientContentCacheTests : IDisposable
{
    private static readonly byte[] s_old = [1, 2, 3];
    private static readonly byte[] s_new = [4, 5];
    private static readonly byte[] s_other = [6];

    private readonly string _folder = Directory.CreateTempSubdirectory("cache").FullName;

    public ClientContentCacheTests() => new World().Use<Folders>().Persistent = _folder;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Content_is_found_by_id_and_url_after_a_restart()
    {
        var cache = new ClientContentCache("News", 3);
        cache.SetContent("news/1", "https://a", null, s_old);
        cache.SetContent("news/1", null, null, s_new);
        cache = new ClientContentCache("News", 3);

        Assert.Equal(s_new, cache.GetContentById("news/1"));
        Assert.Equal(s_old, cache.GetContentByUrl("https://a"));
        Assert.Equal([Md5(s_new), Md5(s_old)], cache.GetChecksums("news/1"));
        Assert.Null(cache.GetContentById("news/2"));
        Assert.Equal(
            """[{"Id":"news/1","Url":null,"Checksum":"+6KCzV+sofdhnkt5aaJ/Zg=="},{"Id":"news/1","Url":"https://a","Checksum":"Uonfc331cyb83SJZevsfrA=="}]""",
            File.ReadAllText($"{_folder}/ContentCache/News/index.txt"));
    }

    [Fact]
    public void The_oldest_entry_goes_and_its_file_with_the_last_entry_that_uses_it()
    {
        var cache = new ClientContentCache("News", 2);
        cache.SetContent("a", null, null, s_old);
        cache.SetContent("b", null, null, s_old);
        cache.SetContent("c", null, null, s_new);
        Assert.Null(cache.GetContentById("a"));
        Assert.Equal(s_old, cache.GetContentById("b"));

        cache.SetContent("d", null, null, s_other);
        Assert.Equivalent(new[] { "index", Name(s_new), Name(s_other) }, Files(), strict: true);
    }

    [Fact]
    public void Setting_the_same_content_again_only_makes_it_the_newest()
    {
        var cache = new ClientContentCache("News", 2);
        cache.SetContent("a", null, null, s_old);
        cache.SetContent("b", null, null, s_new);
        cache.SetContent("a", null, null, s_old);
        cache.SetContent("c", null, null, s_other);

        Assert.Equal(s_old, cache.GetContentById("a"));
        Assert.Null(cache.GetContentById("b"));
    }

    [Fact]
    public void Damaged_files_are_forgotten()
    {
        var cache = new ClientContentCache("News", 2);
        cache.SetContent("a", null, null, s_old);
        File.WriteAllBytes($"{_folder}/ContentCache/News/{Name(s_old)}.txt", [1]);
        Assert.Null(cache.GetContentById("a"));
        Assert.Equal(["index"], Files());

        File.WriteAllText($"{_folder}/ContentCache/News/index.txt", "[{\"Id\":");
        Assert.Empty(new ClientContentCache("News", 2).GetChecksums("a"));
    }

    [Fact]
    public void A_new_version_of_the_game_starts_with_empty_caches()
    {
        ClientContentCache.CheckVersion("1.0");
        new ClientContentCache("News", 2).SetContent("a", null, null, s_old);
        ClientContentCache.CheckVersion("1.0");
        Assert.NotNull(new ClientContentCache("News", 2).GetContentById("a"));

        ClientContentCache.CheckVersion("1.1");
        Assert.Null(new ClientContentCache("News", 2).GetContentById("a"));
    }

    private static byte[] Md5(byte[] content) => ClientContentCache.CalculateChecksum(content);

    private static string Name(byte[] content) => ClientContentCache.GetChecksumString(Md5(content));

    private IEnumerable<string> Files() =>
        Directory.GetFiles($"{_folder}/ContentCache/News").Select(path => Path.GetFileNameWithoutExtension(path));
}
