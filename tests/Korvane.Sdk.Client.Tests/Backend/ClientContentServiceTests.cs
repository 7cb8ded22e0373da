namespace Korvane.Sdk.Client.Tests.Backend;

using System.Net;
using System.Security.Cryptography;
using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Cache;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;

public sealed class ClientContentServiceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;
    private readonly World _world = new();
    private readonly HttpListener _server = new();
    private readonly string _address;
    private readonly List<string> _requests = [];
    private readonly ClientContentService _service;

    public ClientContentServiceTests()
    {
        LogManager.ConsoleWriter = (_, _) => { };
        _world.Use<Folders>().Persistent = _folder;
        _ = new ContentCacheConfiguration { ContentTypes = [new ContentTypeConfiguration { ContentType = "News", MaxCacheItems = 5 }] };
        _service = ClientContentService.Instance = new ClientContentService();
        using (var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            _address = $"http://localhost:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        }

        _server.Prefixes.Add(_address);
        _server.Start();
        _ = Serve();
    }

    public void Dispose()
    {
        _server.Close();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Items_that_came_along_are_joined_at_once()
    {
        Assert.True(Load([Item(content: "Dead "), Item(content: "walk")]));
        Assert.Equal([Md5("walk"), Md5("Dead ")], _service.GetCachedChecksums("News", "1"));
        Assert.Equal($"{Hex("Dead ")[..6]} {Hex("walk")[..6]}", _service.GetLoadedChecksumsStringForUiDisplay("News", "1"));

        Assert.True(Load([new ClientContentItem { Checksum = Md5("walk") }], "walk"));
        Assert.False(Load([new ClientContentItem { Checksum = Md5("never seen") }]));
        Assert.Empty(_requests);
    }

    [Fact]
    public void An_address_is_fetched_once_for_all_who_wait()
    {
        Assert.True(Load([Item(url: "a"), Item(url: "a"), Item(url: "b", checksum: Md5("/b"))], "/a/a/b"));
        Assert.Equal(["/a", "/b"], _requests.Order());
    }

    [Theory]
    [InlineData("missing", null)]
    [InlineData("a", "other")]
    public void A_failed_or_forged_download_is_no_content(string url, string? expectedText)
    {
        Assert.False(Load([Item(content: "fine"), Item(url: url, checksum: expectedText == null ? [] : Md5(expectedText))]));
        Assert.Single(_service.GetCachedChecksums("News", "1"));
    }

    [Fact]
    public void Files_of_this_device_are_content_only_in_offline_use()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "package"));
        File.WriteAllText(Path.Combine(_folder, "package", "poem"), "Roses");
        File.WriteAllText(Path.Combine(_folder, "secret"), "token");
        Assert.False(Load([new ClientContentItem { Url = Path.Combine(_folder, "package/poem") }]));

        _service.LocalFolder = Path.Combine(_folder, "package");
        Assert.True(Load([new ClientContentItem { Url = Path.Combine(_folder, "package/poem") }], "Roses"));
        Assert.False(Load([new ClientContentItem { Url = Path.Combine(_folder, "package/../secret") }]));
    }

    [Fact]
    public void Nobody_hears_of_a_download_that_was_aborted()
    {
        _service.LoadContent(Guid.NewGuid(), "News", "1", [Item(url: "a")], _ => Assert.Fail(), null, null);
        _service.AbortRequests();
        Assert.True(Load([Item(url: "b")], "/b"));
    }

    [Fact]
    public void Pictures_are_fetched_once_and_then_come_at_once()
    {
        var data = new List<string?>();
        ClientContentService.LoadCdnContent(_address + "hat", "hat", "News", bytes => data.Add(bytes == null ? null : Encoding.UTF8.GetString(bytes)));
        RunUntil(() => data.Count == 1);
        ClientContentService.LoadCdnContent(_address + "hat", "hat", "News", bytes => data.Add(Encoding.UTF8.GetString(bytes!)));
        Assert.Equal(["/hat", "/hat"], data);

        ClientContentService.LoadCdnContent($"{_address}hat.md5-{Hex("another hat")}", "hat", "News", bytes => data.Add(bytes == null ? null : "forged"));
        RunUntil(() => data.Count == 3);
        Assert.Null(data[2]);
    }

    [Theory]
    [InlineData("https://x/a.png.md5-00112233445566778899aabbccddeeff", "00112233445566778899AABBCCDDEEFF")]
    [InlineData("https://x/a.png.md5-00112233445566778899AABBCCDDEEFF", null)]
    [InlineData("https://x/a.md5-00112233445566778899aabbccddeeff.png", null)]
    public void An_address_may_end_with_its_checksum(string url, string? expected)
    {
        var checksum = ClientContentService.TryParseChecksum(url);
        Assert.Equal(expected, checksum == null ? null : Convert.ToHexString(checksum));
    }

    private static byte[] Md5(string text) => MD5.HashData(Encoding.UTF8.GetBytes(text));

    private static string Hex(string text) => Convert.ToHexStringLower(Md5(text));

    private ClientContentItem Item(string? url = null, string? content = null, byte[]? checksum = null) => new()
    {
        Url = url == null ? null : _address + url,
        Content = content == null ? null : Encoding.UTF8.GetBytes(content),
        Checksum = checksum ?? (content == null ? [] : Md5(content)),
    };

    /// <summary>Loads the items as one content and says whether that worked.</summary>
    private bool Load(List<ClientContentItem> items, string? expected = null)
    {
        var id = Guid.NewGuid();
        bool? result = null;
        _service.LoadContent(id, "News", "1", items, loaded => result = loaded, null, null);
        RunUntil(() => result != null);
        if (expected != null)
            Assert.Equal(expected, Encoding.UTF8.GetString(_service.GetContent(id)));

        return result!.Value;
    }

    private void RunUntil(Func<bool> condition)
    {
        for (var i = 0; i < 5000 && !condition(); i++)
        {
            _world.Frame(0.01f);
            Thread.Sleep(1);
        }
    }

    /// <summary>Answers every address but one with its own path.</summary>
    private async Task Serve()
    {
        while (_server.IsListening)
        {
            var context = await _server.GetContextAsync();
            var path = context.Request.Url!.AbsolutePath;
            lock (_requests)
                _requests.Add(path);
            context.Response.StatusCode = path == "/missing" ? 404 : 200;
            context.Response.Close(Encoding.UTF8.GetBytes(path), willBlock: true);
        }
    }
}
