namespace Korvane.Engine.Tests.Files;

using System.Net;

public sealed class DownloadsTests : IDisposable
{
    private static readonly Uri s_address = new("https://files.example/shop.bundle");
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere-test-").FullName;
    private readonly World _world = new();
    private readonly Server _server = new();

    public DownloadsTests()
    {
        _world.Use<Folders>().Persistent = _folder;
        _world.Use<Downloads>().Handler = _server;
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_version_is_fetched_once_and_replaced_by_the_next()
    {
        Assert.False(_world.Use<Downloads>().IsCached(s_address, "1"));
        Assert.Equal("content 1"u8.ToArray(), Fetch("1").Data);
        Assert.True(_world.Use<Downloads>().IsCached(s_address, "1"));
        Assert.Equal("content 1"u8.ToArray(), Fetch("1").Data);
        Assert.Equal("content 2"u8.ToArray(), Fetch("2").Data);
        Assert.False(_world.Use<Downloads>().IsCached(s_address, "1"));
        Assert.Equal(2, _server.Requests);
    }

    [Fact]
    public void Damaged_files_are_refused_and_fetched_anew()
    {
        var sum = Crc32.Of("content 1"u8);
        Assert.Null(Fetch("1", sum + 1).Data);
        Assert.False(_world.Use<Downloads>().IsCached(s_address, "1"));

        _server.Requests = 0;
        Assert.NotNull(Fetch("1", sum).Data);
        var kept = Directory.GetFiles(_folder, "*", SearchOption.AllDirectories).Single();
        File.WriteAllText(kept, "damaged");
        _server.Requests = 0;
        Assert.Equal("content 1"u8.ToArray(), Fetch("1", sum).Data);
        Assert.Equal(1, _server.Requests);
    }

    [Fact]
    public void A_failure_says_why()
    {
        _server.Status = HttpStatusCode.NotFound;
        var missing = Fetch("1");
        Assert.Equal((404, true, true), (missing.Status, missing.Data == null, missing.Error != null));
        Assert.False(_world.Use<Downloads>().IsCached(s_address, "1"));
    }

    [Theory]
    [InlineData("gopher://files.example/shop.bundle")]
    [InlineData("https://files.example/shop.bundle")]
    public void Whatever_goes_wrong_ends_the_transfer_with_an_error(string address)
    {
        _server.Failure = new InvalidOperationException("unforeseen");
        Assert.NotNull(WaitFor(_world.Use<Downloads>().Fetch(new Uri(address))).Error);
    }

    [Fact]
    public void What_can_t_be_kept_still_arrives()
    {
        File.WriteAllText(Path.Combine(_folder, "downloads"), "in the way");
        Assert.Equal("content 1"u8.ToArray(), Fetch("1").Data);
    }

    [Fact]
    public void Many_can_fetch_the_same_file_at_once()
    {
        _server.Content = "content";
        for (var round = 0; round < 20; round++)
        {
            var version = $"{round}";
            Download[] downloads = [.. Enumerable.Range(0, 8).Select(_ => _world.Use<Downloads>().Fetch(s_address, version))];
            Assert.All(downloads, download => Assert.Null(WaitFor(download).Error));
            Assert.True(_world.Use<Downloads>().IsCached(s_address, version));
        }
    }

    [Fact]
    public void An_aborted_transfer_ends_at_once_and_stays_ended()
    {
        _server.Answers.Reset();
        var download = _world.Use<Downloads>().Fetch(s_address, "1");
        var completed = 0;
        download.Completed += _ => completed++;
        download.Abort();
        Assert.Equal((true, "aborted"), (download.Done, download.Error));
        _server.Answers.Set();
        Thread.Sleep(50);
        _world.Frame(0.02f);
        Assert.Equal(1, completed);
        Assert.Null(download.Data);
    }

    [Fact]
    public void Files_of_the_game_itself_come_the_same_way()
    {
        var path = Path.Combine(_folder, "packaged.txt");
        File.WriteAllText(path, "here");
        Assert.Equal("here"u8.ToArray(), WaitFor(_world.Use<Downloads>().Fetch(new Uri(path))).Data);
        Assert.NotNull(WaitFor(_world.Use<Downloads>().Fetch(new Uri(path + "x"))).Error);
    }

    private Download Fetch(string version, uint sum = 0)
    {
        _server.Content = "content " + version;
        var download = WaitFor(_world.Use<Downloads>().Fetch(s_address, version, sum));
        return download;
    }

    /// <summary>Answers arrive in frames and nowhere else.</summary>
    private Download WaitFor(Download download)
    {
        for (var i = 0; i < 500 && !download.Done; i++)
        {
            Thread.Sleep(10);
            Assert.False(download.Done);
            _world.Frame(0.02f);
        }

        Assert.True(download.Done);
        return download;
    }

    private sealed class Server : HttpMessageHandler
    {
        public ManualResetEventSlim Answers { get; } = new(true);
        public string Content { get; set; } = "";
        public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;
        public int Requests { get; set; }
        public Exception? Failure { get; set; }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        {
            Answers.Wait(TimeSpan.FromSeconds(5), CancellationToken.None);
            Requests++;
            if (Failure != null)
                throw Failure;
            return Task.FromResult(new HttpResponseMessage(Status) { Content = new StringContent(Content) });
        }
    }
}
