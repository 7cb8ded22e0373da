namespace Korvane.Sdk.Client.Tests.Media.Bundles;

using System.Text;
using Korvane.Engine;
using Korvane.Sdk.AssetBundleManager;
using static Korvane.Sdk.Client.Tests.Media.Bundles.BundleServer;

public sealed class AssetBundleManagerTests : IDisposable
{
    private readonly World _world = new();
    private readonly BundleServer _server = new();
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> _answers = [];

    public AssetBundleManagerTests()
    {
        _world.Use<Folders>().Persistent = _folder;
        _world.Use<Folders>().Packaged = _folder;
        Describe("trees", 300, "Willow");
        Describe("boats", 600, "Ferry", "Oar").Dependencies = ["trees"];
        Describe("nets", 100, "Net");
        Bundles.LoadCollection(new AssetBundleCollection([.. Collection.Values]));
    }

    private static AssetBundleManager Bundles => AssetBundleManager.Instance;

    private Dictionary<string, AssetBundleDescription> Collection { get; } = [];

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void An_asset_comes_with_all_that_its_bundle_needs_and_stays_on_the_device()
    {
        Assert.Equal((900, false), (Bundles.GetDownloadSizeForAsset("Ferry"), Bundles.HasCachedAssetBundlesForAsset("Ferry")));
        List<float> progress = [];
        Bundles.DownloadAssetBundlesForAsset("Ferry", () => _answers.Add("done"), _answers.Add, progress.Add);
        WaitForAnswer();
        Assert.Equal(["done"], _answers);
        Assert.All(progress, share => Assert.InRange(share, 0, 1));
        Assert.Equal("Ferry", Bundles.LoadAsset<SceneObject>("Ferry")!.Name);
        Assert.Equal("Ferry", Encoding.UTF8.GetString(Bundles.LoadAsset<byte[]>("Oar")!)[..5]);
        Assert.Throws<NullReferenceException>(() => Bundles.LoadAsset("Net"));
        Assert.Throws<InvalidOperationException>(Bundles.UnloadCollection);

        var unloaded = false;
        Bundles.UnloadAllAssetBundles(unloadAllAssets: true, () => unloaded = true);
        Until(() => unloaded);
        Assert.Equal((0, true, false), (Bundles.GetDownloadSizeForAsset("Ferry"), Bundles.HasCachedAssetBundlesForAsset("Ferry"), Bundles.HasAssetBundlesForAsset("Ferry")));
        _answers.Clear();
        Bundles.DownloadAssetBundle("boats", () => _answers.Add("from the device"));
        WaitForAnswer();
        Assert.Equal(2, _server.Requests);
    }

    [Theory]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.BreaksOff)]
    [InlineData(Fault.Damaged)]
    [InlineData(Fault.Silent)]
    internal void A_bad_server_gets_three_more_chances_and_the_player_an_answer(Fault fault)
    {
        _server.Plan(fault, fault, fault);
        Bundles.DownloadAssetBundlesForAsset("Net", () => _answers.Add("done"), _answers.Add);
        WaitForAnswer();
        Assert.Equal(("done", 4), (Assert.Single(_answers), _server.Requests));

        _answers.Clear();
        _server.Plan(fault, fault, fault, fault);
        Bundles.DownloadAssetBundlesForAsset("Willow", () => _answers.Add("done"), _answers.Add);
        WaitForAnswer();
        Assert.Equal(8, _server.Requests);
        Assert.StartsWith($"Failed to download AssetBundle from '{_server.Address}/trees' with error(s) retry 0, error: ", Assert.Single(_answers));
        Assert.Equal(4, _answers[0].Split("retry ").Length - 1);

        // Nothing is stuck: the next try is as good as the first.
        _answers.Clear();
        Bundles.DownloadAssetBundlesForAsset("Willow", () => _answers.Add("done"), _answers.Add);
        WaitForAnswer();
        Assert.Equal("done", Assert.Single(_answers));
    }

    [Fact]
    public void A_failure_spares_what_somebody_else_waits_for()
    {
        _server.Files["/boats"] = "no archive"u8.ToArray();
        Collection["boats"].BundleCrc = 0;
        List<string> trees = [];
        Bundles.DownloadAssetBundle("boats", () => _answers.Add("done"), _answers.Add);
        Bundles.DownloadAssetBundle("trees", () => trees.Add("done"), trees.Add);
        Until(() => _answers.Count > 0 && trees.Count > 0);
        Assert.Equal([$"Failed to parse AssetBundle from download '{_server.Address}/boats'"], _answers);
        Assert.Equal(["done"], trees);
    }

    [Fact]
    public void A_bundle_without_an_address_fails_with_an_answer()
    {
        Collection["trees"].Url = "";
        Bundles.DownloadAssetBundle("boats", () => _answers.Add("done"), _answers.Add);
        WaitForAnswer();
        Assert.Contains("trees has no valid url", Assert.Single(_answers));
        Until(() => !Bundles.HasActiveHandlers);
    }

    [Fact]
    public void A_cancelled_download_can_begin_again()
    {
        _server.Plan(Fault.Silent);
        Bundles.DownloadAssetBundle("nets", () => _answers.Add("first"));
        _world.Frame(0.02f);
        Bundles.CancelAllAssetBundleDownloads();
        Assert.True(Bundles.HasActiveHandlers);
        _world.Frame(0.02f);
        Assert.False(Bundles.HasActiveHandlers);
        Bundles.DownloadAssetBundle("nets", () => _answers.Add("second"));
        WaitForAnswer();
        Assert.Contains("second", _answers);
    }

    [Fact]
    public void The_collection_file_is_read_as_the_tools_write_it()
    {
        _server.Files["/list"] = Encoding.UTF8.GetBytes("""
            {"_platform":11,"_commitHash":"ab","_timestamap":"noon","_descriptions":[{"_bundleCrc":4294967295,"_versionHash":"0f","_name":"fonts","_variant":"hd",
            "_objectIds":["a","b","c"],"_assetNames":["One","Two"],"_scenes":[],"_dependencies":null,
            "_priority":1,"_streamingAssets":2,"_size":5000000000,"_inStreamingAssets":true,"_url":""}]}
            """);
        _server.Files["/broken"] = "{\"_descriptions\":["u8.ToArray();
        AssetBundleCollection? read = null;
        string? error = null;
        _world.Routines.Start(null, AssetBundleCollection.DownloadCollection(new Uri(_server.Address + "/list"), collection => read = collection, null));
        _world.Routines.Start(null, AssetBundleCollection.DownloadCollection(new Uri(_server.Address + "/broken"), null, message => error = message));
        Until(() => read != null && error != null);
        var fonts = Assert.Single(read!.DeepCopy().Descriptions);
        Assert.Equal(("noon", "fonts.hd", 5000000000, uint.MaxValue, true), (read.Timestamp, fonts.FullName, fonts.Size, fonts.BundleCrc, fonts.InStreamingAssets));
        Assert.Equal((true, false), (fonts.FindAssetName("b", out var name), fonts.FindAssetName("c", out _)));
        Assert.Equal("Two", name);
        Assert.StartsWith($"Failed to download AssetBundleCollection from '{_server.Address}/broken' with error '", error);
    }

    private AssetBundleDescription Describe(string name, long size, params string[] assets)
    {
        var file = AssetArchive.Pack(assets.ToDictionary(asset => asset, asset => asset == "Oar" ? (object)"Ferry's oar"u8.ToArray() : new Mesh(asset, new MeshVertex[3])));
        _server.Files[$"/{name}"] = file;
        return Collection[name] = new AssetBundleDescription
        {
            Name = name,
            AssetNames = [.. assets],
            Size = size,
            Url = $"{_server.Address}/{name}",
            VersionHash = "1",
            BundleCrc = Crc32.Of(file),
        };
    }

    private void WaitForAnswer() => Until(() => _answers.Count > 0);

    private void Until(Func<bool> condition)
    {
        // The game's clock stands still unless the server is silent, so a busy machine changes nothing.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _world.Frame(_server.HasFallenSilent() ? Bundles.TimeoutDuration + 1 : 0);
            Thread.Sleep(1);
            return condition();
        }, TimeSpan.FromMinutes(1)));
    }
}
