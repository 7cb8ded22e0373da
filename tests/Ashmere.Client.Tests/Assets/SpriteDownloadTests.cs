namespace Ashmere.Client.Tests.Services.Art;

using System.Net;
using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Ashmere.States;
using Korvane.Sdk.Cache;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;

public sealed class SpriteDownloadTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly World _world = new();
    private readonly SpriteDefinitions _catalogue = new();
    private readonly HttpListener _server = new();
    private readonly string _address = $"http://localhost:{FreePort()}/";
    private readonly List<string> _requests = [];

    public SpriteDownloadTests()
    {
        LogManager.ConsoleWriter = (_, _) => { };
        _world.Use<Folders>().Persistent = _folder;
        _ = new ContentCacheConfiguration { ContentTypes = [new ContentTypeConfiguration { ContentType = "DownloadableIcons", MaxCacheItems = 5 }] };
        Ged.Instance = new Ged
        {
            Configuration = [new Configuration { Id = "ImageDownloadRetryTimes", IntValue = 2 }, new Configuration { Id = "ImageDownloadRetryDelay", IntValue = 1 }]
        };
        Ged.Instance.Initialize();
        _server.Prefixes.Add(_address);
        _server.Start();
        _ = Serve();
    }

    public void Dispose()
    {
        Ged.Instance = null;
        _server.Close();
        Leftovers.Clear(_folder);
    }

    [Fact]
    public void Pictures_of_a_category_show_together()
    {
        _catalogue.UserDefinedSprites.Add(new SpriteData { Name = "Blank", Icon = new Sprite(new Picture(2, 2)) });
        _catalogue.ItemSprites.Add(new SpriteData { Name = "News1" });
        foreach (var name in (string[])["News1", "News2", "News3"])
            _catalogue.AddDownloadableSprite(name, _address + name, category: "News", placeholderId: "Blank");
        _catalogue.LinkDownloadableContent();
        Assert.Same(_catalogue.UserDefinedSprites[0].Icon, _catalogue.GetIcon("News1"));

        var first = _catalogue.DownloadedSprites[0].DownloadedIcon!;
        Until(() => first.IsDownloadComplete);
        Until(() => _catalogue.DownloadedSprites.TrueForAll(data => data.DownloadedIcon!.State == SpriteDataDownloadState.Complete));
        Assert.Equal(["/News1", "/News2", "/News3"], _requests.Order());
        Assert.Same(first.Icon, _catalogue.GetIcon("News1"));
    }

    [Fact]
    public void A_missing_picture_is_tried_three_times_and_then_left_alone()
    {
        _catalogue.AddDownloadableSprite("Gone", _address + "missing");
        var data = _catalogue.DownloadedSprites[0];
        Until(() => data.DownloadedIcon!.State == SpriteDataDownloadState.Failure);
        Assert.Equal(3, _requests.Count);
        Assert.True(_world.Clock.Time > 2);
        Assert.Null(data.GetIcon());
    }

    [Fact]
    public void A_missing_picture_keeps_no_other_of_its_category_from_showing()
    {
        foreach (var name in (string[])["News1", "missing"])
            _catalogue.AddDownloadableSprite(name, _address + name, category: "News");
        Until(() => _catalogue.DownloadedSprites[0].DownloadedIcon!.State == SpriteDataDownloadState.Complete);
    }

    [Fact]
    public void The_picture_of_a_season_waits_on_the_device_for_the_next_start()
    {
        Ged.Instance.Configuration!.AddRange(
            [new Configuration { Id = "LoadingScreen.CustomImageId", StringValue = "Winter" }, new Configuration { Id = "LoadingScreen.TutorialMaxLevel", IntValue = 3 }]);
        Ged.Instance.Initialize();
        _catalogue.AddDownloadableSprite("Winter", _address + "winter");
        var picture = _catalogue.DownloadedSprites[0].DownloadedIcon!;

        GlobalState.ChooseLoadingScreen(new PlayerModel { Level = 4 });
        Assert.Equal((picture.GetHashID(), picture.Url), (DeviceHelpers.GetLoadingScreenId(), DeviceHelpers.GetLoadingScreenUrl()));
        Until(() => picture.IsDownloadComplete);

        GlobalState.ChooseLoadingScreen(new PlayerModel { Level = 3 });
        Assert.Equal(("", ""), (DeviceHelpers.GetLoadingScreenId(), DeviceHelpers.GetLoadingScreenUrl()));
    }

    [Theory]
    [InlineData("RGBA32", 200, 100, 9, 128)]
    [InlineData("rgb24", 200, 100, 9, 128)]
    [InlineData("RGB24", 200, 100, 9, 255)]
    [InlineData("RGB565", 206, 101, 8, 255)]
    [InlineData("Alpha8", 255, 255, 255, 128)]
    public void A_published_picture_keeps_what_its_format_has_room_for(string format, byte red, byte green, byte blue, byte opacity)
    {
        _world.Use<PictureReader>().Decoder = _ => new Picture(1, 1, [200, 100, 9, 128]);
        var row = new DownloadableImage { ImageName = format, TextureFormat = format, WrapModeU = "Mirror", WrapModeV = "clamp", PixelsPerUnit = "200" };
        _catalogue.AddDownloadableSprite(format, _address + format, settings: DownloadableImageHelper.GetSettings(row));
        var download = _catalogue.DownloadedSprites[0].DownloadedIcon!;
        Until(() => download.IsDownloadComplete);
        var picture = download.Icon!.Picture!;
        Assert.Equal([red, green, blue, opacity], picture.Pixels);
        Assert.Equal((PictureWrap.Mirror, PictureWrap.Repeat), (picture.WrapX, picture.WrapY));
        Assert.Equal(0.5f, download.Icon.Size.X);
    }

    [Theory]
    [InlineData("", 100, false)]
    [InlineData("50", 50, false)]
    [InlineData("sharp", 100, true)]
    [InlineData("0", 100, true)]
    public void Whoever_writes_a_wrong_number_of_pixels_is_told_of_which_picture(string text, int pixels, bool warned)
    {
        var log = new List<string>();
        LogManager.ConsoleWriter = (_, line) => log.Add(line);
        Assert.Equal(pixels, DownloadableImageHelper.GetPixelsPerUnit(new DownloadableImage { ImageName = "Harbour", PixelsPerUnit = text }));
        Assert.Equal(warned, log.Exists(line => line.Contains($"Harbour -> {text}", StringComparison.Ordinal)));
    }

    private static int FreePort()
    {
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private void Until(Func<bool> condition)
    {
        for (var i = 0; i < 3000 && !condition(); i++)
        {
            SpriteDefinitions.GiveLoaderPulse();
            _world.Frame(0.05f);
            Thread.Sleep(1);
        }

        Assert.True(condition());
    }

    private async Task Serve()
    {
        try
        {
            while (true)
            {
                var visit = await _server.GetContextAsync();
                _requests.Add(visit.Request.Url!.AbsolutePath);
                visit.Response.StatusCode = visit.Request.Url.AbsolutePath == "/missing" ? 404 : 200;
                visit.Response.Close("picture"u8.ToArray(), willBlock: false);
            }
        }
        catch (Exception end) when (end is HttpListenerException or ObjectDisposedException)
        {
        }
    }
}
